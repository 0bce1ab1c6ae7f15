using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Events.SeasonPass.Balance;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.Boosters.Inventory;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.LevelEnd;

namespace Oravine.Game.Tests.Home;

/// <summary>
/// One account on two machines. Each story tells what the player does on one, then on the other, and what they are worth at the end: that
/// must be the same on both.
/// </summary>
public sealed class TwoMachinesTests : IDisposable
{
    private const int Prize = 20;
    private const int Price = 100;
    private const int Gift = 50;

    private static readonly Worth Start = new(Level: 20, Coins: 1000, Lives: 5, Streak: 0, Claws: 2);

    private static readonly Dictionary<string, Story> Stories = new()
    {
        ["won here, bought there"] = new(Win, Buy, Start with { Level = 21, Coins = 1000 + Prize - Price, Claws = 3, Streak = 1 }),
        ["won without a line, looked there"] = new(WithoutLine(WinTwice), Look, Start with { Level = 22, Coins = 1000 + 2 * Prize, Streak = 2 }),
        ["won and bought without a line, looked there two days later"] = new(WithoutLine(WinAndBuy), LookLater, Start with { Level = 21, Coins = 1000 + Prize - Price, Claws = 3, Streak = 1 }),
        ["won without a line, bought there"] = new(WithoutLine(WinTwice), Buy, Start with { Level = 22, Coins = 1000 + 2 * Prize - Price, Claws = 3 }),
        ["won without a line, won there"] = new(WithoutLine(WinTwice), Win, Start with { Level = 22, Coins = 1000 + 2 * Prize, Streak = 1 }),
        ["won without a line, won more there"] = new(WithoutLine(Win), WinTwice, Start with { Level = 22, Coins = 1000 + 2 * Prize, Streak = 2 }),
        ["played on and won without a line, bought there"] = new(WithoutLine(PlayOnAndWin), Buy, Start with { Level = 21, Coins = 1000 + Prize - 900 - Price, Claws = 3 }),
        ["won and bought without a line, started without one, bought there"] = new(StartedWithoutLine(WinAndBuy), Buy, Start with { Level = 21, Coins = 1000 + Prize - 2 * Price, Claws = 4, Streak = 1 }),
        ["won as the line broke, started without one, looked there"] = new(StartedWithoutLine(Win), Look, Start with { Level = 25, Coins = 1000 + Prize, Streak = 1 }) { Level = 24 },
        ["left open here, won there"] = new(Open, WinTwice, Start with { Level = 22, Coins = 1000 + 2 * Prize, Streak = 2 }),
        ["lost here, won there"] = new(Lose, WinTwice, Start with { Level = 22, Coins = 1000 + 2 * Prize, Lives = 4, Streak = 2 }),
        ["took a gift as the line broke, took it there"] = new(TakeGiftWithoutLine, TakeGift, Start with { Coins = 1000 + Gift }),
        ["bought without a line, bought there"] = new(WithoutLine(Buy), Buy, Start with { Coins = 1000 - Price, Claws = 3 }),
    };

    public TwoMachinesTests() => Environment.SetEnvironmentVariable("ORAVINE_ACCOUNT", "ada");

    public static TheoryData<string> Names => [.. Stories.Keys];

    public void Dispose() => Environment.SetEnvironmentVariable("ORAVINE_ACCOUNT", null);

    [Theory]
    [MemberData(nameof(Names))]
    public void The_player_is_worth_the_same_on_both(string name)
    {
        var (here, there, end) = Stories[name];
        using var game = new TestGame { Level = Stories[name].Level, Prepare = Start.Give }.Start();
        SignInOnBoth(game);

        here(game);
        Leave(game);
        game.SwitchTo("second");
        there(game);
        Leave(game);
        game.SwitchTo("first");
        Assert.Equal(end, Worth.Now);
        game.SwitchTo("second");
        Assert.Equal(end, Worth.Now);
    }

