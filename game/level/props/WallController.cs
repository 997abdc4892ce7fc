using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>A wall that is whole until something marked comes into it, and then lies in pieces.</summary>
public sealed class WallController : Component, ITriggerEntered
{
    /// <summary>The whole wall, and the broken one. Without them, the bodies below this object are the pieces.</summary>
    public SceneObject? noShutterParent, shutterParent;

    /// <summary>Called whenever something comes in that can break the wall, also when it is broken already.</summary>
    public AuthoredEvent OnTriggerEnterEvent = new();

    List<Body> wallRigids = [];
    bool firstHit = true;

    protected override void OnFirstFrame()
    {
        if (Alive(noShutterParent) && Alive(shutterParent))
        {
            wallRigids = shutterParent.AllInChildren<Body>();
            noShutterParent.SetActive(true);
            shutterParent.SetActive(false);
        }
        else
            wallRigids = Object.AllInChildren<Body>();
        if (Get<Collider>() is { } own)
            own.IsTrigger = true;
    }

    public void OnTriggerEntered(Collider other)
    {
        if (!Player.IsMarked(other))
            return;
        if (firstHit)
        {
            firstHit = false;
            noShutterParent.OrNull()?.SetActive(false);
            shutterParent.OrNull()?.SetActive(true);
        }
        OnTriggerEnterEvent.Invoke();
        foreach (var piece in wallRigids)
            if (Alive(piece))
                piece.IsKinematic = false;
    }
}
