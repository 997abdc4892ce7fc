using Tumble.Time;

namespace Tumble.Physics;

/// <summary>In how many frames somebody has moved a led body since the last step. Two may fall into one step, which isn't twice as fast.</summary>
struct FramesMoved
{
    int count, lastFrame;

    public void Note()
    {
        if (Clock.IsInStep || lastFrame == Clock.Frame)
            return;
        lastFrame = Clock.Frame;
        count++;
    }

    /// <summary>How long it was on the way that it makes in this step: longer than the step where several frames have moved it.</summary>
    public float TakeSeconds(in Step step)
    {
        float seconds = MathF.Max(step.Seconds, count * Clock.FrameLength * Clock.Scale);
        count = 0;
        return seconds;
    }
}
