namespace Hurtle.Levels;

/// <summary>Is only there on the platforms for which it is meant. This one counts as the second.</summary>
public sealed class PlatformActivator : Component
{
    public bool iOS = true, Android = true;

    bool isChecked;

    protected override void OnFirstFrame() => CheckActivation();

    public void CheckActivation()
    {
        if (isChecked)
            return;
        isChecked = true;
        if (!Android)
            Destroy(Object);
    }
}
