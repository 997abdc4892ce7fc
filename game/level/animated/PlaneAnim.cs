/*
 * Hides the plane at first and, on attempts that qualify, runs an endless loop from the start of
 * the run: wait unseen, show, turn, play the clip, hide. The renderer alone is switched, so the
 * object stays active and its routine goes on.
 */
using Tumble.Animation;
using Tumble.Drawing;

namespace Hurtle.Levels;

/// <summary>On every third attempt a plane flies over, again and again, each time from another side.</summary>
public sealed class PlaneAnim : Component
{
    const float Speed = 0.66f, MostTurn = 275, LongestPause = 2;
    const int EachAttempts = 3;

    ClipPlayer? player;
    Renderer? shown;

    protected override void OnFirstFrame()
    {
        player = Get<ClipPlayer>();
        shown = Object.InChildren<Renderer>();
        if (player?["Anim"] is { } clip)
            clip.Speed = Speed;
        Show(false);
        GameManager.Instance?.OnGameplayStart.Add(Begin);
    }

    protected override void OnDestroyed() => GameManager.Instance?.OnGameplayStart.Remove(Begin);

    void Begin()
    {
        // Attempts 3, 6 and 9 qualify, 4 and 5 don't; without a GameManager the comparison with
        // null fails and nothing flies.
        if (player is not null && Object.ActiveInTree && GameManager.Instance?.AttemptsCounter % EachAttempts == 0)
            Run(FlyOver(player));
    }

    IEnumerator FlyOver(ClipPlayer clips)
    {
        float length = clips["Anim"]?.Length ?? 1;
        while (true)
        {
            // A clip of 5 seconds gives 5 to 7 seconds unseen before each flight, the first too.
            yield return Wait.Seconds(Dice.Real(0, LongestPause) + length);
            Show(true);
            Transform.Rotation = Angles.ToTurn(0, Dice.Real(0, MostTurn), 0);
            clips.Play();
            yield return Wait.Seconds(length);
            Show(false);
        }
    }

    void Show(bool visible)
    {
        if (Alive(shown))
            shown.Enabled = visible;
    }
}
