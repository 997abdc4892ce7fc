/*
 * Grows a box from points or other boxes, starting at Empty, and measures, tests or moves it; each
 * step returns a new value.
 */
using System.Numerics;

namespace Tumble.Drawing;

/// <summary>A box along the axes.</summary>
public readonly record struct Bounds(Vector3 Min, Vector3 Max)
{
    /// <summary>
    /// Min lies above Max, so the first point added becomes both corners.
    /// </summary>
    public static readonly Bounds Empty = new(new(float.PositiveInfinity), new(float.NegativeInfinity));
    public Vector3 Centre => (Min + Max) / 2;
    public Vector3 Size => Max - Min;
    /// <summary>
    /// A single point, with Min equal to Max, isn't empty.
    /// </summary>
    public bool IsEmpty => Min.X > Max.X;
    public Bounds With(Vector3 point) => new(Vector3.Min(Min, point), Vector3.Max(Max, point));
    public Bounds With(Bounds other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    /// <summary>
    /// Boxes that merely touch meet too.
    /// </summary>
    public bool Meets(Bounds other) =>
        Min.X <= other.Max.X && Min.Y <= other.Max.Y && Min.Z <= other.Max.Z && other.Min.X <= Max.X && other.Min.Y <= Max.Y && other.Min.Z <= Max.Z;

    public bool Contains(Vector3 p) => p.X >= Min.X && p.Y >= Min.Y && p.Z >= Min.Z && p.X <= Max.X && p.Y <= Max.Y && p.Z <= Max.Z;

    /// <summary>The box that holds this one once it is moved, turned and scaled.</summary>
    public Bounds Through(in Matrix4x4 pose)
    {
        var half = Size / 2;
        // Each row is where one axis of the box goes; absolute values add up to the farthest
        // corner. A cube of half size 1, turned 45 degrees about Y, reaches 0.71 + 0.71 = 1.41
        // along X.
        var reach = Vector3.Abs(new Vector3(pose.M11, pose.M12, pose.M13)) * half.X
            + Vector3.Abs(new Vector3(pose.M21, pose.M22, pose.M23)) * half.Y
            + Vector3.Abs(new Vector3(pose.M31, pose.M32, pose.M33)) * half.Z;
        var centre = Vector3.Transform(Centre, pose);
        return new Bounds(centre - reach, centre + reach);
    }
}
