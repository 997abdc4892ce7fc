using System.Numerics;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Time;

namespace Tumble.Drawing;

/// <summary>Water from horizon to horizon, at the height of its object. Foam and shallows find by themselves what stands in it.</summary>
public sealed class Sea : Renderer
{
    static readonly List<Sea> on = [];

    public Colour water = Colour.Parse("14C8D8");
    public Colour patches = Colour.Parse("11A6DE");
    public Colour shallows = Colour.Parse("7DF0DE");

    static Sea() => Loop.WasReset += on.Clear;

    /// <summary>The one that is seen, or null.</summary>
    public static Sea? Current => on.FindLast(static s => !s.IsGone);

    public override Bounds Bounds => new(new(float.NegativeInfinity, Transform.Position.Y, float.NegativeInfinity),
        new(float.PositiveInfinity, Transform.Position.Y, float.PositiveInfinity));

    /// <summary>Metres by which the pattern has drifted: what the material's texture offset says, a whole texture being 32 m.</summary>
    public Vector2 Drift => MaterialsInUse.Length > 0 && MaterialsInUse[0] is { } material ? material.offset * 32 : Vector2.Zero;

    protected internal override void OnEnabled() => on.Add(this);
    protected internal override void OnDisabled() => on.Remove(this);
}
