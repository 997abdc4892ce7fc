/*
 * Two resolution controls that give the base class their own lower limit and a static memory, so
 * what each learned outlives the scene, apart from the other.
 */
using Tumble.Drawing;

namespace Hurtle;

/// <inheritdoc/>
public sealed class DynamicResolution : ResolutionControl
{
    static Memory memory = new();

    public static bool resized { get => memory.Resized; set => memory.Resized = value; }

    /// <summary>
    /// A step down from 0.64 would give 0.589, so 0.6 is kept.
    /// </summary>
    protected override float Floor => 0.6f;
    protected override Memory Known => memory;

    internal static void Reset()
    {
        memory = new();
        Quality.Scale = 1;
    }
}

/// <summary>A <see cref="DynamicResolution"/> for machines that are weaker still; it also writes down what it does.</summary>
public sealed class DynamicResolution2 : ResolutionControl
{
    static Memory memory = new();

    protected override float Floor => 0.5f;
    protected override Memory Known => memory;

    protected override void Resize(float scale)
    {
        var (width, height) = Quality.Window;
        // Fractions are cut: 1920x1080 at 0.82 logs 1574x885.
        EngineLog.Info($"resizing to {(int)(width * scale)}x{(int)(height * scale)}");
        base.Resize(scale);
    }

    internal static void Reset() => memory = new();
}
