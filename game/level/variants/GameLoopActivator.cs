using Tumble.Physics;

namespace Hurtle;

/// <summary>Comes into a level once the player has won all levels so many times.</summary>
public sealed class GameLoopActivator : Component
{
    public int activeFromLoop = 1;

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

    void Check()
    {
        bool comes = GameLoopEvent.Loops >= activeFromLoop;
        foreach (var collider in Object.AllInChildren<Collider>())
            collider.Enabled = comes;
        Object.SetActive(comes);
    }
}
