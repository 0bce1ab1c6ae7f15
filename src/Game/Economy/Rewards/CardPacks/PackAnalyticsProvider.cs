using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Economy.Rewards.CardPacks;

/// <summary>What the backend wants reported with each pack and card of its latest draw.</summary>
public sealed class PackAnalyticsProvider : IService
{
    private readonly Subscriptions _subscriptions = new();
    private Dictionary<string, CardGenerationResponseCardsPayload> _analyticsCache = [];
    private string? _eventId;

    public string? CurrentGenerationUuid { get; private set; }

    public Task InitializeAsync()
    {
        _subscriptions.On(SignalBus.Get<CardsUpdateActiveEventSignal>(), eventId => _eventId = eventId).On(SignalBus.Get<CardGenerationReceivedSignal>(), Keep);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public Dictionary<string, object?>? GetPack(string packId) => _analyticsCache.GetValueOrDefault(packId)?.Analytics;

    public Dictionary<string, object?>? GetCard(string packId, string cardId) =>
        _analyticsCache.GetValueOrDefault(packId)?.Cards?.Find(card => card.CardId == cardId)?.Analytics;

    private void Keep(CardGenerationResponsePayload reply)
    {
        if (reply.Of(_eventId) is { } album)
            (CurrentGenerationUuid, _analyticsCache) = (album.PackUuid, album.Packs ?? []);
    }
}
