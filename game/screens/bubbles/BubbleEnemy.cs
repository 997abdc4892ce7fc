namespace Hurtle.Screens;

/// <summary>What somebody in a level thinks: from the start on, or once the player sets off.</summary>
public sealed class BubbleEnemy : Component, IBubblePlacer
{
    public Transform[] heads = [];

    /// <summary>How many faces are shown at a time.</summary>
    public int emojiNumberMin = 2, emojiNumberMax = 4;

    /// <summary>Faces; others may come with the run.</summary>
    public string[] emoji = [], emojiStartGameplay = [];

    /// <summary>Thoughts come when the run starts, or from the first frame on.</summary>
    public bool showOnTap, showOnStart;

    bool hasShown;

    public Transform? GetHead => Heads.First(heads);
    public bool IsHead => heads is [var first, ..] && Alive(first);

    protected override void OnCreated() => GameManager.Instance?.OnGameplayStart.Add(OnStart);
    protected override void OnDestroyed() => GameManager.Instance?.OnGameplayStart.Remove(OnStart);

    protected override void OnFirstFrame()
    {
        if (showOnStart)
            ShowBubble();
    }

    public void ShowBubble()
    {
        if (hasShown)
            return;
        hasShown = true;
        Think(false, emoji);
    }

    void OnStart()
    {
        if (showOnTap)
            Think(true, emojiStartGameplay.Length > 0 ? emojiStartGameplay : emoji);
    }

    void Think(bool change, string[] faces) =>
        BubblesManager.Instance?.ShowBubble(change, isPlayer: false, this, new Thoughts(faces, emojiNumberMin, emojiNumberMax, 1, 1.5f, false, true));
}
