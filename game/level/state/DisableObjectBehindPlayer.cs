namespace Hurtle.Levels;

/// <summary>Switches its object off once the player has passed it: what lies behind him costs nothing then.</summary>
public sealed class DisableObjectBehindPlayer : Component
{
    /// <summary>Metres behind it to which he must come.</summary>
    public float posThreshold;

    /// <summary>Looks all the time, or only during a run; else only when it is asked to.</summary>
    public bool checkInUpdate, disableOnlyInGameplay;

    /// <summary>Goes by where he stood at first.</summary>
    public bool useSavedPlayerPosAtStart;

    /// <summary>Goes as long as he hasn't come that far.</summary>
    public bool disableObjectFrontOfPlayer;

    Vector3 savedPlayerPos;

    protected override void OnFirstFrame()
    {
        savedPlayerPos = PlayerPlace;
        Enabled = checkInUpdate;
    }

    protected override void OnFrame()
    {
        if (!disableOnlyInGameplay || GameManager.inGameplay)
            CheckObject();
    }

    static Vector3 PlayerPlace => Played.Current?.Object.Transform.Position ?? default;

    public void CheckObject() => CheckObject(useSavedPlayerPosAtStart ? savedPlayerPos : PlayerPlace);

    public void CheckObject(Vector3 position)
    {
        float line = Transform.Position.Z + posThreshold;
        if (disableObjectFrontOfPlayer ? position.Z <= line : position.Z >= line)
            Object.SetActive(false);
    }
}
