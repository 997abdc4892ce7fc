using Hurtle.Ragdolls;
using Tumble.Drawing;

namespace Hurtle.Levels;

/// <summary>Decoration that fades in as the player comes near. Only the way ahead counts, not how far aside he is.</summary>
public sealed class ShowChildsAtDistance : Component
{
    /// <summary>The driver's place counts, not the vehicle's.</summary>
    public bool useRagdoll;

    /// <summary>Metres ahead of the player, and 1 over the seconds that it takes.</summary>
    public float showAtDistanceZ, showSpeed;

    List<Renderer> rends = [];
    Material? myMat;
    Colour c0, c1;
    Transform? targetTrans;
    float factor, myPosZ;
    bool show;

    protected override void OnFirstFrame()
    {
        rends = Object.AllInChildren<Renderer>();
        myPosZ = Transform.Position.Z;
        Enabled = rends.Count > 0;
        if (!Enabled)
            return;
        myMat = rends[0].Material;
        foreach (var other in rends)
        {
            other.Materials = [.. Enumerable.Repeat(myMat, other.SlotCount)];   // one colour fades them all
            other.Enabled = false;
        }
        c1 = myMat.colour;
        myMat.colour = c0 = c1.WithAlpha(0);
    }

    protected override void OnFrame()
    {
        if (!show)
        {
            targetTrans = targetTrans.OrNull() ?? FindPlayer();
            if (!Alive(targetTrans) || MathF.Abs(myPosZ - targetTrans.Position.Z) >= showAtDistanceZ)
                return;
            show = true;
            foreach (var one in rends)
                one.OrNull()?.Enabled = true;
        }
        factor += Clock.Delta * showSpeed;
        myMat!.colour = Colour.Mix(c0, c1, Math.Clamp(factor, 0, 1));
        Enabled = factor <= 1;
    }

    Transform? FindPlayer() => useRagdoll ? RagdollController.Ins?.ragdollMainRigid.OrNull()?.Transform : Played.Current?.Object.Transform;
}
