using Hurtle.Audio;
using Tumble.UI;

namespace Hurtle;

/// <summary>A segment of the power gauge: flashes and ticks as the needle comes in, and bursts if the needle stands in it at the start.</summary>
public sealed class PowerIndicatorChunks : Component
{
    const float FlashFade = 2, BurstGrowth = 2.5f, BurstFade = 1.75f, Swelling = 5;

    /// <summary>Degrees of the needle between which it is in the segment.</summary>
    public float angleRangeMin, angleRangeMax;

    /// <summary>The volume and the pitch of the tick.</summary>
    public float sfxVolume = 1, sfxPitch = 1;

    /// <summary>The segment can be seen only while it flashes.</summary>
    public bool changeAlpha = true;

    /// <summary>The segment swells while the needle is in it, in place of flashing.</summary>
    public bool scaleUp;

    PowerIndicator? powerIndicator;
    Graphic? image;
    Colour currentColor;
    Vector3 s0, s1;
    float alphaFactor;
    bool wasInRange, hasStarted, scaleAnim;

    public bool PowerInRange => Alive(powerIndicator) && powerIndicator.currentAngle > angleRangeMin && powerIndicator.currentAngle < angleRangeMax;

    protected override void OnFirstFrame()
    {
        powerIndicator = Object.InParents<PowerIndicator>();
        image = Get<Graphic>();
        currentColor = image?.colour ?? Colour.White;
        if (changeAlpha)
            Tint(0);
        s0 = Transform.LocalScale;
        s1 = s0 * (scaleUp ? 1.5f : 4);
    }

    protected override void OnFrame()
    {
        bool isInRange = PowerInRange;
        if (isInRange && !wasInRange)
            Flash();
        wasInRange = isInRange;
        if (scaleAnim)
            Burst();
        else if (alphaFactor > 0 && !scaleUp)
            FadeFlash();
        if (scaleUp)
            Transform.LocalScale = Ease.Mix(Transform.LocalScale, isInRange ? s1 : s0, Swelling * Clock.Delta);
        if (!GameManager.inGameplay || hasStarted)
            return;
        hasStarted = true;
        scaleAnim = isInRange;
        alphaFactor = 0;
        currentColor = currentColor.WithAlpha(0);
    }

    void Flash()
    {
        alphaFactor = 1;
        if (BoardManager.Instance is { CurrentBoard: BoardManager.Board.playMenu })
            SfxManager.Instance?.PlaySound(SfxManager.ClipType.eggTimer, sfxVolume, sfxPitch);
    }

    void FadeFlash()
    {
        alphaFactor = MathF.Max(alphaFactor - FlashFade * Clock.Delta, 0);
        Tint(changeAlpha ? alphaFactor : currentColor.A);
    }

    void Burst()
    {
        Transform.LocalScale = Ease.Mix(Transform.LocalScale, s1, BurstGrowth * Clock.Delta);
        if (changeAlpha && Alive(image))
            image.colour = Colour.Mix(image.colour, currentColor, BurstFade * Clock.Delta);
    }

    void Tint(float alpha)
    {
        currentColor = currentColor.WithAlpha(alpha);
        if (Alive(image))
            image.colour = currentColor;
    }
}
