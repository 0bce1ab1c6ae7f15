using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards.CardPacks;

/// <summary>What the backend wants reported with each pack and card of its latest draw.</summary>
public sealed class PackAnalyticsProvider : IListener
{
    private Dictionary<string, CardGenerationResponseCardsPayload> _analyticsCache = [];
    private string? _eventId;

    public string? CurrentGenerationUuid { get; private set; }

    public void Listen(Subscriptions signals) =>
        signals.On(SignalBus.Get<CardsUpdateActiveEventSignal>(), eventId => _eventId = eventId).On(SignalBus.Get<CardGenerationReceivedSignal>(), Keep);

    public Dictionary<string, object?>? GetPack(string packId) => _analyticsCache.GetValueOrDefault(packId)?.Analytics;

    public Dictionary<string, object?>? GetCard(string packId, string cardId) =>
        _analyticsCache.GetValueOrDefault(packId)?.Cards?.Find(card => card.CardId == cardId)?.Analytics;

    private void Keep(CardGenerationResponsePayload reply)
    {
        if (reply.Of(_eventId) is { } album)
            (CurrentGenerationUuid, _analyticsCache) = (album.PackUuid, album.Packs ?? []);
    }
}