    /// <summary>It may be verified when the player has gone on elsewhere long ago.</summary>
    [Theory]
    [InlineData("the lobby")]
    [InlineData("a level")]
    [InlineData("the lobby, without a line")]
    public void What_was_paid_for_comes_into_the_state_that_the_player_goes_on_with(string place)
    {
        using var game = new TestGame { Level = Start.Level, Prepare = Start.Give }.Start();
        var (office, player) = (game.Backend.Server.Office, game.Get<IUserInfo>().UserId!);
        game.Network.Delays = request => request.Address.AbsolutePath.EndsWith("verify-purchase");
        game.Get<IIapService>().BuyProduct(new("qiro.match.coins1"));
        game.PressWhenReady("PLATFORM_BUY");
        if (place == "a level")
            game.EnterLevel();
        var hasLine = place != "the lobby, without a line";
        if (!hasLine)
            game.LoseConnection();
        office.PlayElsewhere(player, "storeCoin", """{"version":1,"coins":9000}""");
        if (hasLine)
            game.Run(1);
        else
            game.ExpectError("The player has gone on elsewhere");
        game.Network.IsConnected = true;
        game.Network.Delays = _ => false;
        game.Run(40);
        game.PressAt(10, 10);
        game.RunUntilFirstScreen();
        game.Run(5);
        Assert.Equal(9000 + 1000, PlayerData.Coin);
        game.Restart();
        Assert.Equal(9000 + 1000, PlayerData.Coin);
    }

    /// <summary>Only the game knows what a feature has sold.</summary>
    [Fact]
    public void A_pass_that_was_bought_as_the_line_broke_comes_into_the_state_from_elsewhere()
    {
        using var game = new TestGame().WithShortPass().StartPass();
        game.Network.Loses = message => message.Contains("putStates");
        game.BuyPass();
        game.Backend.Server.Office.PlayElsewhere(game.Get<IUserInfo>().UserId!, "storeCoin", """{"version":1,"coins":9000}""");
        game.Network.Loses = _ => false;
        game.Restart();
        game.PressWhenReady("CONTINUE");
        Assert.True(game.Get<QiroPassBalanceData>().GetOrCreate(game.Pass()!.EventId).Purchased);
    }

