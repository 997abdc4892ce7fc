using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>A room whose walls fall as soon as something comes in that sets off props.</summary>
public sealed class RoomController : Component, ITriggerEntered
{
    /// <summary>The object that holds the walls: all bodies below it are their pieces.</summary>
    public Transform? wallParent;

    /// <summary>Objects that appear when the walls fall.</summary>
    public List<SceneObject> enableObjects = [];

    /// <summary>Other rooms that stop working when these walls fall.</summary>
    public List<RoomController> disableRooms = [];

    List<Body> wallRigids = [];

    protected override void OnFirstFrame()
    {
        wallRigids = wallParent.OrNull()?.Object.AllInChildren<Body>() ?? [];
        Get<Collider>()?.IsTrigger = true;
    }

    public void OnTriggerEntered(Collider other)
    {
        if (!Enabled || !Player.IsMarked(other))
            return;
        foreach (var piece in wallRigids)
            if (Alive(piece))
                piece.IsKinematic = false;
        enableObjects.SetActive(true);
        foreach (var room in disableRooms)
            room.OrNull()?.Enabled = false;
    }
}
