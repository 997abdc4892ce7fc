using Hurtle.Audio;
using Tumble.Drawing;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Modes.MatchRace;

/// <summary>Pays for perfect switches in a row, and at the end for the race. Each sum pops up over the player's form and counts up.</summary>
public sealed class CoinsPerfect : Component
{
    const float CountDelay = 0.33f, CountTime = 0.4f, CountStep = 0.04f;

    /// <summary>What carries the sum over the canvas; and how far it is from the form.</summary>
    public RectTransform? coinsContent;
    public Vector3 coinsContentShift;

    /// <summary>The coins that every race pays, and those for each level more if it was won.</summary>
    public int coinsForVictory = 500, coinsForVictoryPerLevel = 150;

    /// <summary>The coins by the number of perfect switches in a row; the last one also for more. The first is never used.</summary>
    public List<int> coinsPerPerfect = [];

    public List<UiText> texts = [];
    public List<AnimatedObject> anims = [];
    public List<ParticleSystem> particles = [];

    CarType? carType;
    RectTransform? canvas;
    Routine? counting;
    int independentPerfectCount;

    protected override void OnCreated()
    {
        canvas = Object.InParents<Canvas>()?.Rect;
        foreach (var anim in anims)
        {
            anim.showOnActivateDeactivate = true;
            anim.Object.SetActive(false);
        }
        Enabled = false;
        CarTypeController.CarTypeChangedEvent += CarTypeChanged;
        CarTypeController.LevelEndedEvent += LevelEnded;
    }

    protected override void OnDestroyed()
    {
        CarTypeController.CarTypeChangedEvent -= CarTypeChanged;
        CarTypeController.LevelEndedEvent -= LevelEnded;
    }

    void CarTypeChanged(CarType car, bool itsPerfect, int perfectCount)
    {
        independentPerfectCount = itsPerfect ? independentPerfectCount + 1 : 0;
        if (Enabled)
            carType = car;
        int payment = itsPerfect && coinsPerPerfect.Count > 0 ? coinsPerPerfect[Math.Min(independentPerfectCount, coinsPerPerfect.Count - 1)] : 0;
        if (payment > 0)
            ShowCoinsAnim(car, payment);
    }

    void LevelEnded(CarType player, CarType opponent, bool itsVictory, int currentLevel) =>
        ShowCoinsAnim(player, coinsForVictory + (itsVictory ? currentLevel * coinsForVictoryPerLevel : 0));

    public void ShowCoinsAnim(CarType car, int payment)
    {
        counting?.Stop();
        MatchRaceResultScreen.Instance?.AddEarnedCoins(payment);
        if (!DebugController.GetDebugValue(DebugValueType.HUD_ENABLED))
            return;
        carType = car;
        Place();
        foreach (var text in texts)
            text.Text = "";
        foreach (var anim in anims)
        {
            anim.Object.SetActive(false);
            anim.Object.SetActive(true);
        }
        foreach (var system in particles)
            system.Play();
        Enabled = true;
        counting = Run(CoinsTextAnim(payment));
    }

    IEnumerator CoinsTextAnim(int payment)
    {
        yield return Wait.Seconds(CountDelay);
        float pitch = 1;
        for (int step = 0; ; step++)
        {
            float part = Math.Clamp(step * CountStep / CountTime, 0, 1);
            string sum = "+" + Digits.Grouped(Rounding.ToInt(part * payment));
            foreach (var text in texts)
                text.Text = sum;
            if (step % 2 == 0)
            {
                Vibration.PlayMediumVibe();
                SfxManager.Instance?.PlaySound(SfxManager.ClipType.pickupCoinShort, part < 1 ? 0.6f : 1, pitch);
                pitch += 0.01f;
            }
            if (part >= 1)
                yield break;
            yield return Wait.Seconds(CountStep);
        }
    }

    protected override void OnLateFrame()
    {
        if (anims.Exists(static a => a.isAnimating))
            Place();
        else
            Enabled = false;
    }

    void Place()
    {
        const float Edge = 110;   // from the picture's upper edge: a winner's head may be close to that
        if (!Alive(coinsContent) || !Alive(carType) || canvas is null || CameraFollow.Instance?.mainCamera is not { } eye)
            return;
        var place = new Vector3(canvas.WorldToCanvas(carType.TopPosition, eye), 0) + coinsContentShift;
        coinsContent.LocalPosition = place with { Y = MathF.Min(place.Y, canvas.Size.Y / 2 - Edge) };
    }
}
