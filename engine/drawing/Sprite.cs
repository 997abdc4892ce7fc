using System.Numerics;
using Tumble.Animation;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Time;

namespace Tumble.Drawing;

/// <summary>
/// A flat picture in the world, in its object's x and y. The material's offset and tiling move and repeat the picture; its number "_Arc2"
/// cuts out so many degrees, clockwise from the top.
/// </summary>
public sealed class Sprite : Renderer, IColoured
{
    /// <summary>The number of a material that cuts out an arc.</summary>
    const string Arc = "_Arc2";

    static readonly List<Sprite> on = [];

    public Picture? picture;

    /// <summary>Multiplies the colours of the picture.</summary>
    public Colour colour = Colour.White;

    /// <summary>How many pixels of the picture are a metre.</summary>
    public float pixelsPerMetre = 100;

    /// <summary>Where in the picture the object's place is: 0 to 1 from the lower left.</summary>
    public Vector2 pivot = new(0.5f, 0.5f);

    /// <summary>Higher ones cover lower ones, however far away they are.</summary>
    public int order;

    static Sprite() => Loop.WasReset += on.Clear;

    internal static List<Sprite> On => on;

    Colour IColoured.Colour { get => colour; set => colour = value; }

    /// <summary>In metres, before the object's scale.</summary>
    public Vector2 Size => picture is null ? Vector2.Zero : new Vector2(picture.Width, picture.Height) / pixelsPerMetre;

    Bounds OwnBounds => new(new(-pivot * Size, 0), new((Vector2.One - pivot) * Size, 0));

    public override Bounds Bounds => OwnBounds.Through(Transform.World);

    protected internal override void OnEnabled() => on.Add(this);
    protected internal override void OnDisabled() => on.Remove(this);

    internal DrawnSprite? ToDraw(in View view)
    {
        if (picture is null || colour.A <= 0)
            return null;
        var bounds = Bounds;
        if (!view.Sees(bounds.Centre, bounds.Size.Length() / 2))
            return null;
        var material = MaterialsInUse.Length > 0 ? MaterialsInUse[0] : null;
        var tint = material?.colour ?? Colour.White;
        var offset = material?.offset ?? Vector2.Zero;
        var tiling = material?.tiling ?? Vector2.One;
        var own = OwnBounds;
        return new DrawnSprite(picture, Matrix4x4.CreateScale(own.Size) * Matrix4x4.CreateTranslation(own.Min) * Transform.World,
            new Colour(colour.R * tint.R, colour.G * tint.G, colour.B * tint.B, colour.A * tint.A),
            new Vector4(offset, tiling.X, tiling.Y), material?.numbers.GetValueOrDefault(Arc) ?? 0,
            order, Vector3.Dot(bounds.Centre - view.Eye, view.Forward));
    }
}

/// <summary>A sprite as it is drawn.</summary>
/// <param name="Pose">Turns the square from 0 to 1 into its place in the world.</param>
/// <param name="Part">Of the picture: the offset and how often it is repeated.</param>
/// <param name="Arc">Degrees that are cut out.</param>
public readonly record struct DrawnSprite(Picture Picture, Matrix4x4 Pose, Colour Colour, Vector4 Part, float Arc, int Order, float Distance);
