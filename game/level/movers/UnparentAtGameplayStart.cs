using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Leaves its parent as the run starts.</summary>
public sealed class UnparentAtGameplayStart : Component
{
    /// <summary>Its collider becomes solid as the run starts.</summary>
    public bool setIsTriggerToFalse = true;

    protected override void OnFrame()
    {
        if (!GameManager.inGameplay)
            return;
        Object.SetParent(null);
        Enabled = false;
        if (setIsTriggerToFalse && Get<Collider>() is { } collider)
            collider.IsTrigger = false;
    }
}
