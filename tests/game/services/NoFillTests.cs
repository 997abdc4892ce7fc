/*
 * Drives the panel that shows the game's own pictures and films when there is no advertisement.
 * The constructor subscribes to the controller's events before it loads the scene, so that they
 * land in one list in the order in which they were raised. The tests then open a picture or a
 * film, let time run and press the panel's keys shortly before and shortly after closing is
 * allowed, with the sound volume as the sign of what is still held.
 */
using Tumble.Audio;
using Tumble.Objects;
using Tumble.Time;

namespace Hurtle.Tests.Services;

/// <summary>Our own games where nobody had an advertisement.</summary>
public class NoFillTests : GameTest
{
    readonly List<string> told = [];

    static DisplayAppPanel Panel => Find.First<DisplayAppPanel>()!;
    /// <summary>
    /// Derived from the panel's refusal of another ad, not from anything drawn.
    /// </summary>
    static bool IsShown => !Panel.CanShowAd;

    public NoFillTests()
    {
        DisplayAppController.InterstitialDisplayEvent += () => told.Add("picture");
        DisplayAppController.InterstitialClickEvent += () => told.Add("click");
        DisplayAppController.InterstitialCloseEvent += () => told.Add("closed");
        DisplayAppController.VideoDisplayEvent += () => told.Add("film");
        DisplayAppController.VideoCloseEvent += () => told.Add("film closed");
        Report.Written += (name, values) =>
        {
            if (name == "WouldOpen")
                told.Add("opens");
        };
        Scenes.Load("showroom/ads");
        Seconds(0.5f);
    }

    [Fact]
    public void A_picture_can_be_closed_after_two_seconds_and_each_press_opens_its_game()
    {
        Assert.True(DisplayAppController.TryShowInterstitial());
        Assert.False(DisplayAppController.TryShowRewardVideo());   // one at a time
        Assert.Equal(0, AudioListener.Volume);
        // 1.8 seconds are too few, so the press is ignored; 0.4 more make 2.2, and the same press
        // closes.
        Seconds(1.8f);
        Panel.ButtonClose();
        Assert.True(IsShown);
        Panel.ButtonInterstitial();
        Panel.ButtonInterstitial();
        Seconds(0.4f);
        Panel.ButtonClose();
        Assert.Equal((false, 1), (IsShown, AudioListener.Volume));
        Assert.Equal(["picture", "opens", "click", "opens", "click", "closed"], told);
    }

    [Fact]
    public void A_film_lasts_fifteen_seconds_and_stands_still_for_nobody()
    {
        // A stopped clock must not stop the film's countdown: 14.8 seconds are still too early,
        // 15.2 are enough.
        Clock.Scale = 0;
        Assert.True(DisplayAppController.TryShowRewardVideo());
        Seconds(14.8f);
        Panel.ButtonClose();
        Assert.True(IsShown);
        Seconds(0.4f);
        Panel.ButtonClose();
        Assert.Equal((false, 1, "film film closed"), (IsShown, AudioListener.Volume, string.Join(' ', told)));
    }

    [Fact]
    public void A_scene_that_goes_meanwhile_leaves_the_next_one_its_sound()
    {
        Assert.True(DisplayAppController.TryShowInterstitial());
        // The old scene goes while its picture still mutes the sound, and nobody presses close.
        Scenes.Load("showroom/ads");
        Frames(2);
        Assert.Equal((1, true), (AudioListener.Volume, Panel.CanShowAd));
    }
}
