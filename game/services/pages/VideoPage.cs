using System.Globalization;
using Hurtle.Audio;
using Tumble.Audio;
using Tumble.UI;
using Tumble.Video;

namespace Hurtle.Services;

/// <summary>Plays a film of another game, over and over, until so many seconds are over. Then its cross turns into a tick: what it gives is safe.</summary>
public sealed class VideoPage : Component
{
    public VideoPlayer player = null!;

    /// <summary>Empties, with the seconds that are left in its middle.</summary>
    public Image ring = null!;
    public UiText secondsLeft = null!;

    public UiText title = null!;

    /// <summary>Shown until the time is over, and shown from then on.</summary>
    public List<SceneObject> whileItLasts = [], afterwards = [];

    float seconds, left;
    int shown = -1;

    /// <summary>What it gives is safe.</summary>
    public bool IsOver => left <= 0;

    /// <summary>The player has left, with whether the time was over.</summary>
    public event Action<bool>? Closed;

    public event Action? PlayPressed;

    /// <param name="duration">Seconds of the player's time: they stand still while the window is minimised. 0: it gives nothing, and has no ring.</param>
    public void Begin(VideoClip film, string name, Colour colour, float duration)
    {
        (title.Text, title.colour) = (name, colour);
        title.Object.SetActive(name.Length > 0);   // the first of the family goes by the logo alone
        player.Get<AudioSource>()?.Mute = !SfxManager.AudioEnabled;
        player.Play(film);
        seconds = left = duration;
        afterwards.SetActive(false);
        if (duration > 0)
            ShowTime();
    }

    public void Close() => Events.Raise(Closed, left <= 0);

    public void Play() => Events.Raise(PlayPressed);

    protected override void OnFrame()
    {
        if (left <= 0)
            return;
        left -= Clock.UnscaledDelta;
        ShowTime();
        if (left > 0)
            return;
        whileItLasts.SetActive(false);
        afterwards.SetActive(true);
        Find.First<PomkPluginsBinding>()?.VideoIsOver();
        Report.Write("VideoOver");
    }

    void ShowTime()
    {
        ring.fillAmount = left / seconds;
        int whole = (int)MathF.Ceiling(left);
        if (whole != shown)
            secondsLeft.Text = (shown = whole).ToString(CultureInfo.InvariantCulture);
    }
}
