using Hurtle.Vehicles;
using Tumble.Animation;
using Tumble.Input;
using Tumble.Physics;

namespace Hurtle.Modes.Numbers;

/// <summary>
/// A slingshot at the top of the road, in place of the drive down. The player pulls the screen down to stretch it, and lets go. Without aiming
/// a short pull is completed by itself.
/// </summary>
public sealed class RampSlingshotController : SceneSingleton<RampSlingshotController>, ILauncher, IFinger
{
    /// <summary>The part of the screen below a press that is a full pull, and that which it gives by itself at the touch.</summary>
    const float FullPull = 0.66f, FirstGive = 0.075f, GiveRate = 8;

    /// <summary>Pixels a second at which it stretches by itself.</summary>
    const float AutoSpeed = 3333;

    /// <summary>The release is authored three times as fast as it is shown.</summary>
    const float ReleaseSpeed = 0.333f;

    /// <summary>Seconds after the shot in which the vehicle may not fall back behind the sling, and metres by which it is put ahead if it does.</summary>
    const float Watch = 2, Ahead = 5;

    /// <summary>The sling can be turned by drags to the side: so many degrees a pixel, and at most.</summary>
    public bool enableAiming;
    public Transform? aimingParent;
    public float slingshotMaxAimAngle = 25, aimingMultiplier = 0.02f;

    public Transform slingshotHandleTrans = null!;

    /// <summary>Metres by which a full pull takes the vehicle back.</summary>
    public float deltaMove = 3.8f;

    /// <summary>The names of the two clips: one is held at the pull, the other is called by this name with 25, 50, 75 or 100 behind it.</summary>
    public string pullAnimName = "Pull", releaseAnimName = "Release";

    /// <summary>A touch is enough: the band stretches by itself.</summary>
    public bool autoAnimOnDown;

    [NotStored] public RearWheelDrive? carOnSlingshot;

    ClipPlayer? anim;
    Vector3 carPos0, carPos1;
    Quaternion carTurn, aim = Quaternion.Identity;
    Vector2 mouseDownPos;
    float slingshotMaxPullDistance = 1, mouseDownPosAnim, mouseDownPosAnim1, autoStretchPosY, autoStretchDelta;
    bool pointerDown, autoStretch;

    /// <summary>From the start of the run to the shot.</summary>
    public bool SlingshotEnabled { get; private set; }

    public int slingshotPercentagePower { get; private set; }
    public bool IsPulled => pointerDown;

    /// <summary>The shot, with its power in per cent.</summary>
    public event Action<int>? Shot;

    protected override void OnFirstFrame()
    {
        anim = Get<ClipPlayer>();
        GameManager.Instance?.OnGameplayStart.Add(Begin);
    }

    protected override void OnDestroyed() => GameManager.Instance?.OnGameplayStart.Remove(Begin);

    void Begin() => SlingshotEnabled = true;

    public bool Take(RearWheelDrive vehicle)
    {
        if (Alive(carOnSlingshot))
            return false;
        carOnSlingshot = vehicle;
        return true;
    }

    protected override void OnFrame()
    {
        if (!SlingshotEnabled || !Alive(carOnSlingshot))
            return;
        Hear();
        if (SlingshotEnabled && pointerDown)
            Stretch();
    }

    void Hear()
    {
        if (autoStretch)
        {
            if (slingshotPercentagePower == 100)
                SlingshotShoot();
        }
        else if (Controls.PointerHeld && !pointerDown)
            Grab();   // the press that began the run may go on as the pull
        else if (Controls.PointerReleased && pointerDown && !autoAnimOnDown)
        {
            if (enableAiming || slingshotPercentagePower == 100)
                SlingshotShoot();
            else
                StretchByItself();
        }
    }

