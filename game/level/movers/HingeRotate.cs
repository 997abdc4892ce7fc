using Hurtle.Audio;
using Tumble.Audio;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Swings about its upright axis, as signs and gates do: all the time, or for a while once something has brushed past.</summary>
public sealed class HingeRotate : Component, ITriggerEntered
{
    /// <summary>Degrees by which it swings to one side, and to the other.</summary>
    public float MaxTiltAngle = 20, MinTiltAngle = 20;

    /// <summary>How fast its swing grows: degrees a frame, each second.</summary>
    public float tiltSpeed = 30;

    /// <summary>Makes each swing end elsewhere: by this share of the angle itself, more or less.</summary>
    public float randomizeAnglesFactor;

    /// <summary>Rests until something that sets off props comes in, and then dies down: so much of its speed is lost in a second.</summary>
    public bool onlyOnTriggerEnter;
    public float afterTriggerSlowdownFactor = 75;

    /// <summary>It can't be woken during a run.</summary>
    public bool disableInGameplay;

    /// <summary>Sounds of which one is heard as it wakes.</summary>
    public List<AudioClip> audioClips = [];

    AudioSource? audioSource;
    Vector3 curRot;
    float maxY, minY, currentMaxY, currentMinY, centerAngleY, animCursor, animCursorDelta, currentTiltSpeed;

    protected override void OnFirstFrame()
    {
        curRot = Transform.LocalEuler;
        animCursorDelta = currentTiltSpeed = tiltSpeed;
        (maxY, minY) = (curRot.Y + MinTiltAngle, curRot.Y - MaxTiltAngle);
        (currentMaxY, currentMinY) = (maxY, minY);
        centerAngleY = (minY + maxY) / 2;
        Enabled = !onlyOnTriggerEnter;
        if (audioClips.Count > 0)
            audioSource = Object.Add<AudioSource>();
    }

    protected override void OnFrame()
    {
        animCursor += Clock.Delta * animCursorDelta;
        curRot.Y += animCursor * (Clock.Scale > 0 ? Clock.Delta / Clock.FrameLength : 0);
        if (curRot.Y > currentMaxY)
            TurnBack(currentMaxY, -currentTiltSpeed);
        else if (curRot.Y < currentMinY)
            TurnBack(currentMinY, currentTiltSpeed);
        Transform.LocalEuler = curRot;
        if (onlyOnTriggerEnter)
            DieDown();
    }

    void TurnBack(float end, float push)
    {
        curRot.Y = end;
        UpdateCurrentMinMaxWithRandomFactor();
        animCursorDelta = push;
    }

    void DieDown()
    {
        float lost = Clock.Delta * afterTriggerSlowdownFactor;
        currentTiltSpeed -= lost;
        currentMaxY = Ease.Mix(currentMaxY, centerAngleY, lost * 0.01f);
        currentMinY = Ease.Mix(currentMinY, centerAngleY, lost * 0.01f);
        Enabled = currentTiltSpeed > 0;
    }

    public void UpdateCurrentMinMaxWithRandomFactor()
    {
        if (randomizeAnglesFactor <= 0)
            return;
        currentMaxY = maxY * Dice.Looks.Real(1 - randomizeAnglesFactor, 1 + randomizeAnglesFactor);
        currentMinY = minY * Dice.Looks.Real(1 - randomizeAnglesFactor, 1 + randomizeAnglesFactor);
        centerAngleY = (currentMinY + currentMaxY) / 2;
    }

    public void OnTriggerEntered(Collider other)
    {
        if (disableInGameplay && GameManager.inGameplay || other.Object.InParents<AffectOnKinematicRigids>() is null)
            return;
        (currentMaxY, currentMinY, currentTiltSpeed) = (maxY, minY, tiltSpeed);
        if (Enabled)
            return;
        animCursorDelta = tiltSpeed;
        UpdateCurrentMinMaxWithRandomFactor();
        Enabled = true;
        PlaySfx();
    }

    public void PlaySfx()
    {
        if (!SfxManager.AudioEnabled || !Alive(audioSource))
            return;
        audioSource.Clip = Dice.Looks.Pick(audioClips);
        audioSource.Play();
    }
}
