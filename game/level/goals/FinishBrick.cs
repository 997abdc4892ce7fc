using Hurtle.Cameras;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>A brick of a wall round a goal: hangs in its place until something flies into it.</summary>
public sealed class FinishBrick : Component, ITriggerEntered
{
    /// <summary>Bricks whose names begin with these are larger.</summary>
    static readonly (string Name, float Scale)[] largerBricks = [("target_x2", 1.2f), ("target_x3", 1.1f)];

    /// <summary>The layer of things that leave it alone.</summary>
    public string ignoreLayer = "";

    Body? body;
    Collider? ownCollider;

    public static int BrickLayerValue => Layers.Named("sceneTargetBricks");

    protected override void OnCreated()
    {
        foreach (var (name, scale) in largerBricks)
            if (Object.Name.StartsWith(name, StringComparison.Ordinal))
                Transform.LocalScale = new Vector3(scale);
        body = Get<Body>();
        ownCollider = Get<Collider>();
        if (Alive(body) && QualityManager.HqEnabledStatic)
            body.Interpolation = Interpolation.Interpolate;
    }

    public void OnTriggerEntered(Collider other)
    {
        if (PassesThrough(ownCollider, other) || other.Object.Layer == Layers.Named(ignoreLayer))
            return;
        SceneTargetBrick.Free(body, ownCollider);
        if (!GameRules.Now.BrickWins || GameManager.win || Played.Of(other) is null)
            return;
        if (GameManager.Instance is { } game)
            game.AttemptsPerLevel = 0;
        GameManager.win = true;
    }

    /// <summary>The camera and other bricks never count as a hit: from their first touch on they don't meet a goal any more.</summary>
    internal static bool PassesThrough(Collider? goal, Collider other)
    {
        if (other.Object.Layer != BrickLayerValue && other.Object.Tag != CameraMove.MainCameraTag)
            return false;
        if (Alive(goal))
            PhysicsWorld.IgnoreCollision(goal, other);
        return true;
    }
}

/// <summary>A piece of a goal that comes loose when anything touches it. Neighbours that touch free each other, so leave gaps.</summary>
public sealed class SceneTargetBrick : Component, ITriggerEntered
{
    Body? body;
    Collider? ownCollider;

    protected override void OnFirstFrame()
    {
        body = Get<Body>();
        ownCollider = Get<Collider>();
    }

    public void OnTriggerEntered(Collider other) => Free(body, ownCollider);

    internal static void Free(Body? body, Collider? collider)
    {
        if (Alive(collider))
            collider.IsTrigger = false;
        if (Alive(body))
            body.IsKinematic = false;
    }
}
