using Hurtle.Audio;
using Tumble.Drawing;

namespace Hurtle.Modes.MatchRace;

/// <summary>
/// One form of a racer. It drives along x without physics, as fast and as high as the terrain below lets it. Each side has one of every form;
/// only one of them is enabled at a time, and a switch hands its place, tilt and speed on to the next.
/// </summary>
public sealed partial class CarType : Component
{
    public CarTypeEnum carType;

    /// <summary>The engine's sound, and its pitch at rest and at full speed.</summary>
    public SfxManager.ClipType engineClip = SfxManager.ClipType.engineLoop;
    public Vector2 startEndEnginePitch = new(0.7f, 1.2f);

    /// <summary>The opponent's colour; it replaces the paint of what <see cref="bodywork"/> holds, or of the whole form.</summary>
    public Colour opponentPaint = new(145 / 256f, 145 / 256f, 145 / 256f);
    public SceneObject? bodywork;
    public Vector3 opponentScale = new(0.75f, 0.75f, 1);

    /// <summary>The form's wheels: they turn, and the terrain's spray comes from them. The rear ones stand first.</summary>
    public List<Transform> wheelTrans = [];

    /// <summary>The axle about which a wheel turns.</summary>
    public Vector3 wheelAxle = -Vector3.UnitZ;

    /// <summary>Pictures of tracks, of which one is there at a time, and how many rounds they make a metre.</summary>
    public List<SceneObject> wheelFrames = [];
    public float wheelFrameSpeed = 0.5f;

    /// <summary>Effects that play as the form comes.</summary>
    public List<ParticleSystem> switchParticles = [];
    public List<AnimatedObject> switchAnims = [];

    /// <summary>Animations that play as the form drives, where it is slow, and where it is fast.</summary>
    public List<AnimatedObject> moveAnims = [], wrongChunkAnims = [], correctChunkAnims = [];

    public AuthoredEvent OnEnableEvent = new(), OnDisableEvent = new(), OnCorrectChunkEvent = new(), OnWrongChunkEvent = new();

    /// <summary>Metres from its place to its top; names float above that.</summary>
    public float top = 2;

    /// <summary>Who sits in it, and where he stands on its roof.</summary>
    public SceneObject? driver;
    public Transform? perch;

    int isEnabledvalue = -1;
    bool isSetUp, isMoving, isStopping, itsOpponent;
    Vector3[] wheelParticleOffset = [];

    public CarTypeEnum MyCarType => carType;
    public List<Transform> WheelTrans => wheelTrans;
    public bool IsEnabled => isEnabledvalue == 1;

    public Vector3 LocalPosition { get => Transform.LocalPosition; set => Transform.LocalPosition = value; }
    public Vector3 WorldPosition { get => Transform.Position; set => Transform.Position = value; }

    /// <summary>Metres that a driver is high who stands on the roof, and who sits there.</summary>
    internal const float DriverHeight = 2.1f, SeatedHeight = 1.6f;

    bool isDriverOut, isDriverSeated;

    /// <summary>The form's top, or that of who stands on it.</summary>
    public Vector3 TopPosition => isDriverOut && Alive(perch) ? perch.Position + (isDriverSeated ? SeatedHeight : DriverHeight) * Vector3.UnitY : WorldPosition + new Vector3(0, top, 0);

    /// <summary>The driver leaves his seat for the roof, or is back in it.</summary>
    /// <param name="sits">He sits down up there.</param>
    public void LetDriverOut(bool isOut, bool sits = false)
    {
        (isDriverOut, isDriverSeated) = (isOut, sits);
        driver.OrNull()?.SetActive(!isOut);
    }

    protected override void OnCreated() => SetUp();

    void SetUp()
    {
        if (isSetUp)
            return;
        isSetUp = true;
        if (!Alive(rotateTrans))
            rotateTrans = Transform;
        wheelParticleOffset = [.. wheelTrans.Select(static w => w.Object.Children is [var first, ..] ? first.Transform.LocalPosition : Vector3.Zero)];
    }

