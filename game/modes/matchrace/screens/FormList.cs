using Hurtle.Screens;

namespace Hurtle.Modes.MatchRace;

/// <summary>The list of vehicles: a card for each form that the player can switch to. There is nothing to choose; a track wants what it wants.</summary>
public sealed class FormList : Component
{
    /// <summary>The first card, from which the others are made.</summary>
    public FormCard originCard = null!;

    /// <summary>Speed of each card's slide by its place in the list.</summary>
    public Curve guiSpeedCurve = ButtonList.UsualSpeed();

    protected override void OnCreated() => originCard.Object.SetActive(false);

    protected override void OnFirstFrame()
    {
        if (CarTypeController.Instance is not { } race || ChunkTypeController.Instance is not { } track)
            return;
        var cards = ButtonList.Make(originCard, race.CarParams.Count);
        for (int i = 0; i < cards.Count; i++)
            cards[i].Init(race.CarParams[i], track.ChunksPool);
        ButtonList.SetSpeeds(cards, guiSpeedCurve);
        foreach (var card in cards)
        {
            ButtonList.Settle(card);
            card.Object.SetActive(true);
        }
        Object.InParents<BoardAnim>()?.RefreshAdditionalContent(false);
    }
}
