using Hurtle.Ragdolls;

namespace Hurtle.Levels;

/// <summary>Travels with the player, so that he never comes nearer to it: a painted sky, falling snow. After a win it stays behind.</summary>
public sealed class SkyboxSphere : Component
{
    Transform? target;

    protected override void OnFrame()
    {
        if (!Alive(target))
        {
            target = RagdollController.Ins?.ragdollMainRigid.OrNull()?.Transform ?? Played.Current?.Object.Transform;
            return;
        }
        Transform.Position = target.Position;
        if (GameManager.win)
            Enabled = false;
    }
}
