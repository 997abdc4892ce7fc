using Hurtle.Ragdolls;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>
/// Scenery that goes past without end: what has run out of sight joins on at the other end. As the run begins, or the driver hits the ground,
/// it comes to a stop, and the train that seemed to ride moves on by itself.
/// </summary>
public sealed class LevelLoop : Component
{
    /// <summary>m/s of a train that rides by itself, and seconds in which the scenery stops.</summary>
    const float TrainSpeed = 100, StopTime = 3;

    /// <summary>The share of its speed that the scenery loses, at first; it grows with each second.</summary>
    const float Braking = 0.25f;

    public Transform? parent, trainParent;

    /// <summary>The parts of the scenery, the one that is furthest ahead first; and where each of them ends.</summary>
    public List<Transform> parts = [], partEnds = [];

    /// <summary>How fast the scenery and the train pass, in m/s along <see cref="moveDir"/>, and a factor on both.</summary>
    public float speed = 100, speedTrain, speedMultiplier = 1;
    public Vector3 moveDir = Vector3.UnitZ;

    /// <summary>Metres from the level's middle at which a part joins on at the other end.</summary>
    public float flipPosition = 3000;

    public bool stopOnHit, stopOnGameplay;

    /// <summary>The scenery stops evenly, within three seconds.</summary>
    public bool animationOnHit_v2;

    bool hit;
    float time_;

    protected override void OnFirstFrame() => RagdollSoundController.OnRagollHitEvent += OnHit;
    protected override void OnDestroyed() => RagdollSoundController.OnRagollHitEvent -= OnHit;

    void OnHit(Contact contact) => hit |= contact.Other.Tag == "ground1";

    protected override void OnFrame()
    {
        if (parts.Count > 0 && partEnds.Count > 0 && Alive(parts[0]) && IsPast(parts[0].Position))
            JoinOn();
        Move(parent, speed * speedMultiplier);
        if (!(stopOnHit && hit) && !(stopOnGameplay && GameManager.inGameplay))
            return;
        Stop();
        Move(trainParent, -speedTrain);
    }

    void Move(Transform? what, float metresPerSecond)
    {
        if (Alive(what))
            what.Position += moveDir * (Clock.Delta * metresPerSecond);
    }

    bool IsPast(Vector3 place) =>
        moveDir.Z >= 1 && place.Z > flipPosition || moveDir.Z <= -1 && place.Z < -flipPosition
        || moveDir.X >= 1 && place.X > flipPosition || moveDir.X <= -1 && place.X < -flipPosition;

    void JoinOn()
    {
        var (part, end) = (parts[0], partEnds[0]);
        part.Position = partEnds[^1].Position;
        parts.RemoveAt(0);
        parts.Add(part);
        partEnds.RemoveAt(0);
        partEnds.Add(end);
    }

    void Stop()
    {
        float done = Math.Clamp(time_ / StopTime, 0, 1), share = Math.Clamp(time_ * Braking, 0, 1);
        (speed, speedTrain) = animationOnHit_v2
            ? (TrainSpeed * (1 - done), speedMultiplier * TrainSpeed * done)
            : (Ease.Mix(speed, 0, share), Ease.Mix(speedTrain, speedMultiplier * TrainSpeed, share));
        time_ += Clock.Delta;
    }
}
