namespace Hurtle.Modes.MatchRace;

/// <summary>What the terrain makes of the form.</summary>
public sealed partial class CarType
{
    /// <summary>From this share of the full speed on, a form is at home on a terrain.</summary>
    internal const float AtHome = 0.99f;

    /// <summary>Seconds for which the wheels stand still where it must slow down.</summary>
    const float WheelStop = 0.35f;

    float speedMultiplier, targetHeight, heightDownChunkFactor = 1, wheelStopTime;
    bool isUnderZeroHeight, isSpeedingUp;

    /// <summary>Takes speed and height from the terrain, close to its end already from the next one.</summary>
    public void RefreshChunkParameters(ChunkType? chunk, ChunkType? previousChunk, ChunkType? nextChunk)
    {
        if (!Alive(chunk) || ChunkTypeController.Instance is not { } track || CarTypeController.Instance is not { } race)
            return;
        var position = WorldPosition;
        bool isPastLast = !Alive(nextChunk) && track.IsCloseEnoughFinish(chunk, position);
        var under = Alive(nextChunk) && track.IsCloseEnough(chunk, position) ? nextChunk : chunk;
        speedMultiplier = isPastLast ? 1 : under.GetSpeedMultiplier(carType);
        targetHeight = isPastLast ? 0 : under.GetTargetHeight(carType);
        heightDownChunkFactor = under.GetHeightSpeedFactor;

        targetVelocity = race.VehicleSpeed * speedMultiplier;
        isUnderZeroHeight = targetHeight < 0;
        isSpeedingUp = Velocity <= targetVelocity;
        wheelStopTime = isSpeedingUp ? 0 : Clock.Now + WheelStop;
        if (speedMultiplier >= AtHome)
        {
            heightDownChunkFactor = 1;
            isUnderZeroHeight = false;
        }
        SetChunksAnimsState(speedMultiplier, disableAll: false);
        Rock();
        (speedMultiplier > AtHome ? OnCorrectChunkEvent : OnWrongChunkEvent).Invoke();
    }

    /// <param name="factor">How well the terrain suits it, 0 to 1.</param>
    public void SetChunksAnimsState(float factor, bool disableAll)
    {
        Show(correctChunkAnims, disableAll ? 0 : factor);
        Show(wrongChunkAnims, disableAll ? 0 : 1 - factor);
    }

    static void Show(List<AnimatedObject> anims, float strength)
    {
        foreach (var anim in anims)
        {
            if (strength <= 0.01f)
            {
                anim.Disable();
                continue;
            }
            anim.Enable();
            anim.globalCurveMultiplier = strength;
        }
    }
}
