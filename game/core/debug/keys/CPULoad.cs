namespace Hurtle;

/// <summary>Keeps the processor busy in each frame: how does the game feel on a slow machine?</summary>
public sealed class CPULoad : Component
{
    /// <summary>Random numbers that are drawn and thrown away; by so many per cent more or less each time.</summary>
    public int loopCount = 3_000_000;
    public float randomizeInPercent;

    protected override void OnFrame()
    {
        int count = loopCount;
        if (randomizeInPercent > 0)
        {
            count = Rounding.ToInt(loopCount * (double)Dice.Real(1 - randomizeInPercent / 100, 1 + randomizeInPercent / 100));
            Report.Write("CPULoad", ("currentLoopCount", count));
        }
        for (int i = 0; i < count; i++)
            Dice.Real(float.MinValue, float.MaxValue);
    }
}
