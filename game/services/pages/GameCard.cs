using Tumble.Drawing;
using Tumble.UI;

namespace Hurtle.Services;

/// <summary>One of our other games in a list. A press opens it.</summary>
public sealed class GameCard : Component
{
    public Image picture = null!;
    public UiText title = null!;

    /// <summary>The name by which the store knows the game.</summary>
    public string Id { get; private set; } = "";

    internal void Begin(PageFile.Game game, Picture shown, Action<string> pressed)
    {
        Id = game.Id;
        picture.picture = shown;
        (title.Text, title.colour) = (game.Title, game.Colour);
        Get<Button>()?.clicked.Add(() => pressed(Id));
        Object.SetActive(true);
    }

    /// <summary>The card's middle isn't below that part of the screen.</summary>
    internal bool IsAbove(RectTransform view) => Transform.Position.Y > view.ToWorld(new Vector3(0, view.Rect.Y, 0)).Y;
}
