namespace Hurtle.Levels;

/// <summary>What depends on how often the player has won all levels. It decides once.</summary>
public abstract class GameLoopSwitch : Component
{
    /// <summary>Decides as the object is made, not in its first frame.</summary>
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

    protected abstract void Check();
}
