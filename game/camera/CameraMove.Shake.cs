namespace Hurtle;

/// <summary>The tremble of the boost: the camera jumps between five turns that hardly differ.</summary>
public sealed partial class CameraMove
{
    /// <summary>Degrees.</summary>
    const float amplitude = 0.225f;

    Quaternion[] shakeRotationDelta = Turns(amplitude);
    int currentShakeDeltaIndex;
    bool shake;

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
}
