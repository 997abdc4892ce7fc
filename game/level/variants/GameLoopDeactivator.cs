namespace Hurtle.Levels;

/// <summary>Leaves a level once the player has won all levels so many times.</summary>
public sealed class GameLoopDeactivator : GameLoopSwitch
{
    public int deactiveFromLoop = 1;

    protected override void Check() => Object.SetActive(GameLoopEvent.Loops < deactiveFromLoop);
}
