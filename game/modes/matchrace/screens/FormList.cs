using Hurtle.Screens;
using Tumble.UI;

namespace Hurtle.Modes.MatchRace;

/// <summary>
/// The list of vehicles: a card for each form that the player can switch to. There is nothing to choose, as a track wants what it wants; the
/// form in which he stands at the start is marked.
/// </summary>
public sealed class FormList : Component
{
    /// <summary>The first card, from which the others are made.</summary>
    public FormCard originCard = null!;

    /// <summary>Speed of each card's slide by its place in the list.</summary>
    public Curve guiSpeedCurve = ButtonList.UsualSpeed();

    List<FormCard> cards = [];

    protected override void OnCreated() => originCard.Object.SetActive(false);

    protected override void OnFirstFrame()
    {
        if (CarTypeController.Instance is not { } race || ChunkTypeController.Instance is not { } track)
            return;
        cards = ButtonList.Make(originCard, race.CarParams.Count);
        for (int i = 0; i < cards.Count; i++)
            cards[i].Init(race.CarParams[i], track.ChunksPool);
        ButtonList.SetSpeeds(cards, guiSpeedCurve);
        foreach (var card in cards)
        {
            ButtonList.Settle(card);
            card.Object.SetActive(true);
        }
        Object.InParents<BoardAnim>()?.RefreshAdditionalContent(false);
        BoardManager.Instance?.OnBoardShow.Add(MarkPresent);
    }

    protected override void OnDestroyed() => BoardManager.Instance?.OnBoardShow.Remove(MarkPresent);

    void MarkPresent(BoardManager.Board board)
    {
        if (board != BoardManager.Board.carSelect || CarTypeController.Instance is not { } race)
            return;
        int present = race.CarParams.FindIndex(form => form.carType == race.CurrentCarType);
        for (int i = 0; i < cards.Count; i++)
            cards[i].card.isChosen = i == present;
        ButtonList.ScrollTo(Object.InChildren<ScrollView>(), Math.Max(present, 0), cards.Count);
    }
}
