using Tumble.Audio;
using Tumble.Drawing;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;
using Tumble.UI;

namespace Tumble.Video;

/// <summary>
/// Shows a film on the images of its object, in real time: slow motion and a stopped game don't reach it. Its sound comes from the audio
/// source there, if there is one.
/// </summary>
public sealed class VideoPlayer : Component
{
    /// <summary>A file of the content folder that is played whenever the object appears. Empty: somebody calls <see cref="Play"/>.</summary>
    public string film = "";

    /// <summary>Begins anew after its end.</summary>
    public bool loop = true;

    /// <summary>Shows it in place of the images of its own object.</summary>
    public Image? screen;

    VideoClip? clip;
    Reel? reel;
    double start;
    int shown = -1;

    /// <summary>What it draws on; null before the first film. Any other image can show it too.</summary>
    public Picture? Picture { get; private set; }

    public bool IsPlaying { get; private set; }

    /// <summary>A film that doesn't begin anew is over; its last picture stays.</summary>
    public event Action? Ended;

    /// <summary>Seconds since the film began, also beyond its length.</summary>
    public float Time => IsPlaying ? Clock.RealSince(start) : 0;

    /// <summary>Starts a film, in place of the one before.</summary>
    public void Play(VideoClip film)
    {
        Stop();
        clip = film;
        reel = new Reel(film);
        if (Picture is not { } had || had.Width != film.Width || had.Height != film.Height)
        {
            DropPicture();
            Picture = new Picture(film.Name, film.Width, film.Height, new byte[film.Width * film.Height * 4]);
        }
        (screen.OrNull() ?? Get<Image>())?.picture = Picture;
        if (screen is null)
            Get<RawImage>()?.picture = Picture;
        start = Clock.RealTime;
        IsPlaying = true;
        ShowPicture(0);
        if (Get<AudioSource>() is not { } source)
            return;
        source.Clip = film.Sound;
        source.Loop = loop;
        source.Play();
    }

    public void Stop()
    {
        IsPlaying = false;
        shown = -1;
        Get<AudioSource>()?.Stop();
    }

    protected internal override void OnEnabled()
    {
        if (film.Length > 0 && ContentFiles.Find(film) is { } file && VideoClip.Load(file) is { } read)
            Play(read);
    }

    protected internal override void OnFrame()
    {
        if (!IsPlaying)
            return;
        int next = (int)(Time * clip!.PicturesPerSecond);
        if (!loop && next >= clip.Pictures)
        {
            Stop();
            Events.Raise(Ended);
        }
        else if (next % clip.Pictures != shown)
            ShowPicture(next % clip.Pictures);
    }

    /// <summary>It is unpacked when somebody looks: a run without a window costs nothing.</summary>
    void ShowPicture(int number)
    {
        shown = number;
        var film = reel!;
        Picture!.Redraw(pixels => film.Draw(number, pixels));
    }

    protected internal override void OnDestroyed() => DropPicture();

    void DropPicture()
    {
        if (Picture is { } picture)
            Destroy(picture);
        Picture = null;
    }

    /// <summary>Unpacks the next picture on another thread while this one is seen.</summary>
    sealed class Reel(VideoClip film)
    {
        readonly byte[] ahead = new byte[film.Width * film.Height * 4];
        Task unpacking = Task.CompletedTask;
        int next = -1;

        public void Draw(int number, byte[] pixels)
        {
            unpacking.Wait();
            if (number == next)
                ahead.CopyTo(pixels, 0);
            else
                film.Unpack(number, pixels);
            next = (number + 1) % film.Pictures;
            unpacking = Task.Run(() => film.Unpack(next, ahead));
        }
    }
}
