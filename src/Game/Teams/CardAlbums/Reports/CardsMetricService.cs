using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.CardPacks;

namespace Oravine.Game.Teams.CardAlbums.Reports;

/// <summary>Counts granted packs and cards, failed and silent claims, and completions.</summary>
public sealed class CardsMetricService(IMetricsReporter metricsReporter) : IService
{
    private const string ClientCardTableName = "client_cards";
    private const string PackGranted = "pack_granted";
    private const string CardsGranted = "cards_granted";
    private const string Failed = "failed";
    private const string SilentClaim = "silent_claim";
    private const string Completed = "completed";
    private const string Pack = "pack";
    private const string Card = "card";

    private readonly Subscriptions _subscriptions = new();
    private readonly Subscriptions _albumSubscriptions = new();

    public Task InitializeAsync()
    {
        _subscriptions
            .On(SignalBus.Get<AddPackToQueueSignal>(), OnPacksGranted)
            .On(SignalBus.Get<CardsUpdateActiveEventSignal>(), EventUpdated)
            .On(SignalBus.Get<CardsSilentClaimedSignal>(), packId => Send(SilentClaim, Pack, packId))
            .On(SignalBus.Get<ClaimQueuedRewardFaildSignal>(), (kind, id) => Send(Failed, kind == FailedClaimReward.Card ? Card : Pack, id))
            .On(SignalBus.Get<CardMilestoneFinishedSignal>(), (kind, id) => Send(Completed, kind == CompletionPopupType.AlbumCompleted ? "album" : "set", id));
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        _albumSubscriptions.Clear();
        return Task.CompletedTask;
    }

    private void OnPacksGranted(IEnumerable<GenericRewardPackData> packs, InventoryUpdatePayload payload)
    {
        foreach (var pack in packs)
            Send(PackGranted, Pack, pack.Name);
    }

    private void EventUpdated(string eventId)
    {
        _albumSubscriptions.Clear();
        if (!string.IsNullOrEmpty(eventId))
            _albumSubscriptions.On(SignalBus.Get<AddCardsToInventorySignal>(), eventId, OnCardsGranted);
    }

    private void OnCardsGranted(AddCardsToInventoryPayload grant) => metricsReporter.Send(ClientCardTableName, [new("action", CardsGranted), new("type", Card)]);

    private void Send(string action, string type, string? source) =>
        metricsReporter.Send(ClientCardTableName, [new("action", action), new("type", type), new("source", source)]);
}
