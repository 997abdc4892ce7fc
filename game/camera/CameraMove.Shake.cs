namespace Hurtle.Cameras;

/// <summary>The tremble of the boost, and the jolt of a hit.</summary>
public sealed partial class CameraMove
{
    /// <summary>Factor on the tremble of the boost.</summary>
    public float shakeAplitudeMultiplier = 1;

    /// <summary>Degrees by which the hardest hits turn the camera.</summary>
    public float joltAngle = 2.5f;

    readonly CameraShake shake;

    /// <summary>The camera trembles.</summary>
    public bool Shake
    {
        get => shake.Trembles;
        set
        {
            if (!value && IsOn && !lookAtTarget)
                shake.TurnBack();
            shake.Trembles = value;
        }
    }

    /// <summary>Something was hit: the camera shakes for a moment, as hard as it was.</summary>
    /// <param name="hitSpeed">m/s at which the two met.</param>
    public void Jolt(float hitSpeed) => shake.Jolt(hitSpeed);

    /// <inheritdoc cref="CameraShake.WearOff"/>
    internal (float Pitch, float Roll) WearOffJolt() => shake.WearOff();
}

/// <summary>What turns the camera before the rig: trembling, it jumps between five turns that hardly differ.</summary>
sealed class CameraShake(CameraMove rig)
{
    /// <summary>Degrees between the turns of the tremble.</summary>
    const float Amplitude = 0.225f;

    /// <summary>m/s of a hit that is just felt, and of the hardest.</summary>
    const float LightestJolt = 5, HardestJolt = 32;

    /// <summary>Real seconds until the hardest has died away, and how often it goes to and fro in one.</summary>
    const float JoltTime = 0.5f, JoltPace = 14;

    Quaternion[] turns = Turns(Amplitude);
    int present;

    /// <summary>What is left of the jolt; 1 is the hardest.</summary>
    float jolt;

    /// <summary>Who only clears it leaves the camera turned as it was last.</summary>
    public bool Trembles { get; set; }

    public void SetUp()
    {
        if (rig.shakeAplitudeMultiplier >= 1.00001f)
            turns = Turns(Amplitude * rig.shakeAplitudeMultiplier);
    }

    static Quaternion[] Turns(float a) =>
        [Angles.ToTurn(90, 0, 0), Angles.ToTurn(90 - a, 0, 0), Angles.ToTurn(90 + a, 0, 0), Angles.ToTurn(90, 0, a), Angles.ToTurn(90, 0, -a)];

    public void Frame()
    {
        if (Trembles)
        {
            present = Dice.Whole(0, turns.Length);
            TurnBack();
        }
        Quake();
    }

    /// <summary>To the tremble's last turn, whatever else has turned the camera since.</summary>
    public void TurnBack() => rig.camTrans.LocalRotation = turns[present];

    public void Jolt(float hitSpeed) =>
        jolt = MathF.Max(jolt, Math.Clamp((hitSpeed - LightestJolt) / (HardestJolt - LightestJolt), 0, 1));

    public void JoltHard() => jolt = 1;

    public void Quake()
    {
        if (jolt <= 0)
            return;
        var (pitch, roll) = WearOff();
        rig.camTrans.LocalRotation = Angles.ToTurn(90 + pitch, 0, roll);
    }

    /// <summary>By how many degrees the picture is turned in this frame, also for those who move the camera in place of the rig.</summary>
    public (float Pitch, float Roll) WearOff()
    {
        jolt = MathF.Max(jolt - Clock.UnscaledDelta / JoltTime, 0);
        float angle = rig.joltAngle * jolt, beat = (float)(Clock.RealTime % 1000) * JoltPace;
        return (angle * (2 * Noise.At(beat, 0) - 1), angle * (2 * Noise.At(beat, 50) - 1));
    }
}
