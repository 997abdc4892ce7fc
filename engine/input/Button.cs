namespace Tumble.Input;

/// <summary>
/// A pointer button or a key. Frames see the presses since the frame before, physics steps those since the step before, so that a short
/// tap is never lost between two steps.
/// </summary>
struct Button
{
    public bool Held;
    bool pressedInFrame, releasedInFrame, pressedForStep, releasedForStep;

    public readonly bool Pressed(bool inStep) => inStep ? pressedForStep : pressedInFrame;
    public readonly bool Released(bool inStep) => inStep ? releasedForStep : releasedInFrame;

    public void Set(bool held)
    {
        if (held == Held)
            return;
        Held = held;
        if (held)
            pressedInFrame = pressedForStep = true;
        else
            releasedInFrame = releasedForStep = true;
    }

    public void EndFrame() => pressedInFrame = releasedInFrame = false;
    public void EndStep() => pressedForStep = releasedForStep = false;
}
