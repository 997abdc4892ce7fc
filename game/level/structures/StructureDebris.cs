using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>
/// Lets what breaks fly. A part that comes loose takes along some of the speed of who hit it: without that, a wall would throw him back. And of
/// each part shards burst out towards where he came from, which are only to be seen.
/// </summary>
public sealed class StructureDebris : Component
{
    /// <summary>The share of the player's speed that loose parts take.</summary>
    public float share = 0.45f;

    /// <summary>m/s of a shard: away from the player, up, and back along his way.</summary>
    public Vector3 burst = new(7, 7, 8);

    /// <summary>By how much each differs: m/s along each axis, and radians a second.</summary>
    public Vector3 scatter = new(4, 4, 4);
    public float spin = 6;

    /// <summary>Metres from the player within which parts are thrown; further off they only fall.</summary>
    public float reach = 6;

    /// <summary>What is left of a loose part's size: what shards burst off it. So those who fly among large ones are seen.</summary>
    public float looseSize = 1;

    /// <summary>
    /// How many shards each part gives, and how large they are beside it; how many are in the air at once; and the height below which they are
    /// gone.
    /// </summary>
    public int shardsOfEach = 2, most = 36;
    public float shardSize = 0.55f, floor = -40;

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
            shard.Transform.LocalScale = new Vector3(shardSize);
            shards[i] = (shard.Add<Body>(), shard.Add<MeshRenderer>());
        }
    }

    void Throw(ShutterPart part)
    {
        part.Transform.LocalScale *= looseSize;
        if (!GameManager.inGameplay || Played.Current is not { Body: { } player }
            || Vector3.DistanceSquared(part.Transform.Position, player.Transform.Position) > reach * reach)
            return;
        if (part.Object.ActiveSelf && part.Get<Body>() is { } loose)
            Kick(loose, player.Velocity * share);
        if (part.Get<MeshRenderer>() is not { } seen || shards.Length == 0)
            return;
        var away = Vectors.Unit((part.Transform.Position - player.Transform.Position) with { Z = 0 });
        var way = away * burst.X + new Vector3(0, burst.Y, 0) - Vectors.Unit(player.Velocity with { Y = 0 }) * burst.Z;
        for (int i = 0; i < shardsOfEach; i++)
            Show(shards[next++ % shards.Length], seen, way);
    }

    void Show((Body Body, MeshRenderer Look) shard, MeshRenderer seen, Vector3 way)
    {
        shard.Look.Mesh = seen.Mesh;
        shard.Look.SharedMaterials = seen.SharedMaterials;
        (shard.Look.paint, shard.Look.tint) = (seen.paint, seen.tint);
        shard.Body.Object.SetActive(false);   // one that still flies begins anew
        shard.Body.Transform.Place(seen.Transform.Position, seen.Transform.Rotation);
        shard.Body.Object.SetActive(true);
        Kick(shard.Body, way);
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