    /// <summary>Makes a copy the opponent's.</summary>
    public void SetOpponent()
    {
        const int Behind = 9;
        SetUp();
        foreach (var sprite in Object.AllInChildren<Sprite>())
            sprite.order -= Behind;
        foreach (var renderer in (bodywork ?? Object).AllInChildren<MeshRenderer>())
            renderer.paint = opponentPaint;
        LocalPosition = Vector3.Zero;
        Transform.LocalScale = opponentScale;
        itsOpponent = true;
    }

    /// <summary>The race begins, also for the forms that wait.</summary>
    public void StartGame()
    {
        if (isMoving)
            return;
        isMoving = true;
        Start(moveAnims);
        if (!itsOpponent && IsEnabled)
            StartEngine();
    }

    /// <summary>Shows the form in the place of the one before it.</summary>
    public void Enable(Vector3 localPosition, Quaternion rotation, float velocity)
    {
        if (IsEnabled)
            return;
        SetUp();
        LocalPosition = lastPos = localPosition;
        Transform.LocalRotation = Quaternion.Identity;
        Rotation = rotation;
        Velocity = velocity;
        heightDownAddCount = 0;
        heightDownChunkFactor = 1;
        if (!itsOpponent)
            CameraFollow.Instance?.SetTarget(Transform);
        isEnabledvalue = 1;
        Object.SetActive(true);
        Enabled = true;
        OnEnableEvent.Invoke();
        if (isMoving)
            ComeDriving();
    }

    void ComeDriving()
    {
        if (!itsOpponent)
        {
            engineClipVolume = 0;
            StartEngine();
        }
        if (QualityManager.HqEnabledStatic)
            foreach (var particles in switchParticles)
            {
                particles.Stop();
                particles.Clear();
                particles.Play();
            }
        foreach (var anim in switchAnims)
        {
            anim.Object.SetActive(true);
            anim.Enable();
        }
        Start(moveAnims);
        if (ChunkTypeController.Instance is not { } track)
            return;
        if (itsOpponent)
        {
            RefreshChunkParameters(track.OpponentCurrentChunk, track.OpponentPreviousChunk, track.OpponentNextChunk);
            return;
        }
        RefreshChunkParameters(track.CurrentChunk, track.PreviousChunk, track.NextChunk);
        track.CurrentChunk.OrNull()?.SetParticles(this, speedMultiplier);
    }

    /// <param name="withObject">Takes it out of sight too.</param>
    public void Disable(bool withObject)
    {
        if (isEnabledvalue == 0)
            return;
        if (!itsOpponent)
            StopEngine();
        SetUp();
        SetChunksAnimsState(0, disableAll: true);
        isEnabledvalue = 0;
        if (withObject)
            Object.SetActive(false);
        Enabled = false;
        OnDisableEvent.Invoke();
    }

    /// <summary>Lets the form roll out after the race.</summary>
    public void EndGame()
    {
        const float Afloat = -1.1f;   // metres; deeper down the result would look at nothing but the track's edge
        targetHeight = MathF.Max(targetHeight, Afloat);
        targetVelocity = 0;
        isStopping = true;
    }

    /// <summary>Past the finish: gently down, or up, to the ground.</summary>
    public void FinishAnim()
    {
        const float Gently = 0.7f;
        targetHeight = 0;
        isUnderZeroHeight = false;
        heightUpLerpFactor *= Gently;
        heightRotateUpFactor *= Gently;
    }

    /// <summary>Where the terrain's spray leaves a wheel.</summary>
    public Vector3 GetWheelParticlePos(int index) =>
        (uint)index < (uint)wheelTrans.Count ? wheelTrans[index].Position + wheelParticleOffset[index] : Vector3.Zero;

    static void Start(List<AnimatedObject> anims)
    {
        foreach (var anim in anims)
            anim.Enable();
    }
}
