using Hurtle.Audio;
using Hurtle.Modes.LiveOps;
using Tumble.Input;
using Tumble.Physics2D;
using Tumble.UI;
using Key = Tumble.Input.Key;

namespace Hurtle.Modes.Sideview;

/// <summary>
/// The sling: the player pulls the band back with a car in it, and lets go. There is a car for each shot; the mission is won once no parked
/// car is whole, and lost when none is left to shoot.
/// </summary>
public sealed partial class SlingshotController : Component, ISling
{
    static readonly PerRun<SlingshotController?> instance = new(null);

    /// <summary>Whoever has dragged no further than that on the canvas has only touched the sling.</summary>
    const float LeastDrag = 80;

    /// <summary>Writes each step into the log.</summary>
    public bool debug;

    /// <summary>The place where the car sits.</summary>
    public Transform carParent = null!;

    /// <summary>Newtons for a fiftieth of a second at full pull; by the engine's level, or always the same.</summary>
    public bool useSlingshotForceCurve = true;
    public Curve slingshotForceCurve = Curve.EaseInOut(0, 111000, 200, 444000);
    public float slingshotForce = 111000;

    /// <summary>The cars, in the order in which they are shot.</summary>
    public CarSlingshotController[] cars = [];

    public StartSlingshotButton? startSlingshotButton;

    /// <summary>Texts that say how far the band is pulled, in percent; with their shades.</summary>
    public List<WorldText> slingshotTxt = [];

    CarSlingshotController? currentCarOnSlingshot;
    bool pointerDown, isSlow;
    Vector2 pressedWhere;

    public static SlingshotController? Instance => instance.OrFound();

    /// <summary>Without a search: for the frame path.</summary>
    public static SlingshotController? Known => instance.Value.OrNull();

    public int currentCarIndex { get; private set; }
    public int carsCount => cars.Length;
    public bool blockInput { get; set; }

    /// <summary>The one in the band, or on its way.</summary>
    public CarSlingshotController? CurrentCar
    {
        get
        {
            currentCarIndex = Math.Clamp(currentCarIndex, 0, Math.Max(cars.Length - 1, 0));
            return cars.Length > 0 ? cars[currentCarIndex].OrNull() : null;
        }
    }

    public bool IsPulled => pointerDown;

    /// <summary>Cars that are on their way, or were.</summary>
    public int ShotsFired => currentCarIndex + (currentCarOnSlingshot is { afterJump: true } && currentCarIndex < cars.Length ? 1 : 0);

    /// <summary>Where a car that is let go now would be so many seconds later.</summary>
    public Vector3 WayAfter(float seconds) =>
        carParent.Position + carParent.Right * (FullSpeed * Stretch * seconds) + new Vector3(0, PhysicsWorld2D.Gravity.Y * seconds * seconds / 2, 0);

    protected override void OnCreated()
    {
        instance.Value = this;
        SideLayers.Separate();
        LevelSelectController.LevelLoadedEvent += OnLevelLoaded;
    }

    protected override void OnDestroyed() => LevelSelectController.LevelLoadedEvent -= OnLevelLoaded;

    protected override void OnFirstFrame()
    {
        linePos0 = currentLinePos = Point(line[1]);
        Enabled = false;
        CameraMove2D.Instance?.SetState(CameraMove2D.State.slingshotSceneStart);
    }

    void OnLevelLoaded(string name, bool success, IReadOnlyList<SceneObject> roots)
    {
        if (!success || !GameManager.liveOps && !GameRules.Now.ShootsCars)
            return;
        Write("");
        InitCar();
        LiveOpsManager.Instance?.SetPointsGui(true);
    }

    void InitCar()
    {
        Note($"InitCar ::: currentCarIndex = {currentCarIndex}");
        currentCarOnSlingshot = cars[currentCarIndex];
        currentCarOnSlingshot.Trans.Object.Parent?.SetActive(true);
        currentCarOnSlingshot.Sit(carParent);
        Played.Come(currentCarOnSlingshot);
        if (CameraMove2D.Instance is { } camera)
            camera.targetRigid = currentCarOnSlingshot.carRigid;
        if (LiveOpsManager.Instance is not { win: false } missions)
            return;
        missions.UpdateMissionsTxt();
        missions.SetShotGui(GameManager.inGameplay);   // on the menu other things stand there
        missions.SetNormalModeGui(true);
        missions.SetSkipGui(false);
    }

