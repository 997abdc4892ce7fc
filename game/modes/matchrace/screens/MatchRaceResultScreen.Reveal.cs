using Tumble.Input;

namespace Hurtle.Modes.MatchRace;

/// <summary>Lets the winner finish his way first, then shows one thing after another.</summary>
public sealed partial class MatchRaceResultScreen
{
    /// <summary>Seconds from the key for more to the plain one.</summary>
    const float COLLECT_BUTTON_DELAY_DEFAULT = 0.75f;

    /// <summary>Whatever a remote value says: nobody waits longer for a way out.</summary>
    const float LongestDelay = 5;

    /// <summary>At the end of the race; and from the winner's arrival on, or as long as it takes the loser to come to grief. A touch ends the second one.</summary>
    const float Look = 0.5f, Stunt = 1.2f;

    const float LongestDelayInReview = 0.5f;

    /// <summary>The panels come: the moment for the camera to look him in the face.</summary>
    public AuthoredEvent OnPanelShowEvent = new();

    Routine? boardAnimation, followsNeedle;

    IEnumerator BoardAnimation()
    {
        yield return Wait.Seconds(Look);
        for (float left = Stunt; left > 0 && !Controls.AnyHeld; left = CarTypeController.Instance is { IsFinishAnim: true } ? Stunt : left - Clock.Delta)
            yield return null;

        Core.Audio?.Play("Result_Panel_Show");
        multiplierIndicator.StartCounter();
        followsNeedle = Run(CoinsVideoMultiplierCor());
        panelAnims.Show();
        OnPanelShowEvent.Invoke();
        yield return Wait.Seconds(0.25f);
        if (Alive(rewardAnim))
        {
            rewardAnim.Show();
            yield return Wait.Seconds(0.25f);
        }
        if (Alive(totalRewardAnim))
        {
            totalRewardAnim.Show();
            yield return Wait.Seconds(0.25f);
        }
        unlockImageAnim.OrNull()?.Show();
        yield return Wait.Seconds(0.375f);

        coinsVideoButtonAnim.Show();
        Core.Audio?.Play("Panel_Show");
        float delay = MathF.Min(RemoteValue.GetParameter("_GAME_RESULT_COLLECT_DELAY", COLLECT_BUTTON_DELAY_DEFAULT), LongestDelay);
        if (PomkPluginsBinding.isInReview)
            delay = MathF.Min(delay, LongestDelayInReview);
        if (delay > 0)
            yield return Wait.Seconds(delay);
        getButtonAnim.Show();
        LocalNotificationBinding.Instance?.TryRegisterPush();
    }

    IEnumerator CoinsVideoMultiplierCor()
    {
        while (true)
        {
            SetCoinsVideoMultiplier(multiplierIndicator.GetCurrentMultiplier());
            yield return null;
        }
    }
}