    void Grab()
    {
        pointerDown = true;
        mouseDownPos = WorldFinger.Position;
        slingshotMaxPullDistance = MathF.Max(FullPull * mouseDownPos.Y, 1);   // who presses the lowest line of the screen can't pull at all
        carPos0 = carOnSlingshot!.Transform.Position;
        carPos1 = carPos0 - new Vector3(0, 0, deltaMove);
        carTurn = carOnSlingshot.Transform.Rotation;
        mouseDownPosAnim1 = FirstGive * Tumble.UI.Canvas.Size.Y;
        if (autoAnimOnDown)
            StretchByItself();
    }

    void StretchByItself()
    {
        autoStretch = true;
        autoStretchPosY = Controls.PointerPosition.Y;
    }

    void Stretch()
    {
        mouseDownPosAnim = Ease.Mix(mouseDownPosAnim, mouseDownPosAnim1, Clock.Delta * GiveRate);
        float pull = mouseDownPosAnim + mouseDownPos.Y;
        if (autoStretch)
            pull += (autoStretchDelta += AutoSpeed * Clock.Delta) - autoStretchPosY;
        else
        {
            pull -= Controls.PointerPosition.Y;
            if (enableAiming)
                aim = Angles.ToTurn(0, Math.Clamp((mouseDownPos.X - WorldFinger.Position.X) * aimingMultiplier, -slingshotMaxAimAngle, slingshotMaxAimAngle), 0);
        }
        float part = Math.Clamp(pull / slingshotMaxPullDistance, 0, 1);
        slingshotPercentagePower = Rounding.ToInt(part * 100);
        if (anim?[pullAnimName] is { } clip)
        {
            anim.Play(pullAnimName);
            (clip.Speed, clip.Time01) = (0, part);
        }
        carOnSlingshot!.Transform.Position = Vector3.Lerp(carPos0, carPos1, part);
        if (enableAiming && Alive(aimingParent))
            Aim(aimingParent, carOnSlingshot.Transform);
    }

    /// <summary>The vehicle turns with the sling, as if it were fixed to it.</summary>
    void Aim(Transform sling, Transform car)
    {
        sling.LocalRotation = aim;
        car.Place(sling.Position + Vector3.Transform(car.Position - sling.Position, aim), aim * carTurn);
    }

    public void SlingshotShoot()
    {
        var car = carOnSlingshot!;
        if (anim?[releaseAnimName + GetReleasePostfix()] is { } clip)
        {
            clip.Speed = ReleaseSpeed;
            anim.Play(clip.Name);
        }
        SlingshotEnabled = pointerDown = false;
        car.SlingshotShoot(slingshotPercentagePower);
        Report.Write("SlingShot", ("power", slingshotPercentagePower));
        Events.Raise(Shot, slingshotPercentagePower);
        if (car.Rigid is { } body)
            Run(FixCarPosCor(body, body.Transform.Position.Z - slingshotHandleTrans.Position.Z));
        Enabled = false;
    }

    public string GetReleasePostfix() => slingshotPercentagePower switch { <= 25 => "25", <= 50 => "50", <= 75 => "75", _ => "100" };

    /// <summary>Whatever it meets in the sling, it comes out ahead.</summary>
    IEnumerator FixCarPosCor(Body body, float targetDistance)
    {
        for (float end = Clock.Now + Watch; Clock.Now < end && Alive(body);)
        {
            if (body.Transform.Position.Z < slingshotHandleTrans.Position.Z + targetDistance)
                body.Transform.Position += new Vector3(0, 0, Ahead);
            yield return null;
        }
    }

    // A simulated player's pull: pixels a second, and for how long

    const float FingerSpeed = 700, FingerTime = 1;
    float fingerTime;

    public bool Leads(PlayStyle style, out Vector2? point)
    {
        point = null;
        if (!SlingshotEnabled)
            return false;
        fingerTime += Clock.Delta;
        if (fingerTime < FingerTime)
            point = AutoPlayer.Thumb - new Vector2(0, fingerTime * FingerSpeed);
        return true;
    }
}