    /// <summary>The finger comes down on the scene.</summary>
    public void OnSlingshotDown()
    {
        if (blockInput || currentCarOnSlingshot is not { afterJump: false } car)
            return;
        car.Sit(carParent);
        GameManager.Instance?.StartGameplay();
        if (!GameManager.inGameplay)
            return;
        CameraMove2D.Instance?.SetState(CameraMove2D.State.slingshot);
        (pointerDown, Enabled) = (true, true);
        pressedWhere = Controls.PointerPosition;
        startSlingshotButton.OrNull()?.DisableButton();
        LiveOpsManager.Instance?.SetShotGui(false);
        LiveOpsManager.Instance?.SetNormalModeGui(false);
        SfxManager.Instance?.PlaySoundLoop(SfxManager.ClipType.slingStretch);
    }

    /// <summary>Lets the car go, as the finger leaves the screen.</summary>
    public void OnSlingshotUp()
    {
        if (blockInput || !GameManager.inGameplay || !pointerDown || currentCarOnSlingshot is not { afterJump: false } car)
            return;
        if (Vector2.Distance(Controls.PointerPosition, pressedWhere) < LeastDrag)
        {
            PutBack();
            return;
        }
        LetGo();
        Target = null;
        phase0Pos = linePos0 + (linePos0 - currentLinePos) * 0.5f;
        phase0 = true;
        float force = slingshotForce;
        if (useSlingshotForceCurve)
        {
            force = slingshotForceCurve.At(Car2DParameters.Instance?.engineUpgradeIndex ?? 0);
            (phase0Speed, phase1Speed) = (force / 100000, force / 75000);
        }
        Report.Write("Shot", ("car", currentCarIndex), ("stretch", Stretch), ("angle", carParent.Euler.Z));
        car.Launch(force * Stretch);
        LiveOpsManager.Instance?.SetSkipGui(true);
        LiveOpsManager.Instance?.SetShotGui(true);
        CameraMove2D.Instance?.SetState(CameraMove2D.State.follow);
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.slingRelease);
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.pointsHide);
    }

    /// <summary>Nothing was shot: the band takes the car back to its rest.</summary>
    void PutBack()
    {
        if (!pointerDown)
            return;
        LetGo();
        startSlingshotButton.OrNull()?.EnableButton();
        LiveOpsManager.Instance?.SetShotGui(true);
        LiveOpsManager.Instance?.SetNormalModeGui(true);
    }

    void LetGo()
    {
        pointerDown = false;
        Write("");
        SfxManager.Instance?.StopSound(SfxManager.ClipType.slingStretch);
    }

    /// <summary>Who turns to another window didn't let go.</summary>
    protected override void OnAppFocused(bool focused)
    {
        if (!focused)
            PutBack();
    }

    protected override void OnFrame()
    {
        if (pointerDown && !GameManager.inGameplay)
            LetGo();   // the last wreck was still falling
        if (pointerDown)
            BackButtonHandler.LetRest();   // Escape lets go of the band, and leaves nothing
        if (Controls.Pressed(Key.Escape) || Controls.Pressed(Key.RightButton))
            PutBack();
        if (pointerDown)
        {
            Pull(FingerInWorld());
            Write($"{Rounding.ToInt(Stretch * 100)}%");
            SfxManager.Instance?.SetSoundPitch(SfxManager.ClipType.slingStretch, 0.7f + Stretch * 0.8f);
        }
        else
            SnapBack();
    }

    void Write(string text)
    {
        foreach (var label in slingshotTxt)
            label.Text = text;
    }

    void Note(string what)
    {
        if (debug)
            EngineLog.Warning("SLINGSHOT " + what, this);
    }

    internal static void Reset() => Dictated = null;
}
