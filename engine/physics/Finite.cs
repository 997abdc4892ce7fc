using System.Numerics;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Storage;

namespace Tumble.Physics;

/// <summary>
/// One number gone wrong would spread from body to body until all of physics stands still. So a setting takes none that is infinite or no
/// number at all, and stays as it is.
/// </summary>
static class Finite
{
    public static float Or(float value, float present, EngineObject? owner = null) =>
        float.IsFinite(value) ? value : Refuse(value, present, owner);

    public static Vector3 Or(Vector3 value, Vector3 present, EngineObject? owner = null) =>
        Vectors.IsFinite(value) ? value : Refuse(value, present, owner);

    static T Refuse<T>(T value, T present, EngineObject? owner)
    {
        EngineLog.Error($"Physics can't work with {value}: it stays at {present}", owner);
        return present;
    }
}
