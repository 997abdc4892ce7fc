using Tumble.Drawing;

namespace Hurtle.Modes.Doctor;

/// <summary>Two poses of one thing; what is shown lies between them.</summary>
public sealed class AnimationParams
{
    public Transform transform = null!;
    public Sprite? spriteRenderer;

    /// <summary>What of the object is posed: its turn, its place, its size, its opacity.</summary>
    public bool useLocRotation, useLocalPosition, useScale, useAlpha;

    public Quaternion startLocRotation = Quaternion.Identity, endLocRotation = Quaternion.Identity;
    public Vector3 startLocPosition, endLocPosition, startScale, endScale;
    public float startAlpha, endAlpha;

    /// <summary>Bends the way from the one to the other.</summary>
    public bool useAnimCurve;
    public Curve animCurve = Curve.Linear();

    public Sprite? GetSpriteRenderer => spriteRenderer ??= transform.Object.Get<Sprite>();

    public float Alpha
    {
        get => GetSpriteRenderer?.colour.A ?? 1;
        set
        {
            if (GetSpriteRenderer is { } sprite)
                sprite.colour = sprite.colour with { A = value };
        }
    }

    public float GetCurveValue(float v) => useAnimCurve ? animCurve.At(v) : v;

    /// <param name="way">May shoot beyond the end.</param>
    /// <param name="alphaWay">0 to 1</param>
    internal void Pose(float way, float alphaWay)
    {
        if (useLocalPosition)
            transform.LocalPosition = startLocPosition + (endLocPosition - startLocPosition) * way;
        if (useLocRotation)
            transform.LocalRotation = Quaternion.Lerp(startLocRotation, endLocRotation, way);
        if (useScale)
            transform.LocalScale = startScale + (endScale - startScale) * way;
        if (useAlpha)
            Alpha = startAlpha + (endAlpha - startAlpha) * alphaWay;
    }
}

/// <summary>Poses what is treated by how far that has come.</summary>
public sealed class Animatrix : Component
{
    /// <summary>0 to 1</summary>
    [NotStored] public float Progress;

    public List<AnimationParams> animatedObjects = [];

    protected override void OnFrame() => Animation(Progress);

    public void Animation(float progress)
    {
        float way = Math.Clamp(progress, 0, 1);
        foreach (var thing in animatedObjects)
            thing.Pose(way, way);
    }
}

/// <summary>Poses the tool: it closes, turns or fades as the spot under it is mended.</summary>
public sealed class DoctorToolAnimation : Component
{
    public List<AnimationParams> animatedObjects = [];

    protected override void OnFrame() => Animation(MiniGameBase.Progress);

    public void Animation(float progress)
    {
        foreach (var thing in animatedObjects)
            thing.Pose(thing.GetCurveValue(progress), Math.Clamp(progress, 0, 1));
    }
}
