using System.Globalization;
using Tumble.UI;

namespace Hurtle.Modes.MatchRace;

/// <summary>Cheers a perfect switch, never twice in the same words, and shows how many it were in a row.</summary>
public sealed class PerfectLabel : Component
{
    static int lastTypeIndex = -1;

    /// <summary>The animations of each cheer, and its words, of which one is there at a time.</summary>
    public List<AnimatedObject> anims = [];
    public List<SceneObject> labelTypes = [];

    /// <summary>The number in a row, its colours by that number, and objects of which as many more are there.</summary>
    public List<UiText> indicatorValues = [];
    public List<Colour> indicatorValueColors = [];
    public List<SceneObject> indicatorObjects = [];

    /// <summary>How the number is written.</summary>
    public string indicatorFormat = "X{0}";

    protected override void OnCreated()
    {
        labelTypes.SetActive(false);
        SetPerfectValue(0);
        CarTypeController.CarTypeChangedEvent += OnCarTypeChanged;
    }

    protected override void OnDestroyed() => CarTypeController.CarTypeChangedEvent -= OnCarTypeChanged;

    public void SetPerfectValue(int count)
    {
        string text = count > 1 ? string.Format(CultureInfo.InvariantCulture, indicatorFormat, count) : "";
        foreach (var value in indicatorValues)
        {
            value.Get<AnimatedObject>()?.Enable();
            value.Text = text;
            if (count < indicatorValueColors.Count)
                value.colour = indicatorValueColors[count];
        }
        for (int i = 0; i < indicatorObjects.Count; i++)
            indicatorObjects[i].SetActive(i <= count);
    }

    void OnCarTypeChanged(CarType carType, bool itsPerfect, int perfectCount)
    {
        SetPerfectValue(perfectCount);
        if (!itsPerfect)
            return;
        if (labelTypes.Count > 0)
        {
            int next = Dice.Whole(0, labelTypes.Count);
            lastTypeIndex = next != lastTypeIndex ? next : (next + 1) % labelTypes.Count;
            for (int i = 0; i < labelTypes.Count; i++)
                labelTypes[i].SetActive(i == lastTypeIndex);
        }
        foreach (var anim in anims)
        {
            anim.Object.SetActive(true);
            anim.Enable();
        }
    }

    internal static void Reset() => lastTypeIndex = -1;
}
