/*
 * Holds the registered albums and treats the one with the lowest Priority number as active.
 * Register and UnRegister change the list and then call UpdateActiveEvent, which announces a
 * change and starts the silent claim. Members that go through Running throw while no album is
 * active, so check IsActive before using them; those that read ActiveEvent directly give null,
 * false or an empty id instead.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Rewards.CardPacks;
using Oravine.Game.Teams.CardAlbums.Views;

namespace Oravine.Game.Teams.CardAlbums;

/// <summary>Keeps the started albums, and tells when another one becomes the active one.</summary>
public sealed class CardsActiveEvent(ILogger logger, IUnlockLevelsData unlockLevels) : ICardsActiveEvent
{
    // A list, so that albums of equal priority keep the order in which they came.
    private readonly List<CardsEvent> _events = [];

    public CardsEvent? ActiveEvent { get; private set; }

    public CancellationToken CancellationToken => Running.CancellationToken;

    public bool IsActive => EventId.Length > 0;

    public string EventId => ActiveEvent?.EventId ?? "";

    public int? UnlockLevel => unlockLevels.GetUnlockLevel(CardsLiveOpConst.CardsEventTypeEventSubType);

    /// <summary>
    /// Without an active album only the underscore is left.
    /// </summary>
    public string EventKey => $"{ActiveEvent?.EventType}_{ActiveEvent?.EventSubType}";

    public int TotalCardsInAlbum => Progression.TotalCardsInAlbum;

    public int UniqueCardsCollected => Progression.UniqueCardsCollected;

    public int TotalCardsCollected => Progression.TotalCardsCollected;

    public int UniqueCardsTotalRarityValue => Progression.UniqueCardsTotalRarityValue;

    public int TotalSetsCompleted => Progression.TotalSetsCompleted;

    public float SeasonBarProgress => Progression.SeasonBarProgress;

    public int TotalSetAmount => Progression.TotalSetsInAlbum;

    private CardsEvent Running => ActiveEvent ?? throw new InvalidOperationException("No album is active");

    private AlbumProgressionController Progression => Running.ProgressionController;

    /// <summary>
    /// Albums are told apart by event id alone. A second object with a known id is ignored, and the
    /// first one stays.
    /// </summary>
    public void Register(CardsEvent cardsEvent)
    {
        if (_events.Contains(cardsEvent, new EventWithPriorityComparer()))
            return;

        _events.Add(cardsEvent);
        UpdateActiveEvent();
    }

    public void UnRegister(string eventId)
    {
        if (_events.RemoveAll(each => each.EventId == eventId) > 0)
            UpdateActiveEvent();
        else
            logger.Error($"Can't unregister {eventId} as it's not the a registered event", CardsLiveOpConst.CardsLogsTag);
    }

    public (CardViewData? Card, Color Color) GetCardViewDataById(string? cardId) => Progression.GetCardViewData(cardId);

    public void AddCard(string cardId)
    {
        // Kept in a local, so that both calls reach the same album even if the active one changes
        // in between.
        var progression = Progression;
        progression.AddCard(cardId);
        progression.UpdateViewData();
    }

    public CardGenerationData? GetCardGenerationData() => ActiveEvent?.DataModel.GetCardGenerationData();

    public Task<AlbumScreenView?> InstantiateAlbumScreenPopup(SceneObject parent) => Running.AssetsController.InstantiateAlbumScreenPopup(parent, Progression.ViewData);

    public bool ShouldShowAlbumBadgeOnAlbum() => ActiveEvent?.DataModel.ShouldShowBadgeOnAlbum() == true;

    public IAsset? GetLiveOpAsset(string assetName) => Running.AssetsController.GetCardsLiveOpAsset(assetName);

    private void UpdateActiveEvent()
    {
        var before = ActiveEvent;
        // MinBy returns the first of several equals and null for an empty list: priorities 2, 1, 1
        // make the second album active. Priorities are compared only here, so a changed one has no
        // effect until the next registration or removal.
        ActiveEvent = _events.MinBy(each => each.Priority);
        if (ActiveEvent == before)
            return;

        // The packs move before the signals go out, so that listeners and the silent claim find
        // them in the new album. When the last album leaves, both signals are still raised, the
        // first with an empty id.
        ActiveEvent?.DataModel.TakeOverPacks(_events.Select(each => each.EventId));
        SignalBus.Get<CardsUpdateActiveEventSignal>().Invoke(EventId);
        SignalBus.Get<CardsSilentClaimStartSignal>().Invoke();
    }

    private sealed class EventWithPriorityComparer : IEqualityComparer<CardsEvent>
    {
        public bool Equals(CardsEvent? first, CardsEvent? second) => first?.EventId == second?.EventId;

        public int GetHashCode(CardsEvent cardsEvent) => cardsEvent.EventId.GetHashCode();
    }
}
