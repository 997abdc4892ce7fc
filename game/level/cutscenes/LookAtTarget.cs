using Hurtle.Cameras;

namespace Hurtle.Levels;

/// <summary>Turns its object to something. What that is, is settled as the object is first switched on.</summary>
public sealed class LookAtTarget : Component
{
    /// <summary>What it faces; if none is named, the main camera.</summary>
    public Transform? customTarget;

    /// <summary>Degrees, about its own axes.</summary>
    public Vector3 rotateOffset;

    Transform? watched;

    public Transform? CustomTarget
    {
        get => customTarget;
        set => customTarget = value;
    }

    protected override void OnEnabled()
    {
        if (watched is not null)
            return;
        watched = customTarget.OrNull() ?? CameraMove.Instance?.Cam.Transform;
        if (watched is not null)
            return;
        EngineLog.Error("There is nothing to look at", this);
        Enabled = false;
    }

    protected override void OnLateFrame()
    {
        if (!Alive(watched))
            return;
        Transform.LookAt(watched.Position);
        Transform.Turn(rotateOffset);
    }
}
