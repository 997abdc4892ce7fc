using Hurtle.Results;

namespace Hurtle.Modes.Sideview;

/// <summary>The star mast at the end of a level: the higher a car passes it, the more stars. Its flag follows the car's height.</summary>
public sealed class FinishFlag2D : Component
{
    /// <summary>Stars of this run. The result shows three at most.</summary>
    public static int ReachedStars
    {
        get;
        set
        {
            field = value;
            if (ResultScreenManager.Instance is { } result)
                result.reachedStars = Math.Min(value, 3);
        }
    }

    /// <summary>Pictures of a waving flag, and how many times a second they are gone through.</summary>
    public SceneObject[] flagFrames = [];
    public float flagFrameSpeed = 1;

    /// <summary>The flag, which follows the car's height between two heights of its own.</summary>
    public Transform? flagParent;
    public float flagMoveSpeed = 5, minLocalFlagY, maxLocalFlagY = 100;

    /// <summary>Where one, two and three stars begin.</summary>
    public Transform? positionStar1, positionStar2, positionStar3;

    public AnimatedObject[] animsStar1 = [], animsStar2 = [], animsStar3 = [];

    Transform? targetParent;
    Vector3 targetLocalPos;
    float timeFactor;
    float? highestHit;

    protected override void OnCreated() => ReachedStars = 0;

    protected override void OnFirstFrame()
    {
        ReachedStars = 0;
        FinishFlagTrigger2D.OnFlagHittedEvent += OnFlagHittedEvent;
        FinishFlagTrigger2D.OnFlagForceStarsEvent += OnFlagForceStarsEvent;
        targetParent = CarController.Instance?.Trans;
        if (Alive(flagParent))
            targetLocalPos = flagParent.LocalPosition;
        Enabled = flagFrames.Length > 0 || MovesFlag;
    }

    protected override void OnDestroyed()
    {
        FinishFlagTrigger2D.OnFlagHittedEvent -= OnFlagHittedEvent;
        FinishFlagTrigger2D.OnFlagForceStarsEvent -= OnFlagForceStarsEvent;
    }

    bool MovesFlag => Alive(flagParent) && Alive(targetParent);

    /// <summary>The car's height as the mast sees it.</summary>
    /// <param name="overrideByStarPos">The height at which it hit the flag, once it has.</param>
    public float GetLocalTargetY(bool overrideByStarPos)
    {
        if (overrideByStarPos && highestHit is { } height)
            return height;
        if (!Alive(targetParent))
            return minLocalFlagY;
        var mast = flagParent.OrNull()?.Object.Parent?.Transform ?? Transform;
        return Math.Clamp(mast.ToLocal(targetParent.Position).Y, minLocalFlagY, maxLocalFlagY);
    }

    public void OnFlagHittedEvent()
    {
        if (highestHit is null && GameManager.inGameplay)   // a wreck may roll by behind the result
            Cheer();
        if (ReachedStars == 3)
            return;
        float y = GetLocalTargetY(overrideByStarPos: false);
        highestHit = MathF.Max(highestHit ?? y, y);
        Report.Write("Mast", ("height", y));
        if (Reaches(positionStar3, y))
            OnFlagForceStarsEvent(3);
        else if (Reaches(positionStar2, y))
            OnFlagForceStarsEvent(2);
        else if (Reaches(positionStar1, y))
            OnFlagForceStarsEvent(1);
    }

    /// <summary>Who has come by has won: what told how the run goes makes room for him.</summary>
    static void Cheer()
    {
        const float Confetti = 14;
        BoardManager.Instance?.HideBoard();
        CoinsManager.Instance?.HideAirCoins();
        ResultScreenManager.Instance?.ShowConfetti(Confetti);
    }

    static bool Reaches(Transform? star, float y) => Alive(star) && y >= star.LocalPosition.Y;

    /// <summary>Gives so many stars, unless there are as many already.</summary>
    public void OnFlagForceStarsEvent(int stars)
    {
        if (stars is < 1 or > 3 || ReachedStars >= stars)
            return;
        ReachedStars = stars;
        if (stars == 3)
            Enable(animsStar3);
        if (stars >= 2)
            Enable(animsStar2);
        Enable(animsStar1);
        Report.Write("Stars", ("count", stars));
    }

    static void Enable(AnimatedObject[] anims)
    {
        foreach (var anim in anims)
            anim.Enable();
    }

    protected override void OnFrame()
    {
        if (flagFrames.Length > 0)
            Wave();
        if (!MovesFlag)
            return;
        targetLocalPos.Y = Ease.Mix(flagParent!.LocalPosition.Y, GetLocalTargetY(overrideByStarPos: true), Math.Clamp(Clock.Delta * flagMoveSpeed, 0, 1));
        flagParent.LocalPosition = targetLocalPos;
    }

    void Wave()
    {
        timeFactor += Clock.Delta * flagFrameSpeed;
        if (timeFactor > 0.99999f)
            timeFactor = 0.00001f;
        int shown = (int)(timeFactor * flagFrames.Length);
        for (int i = 0; i < flagFrames.Length; i++)
            flagFrames[i].SetActive(i == shown);
    }
}
