namespace Quillfen.HyperCasual;

public enum AdType { rewarded = 1 }

/// <summary>Shows rewarded videos of advertising networks.</summary>
public interface IAdsProvider
{
    event Action? VideoCachedSuccessfulEvent;
    event Action? VideoCachedFailEvent;

    /// <summary>A video opened; sends the placement.</summary>
    event Action<string>? VideoDisplayEvent;

    /// <summary>A video closed, and its reward was earned.</summary>
    event Action? VideoSuccessEvent;

    event Action<string>? VideoFailEvent;
    event Action? VideoCanceledEvent;
    event Action? VideoClickEvent;
    event Action? GetVideoRequestEvent;

    void Initialize();

    /// <summary>Says what the player allows: before <see cref="Initialize"/>, and whenever he changes his mind.</summary>
    void SetConsent(bool consent);

    bool IsVideoAvailable(string placement);
    bool IsVideoShowed { get; }
    void ShowVideo(string placement);
}
