namespace Hurtle.Levels;

/// <summary>Shows a cheap model in place of a structure, until the player's vehicle comes near in a run.</summary>
public sealed class ShutterObjectHelper : Component
{
    public SceneObject? simpleObject, shutterObject;

    /// <summary>Metres from here to the vehicle.</summary>
    public float switchDistance = 50;

    protected override void OnCreated()
    {
        GameManager.Instance?.OnGameplayStart.Add(Watch);
        Show(structure: false);
    }

    protected override void OnDestroyed() => GameManager.Instance?.OnGameplayStart.Remove(Watch);

    void Watch() => Enabled = true;

    protected override void OnFrame()
    {
        if (Played.Current?.Body.OrNull() is { } body && Vector3.Distance(body.Transform.Position, Transform.Position) < switchDistance)
            Show(structure: true);
    }

    void Show(bool structure)
    {
        simpleObject.OrNull()?.SetActive(!structure);
        shutterObject.OrNull()?.SetActive(structure);
        Enabled = false;
    }
}
