using Oravine.Game.Base.Common;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Economy.Rewards.CardPacks;

/// <summary>Asks the backend for a draw, which comes as <see cref="CardGenerationReceivedSignal"/>.</summary>
public interface ICardsDataFetcherService
{
    void InvokeGenerateCards(CardGenerationRequestPayload payload);
}

public sealed class CardsDataFetcherService(IWebsocketRequestService requestService, IWebSocketChannelService webSocketChannelService)
    : ICardsDataFetcherService, IListener
{
    public void Listen(Subscriptions signals) => signals.OnTopic<CardGenerationResponsePayload>(
        webSocketChannelService, "generatedCards", reply => SignalBus.Get<CardGenerationReceivedSignal>().Invoke(reply));

    public void InvokeGenerateCards(CardGenerationRequestPayload payload) => requestService.Send("cards-generation-service", "generate", payload);
}

/// <summary>Answers every request at once with the same four cards, for work without a backend. Nothing binds it.</summary>
public sealed class CardsDataFetcherMockService : ICardsDataFetcherService
{
    public void InvokeGenerateCards(CardGenerationRequestPayload payload)
    {
        var pack = new CardGenerationResponseCardsPayload(
            [.. Enumerable.Range(1, 4).Select(i => new CardGenerationResponsePackPayload($"autumn_holidays_set1_card{i}", []))], []);
        SignalBus.Get<CardGenerationReceivedSignal>().Invoke(new(new() { ["album_1"] = new(new() { ["pack_1"] = pack }, PackUuid: null) }));
    }
}
