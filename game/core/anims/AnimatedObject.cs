namespace Hurtle;

/// <summary>
/// Plays curves on one object over a fixed time: each channel that is switched on adds to the pose in which it rests. Runs forward, or
/// backward from wherever it is.
/// </summary>
public sealed partial class AnimatedObject : Component
{
    /// <summary>Waits a frame with its set-up, for objects made while the game runs.</summary>
    public bool delayInitForInstantiateObjects;

    public float speed = 1;

    /// <summary>Times all offsets of position, turn and size.</summary>
    public float globalCurveMultiplier = 1;

    /// <summary>The animation plays whenever the object is switched on, and goes back when it is switched off.</summary>
    public bool showOnActivateDeactivate;

    /// <summary>A start in the direction in which it plays already is ignored.</summary>
    public bool startOnlyWhenNotPlaying;

    /// <summary>The animation goes on where it was when it is switched on again.</summary>
    public bool animateWhenDisabled;

    /// <summary>Seconds from end to end.</summary>
    public float animDuration = 2;

    /// <summary>Where the animation starts; at random if so wished.</summary>
    public bool useRandomDeltaStartTime;
    public float deltaStartTime;

    public bool loop;

    /// <summary>Forward in real time; backward always in game time.</summary>
    public bool useIndependentTime;

    /// <summary>Other objects that take the same pose.</summary>
    public List<Transform> additionalTransforms = [];

    /// <summary>Other animations that start and stop with this one.</summary>
    public List<AnimatedObject> animsToEnableDisable = [];

    public AuthoredEvent OnAnimationStartEvent = new(), OnAnimationEndEvent = new(), OnAnimationRevertStartEvent = new(), OnAnimationRevertEndEvent = new();

    bool isReady, wasReversing, wasEnabledBefore;
    float animTime;

    public bool isAnimating { get; private set; }
    public bool isReversing { get; private set; }

    public float Speed { get => speed; set => speed = value; }
    public float AnimDuration => animDuration;
    public float DeltaStartTime { get => deltaStartTime; set => deltaStartTime = value; }

    // Read with the common factor, written without it.
    public float PositionCurveMultiplier { get => positionCurveMultiplier * globalCurveMultiplier; set => positionCurveMultiplier = value; }
    public float RotationCurveMultiplier { get => rotationCurveMultiplier * globalCurveMultiplier; set => rotationCurveMultiplier = value; }
    public float ScaleCurveMultiplier { get => scaleCurveMultiplier * globalCurveMultiplier; set => scaleCurveMultiplier = value; }
    public float AlphaCurveMultiplier { get => alphaCurveMultiplier; set => alphaCurveMultiplier = value; }

    protected override void OnEnabled()
    {
        if (delayInitForInstantiateObjects && !wasEnabledBefore && !isReady)
        {
            wasEnabledBefore = true;
            Later(Begin, 1 / 60f);
            return;
        }
        Begin();
    }

    void Begin()
    {
        Init();
        if (showOnActivateDeactivate)
            Enable();
    }

    protected override void OnDisabled()
    {
        if (showOnActivateDeactivate)
            Disable(setStartPos: !(useObjectState && (stateObject == Object || stateObjectOpposite == Object)));
        else if (!animateWhenDisabled)
            isAnimating = isReversing = false;
    }

    void Init()
    {
        if (isReady)
            return;
        isReady = true;
        if (useRandomDeltaStartTime)
            deltaStartTime = Dice.Real(0, animDuration);
        TakeRestPose();
        SetAnimation(deltaStartTime);
    }

    public void Enable() => Enable(false, 0);
    public void Enable(bool revers) => Enable(revers, 0);
    public void Enable(float animTime) => Enable(false, animTime);
    public void EnableRewers() => Enable(true, 0);
    public void EnableRewers(float animTime) => Enable(true, animTime);

    /// <summary>Turning round on the way goes on from the same pose.</summary>
    public void Enable(bool revers, float startAnimTime)
    {
        Init();
        if (startOnlyWhenNotPlaying && isAnimating && isReversing == revers)
            return;
        if (useObjectState)
            Object.SetActive(true);
        bool turnsRound = isAnimating && startAnimTime < 0.001f && (revers || wasReversing);
        if (!turnsRound)
            animTime = deltaStartTime + startAnimTime;
        else
            animTime = revers && isReversing ? 0 : animDuration - animTime;
        isAnimating = true;
        isReversing = wasReversing = revers;
        foreach (var anim in animsToEnableDisable)
            if (Alive(anim))
                anim.Enable(revers, 0);
        (revers ? OnAnimationRevertStartEvent : OnAnimationStartEvent).Invoke();
    }

    /// <summary>Stops the animation where it is.</summary>
    public void Disable() => Disable(false);

    public void Disable(bool setStartPos)
    {
        isAnimating = isReversing = false;
        foreach (var anim in animsToEnableDisable)
            if (Alive(anim))
                anim.Disable();
        if (setStartPos)
            SetStartPosition();
    }

    public void SetStartPosition() => Rest(deltaStartTime);
    public void SetEndPosition() => Rest(animDuration);

    void Rest(float time)
    {
        Init();
        isAnimating = isReversing = wasReversing = false;
        animTime = time;
        SetAnimation(time);
        foreach (var anim in animsToEnableDisable)
            if (Alive(anim))
                anim.SetAnimation(time);
    }

    public void EnableLoop() => loop = true;

    public void DisableLoop()
    {
        ClampAnimTime();
        loop = false;
    }

    public void ClampAnimTime() => animTime %= animDuration;

    protected override void OnFrame()
    {
        if (!isAnimating)
            return;
        animTime += (useIndependentTime && !isReversing ? Clock.UnscaledDelta : Clock.Delta) * speed;
        if (animTime > animDuration)
        {
            if (!loop)
            {
                Finish();
                return;
            }
            animTime %= animDuration;
        }
        SetAnimation(isReversing ? animDuration - animTime : animTime);
    }

    void Finish()
    {
        SetAnimation(isReversing ? deltaStartTime : animDuration);
        var ended = isReversing ? OnAnimationRevertEndEvent : OnAnimationEndEvent;
        Disable();
        ended.Invoke();   // last: who hears it may start it anew
    }
}
