using Hurtle.Levels;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>Finds room for a few figures near where somebody lies: level ground, with nothing on it and no wall between.</summary>
static class LevelGround
{
    /// <summary>Metres round its middle, by which its ground may rise or fall, or lie below snow, from his place up to where it looks from, and down to where it looks.</summary>
    const float Radius = 1.4f, Unevenness = 0.15f, Above = 0.8f, Below = 3;

    /// <summary>Metres from him, nearest first, and in how many directions.</summary>
    static readonly float[] ways = [0, 1.5f, 3, 4.5f, 6, 7.5f];
    const int Directions = 8;

    /// <summary>Metres from there towards the start at which the way to the camera is looked at.</summary>
    static readonly float[] toCamera = [0, 2, 4, 6, 8];

    public static Vector3? Near(Vector3 place, int layers)
    {
        foreach (float way in ways)
            for (int i = 0; i < (way == 0 ? 1 : Directions); i++)
                if (Ground(place, way * Direction(i), layers) is { } middle && HasRoom(middle, layers))
                    return middle.WithY(middle.Y + Snow(middle));
        return null;
    }

    /// <summary>On the ground, or on the snow that lies there, at the end of a way from a place; null where something stands between, or there is none.</summary>
    public static Vector3? Beside(Vector3 place, Vector3 way, int layers) => Ground(place, way, layers) is { } ground ? ground.WithY(ground.Y + Snow(ground)) : null;

    /// <summary>Nothing stands in the way from a place, a little above the ground.</summary>
    public static bool IsClear(Vector3 place, Vector3 way, int layers) =>
        !PhysicsWorld.Raycast(place + Above * Vector3.UnitY, way.WithY(0), out _, way.WithY(0).Length(), layers, triggersToo: false);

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
        return !Array.Exists(toCamera, way => Snow(middle - way * Vector3.UnitZ) > Unevenness);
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
    static Vector3? Ground(Vector3 place, Vector3 way, int layers)
    {
        if (way != default && !IsClear(place, way, layers))
            return null;
        return EndScene.FindGround(place + way + Above * Vector3.UnitY, layers, out var ground) && ground.Distance < Above + Below ? ground.Point : null;
    }
}
