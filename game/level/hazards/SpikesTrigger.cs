using Hurtle.Audio;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Spikes tear the vehicle apart, hold what is left of it, and end the run. Whoever still reaches the goal before his result has won.</summary>
public sealed class SpikesTrigger : Component, ITriggerEntered, ITriggerLeft
{
    /// <summary>The share of its speed that the vehicle loses in a second; grows with each frame.</summary>
    const float Brake = 20, StrongestBrake = 35, BrakeGrowth = 0.1f;

    /// <summary>Metres a second at which it hangs still.</summary>
    const float Still = 0.5f;

    /// <summary>Vehicles that leave the spikes are still caught.</summary>
    public bool forceEnd;

    /// <summary>The vehicle goes along with the spikes.</summary>
    public bool reparentVehicle = true;

    /// <summary>The vehicle blows up in the end.</summary>
    public bool destroyVehicleAtEnd;

    /// <summary>Sounds of which one is heard, at a pitch between the two.</summary>
    public SfxManager.ClipType[] clipsOnTrigger = [];
    public Vector2 clipsPitchRandom = new(0.9f, 1.1f);

    /// <summary>
    /// Seconds of game time for which the vehicle hangs there. Above 0 it also stops at once. Moving spikes take two of their ways.
    /// </summary>
    public float gameEndDelay = -1;

    static readonly PerRun<bool> isOnSpikes = new(false);

    bool isOnTrigger;

    /// <summary>The vehicle hangs on spikes.</summary>
    public static bool IsOnSpikes { get => isOnSpikes.Value; private set => isOnSpikes.Value = value; }

    protected override void OnFirstFrame()
    {
        if (Object.Parent?.Get<ObstacleMove>() is { } mover)
            gameEndDelay = 2 * mover.AnimationTime;
    }

    public void OnTriggerEntered(Collider other)
    {
        if (isOnTrigger || Player.VehicleOf(other) is not { Body: { IsKinematic: false } body } vehicle)
            return;
        IsOnSpikes = isOnTrigger = true;
        vehicle.FallApart(Transform.Position);
        body.UseGravity = false;
        Run(Hold(vehicle, body));
    }

    public void OnTriggerLeft(Collider other)
    {
        if (!isOnTrigger || forceEnd || Player.VehicleOf(other) is not { Body: { } body })
            return;
        body.UseGravity = true;
        StopAll();
        IsOnSpikes = isOnTrigger = false;
    }

    IEnumerator Hold(IVehicle vehicle, Body body)
    {
        LevelSounds.PlayOneOf(clipsOnTrigger, clipsPitchRandom);
        if (gameEndDelay <= 0)
        {
            float brake = Brake;
            do
            {
                body.Velocity = Ease.Mix(body.Velocity, Vector3.Zero, Clock.Delta * brake);
                if (brake <= StrongestBrake)
                    brake += BrakeGrowth;
                yield return null;
            }
            while (body.Velocity.Length() > Still);
        }
        body.Velocity = body.AngularVelocity = Vector3.Zero;
        body.IsKinematic = true;
        if (reparentVehicle)
        {
            vehicle.Object.SetParent(Object);
            if (gameEndDelay > 0)
                yield return Wait.Seconds(gameEndDelay);
        }
        IsOnSpikes = isOnTrigger = false;
        if (destroyVehicleAtEnd)
            vehicle.SoftResetGameplay(destroyCar: true);
        else
            vehicle.End(RunEnding.Arrived);
    }
}
