using System.Numerics;
using Tumble.Objects;

namespace Tumble.Physics;

/// <summary>An elastic band between the body of its object and another one, or a place in the world. All of it may change at any time.</summary>
public sealed class SpringJoint : Component
{
    /// <summary>None ties it to a place in the world.</summary>
    [Stored] public Body? ConnectedBody { get; set; }

    /// <summary>Where the band is tied to this object, in its own space.</summary>
    [Stored] public Vector3 Anchor { get; set => field = Finite.Or(value, field, this); }

    /// <summary>Where it is tied to the other one, in that one's own space; without one, in the world.</summary>
    [Stored] public Vector3 ConnectedAnchor { get; set => field = Finite.Or(value, field, this); }

    /// <summary>Newtons for each metre that it is stretched.</summary>
    [Stored] public float Spring { get; set => field = Finite.Or(value, field, this); } = 10;

    /// <summary>Newtons against each metre a second in which it grows or shrinks.</summary>
    [Stored] public float Damper { get; set => field = Finite.Or(value, field, this); } = 0.2f;

    /// <summary>Metres between which it hangs loose.</summary>
    [Stored] public float MinDistance { get; set; }
    [Stored] public float MaxDistance { get; set; }

    /// <summary>How far it was stretched when its bodies last moved.</summary>
    float stretched;

    /// <summary>One substep's pull, limited as if the next position were known: so the stiffest band doesn't swing itself up.</summary>
    internal void Pull(float seconds)
    {
        if (Get<Body>()?.Actor is not { } own)
            return;
        var other = ConnectedBody.OrNull()?.Actor;
        if (ConnectedBody is not null && other is null)
            return;
        var here = own.Solved.ToWorld(Anchor * Transform.Scale);
        var there = other is null ? ConnectedAnchor : other.Solved.ToWorld(ConnectedAnchor * other.Transform.Scale);
        var way = there - here;
        float length = way.Length();
        float stretch = length - Math.Clamp(length, MinDistance, MaxDistance);
        if (!own.Rigid.IsActive && other is not { Rigid.IsActive: true })
        {
            if (MathF.Abs(stretch - stretched) > 0.001f)
                Waking.Wake(own.Rigid);   // somebody moved the other end
            return;
        }
        stretched = stretch;
        if (stretch == 0 || length < 1e-5f)
            return;
        way /= length;
        float speed = Vector3.Dot(own.Rigid.SpeedAt(here) - (other?.Rigid.SpeedAt(there) ?? default), way);
        if (MathF.Abs(speed) > 0.01f)
            Waking.Wake(own.Rigid);   // still on its way, however slowly
        float lightness = own.Rigid.LightnessAt(here, way) + (other?.Rigid.LightnessAt(there, way) ?? 0);
        float stiffness = Spring * seconds;
        float impulse = (Spring * stretch - (Damper + stiffness) * speed) * seconds / (1 + (Damper + stiffness) * seconds * lightness);
        own.Rigid.Kick(way * impulse, here);
        other?.Rigid.Kick(-way * impulse, there);
    }

    protected internal override void OnEnabled() => PhysicsWorld.Simulation.Springs.Add(this);
    protected internal override void OnDisabled() => PhysicsWorld.Simulation.Springs.Remove(this);
}
