using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle;

/// <summary>
/// Lets what breaks fly: a part that comes loose takes along some of the speed of who hit it, and one that vanishes leaves a shard that is only
/// to be seen, and bursts out towards where he came from. Without that, a wall would throw back whoever comes into it.
/// </summary>
public sealed class StructureDebris : Component
{
    /// <summary>The share of the player's speed that loose parts take, and by how much it differs: m/s along each axis, and radians a second.</summary>
    public float share = 0.45f, spin = 5;
    public Vector3 scatter = new(4, 4, 3);

    /// <summary>m/s of a shard: away from the player, up, and back along his way.</summary>
    public Vector3 burst = new(6, 7, 9);

    /// <summary>Metres from the player within which a loose part is thrown; further off it only falls.</summary>
    public float reach = 5;

    /// <summary>Shards in the air, and the height below which they are gone.</summary>
    public int most = 24;
    public float floor = -40;

    (Body Body, MeshRenderer Look)[] shards = [];
    int next;

    protected override void OnFirstFrame()
    {
        if (Get<ShutterPartsConfig>() is not { } structure)
            return;
        structure.PartBrokeEvent += Throw;
        shards = new (Body, MeshRenderer)[most];
        for (int i = 0; i < most; i++)
        {
            var shard = new SceneObject("Shard");
            shard.SetActive(false);
            shard.SetParent(Object);
            shards[i] = (shard.Add<Body>(), shard.Add<MeshRenderer>());
        }
    }

    void Throw(ShutterPart part)
    {
        if (Played.Current is not { Body: { } player } || !GameManager.inGameplay)
            return;
        if (part.Object.ActiveSelf)
        {
            if (part.Get<Body>() is { } loose && Vector3.DistanceSquared(loose.Transform.Position, player.Transform.Position) < reach * reach)
                Kick(loose, player.Velocity * share);
        }
        else if (shards.Length > 0 && part.Get<MeshRenderer>() is { } seen)
        {
            var (body, look) = shards[next++ % shards.Length];
            look.Mesh = seen.Mesh;
            look.SharedMaterials = seen.SharedMaterials;
            (look.paint, look.tint) = (seen.paint, seen.tint);
            body.Object.SetActive(false);
            body.Transform.Place(part.Transform.Position, part.Transform.Rotation);
            body.Object.SetActive(true);
            var away = Vectors.Unit((part.Transform.Position - player.Transform.Position) with { Z = 0 });
            Kick(body, away * burst.X + new Vector3(0, burst.Y, 0) - Vectors.Unit(player.Velocity with { Y = 0 }) * burst.Z);
        }
    }

    void Kick(Body body, Vector3 speed)
    {
        body.Velocity = speed + Dice.Real(-scatter, scatter);
        body.AngularVelocity = Dice.Real(new Vector3(-spin), new Vector3(spin));
    }

    protected override void OnFrame()
    {
        foreach (var (body, _) in shards)
            if (body.Object.ActiveSelf && body.Transform.Position.Y < floor)
                body.Object.SetActive(false);
    }
}
