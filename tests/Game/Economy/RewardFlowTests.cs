/*
 * Follows rewards from the backend, from events and from chests through their pop-ups to the
 * player's balance, and checks that each is paid once despite kills, lost messages and failing
 * handlers. Held rewards are placed on the backend, shown by ShowHeld and taken by Claim; other
 * tests queue gifts through the flow handler or ask with a signal. Balances are compared with the
 * coins read at the start. PlayerData.Coin already counts queued rewards, while CoinExcludingQueue
 * follows when they are claimed.
 */
using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.CardPacks;
using Oravine.Game.Economy.Rewards.Claiming;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Economy.Rewards.Pending;
using Oravine.Game.Economy.Rewards.Unclaimed;

namespace Oravine.Game.Tests.Economy;

public sealed class RewardFlowTests : IDisposable
{
    /// <summary>
    /// A fragment without braces of its own, to be placed inside a reward. Its type is what
    /// ShowHeld looks for.
    /// </summary>
    private const string Source = """ "source": { "type": "test", "data": { "title": "REWARD" } } """;
    private const string SelfShowingChest = "chest_of_the_test";
    private const string Album = """
        { "type": "seasonal_album", "repeat": "never", "needsActivation": false, "data": { "config": {
          "seasonStartPacks": null,
          "sets": [{ "id": "woods", "position": 1, "cards": [{ "id": "owl", "rarity": 1 }, { "id": "fox", "rarity": 2 }, { "id": "elk", "rarity": 5 }] }],
          "packs": { "pack_green": { "size": 2, "tooltip": 1 }, "pack_new": { "size": 1, "tooltip": 0 } } } } }
        """;

    private readonly TestGame _game = new TestGame { Level = 12 }.Start();
    /// <summary>
    /// Must stay below _game: field initialisers run in the order of the text, and the balance is
    /// read from the started game.
    /// </summary>
    private readonly int _coins = PlayerData.Coin;

    private string Player => _game.Backend.Server.Office.Players[0];

    private IGenericRewardsDataFlowHandler Flow => _game.Get<IGenericRewardsDataFlowHandler>();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void Held_rewards_are_paid_once_wherever_the_game_is_killed(int pressesBeforeKill)
    {
        // The chest in a points to its contents by the id of the third reward. The amounts 10, 200
        // and 3,000 use separate digits, so a wrong total shows which one is missing or was paid
        // twice.
        _game.Backend.Server.Office.HoldRewards(Player, $$"""
            [{ "id": "a", "gifts": [{{Coins(10)}}, { "type": "chest", "name": "chest_red", "contentRewardId": "inside" }], {{Source}} },
             { "id": "b", "gifts": [{{Coins(200)}}], {{Source}} },
             { "id": "inside", "gifts": [{{Coins(3000)}}], {{Source}} }]
            """);
        ShowHeld();
        for (var i = 0; i < pressesBeforeKill; i++)
            Claim();
        _game.Run(4);

        _game.Kill();
        _game.Start();
        ShowHeld();
        // How many claims are left depends on the moment of the kill, so the loop goes on until no
        // button is offered.
        while (_game.CanPress("CLAIM"))
        {
            Claim();
            _game.Run(6);
        }

        Assert.Equal(_coins + 3210, PlayerData.CoinExcludingQueue);
        Assert.Empty(_game.Backend.Server.Office.HeldRewardIds(Player));
    }

    [Fact]
    public void Chests_that_were_left_unopened_come_again_also_when_the_acknowledgement_was_lost()
    {
        _game.Backend.Server.Office.HoldRewards(Player, $$"""
            [{ "id": "a", "gifts": [{{Coins(1)}}, { "type": "chest", "name": "chest_red", "contentRewardId": "red" },
                                    { "type": "chest", "name": "chest_blue", "contentRewardId": "blue" }], {{Source}} },
             { "id": "red", "gifts": [{{Coins(20)}}], {{Source}} },
             { "id": "blue", "gifts": [{{Coins(300)}}], {{Source}} }]
            """);
        _game.AllowErrors("Acknowledge rewards is failed");
        // The acknowledgement is lost on its way, so the backend goes on holding rewards that the
        // player has already taken.
        _game.Network.Loses = message => message.Contains("acknowledgeRewards");
        ShowHeld();
        Claim();
        _game.Run(4);

        _game.Kill();
        _game.Network.Loses = _ => false;
        _game.Start();
        ShowHeld();
        Claim();
        _game.Run(6);
        // One coin from the first claim, 20 and 300 from the chests. The single coin must not come
        // again, although the backend still held its reward at the restart.
        Assert.Equal(_coins + 321, PlayerData.CoinExcludingQueue);
        Assert.Empty(_game.Backend.Server.Office.HeldRewardIds(Player));
    }

