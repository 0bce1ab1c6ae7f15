using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Shelves;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.Boosters.PreLevel;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving.Offers;
using Oravine.Game.Play.Levels.Timed;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Tests.Play;

/// <summary>Losing and leaving a level through the pop-up that the shipped game shows.</summary>
public sealed class AreYouSureTests
{
    private static bool IsOpen(TestGame game) => game.Get<IAreYouSureService>().IsPopupOpen;

    [Fact]
    public void Each_play_on_takes_the_price_shown_until_the_coins_run_out()
    {
        using var game = InLevel(coins: 2300);
        foreach (var (price, left) in ((int, int)[])[(900, 1400), (1300, 100)])
        {
            game.LoseLevel();
            Assert.Contains($"{price}", ((BigButton)game.Find("PLAY_ON")!).Text.ToString());
            game.Press("PLAY_ON");
            game.Run(1);
            Assert.Equal((left, false), (PlayerData.Coin, IsOpen(game)));

            var clock = game.Get<ILevelUpdateRunner>();
            var played = clock.TimeSinceLevelStart;
            game.Run(1);
            Assert.Equal(played + 1, clock.TimeSinceLevelStart, 0.1f);
        }

        game.LoseLevel();
        game.Press("PLAY_ON");
        game.Run(1);
        Assert.Equal((100, true, true), (PlayerData.Coin, IsOpen(game), UIContainer.Instance!.IsStoreActive()));
        game.SendReports();
        Assert.Equal([1, 2, 3], game.Events("level_fail_screen_impression").Select(shown => (int)shown.Parameters["step"]!));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Declining_every_step_costs_one_life_and_leads_to_another_try_or_home(bool triesAgain)
    {
        using var game = InLevel();
        var lives = LifeSystemData.CurrentLifeCount;
        game.LoseLevel();
        game.Press("GIVE_UP");
        game.Run(0.1);
        game.Press("GIVE_UP_CONFIRM");
        Assert.True(IsOpen(game), "a double click skipped the warning");
        game.Run(0.5);
        game.Press("GIVE_UP_CONFIRM");
        game.WaitForScreen(PreBoosterPopUp.Name);
        game.Run(1);

        if (triesAgain)
            new PreBoosterPlayOrRestartOrContinueCommand(PreBoosterPopUpLocation.FailScreen, GameState.NORMALSEQUENCE, ButtonLocation.FailScreenRestartButton, false).Execute();
        else
            game.Screens.CloseScreen(PreBoosterPopUp.Name);
        game.Run(5);
        Assert.Equal((lives - 1, triesAgain, false), (LifeSystemData.CurrentLifeCount, game.IsInLevel, IsOpen(game)));
    }

    [Fact]
    public void A_level_that_began_while_prizes_flew_can_be_left_all_the_same()
    {
        using var game = InLevel();
        _ = game.Get<IGenericRewardsDataFlowHandler>().PlayRewardsClaim([GenericRewardConfigData.CreateBasic(70)]);
        game.LoseLevel();
        game.Press("GIVE_UP");
        game.Run(0.5);
        game.Press("GIVE_UP_CONFIRM");
        game.WaitForScreen(PreBoosterPopUp.Name);
    }

    [Theory, InlineData("GIVE_UP"), InlineData("GIVE_UP_CONFIRM")]
    public void The_back_key_never_gives_a_lost_level_up(string step)
    {
        using var game = InLevel();
        game.LoseLevel();
        if (step != "GIVE_UP")
            game.Press("GIVE_UP");
        game.Run(1);
        for (var presses = 0; presses < 5; presses++)
        {
            RawInput.Add(new(InputKind.KeyDown, Key: Key.Back));
            game.Run(2);
            RawInput.Add(new(InputKind.KeyUp, Key: Key.Back));
            game.Run(0.5);
        }

        Assert.True(game.CanPress(step));
    }

    [Fact]
    public void A_held_back_key_takes_one_step_and_another_press_the_next()
    {
        using var game = InLevel();
        game.Screens.OpenScreen("SettingsPopupInLevel");
        game.Run(1);
        game.Press("LEAVE_LEVEL");
        game.Run(1);
        RawInput.Add(new(InputKind.KeyDown, Key: Key.Back));
        game.Run(3);
        Assert.Equal((true, false, "SettingsPopupInLevel"), (game.IsInLevel, IsOpen(game), game.TopScreen));
        RawInput.Add(new(InputKind.KeyUp, Key: Key.Back));
        game.Run(0.5);
        game.PressKey(Key.Back);
        game.Run(1);
        Assert.False(game.Screens.IsScreenActive("SettingsPopupInLevel"));
    }

    [Theory, InlineData("KEEP_PLAYING", 0), InlineData("QUIT", 1)]
    public void Leaving_asks_first(string button, int livesLost)
    {
        using var game = InLevel();
        var lives = LifeSystemData.CurrentLifeCount;
        game.Screens.OpenScreen("SettingsPopupInLevel");
        game.Run(1);
        game.Press("LEAVE_LEVEL");
        game.Run(1);
        game.Press(button);
        game.Run(5);
        Assert.Equal((lives - livesLost, livesLost == 0, false), (LifeSystemData.CurrentLifeCount, game.IsInLevel, IsOpen(game)));
    }

    [Fact]
    public void A_level_that_is_lost_while_its_skateboards_are_still_shown_can_be_given_up()
    {
        using var game = InLevel();
        SignalBus.Get<VedevIvuveExtraSkateboardsSignal>().Invoke(1, 0);
        game.LoseLevel();
        game.Press("GIVE_UP");
        game.Run(0.5);
        game.Press("GIVE_UP_CONFIRM");
        game.WaitForScreen(PreBoosterPopUp.Name);
    }

    [Fact]
    public void A_video_plays_on_for_free()
    {
        using var game = InLevel();
        game.LoseLevel();
        game.Press("Watch");
        game.Run(40);
        Assert.Equal((5000, 1, false), (PlayerData.Coin, game.Get<IAreYouSureReviveService>().TotalReviveCount, IsOpen(game)));
    }

    [Fact]
    public void Every_deadlock_is_offered_a_play_on_that_takes_its_blockers_away()
    {
        using var game = InLevel(coins: 20000);
        var freed = 0;
        using var listening = new Subscriptions().On<VedevIvuveDeadlockPlayOnActivatedSignal>(() => freed++);
        foreach (var blocker in Enum.GetValues<BlockerType>().Where(blocker => blocker.ToAnalyticsSource() != null))
        {
            SignalBus.Get<VedevIvuveBlockerDeadlockSignal>().Invoke(new(blocker, [blocker], 1));
            game.Run(2);
            var (coins, asked) = (PlayerData.Coin, game.Get<IAreYouSureService>().GetAreYouSureAnalyticsDataWrapper()!);
            game.Press("PLAY_ON");
            game.Run(1);
            Assert.Equal(($"{asked.Reason}", coins - asked.ReviveCost, false), ($"{asked.ContentType}", PlayerData.Coin, IsOpen(game)));
        }

        game.SendReports();
        Assert.Equal(7, freed);
        Assert.Equal(
            ["ice_deadlock", "weight_deadlock", "cone_deadlock", "locked_jelly_deadlock", "cupcake_deadlock", "crate_deadlock", "nested_jelly_deadlock"],
            game.Events("level_fail_screen_click").Select(click => (string?)click["source"]));
    }

    [Theory, InlineData("PLAY_ON", 4100), InlineData("Watch", 5000)]
    public void When_the_time_is_up_coins_or_a_video_give_more(string button, int coinsLeft)
    {
        using var game = InLevel(level: 32);
        var time = game.Get<ITimeBaseLevelDataController>();
        time.SetRemainingTime(0.5f);
        game.Get<ITimeBaseLevelTimerController>().StartLevel();
        game.Run(3.5);

        game.Press(button);
        game.RunUntil(() => !IsOpen(game), limit: 60);

        Assert.Equal((coinsLeft, LevelState.InLevel), (PlayerData.Coin, game.Get<GameStateManager>().LevelState));
        Assert.InRange(time.GetRemainingTime(), 30, 31);
    }

    [Fact]
    public void A_bomb_is_free_at_first_and_then_brings_its_rewards_for_coins()
    {
        using var game = InLevel();
        LevelBasedEconomyData.Instance.model.RevivesRewardsConfig = [new() { Rewards = new([new GenericRewardData(RewardTypes.Basic, 0, (int)GiftType.Coin, 70)]) }];
        foreach (var (isFree, coins) in ((bool, int)[])[(true, 5000), (true, 5000), (false, 5000 - 900 + 70)])
        {
            LevelManager.Instance!.LevelFail(new(FailReason.BOMB));
            game.Run(2);
            Assert.Equal(isFree, !game.IsVisible("GIVE_UP"));
            game.Press("PLAY_ON");
            game.Run(3);
            Assert.Equal((coins, false), (PlayerData.Coin, IsOpen(game)));
        }
    }

    [Fact]
    public void A_daily_puzzle_has_its_own_price_and_costs_a_ticket()
    {
        using var game = new TestGame { Level = 14, Toggles = { [AreYouSureConst.Toggle] = true }, Prepare = () => PlayerData.Coin = 1000 }.Start();
        BlueHeartsSystemData.Instance.model.PlayOnCost = 123;
        var tickets = BlueHeartsSystemData.CurrentBlueLifeCount;
        game.Finish(game.Get<GameStateManager>().StartGame(GameState.DAILYQUEST));

        game.LoseLevel();
        game.Press("PLAY_ON");
        game.Run(1);
        game.LoseLevel();
        game.Press("GIVE_UP");
        game.Run(0.6);
        game.Press("GIVE_UP_CONFIRM");
        game.Run(1);

        Assert.Equal((1000 - 123, tickets - 1, 5), (PlayerData.Coin, BlueHeartsSystemData.CurrentBlueLifeCount, LifeSystemData.CurrentLifeCount));
    }

    [Fact]
    public void Holding_the_background_shows_the_board()
    {
        using var game = InLevel();
        game.LoseLevel();
        foreach (var (kind, isOfferSeen) in ((InputKind, bool)[])[(InputKind.TouchBegan, false), (InputKind.TouchEnded, true)])
        {
            RawInput.Add(new(kind, Display.Size * new Vector2(0.5f, 0.28f)));
            game.Run(0.6);
            Assert.Equal(isOfferSeen, game.IsVisible("PLAY_ON"));
        }

        game.SendReports();
        Assert.Single(game.Events("hold_to_see_board"));
    }

    [Fact]
    public void The_banner_sells_a_bundle_once()
    {
        using var game = InLevel(coins: 0);
        game.LoseLevel();
        Assert.True(game.Get<AreYouSureBannerService>().TryGetFailScreenBundleData(out var offer));

        game.Press($"Buy {offer.InAppModel!.packId}");
        game.PressWhenReady("PLATFORM_BUY");
        game.Run(1.5);
        game.Press("CONTINUE");
        game.Run(4);

        Assert.Equal((offer.InAppModel.coin, true), (PlayerData.Coin, game.CanPress("PLAY_ON")));
        game.SendReports();
        Assert.Equal(offer.InAppModel.id, (string?)Assert.Single(game.Events("level_fail_offer_banner_click"))["product_id"]);
        Assert.Single(game.Events("level_fail_offer_banner_impression"), shown => (string?)shown["product_id"] == offer.InAppModel.id);
        Assert.False(game.IsVisible($"Buy {offer.InAppModel.packId}"));
    }

    [Fact]
    public void A_season_pass_takes_the_banner_and_its_purchase_revives_for_free()
    {
        var pass = new Pass();
        using var game = new TestGame { Level = 14, Toggles = { [AreYouSureConst.Toggle] = true }, Bind = bind => bind.Instance<IQiroPassOffer>(pass) }.Start();
        game.LoseLevel();

        game.PressWhenReady("ACTIVATE");
        game.Run(1);

        Assert.Equal((false, LevelState.InLevel), (IsOpen(game), game.Get<GameStateManager>().LevelState));
    }

    private static TestGame InLevel(int coins = 5000, int level = 14)
    {
        var game = new TestGame { Level = level, Toggles = { [AreYouSureConst.Toggle] = true }, Prepare = () => PlayerData.Coin = coins }.Start();
        game.EnterLevel();
        game.Run(1);
        return game;
    }

    private sealed class Pass : IQiroPassOffer
    {
        public bool IsAvailableToUseForFreePremium() => false;

        public void OpenPurchasePopUp(Action? onComplete, QiroPassPurchasePopUpOpenReason reason, OpenStoreReason? openStoreReason) => OpenPurchasePopupFromFailScreen();

        public InAppModel InAppModel { get; } = new() { id = "qiro.match.offer3" };

        public bool IsEligibleForPurchase() => true;

        public bool IsPurchased() => false;

        public bool IsPremiumPassEnabled() => false;

        public InAppModel GetCurrentPremiumModel() => InAppModel;

        public void OpenPurchasePopupFromFailScreen() => SignalBus.Get<AreYouSureQiroPassPurchasedSignal>().Invoke();
    }
}
