using Hurtle.Audio;

namespace Hurtle.Ragdolls;

/// <summary>A group of figures. When the last of them falls, that is an event.</summary>
public sealed class Strike : Component
{
    /// <summary>Called when all have fallen.</summary>
    public AuthoredEvent OnStrike = new();

    int standing;

    protected override void OnFirstFrame() => standing = Object.AllInChildren<Bowled>().Count;

    /// <summary>Counts one more who has fallen. Who falls after the run's end makes no strike: its word would cover the result's.</summary>
    public void Count()
    {
        if (--standing != 0 || GameRun.Now.IsDecided)
            return;
        Report.Write("Strike");
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.fanfare);
        OnStrike.Invoke();
    }
}
