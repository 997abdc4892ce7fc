using Hurtle.Levels;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>Finds room for a few figures near where somebody lies: level ground, with nothing on it and no wall between, and a side from which to see them.</summary>
static class LevelGround
{
    /// <summary>Metres round its middle, by which its ground may rise or fall, or lie below snow, from his place up to where it looks from, and down to where it looks.</summary>
    const float Radius = 1.4f, Unevenness = 0.15f, Above = 0.8f, Below = 3;

    /// <summary>Metres from him, nearest first; where walls stand all round him, those behind them; where he lies in the middle of a dune, those out of it; and in how many directions.</summary>
    static readonly float[] ways = [0, 1.5f, 3, 4.5f, 6, 7.5f, 10], waysThrough = [3, 6, 9, 12, 15, 18, 21], waysOut = [26, 32, 38, 44];
    const int Directions = 8;

    static readonly List<Collider> found = [];

    /// <summary>What bears only who falls on it, spikes and trampolines: nobody stands there.</summary>
    static int Bed => Layers.Named("ignoreCarCollisions");

    /// <summary>Metres from there towards the camera at which the way to it is looked at.</summary>
    static readonly float[] toCamera = [0, 2, 4, 6, 8];

    /// <summary>Degrees from the sun's way in which the camera may look: the light falls on their faces.</summary>
    static readonly float[] views = [-60, -30, 0, 30, 60];

    /// <summary>Metres from their middle to their faces, up to the camera, and towards the sun.</summary>
    const float Face = 0.9f, Eye = 1.4f, Sky = 120;

    /// <summary>What it is worth that the camera sees them, and that the sun shines on them.</summary>
    const int Seen = 2, Lit = 1;

    /// <param name="Turn">Degrees in which the camera looks there.</param>
    /// <param name="IsSeen">Nothing is between them and the camera.</param>
    public readonly record struct Spot(Vector3 Place, float Turn, bool IsSeen);

    /// <summary>The nearest place that the sun reaches and that is seen from some side; else one in the shade; if all are hidden, the nearest. The side is another one each time.</summary>
    public static Spot? Near(Vector3 place, int layers)
    {
        var (best, most) = Seek(place, ways, isThrough: false, layers);
        if (most < Seen + Lit && Seek(place, waysThrough, isThrough: true, layers) is var (other, worth) && worth > most)
            best = other;
        return best ?? Seek(place, waysOut, isThrough: true, layers).Spot;
    }

    /// <returns>The first of the best ones, and what it is worth: below 0, there is none.</returns>
    static (Spot? Spot, int Worth) Seek(Vector3 place, float[] ways, bool isThrough, int layers)
    {
        var light = Sun.Current.Way;
        int first = Dice.Looks.Whole(0, views.Length);
        (Spot? Spot, int Worth) best = (null, -1);
        foreach (float way in ways)
            for (int i = 0; i < (way == 0 ? 1 : Directions); i++)
            {
                if (Ground(place, way * Direction(i), layers, isThrough) is not { } middle || !HasRoom(middle, layers))
                    continue;
                int lit = PhysicsWorld.Raycast(middle + Face * Vector3.UnitY, -light, out _, Sky, layers, triggersToo: false) ? 0 : Lit;
                for (int view = 0; view < views.Length && best.Worth < Seen + lit; view++)
                {
                    float turn = float.RadiansToDegrees(MathF.Atan2(light.X, light.Z)) + views[(first + view) % views.Length];
                    var back = Vector3.Transform(-Vector3.UnitZ, Angles.ToTurn(0, turn, 0));
                    int worth = lit + (IsSeen(middle, back, layers) ? Seen : 0);
                    if (worth > best.Worth && !Array.Exists(toCamera, far => Snow(middle + far * back) > Unevenness))
                        best = (new Spot(middle.WithY(middle.Y + Snow(middle)), turn, worth >= Seen), worth);
                }
                if (best.Worth == Seen + Lit)
                    return best;
            }
        return best;
    }

    /// <summary>Nothing is between the camera and either of two figures.</summary>
    static bool IsSeen(Vector3 middle, Vector3 back, int layers)
    {
        var aside = Face * new Vector3(back.Z, 0, -back.X);
        var way = toCamera[^1] * back + Eye * Vector3.UnitY;
        foreach (var figure in (ReadOnlySpan<Vector3>)[default, aside, -aside])
            if (PhysicsWorld.Raycast(middle + Face * Vector3.UnitY + figure, way, out _, way.Length(), layers, triggersToo: false))
                return false;
        return true;
    }

    /// <summary>On the ground, or on the snow that lies there, at the end of a way from a place; null where something stands between, or there is none.</summary>
    public static Vector3? Beside(Vector3 place, Vector3 way, int layers) => Ground(place, way, layers) is { } ground ? ground.WithY(ground.Y + Snow(ground)) : null;

    /// <summary>Nothing stands in the way from a place, a little above the ground.</summary>
    public static bool IsClear(Vector3 place, Vector3 way, int layers) =>
        !PhysicsWorld.Raycast(place + Above * Vector3.UnitY, way.WithY(0), out _, way.WithY(0).Length(), layers, triggersToo: false);

    /// <summary>Nothing lies on that ground or hangs low over it.</summary>
    public static bool IsFree(Vector3 ground, int layers)
    {
        found.Clear();
        return PhysicsWorld.OverlapSphere(ground + (Radius + Unevenness) * Vector3.UnitY, Radius, found, layers, triggersToo: false) == 0;
    }

    static Vector3 Direction(int number)
    {
        var (sin, cos) = MathF.SinCos(number * MathF.Tau / Directions);
        return new(sin, 0, cos);
    }

    static bool HasRoom(Vector3 middle, int layers)
    {
        for (int i = 0; i < Directions; i++)
            if (Ground(middle, Radius * Direction(i), layers) is not { } edge || MathF.Abs(edge.Y - middle.Y) > Unevenness)
                return false;
        return IsFree(middle, layers);
    }

    /// <summary>Metres up to the top of what looks solid there and isn't: snow, or a target's foot.</summary>
    static float Snow(Vector3 ground)
    {
        float most = 0;
        foreach (var thing in Find.All<LiesOnTop>())
            most = MathF.Max(most, thing.Over(ground));
        return most;
    }

    /// <summary>Below the end of a way that leads there from a little above a place. Water and lava are no ground, and what lies below them is none either.</summary>
    static Vector3? Ground(Vector3 place, Vector3 way, int layers, bool isThrough = false)
    {
        if (!isThrough && way != default && !IsClear(place, way, layers))
            return null;
        return EndScene.FindGround(place + way + Above * Vector3.UnitY, layers, out var ground) && ground.Distance < Above + Below && ground.Object.Layer != Bed ? ground.Point : null;
    }
}
