using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>A room whose walls fall as soon as something comes in that sets off props.</summary>
public sealed class RoomController : Component, ITriggerEntered
{
    /// <summary>All bodies below it are pieces of the walls.</summary>
    public Transform? wallParent;

    /// <summary>Appear then.</summary>
    public List<SceneObject> enableObjects = [];

    /// <summary>Stop working then.</summary>
    public List<RoomController> disableRooms = [];

    List<Body> wallRigids = [];

    protected override void OnFirstFrame()
    {
        wallRigids = wallParent.OrNull()?.Object.AllInChildren<Body>() ?? [];
        Get<Collider>()?.IsTrigger = true;
    }

    public void OnTriggerEntered(Collider other)
    {
        if (!Player.IsMarked(other))
            return;
        foreach (var piece in wallRigids)
            if (Alive(piece))
                piece.IsKinematic = false;
        enableObjects.SetActive(true);
        foreach (var room in disableRooms)
            room.OrNull()?.Enabled = false;
    }
}
