/*
 * Connects the stored progress of one album with the view data that its screens read. Cards change
 * in the data model first; UpdateViewData then copies amounts and marks into the view data, and
 * the counts, the badge and the completion signals follow from that copy. Initialize subscribes to
 * the screen, click and card signals until DeInitialize; InitializeViewData must run before the
 * totals and progress mean anything. Signals carry the event id, so that listeners can tell the
 * albums apart.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.CardPacks;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Teams.CardAlbums;

/// <summary>Puts cards into one album and takes them out, keeps its view data true, and announces what is complete.</summary>
public sealed class AlbumProgressionController(
    AlbumViewData viewData, CardsLiveOpData liveOpConfig, AlbumSeasonDataModel dataModel, ITimeProvider timeProvider, ILogger logger)
{
    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// Keeps the album's completion from being announced on every refresh. Only InitializeViewData
    /// resets it, so losing a card and getting it back does not announce it again.
    /// </summary>
    private bool _albumCompleted;

    public AlbumViewData ViewData => viewData;

    public CardsLiveOpData LiveOpData { get; private set; } = liveOpConfig;

    public int TotalCardsInAlbum => viewData.CardsToCollect;

    /// <summary>
    /// Read from the view data and not from the model, so it is only as fresh as the last
    /// UpdateInventory.
    /// </summary>
    public int UniqueCardsCollected => viewData.UniqueCollectedCardsAmount.Value;

    /// <summary>
    /// Counts copies: three of one card and one of another make 4 here, but 2 unique cards.
    /// </summary>
    public int TotalCardsCollected => viewData.Cards.Sum(card => card.Amount);

    public int UniqueCardsTotalRarityValue => CardsDataUtility.GetAccumulatedUniqueRarityCollected(viewData.Cards);

    public int TotalSetsCompleted => viewData.SetsData.Values.Count(each => each.IsComplete);

    public int TotalSetsInAlbum => viewData.SetsData.Count;

    /// <summary>
    /// An album without cards gives 0 instead of dividing by zero. The cast keeps the fraction: 30
    /// of 120 gives 0.25.
    /// </summary>
    public float SeasonBarProgress => TotalCardsInAlbum == 0 ? 0 : (float)UniqueCardsCollected / TotalCardsInAlbum;

    /// <summary>
    /// The first test keeps an empty album, with 0 of 0 cards, from counting as complete.
    /// </summary>
    public bool IsAlbumCompleted => UniqueCardsCollected > 0 && UniqueCardsCollected == TotalCardsInAlbum;

    private string EventId => LiveOpData.EventId;

    /// <summary>
    /// The subscriptions that take EventId are bound to the id held at this moment, while the
    /// opened signal passes its id on to be compared in ResetNewCards.
    /// </summary>
    public void Initialize() => _subscriptions
        .On(SignalBus.Get<AlbumScreenOpenedSignal>(), OnAlbumScreenOpened)
        .On(SignalBus.Get<AlbumScreenClosedSignal>(), EventId, OnAlbumScreenClosed)
        .On(SignalBus.Get<CardItemClickedSignal>(), OnCardItemClicked)
        .On(SignalBus.Get<AddCardsToInventorySignal>(), EventId, AddCardsToInventory);

    public void DeInitialize() => _subscriptions.Clear();

    public void OnLiveOpDataUpdate(CardsLiveOpData liveOpConfigData) => LiveOpData = liveOpConfigData;

    public void InitializeViewData()
    {
        _albumCompleted = false;
        // The total must be set before the update below, which compares the collected count with
        // it to detect completion.
        viewData.CardsToCollect = viewData.Cards.Count();
        UpdateViewData();
        SignalBus.Get<AlbumViewDataInitializedSignal>().Invoke(EventId);
    }

    public void UpdateViewData()
    {
        // The order matters for the last step: completion reads the unique count that
        // UpdateInventory writes.
        UpdateTimeLeft();
        UpdateInventory();
        UpdateAlbumBadge();
        UpdateAlbumCompletion();
    }

    public void UpdateTimeLeft() => viewData.TimeLeft.Value = LiveOpsUtility.TimeLeft(LiveOpData.EndDate, timeProvider.ServerTimeInMilliseconds);

    public void AddCardsToInventory(AddCardsToInventoryPayload payload)
    {
        var (sequenceAtStart, newCards) = (dataModel.GetOldCardSequence(), 0);
        foreach (var cardId in payload.Cards)
        {
            // Taken before AddCard, which sets the sequence to 0 for a new card. With a sequence
            // of 4, an owned card followed by a new one reports 5 for the new card, while
            // sequenceAtStart stays 4.
            var sequenceBefore = dataModel.GetOldCardSequence();
            AddCard(cardId);
            // Asked after adding: the first copy puts the id among the new cards and a further
            // copy takes it out. If the payload holds one unowned card twice, only the first
            // counts as new.
            if (!dataModel.IsNewCard(cardId))
            {
                logger.Info($"Card added to inventory, ID: {cardId}", CardsLiveOpConst.CardsLogsTag);
                continue;
            }

            newCards++;
            // The signal below reads the sets and the rarity value from the view data, so these
            // must already include this card.
            UpdateInventory();
            SignalBus.Get<NewCardCollectedSignal>().Invoke(new(
                cardId, payload.PackId, payload.PackUuid, sequenceBefore, payload.InventoryUpdatePayload,
                CardsDataUtility.GetIfLastCardInSet(viewData.SetsData.Values, cardId), UniqueCardsTotalRarityValue, payload.IsSilentClaim));
        }

        // Needed even if no card was new: the loop skips the refresh for further copies, and their
        // amounts reach the view here.
        UpdateViewData();
        SignalBus.Get<CardsInventoryUpdatedSignal>().Invoke(EventId);
        SignalBus.Get<CardsCollectedAnalyticSignal>().Invoke(new(payload, newCards, sequenceAtStart));
    }

    /// <summary>The caller updates the view data.</summary>
    public void AddCard(string cardId) => dataModel.AddCard(cardId);

    public void RemoveCard(string cardId)
    {
        dataModel.RemoveCard(cardId);
        UpdateViewData();
    }

    /// <summary>The card and the colour of its set; nothing for an unknown id.</summary>
    public (CardViewData? Card, Color Color) GetCardViewData(string? cardId) => viewData.SetOf(cardId) is { } set ? (set.CardsData[cardId!], set.SetColor) : default;

    /// <summary>Clears the stored marks only, so that the open album still shows what is new.</summary>
    public void ResetNewCards(string eventId)
    {
        // The opened signal comes for other albums too; their ids must not clear the marks of this
        // one.
        if (eventId == EventId)
            dataModel.ResetNewCards();
    }

    private void OnAlbumScreenOpened(string eventId, string albumScreenState) => ResetNewCards(eventId);

    private void OnAlbumScreenClosed()
    {
        // The stored marks go first, so that the badge and the cards below are refreshed without
        // them.
        ResetNewCards(EventId);
        UpdateAlbumBadge();
        foreach (var set in viewData.SetsData.Values)
            UpdateCards(set);
    }

    private void OnCardItemClicked(string cardId)
    {
        // An unknown id gives no card, and then the click opens nothing.
        if (GetCardViewData(cardId) is ({ } card, var color))
            SignalBus.Get<CardPopupOpenSignal>().Invoke(card, color);
    }

    private void UpdateInventory()
    {
        foreach (var set in viewData.SetsData.Values)
        {
            UpdateCards(set);
            // Sent on each pass while the set is complete, not just when its last card arrives, so
            // listeners must cope with repeats.
            if (set.IsComplete)
                SignalBus.Get<AlbumSetCompletedSignal>().Invoke(EventId, new(LiveOpData, set.SetId));
        }

        viewData.UniqueCollectedCardsAmount.Value = viewData.Cards.Count(card => card.IsExists);
    }

    private void UpdateCards(SetViewData set)
    {
        foreach (var card in set.CardsData.Values)
        {
            // The mark last: the views that follow it read the amount.
            (card.Amount, card.IsExists) = (dataModel.GetCardAmount(card.Id), dataModel.IsCardExists(card.Id));
            card.IsNew.Value = dataModel.IsNewCard(card.Id);
        }

        // Both counts are taken after the loop, when all cards of the set have their current
        // amounts and marks.
        set.NewCardsAmount.Value = set.CardsData.Values.Count(card => card.IsNew.Value);
        set.CollectedCards.Value = CardsDataUtility.GetSetUniqueCollectedCards(set);
    }

    private void UpdateAlbumBadge()
    {
        viewData.BadgeIndicatorEnabled = dataModel.ShouldShowBadgeOnAlbum();
        SignalBus.Get<AlbumBadgeIndicatorUpdateSignal>().Invoke(viewData.BadgeIndicatorEnabled);
    }

    private void UpdateAlbumCompletion()
    {
        if (_albumCompleted || !IsAlbumCompleted)
            return;

        // Set before the signal, so that a listener which causes another refresh does not get the
        // announcement again.
        _albumCompleted = true;
        SignalBus.Get<AlbumCompletedSignal>().Invoke(EventId, LiveOpData);
    }
}
