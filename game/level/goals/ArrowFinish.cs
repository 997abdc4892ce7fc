using Hurtle.Ragdolls;

namespace Hurtle.Levels;

/// <summary>An arrow over the finish: as large as a house from afar, and smaller as the player comes nearer.</summary>
public sealed class ArrowFinish : Component
{
    /// <summary>The arrow stays where it hangs when the run starts. Else it would go with its parent.</summary>
    public bool dontUnparent;

    /// <summary>The arrow's size with the player below it, and at the start.</summary>
    public float minScale = 2, maxScale = 25;

    /// <summary>The arrow always faces the player.</summary>
    public bool lookAtPlayer;

    Transform? playerTrans;
    float maxDistance;

    protected override void OnCreated() => Transform.LocalScale = new Vector3(maxScale);

    protected override void OnFrame()
    {
        if (playerTrans is null)
        {
            Follow();
            return;
        }
        if (!Alive(playerTrans))
            return;
        float part = maxDistance > 0 ? Vector3.Distance(Transform.Position, playerTrans.Position) / maxDistance : 0;
        Transform.LocalScale = new Vector3(Ease.Mix(minScale, maxScale, part));
        if (lookAtPlayer)
            Transform.LookAt(playerTrans.Position);
        if (GameManager.win)
            Object.SetActive(false);
    }

    void Follow()
    {
        if (!GameManager.inGameplay || Played.Current is not { } played)
            return;
        playerTrans = RagdollController.Ins?.ragdollMainRigid.OrNull()?.Transform ?? played.Object.Transform;
        maxDistance = Vector3.Distance(Transform.Position, playerTrans.Position);
        if (!dontUnparent)
            Object.SetParent(null);
    }
}
