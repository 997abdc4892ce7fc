namespace Hurtle.Levels;

/// <summary>Shows one of its things in each pass through all levels, in turn.</summary>
public sealed class OneEachRound : Component
{
    public List<SceneObject> things = [];

    protected override void OnCreated()
    {
        for (int i = 0; i < things.Count; i++)
            things[i].SetActive(i == GameLoopEvent.Loops % things.Count);
    }
}
