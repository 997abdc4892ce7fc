using Tumble.Input;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Slides on along a vector, or to a place.</summary>
public sealed class MoveObject : Component, ITriggerEntered
{
    /// <summary>Shorter than this, its way is over.</summary>
    const float Near = 0.01f;

    /// <summary>Where it goes, in the world; it stops there.</summary>
    public bool useEndPos;
    public Vector3 endPosVector;

    /// <summary>
    /// The direction in which it goes if <see cref="useEndPos"/> is off. Its length is the most that it goes in a frame, in metres.
    /// </summary>
    public Vector3 moveVector;

    /// <summary>How fast it moves, in m/s.</summary>
    public float speed = 1;

    /// <summary>What it waits for: a run, the end of a touch, the vehicle that comes in, or a call of <see cref="Play"/>.</summary>
    public bool moveOnlyInGameplay, moveOnTouchUp, moveOnTrigger, moveOnPlay;

    /// <summary>It moves outside of runs too.</summary>
    public bool forceDontWaitingForGameplay;

    Vector3 currentPos;
    float stoppingFactor;
    bool waitingForGameplay, stopping;

    protected override void OnFirstFrame()
    {
        currentPos = Transform.Position;
        waitingForGameplay = moveOnlyInGameplay || moveOnTrigger;
    }

    public void Play() => moveOnPlay = false;

    /// <summary>Lets it slow down and stop.</summary>
    /// <param name="factor">The share of its way that it loses in a second.</param>
    public void Stop(float factor) => (stopping, stoppingFactor) = (true, factor);

    protected override void OnFrame()
    {
        if (moveOnlyInGameplay && GameManager.inGameplay && !moveOnTrigger && (!moveOnTouchUp || Controls.PointerReleased))
            waitingForGameplay = false;
        if (moveOnPlay)
            return;
        if (!forceDontWaitingForGameplay)
        {
            if (waitingForGameplay)
                return;
            waitingForGameplay = !GameManager.inGameplay;
        }
        Move();
        if (stopping)
            SlowDown();
    }

    void Move()
    {
        float way = Clock.Delta * speed;
        if (useEndPos)
        {
            currentPos = Vectors.Towards(currentPos, endPosVector, way);
            if (Vector3.Distance(currentPos, endPosVector) < Near)
            {
                currentPos = endPosVector;
                Enabled = false;
            }
        }
        else
            currentPos += Vectors.Unit(moveVector) * MathF.Min(way, moveVector.Length());
        Transform.Position = currentPos;
    }

    void SlowDown()
    {
        moveVector *= 1 - Math.Clamp(Clock.Delta * stoppingFactor, 0, 1);
        if (moveVector.Length() >= Near)
            return;
        moveVector = default;
        Enabled = false;
    }

    public void OnTriggerEntered(Collider other)
    {
        if (moveOnTrigger && Player.VehicleOf(other) is not null)
            waitingForGameplay = moveOnlyInGameplay = moveOnTrigger = false;
    }
}
