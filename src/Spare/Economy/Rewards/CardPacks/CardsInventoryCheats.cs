using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Economy.Rewards.CardPacks;

/// <summary>The experience of the collected cards, by the album's event id.</summary>
public sealed record CardsCollectedXpResponse(Dictionary<string, int>? Albums);

/// <summary>Asks the cheats service what the player's collection is worth. A tool for development, which nothing binds.</summary>
public sealed class CardsInventoryCheats(
    ICardGenerationRequestMap<CardGenerationRequestPayload> requestMap, HttpProxyFactory proxies, IBackendConfiguration backend, IUserInfo userInfo,
    ILogger logger) : IService
{
    private readonly HttpProxy _proxy = proxies.Create();
    private readonly Subscriptions _subscriptions = new();
    private readonly Subscriptions _albumSubscriptions = new();
    private string _eventId = "";

    public int CollectedXp { get; private set; }

    public Task InitializeAsync()
    {
        _subscriptions.On(SignalBus.Get<CardsUpdateActiveEventSignal>(), Follow);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        _albumSubscriptions.Clear();
        return Task.CompletedTask;
    }

    public async Task RefreshCollectedCardsXp()
    {
        if (requestMap.MapCardsToEvents(requestMap.GetActiveEventId()) is not { } request || backend.CheatsApiGatewayHostName is not { } host)
            return;

        try
        {
            var address = new UriBuilder(host) { Path = $"cheats-api/v1/users/{Uri.EscapeDataString(userInfo.UserId ?? "")}/cards-generation/xp" };
            if ((await _proxy.Post<CardsCollectedXpResponse>(address.Uri, request))?.Albums is { } albums && albums.TryGetValue(_eventId, out var xp))
                CollectedXp = xp;
        }
        catch (BackendCommunicationException e)
        {
            logger.Info($"The collected experience is not known: {e.Message}", CardsInventoryConst.LogsTag);
        }
    }

    private void Follow(string eventId)
    {
        _eventId = eventId;
        _albumSubscriptions.Clear();
        _albumSubscriptions.On(SignalBus.Get<CardsInventoryUpdatedSignal>(), eventId, () => RefreshCollectedCardsXp().Forget(CardsInventoryConst.LogsTag));
    }
}
