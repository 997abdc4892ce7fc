using System.Numerics;

namespace Tumble.Drawing;

/// <summary>
/// What casts shadows, in two lists: things that stand keep theirs from picture to picture, so that only those that move are drawn each
/// time. Who stands finds out by itself.
/// </summary>
public sealed class ShadowLists
{
    /// <summary>So many things that came to rest since are worth a new start.</summary>
    const int ManyAtRest = 16;

    public DrawList Standing { get; } = new();
    public DrawList Moving { get; } = new();

    /// <summary>Where those that move are seen from the sun, -1 to 1 each way.</summary>
    public Bounds MovingArea { get; private set; }

    /// <param name="sun">The part of the world in which shadows are seen, from the sun.</param>
    /// <param name="smallest">Leaves out things of a smaller radius, in metres.</param>
    /// <param name="hasMoved">The sun's view is another than that of the kept shadows.</param>
    /// <returns>Whether <see cref="Standing"/> is new and its shadows must be drawn again.</returns>
    public bool Build(in View sun, float smallest, bool hasMoved)
    {
        bool isAnew = hasMoved || Stage.KeptShadowsAreWrong;
        int atRest = 0;
        Moving.Clear();
        MovingArea = Bounds.Empty;
        if (isAnew)
            Standing.Clear();
        foreach (ref var thing in Stage.Things)
        {
            if (isAnew)
                thing.IsInKeptShadows = false;
            else if (thing.IsInKeptShadows)
                continue;
            if (thing.Mesh is not { } mesh || thing.Radius < smallest || !thing.Renderer.castsShadow || !sun.Sees(thing.Centre, thing.Radius))
                continue;
            bool stands = Stage.Stands(thing);
            thing.IsInKeptShadows = isAnew && stands;
            atRest += stands ? 1 : 0;
            (thing.IsInKeptShadows ? Standing : Moving).Add(thing, mesh.Far ?? mesh, Shading.Thing, Vector4.Zero);
            if (thing.IsInKeptShadows)
                continue;
            Vector3 centre = Vector3.Transform(thing.Centre, sun.Matrix), reach = new(thing.Radius * sun.Zoom);
            MovingArea = MovingArea.With(centre - reach).With(centre + reach);
        }
        Moving.Arrange();
        if (isAnew)
            Standing.Arrange();
        Stage.KeptShadowsAreWrong = !isAnew && atRest >= ManyAtRest;
        return isAnew;
    }
}
