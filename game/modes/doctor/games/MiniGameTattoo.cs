using Tumble.Drawing;

namespace Hurtle.Modes.Doctor;

/// <summary>A tattoo: tool, patience and pay are those of all treatments. When a part of it is done, its scene says.</summary>
public sealed class MiniGameTattoo : MiniGameBase
{
    /// <summary>The part of the body on which the tattoo shows.</summary>
    public Sprite? mask;

    /// <summary>The needle has come to this spot. From the first one on he gets impatient.</summary>
    public void Prick(DoctorMiniGameTarget spot)
    {
        if (!isDuring || isEndGame || spot.done)
            return;
        allowTimeFlow = true;
        spot.progress = 1;
        Finish(spot, spot.Spot);
    }
}

/// <summary>A tattoo that is there to be looked at: nothing of it can be played.</summary>
public sealed class TattooMiniGame : MiniGameBase
{
    protected override void OnFirstFrame() => isEndGame = true;   // nobody has to lead a finger to it
    protected override void OnFrame() { }
}
