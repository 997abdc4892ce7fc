using System.Numerics;

namespace Tumble.Drawing;

/// <summary>
/// What casts shadows, in two lists: things that stand keep theirs from picture to picture, so that only those that move are drawn each
/// time. Who stands finds out by itself.
/// </summary>
/// <param name="number">Tells apart the lists of several shadow maps, each of which keeps its own shadows: 0 to 7.</param>
public sealed class ShadowLists(int number = 0)
{
    /// <summary>So many things that came to rest since are worth a new start.</summary>
    const int ManyAtRest = 16;

    readonly byte own = (byte)(1 << number);

    public DrawList Standing { get; } = new();
    public DrawList Moving { get; } = new();

    /// <summary>The parts of the map in which those that move are seen from the sun.</summary>
    public MapTiles MovingTiles { get; private set; }

    /// <param name="sun">The part of the world in which shadows are seen, from the sun.</param>
    /// <param name="smallest">Leaves out things of a smaller radius, in metres.</param>
    /// <param name="hasMoved">The sun's view is another than that of the kept shadows.</param>
    /// <param name="finer">Where another map is read, -1 to 1 each way: what moves within it is left out.</param>
    /// <returns>Whether <see cref="Standing"/> is new and its shadows must be drawn again.</returns>
    public bool Build(in View sun, float smallest, bool hasMoved, in Bounds finer)
    {
        bool isAnew = hasMoved || (Stage.WrongShadows & own) != 0;
        int atRest = 0;
        Moving.Clear();
        MovingTiles = default;
        if (isAnew)
            Standing.Clear();
        foreach (ref var thing in Stage.Things)
        {
            if (isAnew)
                thing.KeptShadows &= (byte)~own;
            else if ((thing.KeptShadows & own) != 0)
                continue;
            if (thing.Mesh is not { } mesh || thing.Radius < smallest || !thing.Renderer.castsShadow || !sun.Sees(thing.Centre, thing.Radius))
                continue;
            bool stands = Stage.Stands(thing);
            atRest += stands ? 1 : 0;
            if (isAnew && stands)
            {
                thing.KeptShadows |= own;
                Standing.Add(thing, mesh.Far ?? mesh, Shading.Thing, Vector4.Zero);
                continue;
            }
            Vector3 centre = Vector3.Transform(thing.Centre, sun.Matrix), reach = new(thing.Radius * sun.Zoom);
            if (finer.Contains(centre - reach) && finer.Contains(centre + reach))
                continue;
            Moving.Add(thing, mesh.Far ?? mesh, Shading.Thing, Vector4.Zero);
            MovingTiles = MovingTiles.With(centre - reach, centre + reach);
        }
        Moving.Arrange();
        if (isAnew)
            Standing.Arrange();
        if (!isAnew && atRest >= ManyAtRest)
            Stage.WrongShadows |= own;
        else
            Stage.WrongShadows &= (byte)~own;
        return isAnew;
    }
}
