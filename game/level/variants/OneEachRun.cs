namespace Hurtle.Levels;

/// <summary>Shows one of its children in each run, and none of them twice in a row.</summary>
public sealed class OneEachRun : Component
{
    protected override void OnCreated()
    {
        var shown = Rota.Next(Object.Children, static child => child.Name);
        foreach (var child in Object.Children)
            child.SetActive(child == shown);
    }
}