    /// <summary>
    /// Silence is effective only for the chest whose own view shows the arrival. That chest without
    /// the request, and chest_blue despite it, both let coins fly.
    /// </summary>
    [Theory]
    [InlineData(SelfShowingChest, true, false)]
    [InlineData(SelfShowingChest, false, true)]
    [InlineData("chest_blue", true, true)]
    public void Gifts_stay_on_the_ground_only_when_asked_to_and_the_pop_up_shows_their_arrival(string name, bool isSilent, bool doFly)
    {
        _game.Run(3);
        var landings = 0;
        EventManager.OnCoinArrived += () => landings++;
        List<IGenericRewardData> chest = [new GenericRewardChestData(RewardTypes.Chest, name, [GenericRewardConfigData.CreateBasic(70)])];
        Flow.QueueRewards(chest, null);
        var claim = Flow.PlayRewardsClaim(chest, claimChestSilently: isSilent);
        Claim();
        _game.Finish(claim);
        _game.Run(0.2);
        // The coins are paid in all three cases; the flight is the one difference. More than one
        // landing is asked for, as a flight consists of several coins.
        Assert.Equal((_coins + 70, _coins + 70, doFly), (PlayerData.Coin, PlayerData.CoinExcludingQueue, landings > 1));
    }

    [Fact]
    public void A_pack_in_a_held_chest_joins_the_queue_before_the_acknowledgement_and_the_backend_draws_its_cards()
    {
        var album = OpenAlbum();
        _game.Dismiss("Album button");
        // With owl and fox owned, elk is the one card of the album still missing, and it is the
        // card that the backend is expected to draw.
        _game.AddCards("owl", "fox");
        _game.Run(0.5);
        _game.Backend.Server.Office.HoldRewards(Player, $$"""
            [{ "id": "a", "gifts": [{ "type": "chest", "name": "chest_red", "contentRewardId": "inside" }], {{Source}} },
             { "id": "inside", "gifts": [{ "type": "pack", "name": "pack_new", "amount": 1 }], {{Source}} }]
            """);
        List<string> heard = [];
        // Each entry notes whether the reward was still pending when the pack joined the queue.
        // True means that a kill at that moment would not have lost the pack.
        using var listening = new Subscriptions()
            .On(SignalBus.Get<AddPackToQueueSignal>(), (packs, _) =>
                heard.Add($"{packs.Single().Name} {_game.Get<IAccumulatedRewardsService>().GetPendingRewardByRewardId("inside") != null}"))
            .On(SignalBus.Get<AddCardsToInventorySignal>(), album.EventId, cards => heard.AddRange(cards.Cards));

        ShowHeld();
        Claim();
        Claim();
        Claim();
        Assert.Equal(["pack_new True", "elk"], heard);
    }

