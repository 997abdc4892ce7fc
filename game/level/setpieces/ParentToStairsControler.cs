using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Rides on the moving stairs below it during a run, until the player comes.</summary>
public sealed class ParentToStairsControler : Component, ITriggerEntered
{
    /// <summary>What is called so carries it.</summary>
    const string Stairs = "stairs";

    /// <summary>The place from which it looks down for stairs.</summary>
    public Transform? raycastPoint;

    readonly List<RayHit> below = [];
    bool waitForGameplay = true;

    protected override void OnFrame()
    {
        if (!waitForGameplay)
        {
            if (!GameManager.inGameplay)
                StepOff();
        }
        else if (GameManager.inGameplay)
            FindStairs();
    }

    void FindStairs()
    {
        below.Clear();
        PhysicsWorld.RaycastAll((raycastPoint.OrNull() ?? Transform).Position, -Vector3.UnitY, below);
        foreach (var hit in below)
            if (hit.Collider.Name.Contains(Stairs, StringComparison.Ordinal) && !hit.Collider.Object.IsBelow(Object))
            {
                Object.SetParent(hit.Collider.Object);
                waitForGameplay = false;
                return;
            }
    }

    void StepOff()
    {
        Object.SetParent(null);
        Enabled = false;
    }

    public void OnTriggerEntered(Collider other)
    {
        if (!waitForGameplay && Enabled && Player.IsBumper(other))
            StepOff();
    }
}
