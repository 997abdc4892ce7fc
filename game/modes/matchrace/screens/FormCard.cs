using Talvori.UI;
using Tumble.UI;

namespace Hurtle.Modes.MatchRace;

/// <summary>A form in the list: its picture, its name, and how fast it is on each terrain.</summary>
public sealed class FormCard : Component
{
    public Image picture = null!;

    /// <summary>All of the card, and what lies behind the picture.</summary>
    public Panel card = null!, field = null!;
    public Label title = null!;

    /// <summary>A bar for each terrain, in the order of the templates: as high in its frame as the form is fast there.</summary>
    public List<RectTransform> speeds = [];

    public void Init(CarTypeParams form, IReadOnlyList<ChunkType> terrains)
    {
        picture.picture = form.sprite;
        field.colour = form.tint;
        title.SetText(form.displayNameKey);
        for (int i = 0; i < speeds.Count && i < terrains.Count; i++)
            speeds[i].AnchorMax = new Vector2(1, terrains[i].GetSpeedMultiplier(form.carType));
    }
}
