using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Comes into a level once the player has won all levels so many times.</summary>
public sealed class GameLoopActivator : GameLoopSwitch
{
    public int activeFromLoop = 1;

    protected override void Check()
    {
        bool comes = GameLoopEvent.Loops >= activeFromLoop;
        foreach (var collider in Object.AllInChildren<Collider>())
            collider.Enabled = comes;
        Object.SetActive(comes);
    }
}
