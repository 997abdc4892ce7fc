namespace Hurtle.Services;

/// <summary>On the waiting board: its one content, whenever the board comes.</summary>
public sealed class WaitingScreenContentController : Component
{
    public SceneObject? defaultWaitingScreenContent;

    /// <summary>What an older form of the board showed. It never shows.</summary>
    public SceneObject? otherWaitingScreenContent;

    protected override void OnEnabled()
    {
        defaultWaitingScreenContent.OrNull()?.SetActive(true);
        otherWaitingScreenContent.OrNull()?.SetActive(false);
    }
}
