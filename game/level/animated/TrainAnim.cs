using Tumble.Animation;

namespace Hurtle.Levels;

/// <summary>Passes again and again from the start of the run on, each time at another speed and after another rest.</summary>
public sealed class TrainAnim : Component
{
    ClipPlayer? anim;

    protected override void OnFirstFrame()
    {
        GameManager.Instance?.OnGameplayStart.Add(Begin);
        anim = Get<ClipPlayer>();
    }

    protected override void OnDestroyed() => GameManager.Instance?.OnGameplayStart.Remove(Begin);

    void Begin()
    {
        if (Object.ActiveInTree && anim?["Anim"] is { } clip)
            Run(PassAgain(clip));
    }

    IEnumerator PassAgain(ClipState clip)
    {
        while (true)
        {
            yield return Wait.Seconds(Dice.Looks.Real(3, 10) + clip.Length);
            StartAnim();
        }
    }

    public void StartAnim()
    {
        if (anim?["Anim"] is not { } clip)
            return;
        clip.Speed = Dice.Looks.Real(0.5f, 1);
        anim.Play();
    }
}
