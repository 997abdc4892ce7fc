using Tumble.UI;

namespace Hurtle.Results;

/// <summary>Dresses the result page for a won or a lost run, and for a new record.</summary>
public sealed class ResultLook : Component
{
    public List<SceneObject> wonObjects = [], lostObjects = [], recordObjects = [], noRecordObjects = [];

    /// <summary>The way to the goal is green once it was reached.</summary>
    public Bar? way;

    protected override void OnCreated() => ResultScreenManager.OnResultPageShowEvent += Dress;
    protected override void OnDestroyed() => ResultScreenManager.OnResultPageShowEvent -= Dress;

    void Dress(bool won)
    {
        wonObjects.SetActive(won);
        lostObjects.SetActive(!won);
        bool isRecord = ResultScreenManager.Instance is { IsNewRecord: true };
        recordObjects.SetActive(isRecord);
        noRecordObjects.SetActive(!isRecord);
        if (Alive(way))
            (way.top, way.bottom) = won ? (Theme.LightGreen, Theme.Green) : (Theme.LightGold, Theme.Gold);
    }
}
