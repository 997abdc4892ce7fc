using Hurtle.Screens;
using Tumble.Drawing;
using Tumble.UI;

namespace Hurtle.Services;

/// <summary>The list of our other games, each of which can be played.</summary>
public sealed class GamesPage : Component
{
    /// <summary>The first card, from which the others are made.</summary>
    public GameCard card = null!;

    /// <summary>The part of the screen in which the list moves.</summary>
    public RectTransform view = null!;

    List<GameCard> cards = [];
    int seen;

    /// <summary>Each sends the identifiers of games; a game is seen once, as it first comes into view.</summary>
    public event Action<string>? PlayPressed;
    public event Action<IReadOnlyList<string>>? Seen;
    public event Action? Closed;

    /// <summary>Leaves out the one that runs, and those of which the catalogue has no picture.</summary>
    internal void Begin(IReadOnlyList<PageFile.Game> games)
    {
        var catalogue = DisplayAppCrossPromoConfig.Instance;
        (PageFile.Game Game, Picture Picture)[] others = [..
            from game in games
            let known = catalogue.FindByStoreId(game.Id)
            where known is { IsIconAvailable: true } && known != catalogue.CurrentAppSettingsInfo
            select (game, known.AppIcon)];
        cards = ButtonList.Make(card, others.Length);
        for (int i = 0; i < cards.Count; i++)
            cards[i].Begin(others[i].Game, others[i].Picture, Play);
    }

    public void Close()
    {
        Core.Audio?.Play("Button_Click");
        Events.Raise(Closed);
    }

    void Play(string id)
    {
        Core.Audio?.Play("Button_Click");
        Events.Raise(PlayPressed, id);
    }

    protected override void OnFrame()
    {
        int before = seen;
        while (seen < cards.Count && cards[seen].IsAbove(view))
            seen++;
        if (seen > before)
            Events.Raise(Seen, [.. cards[before..seen].Select(static card => card.Id)]);
    }
}
