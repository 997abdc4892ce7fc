namespace Hurtle.Cameras;

/// <summary>The tremble of the boost, in which the camera jumps between five turns that hardly differ, and the jolt of a hit.</summary>
public sealed partial class CameraMove
{
    /// <summary>Degrees between the turns of the tremble.</summary>
    const float amplitude = 0.225f;

    Quaternion[] shakeRotationDelta = Turns(amplitude);
    int currentShakeDeltaIndex;
    bool shake;

    /// <summary>It trembles.</summary>
    public bool Shake
    {
        get => shake;
        set
        {
            if (!value && IsOn && !lookAtTarget)
                camTrans.LocalRotation = shakeRotationDelta[currentShakeDeltaIndex];
            shake = value;
        }
    }

    static Quaternion[] Turns(float a) =>
        [Angles.ToTurn(90, 0, 0), Angles.ToTurn(90 - a, 0, 0), Angles.ToTurn(90 + a, 0, 0), Angles.ToTurn(90, 0, a), Angles.ToTurn(90, 0, -a)];

    void Tremble()
    {
        currentShakeDeltaIndex = Dice.Whole(0, shakeRotationDelta.Length);
        camTrans.LocalRotation = shakeRotationDelta[currentShakeDeltaIndex];
    }

    // A hit

    /// <summary>Degrees by which the hardest hits turn the camera.</summary>
    public float joltAngle = 2.5f;

    /// <summary>m/s of a hit that is just felt, and of the hardest.</summary>
    const float LightestJolt = 5, HardestJolt = 32;

    /// <summary>Real seconds until the hardest has died away, and how often it goes to and fro in one.</summary>
    const float JoltTime = 0.5f, JoltPace = 14;

    /// <summary>What is left of it; 1 is the hardest.</summary>
    float jolt;

    /// <summary>Something was hit: the camera shakes for a moment, as hard as it was.</summary>
    /// <param name="hitSpeed">m/s at which the two met.</param>
    public void Jolt(float hitSpeed) =>
        jolt = MathF.Max(jolt, Math.Clamp((hitSpeed - LightestJolt) / (HardestJolt - LightestJolt), 0, 1));

    void Quake()
    {
        var (pitch, roll) = WearOffJolt();
        camTrans.LocalRotation = Angles.ToTurn(90 + pitch, 0, roll);
    }

    /// <summary>By how many degrees the picture is turned in this frame, also for those who move the camera in place of the rig.</summary>
    internal (float Pitch, float Roll) WearOffJolt()
    {
        jolt = MathF.Max(jolt - Clock.UnscaledDelta / JoltTime, 0);
        float angle = joltAngle * jolt, beat = (float)(Clock.RealTime % 1000) * JoltPace;
        return (angle * (2 * Noise.At(beat, 0) - 1), angle * (2 * Noise.At(beat, 50) - 1));
    }
}
