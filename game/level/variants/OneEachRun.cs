namespace Hurtle.Levels;

/// <summary>Shows one of its children in each run, in turn.</summary>
public sealed class OneEachRun : Component
{
    /// <summary>The preference that keeps whose turn it was.</summary>
    public string key = "";

    protected override void OnCreated()
    {
        var shown = Rota.Next(key, Object.Children, static _ => true);
        foreach (var child in Object.Children)
            child.SetActive(child == shown);
    }
}