    /// <summary>The line broke at the payment, and nobody missed the pass there until it was over; or it was bought there once more.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_payment_that_can_open_its_pass_no_more_buys_the_next_one(bool isBoughtThere)
    {
        using var game = new TestGame().WithShortPass().StartPass();
        game.ClosePass();
        SignInOnBoth(game);
        game.OpenPass();
        game.Network.Loses = message => message.Contains("putStates");
        game.BuyPass();
        game.Kill();

        game.Network.Loses = _ => false;
        game.SwitchTo("second");
        if (isBoughtThere)
        {
            game.OpenPass();
            game.BuyPass();
        }

        game.Skip(TimeSpan.FromDays(15));
        foreach (var button in (string[])["Pass end/Continue", "Claim rewards", "Pass start/Continue"])
        {
            game.RunUntil(() => game.CanPress(button));
            game.Run(1);
            game.Press(button);
        }

        game.Run(2);

        game.ExpectError("qiro.match.qiropass1 was paid for, but is no longer sold");
        game.SwitchTo("first");
        game.OpenPass();
        game.OpenOffer();
        game.Press("Pass offer/Buy");
        game.WaitForScreen("PurchaseCompletedPopUp");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_payment_that_can_open_its_lane_no_more_buys_the_next_one(bool isBoughtThere)
    {
        using var game = new TestGame().WithPromotion("workshop", TestPromotions.Progress(5)).Start();
        SignInOnBoth(game);
        game.OpenPromotion().Run(6);
        game.Network.Loses = message => message.Contains("putStates");
        game.TakeOffer("golden");
        game.Kill();

        game.Network.Loses = _ => false;
        game.SwitchTo("second");
        if (isBoughtThere)
        {
            game.OpenPromotion().Run(6);
            game.TakeOffer("golden");
            game.PressWhenReady("Close");
        }

        game.Skip(TimeSpan.FromHours(16));
        game.PressWhenReady("CLAIM");
        game.Run(8);

        game.ExpectError("qiro.match.workshop was paid for, but is no longer sold");
        game.SwitchTo("first");
        game.Skip(TimeSpan.FromDays(27));
        game.OpenPromotion().Run(6);
        game.Press("Offer golden");
        game.WaitForScreen("PurchaseCompletedPopUp");
    }

    /// <summary>The first start after a release leaves the league.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void New_levels_that_follow_the_league_are_kept_and_its_rounds_are_paid_once(bool isWonThere)
    {
        using var game = new TestGame { Level = 121, Prepare = () => (PlayerData.Round, PlayerData.Coin) = (4, 1000) }.Start().SignInToFriends();
        var ada = game.Get<IUserInfo>().UserId;
        game.SwitchTo("second");
        SignalBus.Get<AuthButtonLoginSignal>().Invoke(AuthProviders.Facebook, "test");
        game.RunUntil(() => game.Get<IUserInfo>().UserId == ada);
        game.RunUntilFirstScreen();
        game.SwitchTo("first");
        game.PressWhenReady("Play");
        game.PressWhenReady("PlayLevel");
        game.RunUntil(() => game.IsInLevel);
        game.WinLevel();
        game.Run(1);
        Assert.Equal(5, PlayerData.Round);

        game.Backend.Edit("game-config", document =>
        {
            var packs = document["contentPacks"]!.AsArray();
            (packs[^2]!["releaseTime"], packs[^1]!["fromLevel"]) = (1L, 130);
        });
        game.SwitchTo("second");
        if (isWonThere)
            game.WinLevel();
        game.Run(1);
        var end = (PlayerData.Progress, PlayerData.Round, PlayerData.Coin);
        Assert.Equal((isWonThere ? 121 : 120, -1), (end.Progress, end.Round));
        game.SwitchTo("first");
        Assert.Equal(end, (PlayerData.Progress, PlayerData.Round, PlayerData.Coin));
    }

    /// <summary>The player is then on the first.</summary>
    private static void SignInOnBoth(TestGame game)
    {
        var ada = game.SignInToFriends().Get<IUserInfo>().UserId;
        game.SwitchTo("second");
        SignalBus.Get<AuthButtonLoginSignal>().Invoke(AuthProviders.Facebook, "test");
        game.RunUntil(() => game.Get<IUserInfo>().UserId == ada);
        game.RunUntilFirstScreen();
        game.SwitchTo("first");
    }

    private static void Leave(TestGame game)
    {
        game.Run(1);
        game.Close();
        game.Network.IsConnected = true;
    }

    private static Action<TestGame> WithoutLine(Action<TestGame> deed) => game =>
    {
        game.LoseConnection();
        deed(game);
    };

    private static Action<TestGame> StartedWithoutLine(Action<TestGame> deed) => game =>
    {
        WithoutLine(deed)(game);
        game.Restart();
        game.RegainConnection();
        game.Run(20);
    };

    private static void Look(TestGame game) => game.Run(5);

    private static void LookLater(TestGame game)
    {
        game.Close();
        game.Date += TimeSpan.FromDays(2);
        game.Start();
    }

    private static void Open(TestGame game) => game.EnterLevel();

    private static void Lose(TestGame game)
    {
        game.EnterLevel();
        game.GoHome();
    }

    private static void WinTwice(TestGame game)
    {
        Win(game);
        Win(game);
    }

    private static void WinAndBuy(TestGame game)
    {
        Win(game);
        Buy(game);
    }

    private static void PlayOnAndWin(TestGame game)
    {
        game.EnterLevel();
        LevelManager.Instance!.LevelFail(new(FailReason.STACKOVERSHOOT));
        game.Get<IAreYouSureActions>().OutOfSpacePlayOn();
        game.Run(1);
        Win(game);
    }

    private static void Win(TestGame game)
    {
        game.WinLevel();
        game.GoHome();
    }

    private static void TakeGiftWithoutLine(TestGame game)
    {
        game.AllowErrors("Acknowledge rewards is failed");
        game.Backend.Server.Office.HoldRewards(game.Get<IUserInfo>().UserId!, $$"""
            [{ "id": "gift", "gifts": [{ "type": "basic", "rewardType": 0, "subType": 4, "amount": {{Gift}} }],
               "source": { "type": "mass-comp", "analytics": { "compensation": "gift" }, "data": { "title": "A", "description": "B", "button": "CLAIM" } } }]
            """);
        game.Restart();
        game.RunUntil(() => game.CanPress("CLAIM"));
        game.LoseConnection();
        TakeGift(game);
    }

    private static void TakeGift(TestGame game)
    {
        game.PressWhenReady("CLAIM");
        game.Run(4);
    }

    // A booster.
    private static void Buy(TestGame game)
    {
        Assert.True(PlayerData.TryUseCoin(Price));
        Worth.Claw.Amount++;
        BoosterData.SaveData();
    }

    private sealed record Story(Action<TestGame> Here, Action<TestGame> There, Worth End)
    {
        // From the usual one the purse is sent late enough to go over in any case.
        public int Level { get; init; } = Start.Level;
    }

    private sealed record Worth(int Level, int Coins, int Lives, int Streak, int Claws)
    {
        public static GenericBoosterInventoryData Claw => BoosterData.Instance.model.InventoryData[BoosterType.Claw];

        public static Worth Now => new(
            PlayerData.Progress + 1, PlayerData.Coin, LifeSystemData.CurrentLifeCount, GeneralLevelWinStreakData.GeneralLevelWinStreak, Claw.Amount);

        public void Give()
        {
            (PlayerData.Coin, Claw.Amount) = (Coins, Claws);
            BoosterData.SaveData();
        }
    }
}
