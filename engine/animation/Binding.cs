/*
 * Blends clip samples into one value and writes it to the object. In each frame ClipPlayer calls
 * Mix for the running states, then Apply, and the running totals live only between those calls.
 * Tracks with the same target and kind share one binding, which is how clips that fade into each
 * other meet.
 */
using System.Numerics;
using Tumble.Maths;
using Tumble.Objects;

namespace Tumble.Animation;

/// <summary>One value of one object that clips change, mixed from all that play.</summary>
sealed class Binding(SceneObject? target, Keyed keyed)
{
    readonly IColoured? coloured = keyed == Keyed.Colour ? target?.Get<IColoured>() : null;
    Vector4 sum;
    /// <summary>
    /// Starts as all zeros, not as identity, so that the first share adds nothing foreign.
    /// </summary>
    Quaternion turn;
    float weight;

    public SceneObject? Target => target;
    public Keyed Keyed => keyed;

    public void Mix(ClipTrack track, float time, float share)
    {
        if (!EngineObject.Alive(target))
            return;
        var now = track is { x: not null, y: not null, z: not null } ? default : Now;
        // An axis without a curve takes the object's present value, which this binding leaves
        // alone until Apply.
        var value = new Vector4(track.x?.At(time) ?? now.X, track.y?.At(time) ?? now.Y, track.z?.At(time) ?? now.Z, track.w?.At(time) ?? (keyed == Keyed.Colour ? Now.W : 0));
        if (keyed == Keyed.Turn)
        {
            var next = Angles.ToTurn(value.AsVector3());
            // A quaternion and its negative are the same rotation, but opposite signs would cancel
            // out in the sum.
            turn += next * (weight > 0 && Quaternion.Dot(turn, next) < 0 ? -share : share);   // the shorter way round
        }
        sum += value * share;
        weight += share;
    }

    /// <summary>Gives the object the mean of what was mixed, and forgets it.</summary>
    public void Apply()
    {
        // Shares needn't add up to 1: 2 at 0.5 and 8 at 0.25 give 3 / 0.75 = 4. The turn goes
        // undivided, since Set normalizes it.
        if (weight > 0 && EngineObject.Alive(target))
            Set(sum / weight, turn);
        sum = default;
        turn = default;
        weight = 0;
    }

    Vector4 Now => keyed switch
    {
        Keyed.Position => new(target!.Transform.LocalPosition, 0),
        Keyed.Turn => new(target!.Transform.LocalEuler, 0),
        Keyed.Scale => new(target!.Transform.LocalScale, 0),
        Keyed.Colour => coloured?.Colour.ToVector() ?? default,
        _ => default,
    };

    void Set(Vector4 value, Quaternion mixedTurn)
    {
        var transform = target!.Transform;
        switch (keyed)
        {
            case Keyed.Position: transform.LocalPosition = value.AsVector3(); break;
            case Keyed.Turn: transform.LocalRotation = Quaternion.Normalize(mixedTurn); break;
            case Keyed.Scale: transform.LocalScale = value.AsVector3(); break;
            case Keyed.Active: target.SetActive(value.X > 0.5f); break;
            case Keyed.Colour when EngineObject.Alive(coloured): coloured.Colour = new Colour(value.X, value.Y, value.Z, value.W); break;
        }
    }
}
