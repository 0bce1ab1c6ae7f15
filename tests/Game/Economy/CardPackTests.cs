using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.CardPacks;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Tests.Economy;

public sealed class CardPackTests : IDisposable
{
    private const string EventId = "spring";
    private const string ErrorPopUp = "GeneralErrorPopUp";

    private readonly TestGame _game;

    public CardPackTests()
    {
        _game = new TestGame { Level = 12, Bind = services => services.Instance<ICardGenerationRequestMap<CardGenerationRequestPayload>>(new EmptyAlbum()) }.Start();
        _game.Network.Loses = message => message.Contains("generatedCards") || message.Contains("cards-generation-service");
        _game.Run(3);
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_pack_stays_queued_while_the_backend_is_silent_and_a_draw_opens_only_one()
    {
        _game.ExpectError("Failed to get packs for chest pack");
        List<string> opened = [];
        using var listening = new Subscriptions().On(SignalBus.Get<DequeuePackSignal>(), opened.Add);
        SignalBus.Get<CardsUpdateActiveEventSignal>().Invoke(EventId);

        var claim = OpenPack();
        _game.Run(0.4);
        Assert.False(UIContainer.Instance!.Curtain.BlocksInput);
        _game.Run(2.4);
        Assert.Equal((true, false), (UIContainer.Instance.Curtain.BlocksInput, _game.Screens.IsScreenActive(ErrorPopUp)));
        _game.Run(0.5);
        Assert.Equal((false, true), (UIContainer.Instance.Curtain.BlocksInput, _game.Screens.IsScreenActive(ErrorPopUp)));
        _game.Screens.CloseScreen(ErrorPopUp);
        _game.Finish(claim);
        Assert.Empty(opened);

        Draw();
        claim = OpenPack();
        _game.Run(0.2);
        Assert.Single(opened);
        _game.PressWhenReady("CLAIM");
        _game.Finish(claim);

        // The answer to an earlier request holds the same cards.
        SignalBus.Get<CardsInventoryUpdatedSignal>().Invoke(EventId);
        Draw();
        claim = OpenPack();
        _game.Run(2);
        Assert.Equal((1, false), (opened.Count, claim.IsCompleted));

        void Draw() => SignalBus.Get<CardGenerationReceivedSignal>().Invoke(new(new() { [EventId] = new(new() { ["pack_green"] = new([new("owl", [])], []) }, "draw") }));

        Task OpenPack() => _game.Get<IGenericRewardsDataFlowHandler>().PlayRewardsClaim([new GenericRewardPackData("pack_green", 1)]);
    }

    [Fact]
    public void The_cheats_client_follows_the_active_album_and_keeps_its_number_when_a_call_fails()
    {
        const string call = "/cards-generation/xp";
        var cheats = _game.Services.Create<CardsInventoryCheats>();
        cheats.InitializeAsync();
        SignalBus.Get<CardsUpdateActiveEventSignal>().Invoke("winter");
        SignalBus.Get<CardsUpdateActiveEventSignal>().Invoke(EventId);
        _game.Internet.Answer(call, """{ "albums": { "winter": 5, "spring": 120 } }""");

        Assert.Equal(0, XpAfterNewCardsIn("winter"));
        Assert.Equal(120, XpAfterNewCardsIn(EventId));
        var request = Assert.Single(_game.Internet.Requests, request => request.Address.AbsolutePath.EndsWith(call));
        Assert.Equal($"/cheats-api/v1/users/{_game.Backend.Server.Office.Players[0]}{call}", request.Address.AbsolutePath);
        Assert.Equal("""{"albums":{"spring":{"oldCardSequence":1,"collectedCards":{}}}}""", request.BodyText);

        _game.AllowErrors(call);
        _game.Internet.Answer(call, "", 404);
        Assert.Equal(120, XpAfterNewCardsIn(EventId));
        cheats.DeinitializeAsync();

        int XpAfterNewCardsIn(string album)
        {
            SignalBus.Get<CardsInventoryUpdatedSignal>().Invoke(album);
            _game.Run(0.5);
            return cheats.CollectedXp;
        }
    }

    private sealed class EmptyAlbum : ICardGenerationRequestMap<CardGenerationRequestPayload>
    {
        public string GetActiveEventId() => EventId;

        public CardGenerationRequestPayload MapCardsToEvents(string? eventId) => new(new() { [EventId] = new(1, []) });
    }
}
