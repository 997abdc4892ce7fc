using Tumble.Input;

namespace Hurtle.Modes.Sideview;

/// <summary>Another way to turn the car in the air, by the halves of the screen; on top of holding and letting go.</summary>
public sealed class CarTouchTypes : Component
{
    static readonly PerRun<CarTouchTypes?> instance = new(null);

    /// <summary>Each half turns its own way; else the left one kicks and the right one turns steadily.</summary>
    public static bool IsBothDirections { get; private set; }

    /// <summary>A touch kicks once; else it turns as long as it lasts.</summary>
    public static bool IsTouchOnce { get; private set; } = true;

    /// <summary>Degrees a second more, for a touch and for each physics step of one.</summary>
    public float onceAngularVelValue = 5, loopAngularVelValue = 0.5f;

    /// <summary>What is shown in each of the three ways to turn: by both halves of the screen, by a touch, and as long as one lasts.</summary>
    public SceneObject[] bothDirectionsObjects = [], touchOnceObjects = [], touchLoopObjects = [];

    CarController? car;
    bool waitForTouchUp = true, isInputDown, isInputHeld;

    public static CarTouchTypes? Instance => instance.OrFound();
    public static float OnceAngularVelValue => Instance?.onceAngularVelValue ?? 0;
    public static float LoopAngularVelValue => Instance?.loopAngularVelValue ?? 0;

    protected override void OnCreated()
    {
        instance.Value = this;
        ShowMode();
        Enabled = false;
        LevelSelectController.LevelLoadedEvent += OnLevelLoaded;
        LevelSelectController.InitializedEvent += FindCar;
    }

    protected override void OnDestroyed()
    {
        LevelSelectController.LevelLoadedEvent -= OnLevelLoaded;
        LevelSelectController.InitializedEvent -= FindCar;
    }

    void OnLevelLoaded(string name, bool success, IReadOnlyList<SceneObject> roots) => FindCar();

    void FindCar()
    {
        if (Alive(car))
            return;
        car = CarController.Instance;
        Enabled = car is not null;
    }

    void ShowMode()
    {
        Show(bothDirectionsObjects, IsBothDirections);
        Show(touchOnceObjects, IsTouchOnce);
        Show(touchLoopObjects, !IsTouchOnce);
    }

    static void Show(SceneObject[] objects, bool state)
    {
        foreach (var o in objects)
            o.SetActive(state);
    }

    // For keys of the level's screen.

    public void SwitchTouchBoth(bool state)
    {
        IsBothDirections = !IsBothDirections;
        ShowMode();
    }

    public void SwitchTouchOnceLoop()
    {
        IsTouchOnce = !IsTouchOnce;
        ShowMode();
    }

    protected override void OnFrame()
    {
        if (car.OrNull() is not { AfterJump: true })
            return;
        waitForTouchUp &= !Controls.PointerReleased;
        isInputDown |= Controls.PointerPressed;
        isInputHeld = Controls.PointerHeld;
    }

    protected override void OnStep()
    {
        if (car.OrNull() is not { AfterJumpDelay: true } flying)
            return;
        if (!flying.IsOnGround && !flying.AnyWheelsTouchingSomething)
            flying.carRigid.AngularVelocity += Push(isLeft: WorldFinger.IsLeft);
        isInputDown = isInputHeld = false;
    }

    float Push(bool isLeft)
    {
        bool kicks = IsBothDirections ? IsTouchOnce : isLeft;
        float push = kicks ? isInputDown ? onceAngularVelValue : 0
            : (isInputHeld || isInputDown) && !waitForTouchUp ? loopAngularVelValue : 0;
        return IsBothDirections && !isLeft ? -push : push;
    }

    internal static void Reset() => (IsBothDirections, IsTouchOnce) = (false, true);
}
