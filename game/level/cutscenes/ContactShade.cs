using Hurtle.Ragdolls;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>On a limp body: beside a lost result there is soft shade below each limb that is near the ground. Where a house takes the sun from him he would seem to hover.</summary>
public sealed class ContactShade : Component
{
    /// <summary>How dark it is below a limb that touches the ground, 0 to 1; and the metres round the limb's middle in which it ends.</summary>
    public float strength = 0.4f, reach = 0.36f;

    /// <summary>Metres from a limb's middle to the ground from which on it has none.</summary>
    const float Highest = 0.5f;

    /// <summary>Metres by which it lies over what is solid: planks and roads are drawn a little higher.</summary>
    const float OverGround = 0.07f;

    const int Corners = 14;

    readonly int ground = ~Layers.Mask("Ragdoll0", "Ragdoll1");
    Body[] limbs = [];
    GroundMarks? shade;

    protected override void OnLateFrame()
    {
        if (GameManager.inGameplay || GameManager.win || RagdollController.Ins is not { physicRagdollEnabled: true })
            return;
        if (shade is null)
        {
            limbs = [.. Object.AllInChildren<Body>()];
            shade = new SceneObject("Shade").Add<GroundMarks>();
            shade.colour = shade.colour.WithAlpha(strength);
        }
        shade.Clear();
        foreach (var limb in limbs)
        {
            var middle = limb.WorldCentreOfMass;
            if (PhysicsWorld.Raycast(middle, -Vector3.UnitY, out var hit, Highest, ground, triggersToo: false))
                Add(hit.Point + OverGround * hit.Normal, hit.Normal, 1 - hit.Distance / Highest);
        }
    }

    void Add(Vector3 middle, Vector3 up, float share)
    {
        var right = reach * Vectors.Unit(Vector3.Cross(up, Vector3.UnitZ));
        var ahead = Vector3.Cross(right, up);
        var last = middle + right;
        for (int i = 1; i <= Corners; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * MathF.Tau / Corners);
            var next = middle + cosine * right + sine * ahead;
            shade!.Add(middle, middle, last, next, share, 0);
            last = next;
        }
    }
}
