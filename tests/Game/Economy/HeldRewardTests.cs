/*
 * Covers rewards that the backend holds for a player until the game acknowledges them, and the
 * chest flows that open such rewards. Tests put JSON entries into the simulated backend, read them
 * through IAccumulatedRewardsService, and open them with a strategy made by the chest factory.
 * Coins, the ids left on the backend and the number of finished flows show whether something was
 * paid twice or lost. Other tests build chests by hand to reach packs that fail or come late, and
 * one checks the memory of claims made by the client.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.CardPacks;
using Oravine.Game.Economy.Rewards.Claiming;
using Oravine.Game.Economy.Rewards.Pending;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Tests.Economy;

public sealed class HeldRewardTests : IDisposable
{
    /// <summary>
    /// Shared by all entries of the list; the tests look rewards up by the type "race" and by the
    /// key "raceId" in the data.
    /// </summary>
    private const string Source = """ "source": { "type": "race", "analytics": {}, "data": { "raceId": "e1" } } """;

    // The inner chest's contents come before the chest that names them, the outer one's after.
    private const string ChestInChest = $$"""
        [{ "id": "inner", "gifts": [{ "type": "basic", "rewardType": 0, "subType": 4, "amount": 30 }], {{Source}} },
         { "id": "r1", "gifts": [{ "type": "chest", "name": "big", "contentRewardId": "outer" }], {{Source}} },
         { "id": "outer", "gifts": [{ "type": "basic", "rewardType": 0, "subType": 4, "amount": 100 },
                                    { "type": "chest", "name": "small", "contentRewardId": "inner" }], {{Source}} }]
        """;

    private readonly TestGame _game = new TestGame { Level = 12 }.Start();

    private IAccumulatedRewardsService Held => _game.Get<IAccumulatedRewardsService>();

    private string Player => _game.Backend.Server.Office.Players[0];

    /// <summary>
    /// Read from the server itself and not from the game, so it shows which acknowledgements really
    /// arrived.
    /// </summary>
    private IReadOnlyList<string> OnTheBackend => _game.Backend.Server.Office.HeldRewardIds(Player);

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_chest_inside_a_chest_is_paid_once_whatever_becomes_of_the_acknowledgement(bool isLost)
    {
        // The entries are put in place while no game runs, and the backend restarts before the
        // next session, which therefore meets them at its start.
        _game.Close();
        _game.Backend.Server.Office.HoldRewards(Player, ChestInChest);
        _game.Backend.Restart();
        _game.Start();
        if (isLost)
        {
            _game.AllowErrors("Acknowledge rewards is failed");
            // Drops just the messages that carry the acknowledgement; the rest of the traffic goes
            // on, so the game can pay while the backend still believes the rewards are held.
            _game.Network.Loses = message => message.Contains("acknowledgeRewards");
        }

        var coins = PlayerData.Coin;
        // Three entries make one pending reward, because the inner and outer contents are folded
        // into the chest that names them.
        var reward = Assert.Single(Held.GetPendingRewardsBySource("race"));
        Assert.Same(reward, Assert.Single(Held.GetFilteredPendingRewardsListByMetaDataKey("raceId")));
        Held.AcknowledgeReward(reward);
        // One press for the outer chest and one for the inner, and the flow ends once for both.
        Assert.Equal(1, Open("accumulated", (IGenericRewardData)reward.GenericRewardsData[0], "CLAIM", "CLAIM"));
        // 100 from the outer chest and 30 from the inner one.
        Assert.Equal(coins + 130, PlayerData.CoinExcludingQueue);
        // A lost acknowledgement leaves all three ids behind, the two content entries as well as
        // r1.
        Assert.Equal(isLost ? 3 : 0, OnTheBackend.Count);

        _game.Kill();
        // The network works again, so the acknowledgement can be repeated. Until the backend has
        // it, the reward must not come up as pending a second time.
        _game.Network.Loses = _ => false;
        _game.Start();
        Assert.Empty(Held.GetPendingRewardsBySource("race"));
        // Opening the same chest again ends at once without a press and, as the coins show six
        // seconds later, pays nothing more.
        Assert.Equal(1, Open("accumulated", (IGenericRewardData)reward.GenericRewardsData[0]));
        _game.Run(6);
        Assert.Equal(coins + 130, PlayerData.Coin);
        Assert.Empty(OnTheBackend);
        Assert.Empty(PendingAcknowledgmentRewardsData.Instance.GetPendingAcknowledgmentRewards());
    }

    [Fact]
    public void One_bad_entry_rejects_the_whole_list()
    {
        _game.ExpectError("The 'amount' field is missing or null");
        // Only the inner entry loses its amount; the outer one and r1 stay valid, yet nothing of
        // the list becomes pending.
        _game.Backend.Server.Office.HoldRewards(Player, ChestInChest.Replace(""", "amount": 30""", ""));
        _game.Run(1);
        Assert.Empty(Held.GetPendingRewardsBySource("race"));
    }

    [Fact]
    public void A_pack_without_cards_is_told_and_the_chest_goes_on()
    {
        _game.ExpectError("Failed to get packs for chest pack");
        SignalBus.Get<CardsUpdateActiveEventSignal>().Invoke("spring");
        List<string> failed = [];
        using var listening = new Subscriptions().On(SignalBus.Get<ClaimQueuedRewardFaildSignal>(), (_, pack) => failed.Add(pack));
        var strategy = _game.Get<IChestClaimStrategyFactory>().Create("Chest");
        var ends = 0;
        strategy.OnCompleteFlow += () => ends++;
        // A chest with three gold packs and a second chest holding 5 of a basic reward, so there
        // is something left to reach after the packs have failed.
        strategy.InitializeClaimChestFlow(
            new GenericRewardChestData("chest", "a", [new GenericRewardPackData("gold", 3), new GenericRewardChestData("chest", "b", [GenericRewardConfigData.CreateBasic(5)])]), 0, false);

        Press("CLAIM");
        _game.WaitForScreen("GeneralErrorPopUp");
        _game.Screens.CloseScreen("GeneralErrorPopUp");
        // The error pop-up does not end the flow: the inner chest still waits for its own press.
        // The failure is signalled once for the entry, not once for each of its three packs.
        Assert.Equal(0, ends);
        Press("CLAIM");
        Assert.Equal(("gold", 1), (Assert.Single(failed), ends));
    }

    [Fact]
    public void Each_pack_of_an_entry_is_opened_and_late_cards_are_waited_for()
    {
        var album = new SlowAlbum();
        var strategy = new BaseChestClaimStrategy<GenericRewardPackData>();
        // Injected by hand so that the album can be replaced while the other services stay those
        // of the game.
        strategy.Inject(
            _game.Get<IGenericRewardAssetsService>(), _game.Get<IChestClaimStrategyFactory>(), _game.Get<ILogger>(), _game.Get<IRewardsHelpers>(),
            _game.Get<IAssetManager>(), _game.Get<IGiftManager>(), album, _game.Get<IPopupService>(), _game.Get<IUIContainerService>());
        List<string> heard = [];
        strategy.OnCompleteFlow += () => heard.Add("end");
        using var listening = new Subscriptions()
            .On(SignalBus.Get<AddCardsToInventorySignal>(), "spring", cards => heard.AddRange(cards.Cards))
            .On(SignalBus.Get<TapToClaimClickedSignal>(), tap => heard.Add($"{tap.rewardId} {tap.extraData["pack_uuid"]}"));

        _game.Run(2);
        strategy.InitializeClaimChestFlow(new GenericRewardPackData("gold", 2), 1, claimChestSilently: false);
        _game.Run(0.4);
        // The wait for the cards becomes visible in steps: at 0.4 seconds input is still free, at
        // 0.7 the curtain blocks it until the album answers.
        Assert.False(UIContainer.Instance!.Curtain.BlocksInput);
        _game.Run(0.3);
        Assert.True(UIContainer.Instance.Curtain.BlocksInput);
        album.Cards.SetResult([new("owl")]);

        Press("CLAIM");
        Press("CLAIM");
        // An amount of 2 gives two rounds of cards and tap, and the end comes only after the
        // second.
        Assert.Equal(["owl", "gold draw", "owl", "gold draw", "end"], heard);
    }

    [Fact]
    public void A_claim_of_the_client_is_remembered_until_its_time_has_passed()
    {
        _game.Get<IClaimableClientRewardsService>().AddClaimedReward("prize", 4_000_000_000_000, "race");
        // The restart forces the claim through saved data, so memory alone would not pass.
        _game.Restart();
        var claims = (ClaimableClientRewardsService)_game.Get<IClaimableClientRewardsService>();
        claims.ClearExpiredData(3_999_999_999_999);
        Assert.True(claims.IsRewardAlreadyClaimed("prize"));
        // The limit counts as passed when it is reached: one less keeps the claim, the equal value
        // removes it.
        claims.ClearExpiredData(4_000_000_000_000);
        Assert.False(claims.IsRewardAlreadyClaimed("prize"));
    }

    /// <returns>How often the flow ended.</returns>
    private int Open(string strategyName, IGenericRewardData chest, params string[] presses)
    {
        var ends = 0;
        var strategy = _game.Get<IChestClaimStrategyFactory>().Create(strategyName);
        strategy.OnCompleteFlow += () => ends++;
        strategy.InitializeClaimChestFlow(chest, 0, claimChestSilently: false);
        Array.ForEach(presses, Press);
        return ends;
    }

    /// <summary>
    /// Lets 1.5 seconds pass first so that the button can appear, and 3 afterwards so that what the
    /// press started can finish.
    /// </summary>
    private void Press(string button)
    {
        _game.Run(1.5);
        _game.Press(button);
        _game.Run(3);
    }

    /// <summary>
    /// An album whose cards arrive when the test sets the result, which lets it look at the state
    /// in between.
    /// </summary>
    private sealed class SlowAlbum : IPackContentProvider
    {
        public TaskCompletionSource<List<GenericRewardCardData>?> Cards { get; } = new();

        public string ActiveEventId => "spring";

        /// <summary>
        /// The same task for any pack, so a single SetResult serves both packs of an entry.
        /// </summary>
        public Task<List<GenericRewardCardData>?> GetCardsOrNullAsync(string packId) => Cards.Task;

        public string GetCurrentGenerationUuid() => "draw";

        public InventoryUpdatePayload? GetInventoryUpdatePayload(string packId) => null;

        public bool IsWaiting(string packId) => true;

        public void DequeuePack(string packId)
        {
        }
    }
}
