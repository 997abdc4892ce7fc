namespace Hurtle.Levels;

/// <summary>Switches its object off once the player has passed it: what lies behind him costs nothing then.</summary>
public sealed class DisableObjectBehindPlayer : Component
{
    /// <summary>How many metres behind the object the player must be.</summary>
    public float posThreshold;

    /// <summary>When it looks where the player is: all the time, or only during a run. With neither, only when it is asked to.</summary>
    public bool checkInUpdate, disableOnlyInGameplay;

    /// <summary>The player's place at the start counts, not where he is now.</summary>
    public bool useSavedPlayerPosAtStart;

    /// <summary>The object is away as long as the player hasn't come so far.</summary>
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
