using Tumble.Input;

namespace Hurtle.Levels;

/// <summary>Turns its object all the time: wheels, fans, windmills, bars in the player's way. A hit may stop it or knock it loose.</summary>
public sealed partial class Rotate : Component
{
    /// <summary>The object isn't there in the first attempt at a level.</summary>
    public bool disableAtFirstAttemptPerLevel;

    /// <summary>Turns only during a run, or only until one starts.</summary>
    public bool rotateOnlyInGameplay, stopInGameplay;

    /// <summary>Degrees a second about its own axes, whatever <see cref="local"/> says.</summary>
    public Vector3 rotateSpeed;
    public bool local;

    /// <summary>A factor on the speed.</summary>
    public bool useSpeedMultiplier;
    public float speerMultiplier = 1;

    /// <summary>A factor between -1 and 1 on the speed is drawn at the start.</summary>
    public bool random;

    /// <summary>Doesn't turn while the player has chosen low quality.</summary>
    public bool disableIfLowQuality;

    /// <summary>Slow motion slows it too. What is solid always does: else it would strike twenty times as hard then.</summary>
    public bool useScaledTime;

    /// <summary>While the screen is held it turns at another speed.</summary>
    public bool enableOnInput;
    public Vector3 rotateSpeedOnInputDown, rotateSpeedOnInputUp;

    /// <summary>Stands turned by a random share of these degrees.</summary>
    public bool useRandomRotationOnAwake;
    public Vector3 randomRotationOnAwake;

    protected override void OnCreated()
    {
        if (useRandomRotationOnAwake)
            Transform.Turn(randomRotationOnAwake * Dice.Real());
        if (disableAtFirstAttemptPerLevel && GameManager.Instance is { AttemptsPerLevel: 0 })
            Destroy(this);
        else
            SetUpHits();
    }

    protected override void OnFirstFrame()
    {
        if (random)
            rotateSpeed *= Dice.Real(-1, 1);
        if (disableIfLowQuality)
        {
            QualityManager.QualityChangeEvent += UpdateScriptEnabled;
            Enabled = QualityManager.HqEnabledStatic;
        }
        rotateSpeedOnInputUp = rotateSpeed;
        useScaledTime |= Solid.Has(Object);
    }

    protected override void OnDestroyed() => QualityManager.QualityChangeEvent -= UpdateScriptEnabled;

    public void UpdateScriptEnabled(bool highQuality) => Enabled = highQuality;

    protected override void OnFrame()
    {
        if (stopInGameplay && GameManager.inGameplay)
        {
            Enabled = false;
            return;
        }
        if (rotateOnlyInGameplay && !GameManager.inGameplay)
            return;
        if (enableOnInput)
            rotateSpeed = Ease.Mix(rotateSpeed, Controls.PointerHeld ? rotateSpeedOnInputDown : rotateSpeedOnInputUp, Clock.Delta);
        float seconds = useScaledTime ? Clock.Delta : Clock.UnscaledDelta;
        Transform.Turn(rotateSpeed * (useSpeedMultiplier ? speerMultiplier * seconds : seconds));
        if (useSpeedMultiplier && isCollision && slowDownOnCollision)
            speerMultiplier = Ease.Towards(speerMultiplier, 0, SlowDown * Clock.Delta);
    }
}
