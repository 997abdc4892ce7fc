using Hurtle.Levels;
using Tumble.Physics;

namespace Hurtle.Ragdolls;

/// <summary>
/// On a figure of limbs: lets it bounce on from a hard hit, head over heels. By themselves its joints would swallow the whole hit, and it would
/// stay where it came down.
/// </summary>
public sealed class Rebound : Component
{
    /// <summary>The part of its speed with which it comes back off what it hits, and of that along it which it keeps.</summary>
    public float bounce = 0.62f, slide = 0.24f;

    /// <summary>What a wall leaves of that: nobody wants to fly back to where he came from.</summary>
    public float wallShare = 0.35f;

    /// <summary>m/s upwards for each m/s with which it hits a wall: so there is a fall before it, longer for who comes faster.</summary>
    public float climb;

    /// <summary>m/s along the ground that a hit leaves it, if it had them: so it tumbles on in place of lying where it fell.</summary>
    public float rollsOn;

    /// <summary>m/s against what it hits below which it stays down.</summary>
    public float leastSpeed = 7;

    /// <summary>Radians a second that each m/s along the ground makes it turn, and at most.</summary>
    public float spin = 0.45f, mostSpin = 8;

    /// <summary>Seconds of game time between two hits that count: the other limbs come down right after the first.</summary>
    const float Interval = 0.3f;

    /// <summary>By so much each hit turns him its own way, and throws him its own way: less, for how far he comes is to be the player's work.</summary>
    const float TurnChance = 0.2f, WayChance = 0.05f;

    /// <summary>Of both masses, the share of what it hits from which on it comes back.</summary>
    const float LeastShare = 0.5f;

    readonly List<Body> limbs = [];

    /// <summary>Known from the start: thrown out, the limbs lie below nobody any more.</summary>
    RagdollSkeleton? skeleton;
    float mass, next;

    protected override void OnCreated()
    {
        skeleton = Object.InParents<RagdollSkeleton>();
        Object.AllInChildren(limbs, inactiveToo: true);
        foreach (var limb in limbs)
        {
            limb.Object.Add<Feeler>().figure = this;
            mass += limb.Mass;
        }
    }

    /// <summary>One of its limbs, or the whole of it while it was still in one piece, hit something.</summary>
    /// <returns>It was thrown back.</returns>
    public bool Hit(in Contact contact)
    {
        if (Clock.Now < next || contact.Points.Length == 0 || Player.IsOnVehicleLayer(contact.OtherCollider))
            return false;
        var normal = contact.Points[0].Normal;
        float speed = Vector3.Dot(contact.RelativeVelocity, normal);
        if (speed < leastSpeed)
            return false;
        float share = contact.OtherBody is { IsKinematic: false } other ? other.Mass / (other.Mass + mass) : 1;
        if (share < LeastShare)
            return false;   // light things fly off in its place
        next = Clock.Now + Interval;
        ThrowBack(normal, speed, -contact.RelativeVelocity + speed * normal, share);
        return true;
    }

    void ThrowBack(Vector3 normal, float speed, Vector3 along, float share)
    {
        float back = speed * bounce * Ease.Mix(wallShare, 1, MathF.Abs(normal.Y)) * share * Dice.Real(1 - WayChance, 1 + WayChance);
        var velocity = normal * back + Onward(normal, along) * Dice.Real(1 - WayChance, 1 + WayChance);
        velocity.Y += speed * climb * (1 - MathF.Abs(normal.Y));
        var turn = Vector3.Cross(normal, along) * spin;
        if (turn.Length() > mostSpin)
            turn *= mostSpin / turn.Length();
        turn = turn * Dice.Real(1 - TurnChance, 1 + TurnChance) + Dice.InSphere() * (mostSpin * TurnChance);
        var centre = limbs[0].WorldCentreOfMass;
        foreach (var limb in limbs)
        {
            limb.Velocity = velocity + Vector3.Cross(turn, limb.WorldCentreOfMass - centre);
            limb.AngularVelocity = turn;
        }
    }

    /// <summary>What it keeps along the ground. Who rolls has limbs that stand still there: so its middle counts too.</summary>
    Vector3 Onward(Vector3 normal, Vector3 along)
    {
        var middle = limbs[0].Velocity - normal * Vector3.Dot(limbs[0].Velocity, normal);
        float speed = MathF.Min(rollsOn, middle.Length());
        return speed > slide * along.Length() ? Vectors.Unit(middle) * speed : slide * along;
    }

    /// <summary>On each limb.</summary>
    sealed class Feeler : Component, IContactEntered
    {
        [NotStored] public Rebound? figure;

        /// <summary>Who is fast comes down on his hips, for his limbs have passed through; and thrown back, none of them touches any more.</summary>
        void IContactEntered.OnContactEntered(Contact contact)
        {
            if (figure.OrNull() is { } whole && whole.Hit(contact))
                whole.skeleton?.Share(contact);
        }
    }
}
