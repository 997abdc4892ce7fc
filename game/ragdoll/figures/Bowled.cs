using Hurtle.Audio;
using Hurtle.Results;
using Tumble.Physics;

namespace Hurtle.Ragdolls;

/// <summary>Sends a figure flying that the hero, or one whom he hit, ran into: away from the hero, and up. It pays, and is counted.</summary>
public sealed class Bowled : Component
{
    /// <summary>Of the hero's speed it takes this share; the rest is in m/s, and in radians a second.</summary>
    public float speedTaken = 0.7f, aside = 3, up = 8, whirl = 5;

    public Ragdoll? figure;

    /// <summary>The hat, which comes off as the figure touches the ground.</summary>
    public SceneObject? hat;

    /// <summary>The coins for a hit: from the first number up to, but without, the second.</summary>
    public int[] pointsToAdd = [10, 21];

    /// <summary>Cries, of which one is heard, each time a little higher.</summary>
    public SfxManager.ClipType[] cries = [SfxManager.ClipType.ragdollHitUgh, SfxManager.ClipType.universalHit1, SfxManager.ClipType.universalHit2];

    static readonly PerRun<int> fallen = new(0);

    bool isFlying;

    /// <summary>How many have fallen in this run.</summary>
    public static int Fallen { get => fallen.Value; private set => fallen.Value = value; }

    public void Throw()
    {
        if (!Alive(figure))
            return;
        Fallen++;
        Report.Write("FigureFalls", ("count", Fallen));
        isFlying = true;
        Push(figure, Played.Current);
        SfxManager.Instance?.PlaySound(Dice.Pick(cries), 1, 0.8f + 0.05f * Math.Min(Fallen, 14));
        PointsManager.Instance?.ShowHitNotification(figure.Transform.Position + Vector3.UnitY, Dice.Whole(pointsToAdd[0], pointsToAdd[1]));
        Object.InParents<Strike>()?.Count();
    }

    /// <summary>A hero without a vehicle moves by his own body alone.</summary>
    static Vector3 VelocityOf(IPlayed? hero)
    {
        var vehicle = hero?.Velocity ?? default;
        var thrown = RagdollController.Ins?.ragdollMainRigid.OrNull()?.Velocity ?? default;
        return thrown.LengthSquared() > vehicle.LengthSquared() ? thrown : vehicle;
    }

    void Push(Ragdoll figure, IPlayed? hero)
    {
        var middle = figure.Limbs[0].Transform.Position;
        var ahead = VelocityOf(hero).WithY(0);
        float off = middle.X - (hero?.Position.X ?? middle.X);
        var push = ahead * speedTaken + new Vector3(aside * Math.Clamp(off, -1, 1), up, 0);
        push *= Dice.Real(0.8f, 1.2f);
        var spin = Dice.OnSphere() * whirl;
        foreach (var limb in figure.Limbs)
            (limb.Velocity, limb.AngularVelocity) = (push + Vector3.Cross(spin, limb.Transform.Position - middle), spin);
    }

    protected override void OnFrame()
    {
        if (!isFlying || !Alive(figure) || !figure.HasLanded || !Alive(hat))
            return;
        isFlying = false;
        hat.SetParent(null);
        hat.Add<SphereCollider>().Radius = 0.25f;
        var body = hat.Add<Body>();
        (body.Mass, body.AngularDrag) = (0.5f, 1);
        body.Velocity = figure.Limbs[0].Velocity + new Vector3(0, 4, 0);
        body.AngularVelocity = 6 * Dice.OnSphere();
    }
}
