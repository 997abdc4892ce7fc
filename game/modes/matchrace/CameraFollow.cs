using Tumble.Drawing;

namespace Hurtle.Modes.MatchRace;

/// <summary>Follows a form on a spring. How far from it, and which way it may go, depends on the screen. The camera hangs below.</summary>
public sealed class CameraFollow : SceneSingleton<CameraFollow>
{
    /// <summary>Which axes are held between their limits.</summary>
    public sealed class CameraLimitsValue { public bool useX, useY, useZ; }

    public sealed class CameraBoardParams
    {
        public BoardManager.Board board = BoardManager.Board.none;

        /// <summary>Where the camera is, seen from the player's form.</summary>
        public Vector3 cameraDelta;

        /// <summary>How fast it gets there; below 0 as fast as before.</summary>
        public float cameraDeltaSpeed = -1;
        public CameraLimitsValue cameraLimits = new();
    }

    /// <summary>The camera; if none is named, the one below this object.</summary>
    public Camera? mainCamera;
    public CameraBoardParams[] boardParams = [];

    /// <summary>Seconds behind the form: the same for all axes, or one for each.</summary>
    public float smoothDamp = 0.05f;
    public bool useSmoothDamp3D;
    public Vector3 smoothDamp3D = new(0.05f, 0.05f, 1);

    public Transform? target;

    /// <summary>From the form, and the part of the way there that it goes in a second.</summary>
    public Vector3 targetDelta;
    public float targetDeltaSpeed = 4;

    /// <summary>From and to. An axis is held once it has been between them.</summary>
    public bool useLimits_X, useLimits_Y, useLimits_Z;
    public Vector2 limitsMinMax_X, limitsMinMax_Y, limitsMinMax_Z;

    Vector3 currentDelta, currentVelocityRef;
    bool canUseLimits_X, canUseLimits_Y, canUseLimits_Z;

    protected override void SetUp()
    {
        mainCamera ??= Object.InChildren<Camera>();
        currentDelta = targetDelta;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        BoardManager.Instance?.OnBoardShow.Add(OnBoardShow);
    }

    protected override void OnDestroyed() => BoardManager.Instance?.OnBoardShow.Remove(OnBoardShow);

    public void SetTarget(Transform? newTarget) => target = newTarget;

    public void SetTargetDelta(Vector3 delta, float deltaSpeed, bool now)
    {
        targetDelta = delta;
        if (deltaSpeed > 0)
            targetDeltaSpeed = deltaSpeed;
        if (now)
            currentDelta = delta;
    }

    /// <summary>Goes along at once with a form that is put elsewhere.</summary>
    /// <param name="way">In metres along x.</param>
    public void Jump(float way) => Transform.Position += way * Vector3.UnitX;

    void OnBoardShow(BoardManager.Board board)
    {
        if (Array.Find(boardParams, p => p.board == board) is not { } shown)
            return;
        SetTargetDelta(shown.cameraDelta, shown.cameraDeltaSpeed, now: false);
        UseLimits(shown.cameraLimits.useX, shown.cameraLimits.useY, shown.cameraLimits.useZ);
    }

    public void UseLimits(bool x, bool y, bool z)
    {
        (useLimits_X, useLimits_Y, useLimits_Z) = (x, y, z);
        var at = Transform.Position + currentDelta;
        canUseLimits_X = x && IsWithin(at.X, limitsMinMax_X);
        canUseLimits_Y = y && IsWithin(at.Y, limitsMinMax_Y);
        canUseLimits_Z = z && IsWithin(at.Z, limitsMinMax_Z);
    }

    public void SetLimits(float xMin, float xMax, float yMin, float yMax, float zMin, float zMax)
    {
        SetLimitsX(xMin, xMax);
        SetLimitsY(yMin, yMax);
        SetLimitsZ(zMin, zMax);
    }

    public void SetLimitsX(float min, float max) => limitsMinMax_X = new Vector2(min, max);
    public void SetLimitsY(float min, float max) => limitsMinMax_Y = new Vector2(min, max);
    public void SetLimitsZ(float min, float max) => limitsMinMax_Z = new Vector2(min, max);

    protected override void OnLateFrame()
    {
        if (!Alive(target))
            return;
        currentDelta = Ease.Mix(currentDelta, targetDelta, targetDeltaSpeed * Clock.Delta);
        var place = Follow(Transform.Position, target.Position + currentDelta);
        place.X = Hold(place.X, useLimits_X, limitsMinMax_X, ref canUseLimits_X);
        place.Y = Hold(place.Y, useLimits_Y, limitsMinMax_Y, ref canUseLimits_Y);
        place.Z = Hold(place.Z, useLimits_Z, limitsMinMax_Z, ref canUseLimits_Z);
        Transform.Position = place;
    }

    Vector3 Follow(Vector3 from, Vector3 to)
    {
        if (!useSmoothDamp3D)
            return Spring.Damp(from, to, ref currentVelocityRef, smoothDamp, Clock.Delta);
        return new Vector3(
            Spring.Damp(from.X, to.X, ref currentVelocityRef.X, smoothDamp3D.X, Clock.Delta),
            Spring.Damp(from.Y, to.Y, ref currentVelocityRef.Y, smoothDamp3D.Y, Clock.Delta),
            Spring.Damp(from.Z, to.Z, ref currentVelocityRef.Z, smoothDamp3D.Z, Clock.Delta));
    }

    static float Hold(float value, bool isLimited, Vector2 limits, ref bool isHeld)
    {
        if (!isLimited)
            return value;
        if (isHeld)
            return Math.Clamp(value, limits.X, limits.Y);
        isHeld = IsWithin(value, limits);
        return value;
    }

    static bool IsWithin(float value, Vector2 limits) => value >= limits.X && value <= limits.Y;
}