    [Fact]
    public void A_draw_serves_one_pack_and_a_late_one_is_kept_for_the_next()
    {
        var album = OpenAlbum();
        var provider = new PackContentProvider(_game.Get<ICardsDataFetcherService>(), album, _game.Get<ILogger>(), _game.Get<IConfigDefaultsService>(), _game.Get<IQueuedPackProvider>());
        provider.InitializeAsync();
        // No event has been made active yet, so there is nothing to draw from.
        Assert.Null(Draw());

        _game.Network.Loses = message => message.Contains("generatedCards");
        SignalBus.Get<CardsUpdateActiveEventSignal>().Invoke(album.EventId);
        var waiting = provider.GetCardsOrNullAsync("pack_green");
        // With the answers lost, the draw is still waiting after 2.9 seconds and has given up by
        // 3.1, which pins its limit to about three seconds.
        _game.Run(2.9);
        Assert.False(waiting.IsCompleted);
        _game.Run(0.2);
        Assert.True(waiting.IsCompleted);

        _game.Network.Loses = _ => false;
        // This signal makes the provider ask again. The answer arrives while the game settles and
        // is kept in stock.
        SignalBus.Get<CardsInventoryUpdatedSignal>().Invoke(album.EventId);
        _game.Settle();
        // Messages are lost again from here, so the next draw can be served from the stock alone
        // and nothing refills it afterwards.
        _game.Network.Loses = message => message.Contains("generatedCards");
        // A pack_green holds two cards, and they must differ.
        Assert.Equal(2, Draw()!.DistinctBy(card => card.Name).Count());
        Assert.NotNull(_game.Get<PackAnalyticsProvider>().GetPack("pack_green"));
        Assert.Null(Draw());
        provider.DeinitializeAsync();

        List<GenericRewardCardData>? Draw() => _game.Finish(provider.GetCardsOrNullAsync("pack_green"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Unclaimed_rewards_asked_for_twice_and_after_a_kill_are_paid_once(bool isSilent)
    {
        var completions = 0;
        var request = new UnclaimedRewardsPayloadData(
            new("e1", "achievements", "garden", 4_000_000_000_000, new UnclaimedRewardsDataProvider().achievementKeys), InventoryUpdateReason.MiniGame, "prize",
            [new(new([GenericRewardConfigData.CreateBasic(10)])), new(new([GenericRewardConfigData.CreateBasic(5)]))], SequenceKind.Lobby,
            OnComplete: () => completions++, ClaimSilently: isSilent);
        Ask();
        _game.RunUntil(() => _game.CanPress("CLAIM"));
        // The pop-up was shown but not claimed, so the request has to be paid in the next run.
        _game.Kill();

        _game.Start();
        // Set back so that the requests of the second run alone are counted.
        completions = 0;
        Ask();
        Ask();
        Claim();
        // Asked twice before the claim and once after it. All three callers hear of the
        // completion, yet the 10 and 5 coins are paid a single time.
        Ask();
        _game.RunUntil(() => completions == 3);
        _game.Run(1);
        Assert.Equal((_coins + 15, _coins + 15, 3), (PlayerData.Coin, PlayerData.CoinExcludingQueue, completions));

        void Ask() => SignalBus.Get<ShowUnclaimedRewardsSignal>().Invoke(request);
    }

    [Fact]
    public void What_several_events_still_owe_is_taken_one_after_the_other()
    {
        var completions = 0;
        foreach (var (id, coins) in new[] { ("garden", 10), ("pond", 5) })
        {
            SignalBus.Get<ShowUnclaimedRewardsSignal>().Invoke(new(
                new(id, "achievements", id, 4_000_000_000_000, new UnclaimedRewardsDataProvider().achievementKeys), InventoryUpdateReason.MiniGame, id,
                [new(new([GenericRewardConfigData.CreateBasic(coins)]))], SequenceKind.Lobby, OnComplete: () => completions++));
        }

        Claim();
        // The second event must still be unpaid when the first completes, which gives 10 coins
        // here and 15 at the end.
        _game.RunUntil(() => completions == 1);
        Assert.Equal(_coins + 10, PlayerData.Coin);
        Claim();
        _game.RunUntil(() => completions == 2);
        Assert.Equal((_coins + 15, false), (PlayerData.Coin, _game.IsVisible("UnclaimedRewardsPopUp")));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Unclaimed_rewards_that_a_level_overtakes_are_paid_after_it(bool isShown)
    {
        var completions = 0;
        SignalBus.Get<ShowUnclaimedRewardsSignal>().Invoke(new(
            new("e1", "achievements", "garden", 4_000_000_000_000, new UnclaimedRewardsDataProvider().achievementKeys), InventoryUpdateReason.MiniGame, "prize",
            [new(new([GenericRewardConfigData.CreateBasic(1000)]))], SequenceKind.Lobby, OnComplete: () => completions++));
        // Either the pop-up is already on the screen when the level begins, or the request is
        // still waiting for its turn.
        if (isShown)
            _game.RunUntil(() => _game.CanPress("CLAIM"));
        _game.WinLevel();
        Assert.Equal(0, completions);
        // Read anew, because winning the level may itself bring coins.
        var coins = PlayerData.Coin;
        _game.GoHome();
        Claim();
        _game.RunUntil(() => completions > 0);
        Assert.Equal((coins + 1000, 1), (PlayerData.Coin, completions));
    }

    [Fact]
    public void A_failing_claim_frees_its_caller_the_next_claim_and_the_sequencer()
    {
        _game.ExpectError("broken album");
        _game.Run(3);
        List<string> heard = [];
        // Throws when exactly one entry has been heard, which is right after the first claim's
        // "early". At the second claim there are two entries, so "late" succeeds. It is registered
        // first but has the higher number, which shows that the lower priority number runs first.
        _game.Get<IPostRewardsRegistrationService>().Register(new Handler(5, () => heard.Count == 1 ? throw new InvalidOperationException("broken album") : "late", heard));
        _game.Get<IPostRewardsRegistrationService>().Register(new Handler(0, () => "early", heard));
        List<IGenericRewardData> chest = [new GenericRewardChestData(RewardTypes.Chest, "chest_blue", [GenericRewardConfigData.CreateBasic(70)])];
        Flow.QueueRewards(chest, null);
        // Queueing raises Coin at once, while CoinExcludingQueue waits for the claim.
        Assert.Equal((_coins + 70, _coins), (PlayerData.Coin, PlayerData.CoinExcludingQueue));

        // Both claims start without waiting for each other. The empty one still runs the handlers,
        // and it is the one that meets the failure.
        Task[] claims = [Flow.PlayRewardsClaim([]), Flow.PlayRewardsClaim(chest)];
        _game.Get<IActionSequencerService>().AddAction(SequenceKind.Lobby, new RunCallbackGameAction(0, () => heard.Add("action")));
        Claim();
        _game.Finish(Task.WhenAll(claims));
        _game.Run(0.5);
        // The failed handler leaves no entry, and the queued action runs after both claims.
        Assert.Equal(["early", "early", "late", "action"], heard);
        Assert.Equal(_coins + 70, PlayerData.CoinExcludingQueue);
    }

    [Fact]
    public void Rewards_that_the_backend_has_credited_are_only_announced()
    {
        List<string> heard = [];
        using var listening = new Subscriptions().On(SignalBus.Get<DynamicCurrencyCollectedSignal>(), got => heard.Add($"{got.CurrencyName} {got.Amount}"));
        Flow.DispatchPreClaimedRewardsCollectionSignals([Currency("a", 5), Currency("b", 2), Currency("a", 3), GenericRewardConfigData.CreateBasic(9)], null);
        // Amounts of the same currency are added up, 5 and 3 for a, and the basic reward is not
        // announced. The balance stays as it was, since the backend has already credited it.
        Assert.Equal(["a 8", "b 2"], heard);
        Assert.Equal(_coins, PlayerData.Coin);

        static GenericRewardData Currency(string name, int amount) => new(RewardTypes.Dynamic, name, 0, (int)GiftType.DynamicCurrency, amount);
    }

    /// <summary>
    /// The template is found by the chest's name. Its view has a ClaimRewardsScenario of its own,
    /// which takes 0.2 seconds, and this sets it apart from chest_blue.
    /// </summary>
    [Template(ChestOpenings.Folder + SelfShowingChest)]
    private static SceneObject BuildSelfShowingChest()
    {
        var (tray, opening, arrival) = (new RewardTray(), new Scenario(), new Scenario { _ => Tween.Call(0.2f) });
        var view = new ChestClaimRewardsPopup(tray, [opening]) { ClaimRewardsScenario = arrival };
        var claim = new BigButton(Text.Of("CLAIM"), view.ClaimAndClose) { Name = "CLAIM", Offset = new(0, -600) };
        return new Slot { Inset = default, Content = [tray, claim, view, opening, arrival] };
    }

    private static string Coins(int amount) => $$"""{ "type": "basic", "rewardType": 0, "subType": 4, "amount": {{amount}} }""";

    private void ShowHeld()
    {
        _game.Run(3);
        // Read after the wait, so that the rewards held by the backend have had time to arrive.
        // The list is fixed here, and later arrivals are not part of the action.
        var held = _game.Get<IAccumulatedRewardsService>().GetPendingRewardsBySource("test");
        _game.Get<IActionSequencerService>().AddAction(SequenceKind.Lobby, new AccumulatedRewardsViewGameAction(2, held, true, AccumulatedRewardsPopupView.Name));
        _game.Run(3);
    }

    private void Claim()
    {
        _game.PressWhenReady("CLAIM");
        _game.Run(0.3);
    }

    /// <summary>
    /// The game is closed before the calendar is edited, and the backend restarts before the game
    /// does, so that both begin with the new calendar. It replaces all events, which leaves the
    /// album as the only one.
    /// </summary>
    private OwlAndFox OpenAlbum()
    {
        _game.Close();
        _game.Backend.Edit("calendar", calendar => calendar["events"] = new JsonObject { ["album"] = JsonNode.Parse(Album) });
        _game.Backend.Restart();
        _game.Start().Run(1);
        return new("album-20260105");
    }

    private sealed record OwlAndFox(string EventId) : ICardGenerationRequestMap<CardGenerationRequestPayload>
    {
        public string GetActiveEventId() => EventId;

        /// <summary>
        /// Answers for its own event, whatever id it is given.
        /// </summary>
        public CardGenerationRequestPayload MapCardsToEvents(string? eventId) => new(new() { [EventId] = new(1, new() { ["owl"] = new(2), ["fox"] = new(1) }) });
    }

    private sealed record Handler(int Priority, Func<string> Work, List<string> Heard) : IPostClaimRewardHandler
    {
        private string _result = "";

        /// <summary>
        /// Work runs whenever the property is read, so a failure is thrown by the getter itself and
        /// not carried in the task. The result is written to Heard only on completion, so a failed
        /// run leaves no trace there.
        /// </summary>
        public Task PostRewardTask => Task.FromResult(_result = Work());

        public void OnPostRewardTaskComplete() => Heard.Add(_result);
    }
}
