namespace MultiProject;

/// <summary>What a game's camera sets in its states, after the lines that all games share.</summary>
public sealed class StateFramings
{
    public CameraFraming[] Start = [], AfterClick = [], Downhill = [], BeforeJump = [], Jump = [], Flying = [], CloseToTarget = [], Landing = [], Finish = [], StartLiveOps = [];
}
