namespace Hurtle.Levels;

/// <summary>Moves things of a level once the player has won all levels so many times: he is stronger then.</summary>
public sealed class GameLoopEvent : Component
{
    public int activeFromLoop = 1;

    /// <summary>Things, and where they stand from then on.</summary>
    public GameLoopTrans[] gameLoopTrans = [];

    public AuthoredEvent OnLoopActivated = new();

    public sealed class GameLoopTrans
    {
        public Transform? trans;

        /// <summary>Where it is after the move, seen from its parent: place, turn in degrees, and size.</summary>
        public Vector3 posForLoop, rotForLoop, scaleForLoop = Vector3.One;
    }

    internal static int Loops => LevelSelectController.Instance?.TotalLoopCount ?? 0;

    protected override void OnCreated()
    {
        if (Loops < activeFromLoop)
            return;
        foreach (var thing in gameLoopTrans)
        {
            if (!Alive(thing.trans))
                continue;
            thing.trans.LocalPosition = thing.posForLoop;
            thing.trans.LocalRotation = Angles.ToTurn(thing.rotForLoop);
            thing.trans.LocalScale = thing.scaleForLoop;
        }
        OnLoopActivated.Invoke();
    }
}
