namespace Hurtle.Levels;

/// <summary>Shows one of its children, chosen at random, and hides the others.</summary>
public sealed class EnableRandomChild : Component
{
    /// <summary>Chooses anew each time the object is switched on. Not together with <see cref="destroyUnusedChilds"/>.</summary>
    public bool shuffleWhenEnabled;

    /// <summary>Chooses before anything of the scene has started, not at its first frame.</summary>
    public bool runOnCreated;

    /// <summary>The children that weren't chosen leave this object for the top of the scene.</summary>
    public bool destroyUnusedChilds;

    protected override void OnCreated()
    {
        if (!shuffleWhenEnabled && runOnCreated)
            Choose();
    }

    protected override void OnEnabled()
    {
        if (shuffleWhenEnabled && !destroyUnusedChilds)
            Choose();
    }

    protected override void OnFirstFrame()
    {
        if (!shuffleWhenEnabled && !runOnCreated)
            Choose();
    }

    void Choose()
    {
        var children = Object.Children;
        int chosen = Dice.Looks.Whole(0, children.Count);
        for (int i = 0; i < children.Count; i++)
            children[i].SetActive(i == chosen);
        if (!destroyUnusedChilds)
            return;
        for (int i = children.Count - 1; i >= 0; i--)
            if (!children[i].ActiveSelf)
                children[i].SetParent(null);
    }
}
