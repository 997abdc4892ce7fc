namespace Hurtle.Vehicles;

/// <summary>Shows the one of several objects that is named like the chosen vehicle, else those named "Other".</summary>
public sealed class SuperheroActivator : Component
{
    public List<SceneObject> childs = [];

    protected override void OnEnabled()
    {
        string? chosen = NewCarCounterManager.Instance?.SelectedCarSettings.name;
        bool isNamed = childs.Exists(child => child.Name == chosen);
        foreach (var child in childs)
            child.SetActive(child.Name == (isNamed ? chosen : "Other"));
    }
}
