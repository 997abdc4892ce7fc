using Tumble.Animation;
using Tumble.Drawing;

namespace Hurtle;

/// <summary>In every third attempt a plane flies over, again and again, each time from another side.</summary>
public sealed class PlaneAnim : Component
{
    const int EachAttempt = 3;

    /// <summary>Speed of its clip; seconds between two flights at most; degrees within which it comes.</summary>
    const float Speed = 0.66f, LongestPause = 2, Sides = 275;

    ClipPlayer? anim;
    Renderer? look;

    protected override void OnFirstFrame()
    {
        GameManager.Instance?.OnGameplayStart.Add(Begin);
        anim = Get<ClipPlayer>();
        look = Object.InChildren<Renderer>();
        if (anim?["Anim"] is { } clip)
            clip.Speed = Speed;
        look?.Enabled = false;
    }

    protected override void OnDestroyed() => GameManager.Instance?.OnGameplayStart.Remove(Begin);

    void Begin()
    {
        if (Object.ActiveInTree && anim?["Anim"] is { } clip && GameManager.Instance is { } game && game.AttemptsCounter % EachAttempt == 0)
            Run(FlyOver(clip));
    }

    IEnumerator FlyOver(ClipState clip)
    {
        while (true)
        {
            yield return Wait.Seconds(Dice.Real(0, LongestPause) + clip.Length);
            look?.Enabled = true;
            Transform.Euler = new Vector3(0, Dice.Real(0, Sides), 0);
            anim!.Play();
            yield return Wait.Seconds(clip.Length);
            look?.Enabled = false;
        }
    }
}
