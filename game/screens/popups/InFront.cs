namespace Hurtle.Screens;

/// <summary>Comes before all else on its screen as it is shown, and behind it what it leaves bright: whatever a game has added there gets dark too.</summary>
public sealed class InFront : Component
{
    /// <summary>What lies over it and stays bright, in this order.</summary>
    public List<SceneObject> bright = [];

    protected override void OnEnabled()
    {
        int last = Object.Parent!.Children.Count - 1;
        Object.SiblingIndex = last;
        foreach (var one in bright)
            one.SiblingIndex = last;
    }
}
