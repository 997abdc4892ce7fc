using System.Numerics;
using System.Runtime.InteropServices;

namespace Tumble.Drawing;

/// <summary>What a particle looks like.</summary>
public enum ParticleLook
{
    /// <summary>A shaded toy ball.</summary>
    Ball,

    /// <summary>Soft light that adds to what is behind it.</summary>
    Glow,

    /// <summary>A small flat rectangle that tumbles.</summary>
    Confetti,

    /// <summary>A bright streak along its way.</summary>
    Spark,

    /// <summary>A soft white puff that melts into the ground.</summary>
    Smoke,

    Star,
}

/// <summary>A particle as it is drawn: 40 bytes as the graphics card gets them.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Spark
{
    public Vector3 Position;
    public float Size;

    /// <summary>The way along which it is stretched, as many times its size as this is long.</summary>
    public Vector3 Along;

    /// <summary>Radians by which it is turned in the picture.</summary>
    public float Angle;

    public uint Colour;
    public float Look;
}
