using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Blows on all that is inside, vehicles, drivers and loose things alike.</summary>
public sealed class Wind : Component, ITriggerEntered, ITriggerStayed
{
    /// <summary>m/s that it adds in a second, along its own axes, for each collider: so it blows a vehicle of many parts harder than a crate.</summary>
    public Vector3 push = new(0, 0, -6);

    /// <summary>What each step of the level's <see cref="Handicap"/> adds to it.</summary>
    public Vector3 pushByHandicap;

    Vector3 ofHandicap;

    protected override void OnCreated() => ofHandicap = pushByHandicap * Handicap.Now;

    public void OnTriggerEntered(Collider other) => other.Body?.Wake();

    /// <summary>What has come to rest in the wind may sleep there.</summary>
    public void OnTriggerStayed(Collider other)
    {
        if (other.Body is { IsAsleep: false } body)
            body.AddForce(Transform.ToWorldDirection(push + ofHandicap), ForceMode.Acceleration);
    }
}
