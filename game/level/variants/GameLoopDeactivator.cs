namespace Hurtle;

/// <summary>Leaves a level once the player has won all levels so many times.</summary>
public sealed class GameLoopDeactivator : Component
{
    public int deactiveFromLoop = 1;

    /// <summary>As it is made, not in its first frame.</summary>
    public bool useAwakeInsteadOfStart;

    protected override void OnCreated()
    {
        if (useAwakeInsteadOfStart)
            Check();
    }

    protected override void OnFirstFrame()
    {
        if (!useAwakeInsteadOfStart)
            Check();
    }

    void Check() => Object.SetActive(GameLoopEvent.Loops < deactiveFromLoop);
}
