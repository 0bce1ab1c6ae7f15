using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.SocialLogin;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Home.Profile;
using Oravine.Game.Home.Profile.Statistics;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.Boosters.Tutorials;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.LevelEnd;
using Oravine.Game.Teams.CardAlbums;

namespace Oravine.Game.Tests.Home;

/// <summary>What becomes of a guest's and of an account's belongings when the guest signs in to it.</summary>
public sealed class SignInTests : IDisposable
{
    private const string Album = "album";

    public SignInTests() => Environment.SetEnvironmentVariable("ORAVINE_ACCOUNT", "ada");

    public void Dispose() => Environment.SetEnvironmentVariable("ORAVINE_ACCOUNT", null);

    public static TheoryData<string, Belongings, Belongings, Belongings> Cases => new()
    {
        { "the account is ahead", new(30, 500, 4, 6, 2, 9, "owl"), new(21, 200, 1, 0, 1, 3, ""), new(30, 500, 4, 6, 2, 9, "owl") },
        { "the guest is ahead", new(12, 100, 1, 0, 0, 2, ""), new(30, 900, 2, 5, 3, 8, "fox"), new(30, 900, 2, 5, 3, 8, "fox") },
        { "the account is richer", new(30, 50_000, 5, 3, 0, 7, "owl"), new(31, 200, 0, 8, 2, 9, "fox"), new(31, 50_000, 5, 8, 2, 9, "owl, fox") },
        { "the guest is richer", new(30, 500, 0, 8, 2, 9, "owl"), new(21, 9000, 5, 3, 1, 7, "owl"), new(30, 9000, 5, 8, 2, 9, "owl") },
    };

    [Theory]
    [MemberData(nameof(Cases))]
    public void Nobody_has_less_on_either_machine_and_nothing_is_added_up(string name, Belongings account, Belongings guest, Belongings both)
    {
        Assert.NotEmpty(name);
        using var game = new TestGame { Level = account.Level }.Start().SignInToFriends();
        account.GiveTo(game);
        var ada = game.Get<IUserInfo>().UserId;

        game.Level = guest.Level;
        game.SwitchTo("second");
        guest.GiveTo(game);
        SignIn(game, ada);
        Assert.Equal(both, Belongings.Of(game));
        game.SwitchTo("first");
        Assert.Equal(both, Belongings.Of(game));

        // What is spent here does not come back from there, nor by signing out and in again.
        foreach (var machine in (string[])["second", "first"])
        {
            both = both with { Coins = both.Coins / 2, Claws = both.Claws - 1 };
            both.GiveTo(game);
            game.SwitchTo(machine);
            Assert.Equal(both, Belongings.Of(game));
            game.Get<IAuthService>().Logout("test");
            game.Run(1);
            SignIn(game, ada);
            Assert.Equal(both, Belongings.Of(game));
        }

        game.WinLevel();
        Assert.Equal(both.Level + 1, PlayerData.Progress + 1);
    }

    [Fact]
    public void What_was_paid_offline_for_a_level_does_not_return_once_it_is_won_elsewhere()
    {
        using var game = new TestGame { Level = 14 }.Start().SignInToFriends();
        var ada = game.Get<IUserInfo>().UserId;
        PlayerData.Coin = 5000;
        game.Run(1);
        game.SwitchTo("second");
        SignIn(game, ada);

        game.SwitchTo("first");
        game.LoseConnection();
        game.EnterLevel();
        for (var playOns = 0; playOns < 2; playOns++)
        {
            LevelManager.Instance!.LevelFail(new(FailReason.STACKOVERSHOOT));
            game.Get<IAreYouSureActions>().OutOfSpacePlayOn();
            game.Run(1);
        }

        Assert.Equal(2800, PlayerData.Coin);
        game.Close();
        game.RegainConnection();
        game.SwitchTo("second");
        game.WinLevel();
        game.GoHome();
        var coins = PlayerData.Coin;
        game.SwitchTo("first");
        Assert.Equal((14, coins), (PlayerData.Progress, PlayerData.Coin));
    }

    /// <summary>The clock of the machine that lost it is ahead.</summary>
    [Fact]
    public void A_life_that_was_lost_on_a_machine_with_another_clock_costs_no_more_here()
    {
        using var game = new TestGame { Level = 14 }.Start().SignInToFriends();
        var ada = game.Get<IUserInfo>().UserId;
        game.SwitchTo("second");
        SignIn(game, ada);
        LifeSystemData.LooseLife();
        LifeSystemData.Instance.model.RefillStartTime = Stage.Clock.UtcNow.AddMinutes(10);
        LifeSystemData.SaveData();
        game.Run(1);
        game.SwitchTo("first");
        Assert.Equal(4, LifeSystemData.CurrentLifeCount);
    }

    /// <summary>Guest and account stand before the same level.</summary>
    [Fact]
    public void A_guest_who_has_lost_a_level_takes_no_streak_from_the_account()
    {
        using var game = new TestGame { Level = 14 }.Start().SignInToFriends();
        var ada = game.Get<IUserInfo>().UserId;
        LevelWinStreakData.CurrentStep = 2;
        game.Run(1);
        game.SwitchTo("second");
        game.EnterLevel();
        game.GoHome();
        SignIn(game, ada);
        Assert.Equal(2, LevelWinStreakData.CurrentStep);
    }

    [Fact]
    public void A_player_has_the_lesson_of_a_helper_also_where_another_one_had_it()
    {
        const string lesson = "bomb";
        using var game = new TestGame { Level = 5 }.Start().SignInToFriends();
        var ada = game.Get<IUserInfo>().UserId;
        game.SwitchTo("second");
        game.Get<PreBoosterTutorialFlowService>().SaveTutorialAsShown(lesson);
        SignIn(game, ada);
        Assert.True(game.Get<PreBoosterTutorialFlowService>().IsTutorialActive(lesson));
    }

    [Fact]
    public void A_lane_of_a_promotion_that_a_guest_has_paid_for_stays_open()
    {
        using var game = new TestGame().WithPromotion("workshop").Start().SignInToFriends();
        var ada = game.Get<IUserInfo>().UserId;
        game.SwitchTo("second");
        game.OpenPromotion().Run(6);
        game.TakeOffer("golden");
        game.PressWhenReady("Close");
        SignIn(game, ada);
        game.OpenPromotion().Run(6);
        Assert.False(game.IsVisible("Offer golden"));
    }

    [Fact]
    public void What_one_machine_has_spent_does_not_come_back_from_the_other()
    {
        using var game = new TestGame { Level = 12 }.Start().SignInToFriends();
        var ada = game.Get<IUserInfo>().UserId;
        game.SwitchTo("second");
        SignIn(game, ada);
        PlayerData.Coin = 9000;
        game.WinLevel();
        game.GoHome();

        // A single purchase there, after much that was saved here.
        game.SwitchTo("first");
        PlayerData.Coin = 100;
        game.Run(1);
        game.SwitchTo("second");
        Assert.Equal(100, PlayerData.Coin);
    }

    [Fact]
    public void What_one_machine_has_not_sent_takes_away_nothing_that_came_to_the_account_meanwhile()
    {
        using var game = new TestGame { Level = 12 }.Start().SignInToFriends();
        var ada = game.Get<IUserInfo>().UserId;
        PlayerData.Coin = 500;
        game.Run(1);
        game.Network.Loses = message => message.Contains("putStates");
        for (var i = 0; i < 20; i++)
            PlayerData.Coin--;
        game.Run(1);

        game.Close();
        game.Network.Loses = _ => false;
        game.Level = 3;
        game.SwitchTo("second");
        PlayerData.Coin = 9000;
        game.Run(1);
        SignIn(game, ada);
        Assert.Equal(9000, PlayerData.Coin);
        game.SwitchTo("first");
        Assert.Equal(9000, PlayerData.Coin);
    }

    [Fact]
    public void A_level_whose_last_shots_were_flying_when_the_player_went_on_elsewhere_is_won()
    {
        using var game = new TestGame { Level = 12 }.Start();
        game.EnterLevel();
        game.Run(1);
        var (office, player, before) = (game.Backend.Server.Office, game.Get<IUserInfo>().UserId!, PlayerData.Coin);
        office.PlayElsewhere(player, "storeCoin", """{"version":1,"coins":9000}""");
        game.Settle();
        SignalBus.Get<Game.Puzzle.Model.Signals.VedevIvuveAllCellsClearedSignal>().Invoke();
        game.RunUntil(() => PlayerData.Progress == 12);
        game.Run(1);
        var earned = PlayerData.Coin - before;

        game.Restart();
        Assert.Equal((12, 9000 + earned), (PlayerData.Progress, PlayerData.Coin));
    }

    [Theory]
    [InlineData("open")]
    [InlineData("minimised")]
    [InlineData("without a line")]
    [InlineData("in offline mode")]
    public void A_window_takes_on_at_the_first_tap_what_was_played_elsewhere(string window)
    {
        using var game = new TestGame { Level = 12 }.Start();
        PlayerData.Coin = 500;
        game.Run(1);
        var (office, player) = (game.Backend.Server.Office, game.Get<IUserInfo>().UserId!);
        if (window == "minimised")
            game.Minimise();
        else if (window != "open")
            game.LoseConnection();
        game.RunUntil(() => office.ConnectedPlayers.Contains(player) == (window == "open"));
        if (window == "in offline mode")
            game.RunUntil(() => game.Get<IOfflineService>().IsOffline);
        office.PlayElsewhere(player, "storeCoin", """{"version":1,"coins":9000}""");
        if (window == "minimised")
            game.Restore();
        else if (window != "open")
            game.RegainConnection();
        game.RunUntil(() => game.IsVisible("PLAYED_ELSEWHERE_GO_ON"));

        // What goes on here without the player must not take the place of it.
        PlayerData.Coin = 20;
        game.Run(1);
        Assert.Equal(9000, (int)Json.Tree(office.GetState(player, "storeCoin")!)["coins"]!);
        game.PressWhenReady("PLAYED_ELSEWHERE_GO_ON");
        game.RunUntil(() => PlayerData.Coin == 9000);
        game.RunUntilFirstScreen();
    }

    [Fact]
    public void A_game_that_was_only_just_opened_takes_on_what_is_played_elsewhere()
    {
        using var game = new TestGame { Level = 12 }.Start();
        var (office, player, isFetched) = (game.Backend.Server.Office, game.Get<IUserInfo>().UserId!, false);
        game.Close();
        _ = game.BeginStart();
        SignalBus.Get<ReplicatedStateFetchFinishedSignal>().Subscribe(_ => isFetched = true);
        game.RunUntil(() => isFetched);
        office.PlayElsewhere(player, "storeCoin", """{"version":1,"coins":9000}""");
        game.PressWhenReady("PLAYED_ELSEWHERE_GO_ON");
        game.RunUntil(() => PlayerData.Coin == 9000);
        game.RunUntilFirstScreen();
    }

    [Fact]
    public void A_start_that_a_broken_line_has_held_up_speaks_of_no_other_machine()
    {
        using var game = new TestGame { Level = 12 }.Start();
        var (office, player) = (game.Backend.Server.Office, game.Get<IUserInfo>().UserId!);
        game.Close();
        office.PlayElsewhere(player, "storeCoin", """{"version":1,"coins":9000}""");
        var sent = game.Network.Sent.Count;
        _ = game.BeginStart();
        game.RunUntil(() => game.Network.Sent.Skip(sent).Any(message => message.Contains("getStates")));
        game.LoseConnection();
        game.Run(20);
        game.RegainConnection();
        game.ExpectError("Connection lost popup shown during startup");
        game.PressWhenReady("TRY_AGAIN");
        game.RunUntilFirstScreen();
        game.Run(10);
        Assert.Equal((9000, false), (PlayerData.Coin, game.IsVisible("PLAYED_ELSEWHERE_GO_ON")));
    }

    [Fact]
    public void Who_changes_the_account_loses_nothing_to_a_broken_line()
    {
        using var game = new TestGame { Level = 30 }.Start().SignInToFriends();
        var ada = game.Get<IUserInfo>().UserId;
        Environment.SetEnvironmentVariable("ORAVINE_ACCOUNT", "ben");
        game.Level = 12;
        game.SwitchTo("second");
        game.SignInToFriends();
        var ben = game.Get<IUserInfo>().UserId;
        game.Get<IAuthService>().Logout("test");
        game.LoseConnection();
        PlayerData.Coin = 4321;
        game.Run(1);

        // The backend hears of the coins before the other account comes, whose data this machine doesn't have yet.
        Environment.SetEnvironmentVariable("ORAVINE_ACCOUNT", "ada");
        game.Network.IsConnected = true;
        SignalBus.Get<AuthButtonLoginSignal>().Invoke(AuthProviders.Facebook, "test");
        game.RunUntil(() => game.Get<IUserInfo>().UserId == ada);
        game.ExpectError("Connection lost popup shown during startup");
        game.LoseConnection();
        game.RunUntil(() => game.CanPress("TRY_AGAIN"));
        game.RegainConnection();
        game.Press("TRY_AGAIN");
        game.RunUntilFirstScreen();
        Assert.Equal(29, PlayerData.Progress);

        Environment.SetEnvironmentVariable("ORAVINE_ACCOUNT", "ben");
        game.Get<IAuthService>().Logout("test");
        game.Run(1);
        SignIn(game, ben);
        Assert.Equal((11, 4321), (PlayerData.Progress, PlayerData.Coin));
    }

    private static void SignIn(TestGame game, string? player)
    {
        game.PressWhenReady("Settings");
        game.PressWhenReady("SIGN_IN_WITH");
        game.RunUntil(() => game.Get<IUserInfo>().UserId == player && game.Get<IAuthService>().CanLogout(AuthProviders.Facebook));
        game.RunUntilFirstScreen();
        game.Settle();
    }

    /// <param name="Faces">The ids of what can be worn, divided by commas.</param>
    public sealed record Belongings(int Level, int Coins, int Claws, int Acorns, int Cards, int Wins, string Faces)
    {
        private static List<string> Owned => (LiveEventCredentialsData.Instance.model.cosmetics ??= new()).ownedCosmeticIds ??= [];

        private static int ClawsHere
        {
            get => BoosterData.Instance.model.InventoryData[BoosterType.Claw].Amount;
            set => BoosterData.Instance.model.InventoryData[BoosterType.Claw].Amount = value;
        }

        public static Belongings Of(TestGame game) => new(
            PlayerData.Progress + 1,
            PlayerData.Coin,
            ClawsHere,
            game.Get<DynamicCurrencyBalanceData>().GetCurrency("acorns"),
            game.Get<AlbumSeasonsDataModel>().GetCardAmount(Album, "duck"),
            game.Get<UserStatsDataModel>().Data.Stats.GetValueOrDefault("general")?.GetValueOrDefault("firstTryWins") ?? 0,
            string.Join(", ", Owned.Where(id => id is "owl" or "fox")));

        public void GiveTo(TestGame game)
        {
            (PlayerData.Coin, ClawsHere) = (Coins, Claws);
            BoosterData.SaveData();
            game.Get<DynamicCurrencyBalanceData>().SetCurrency("acorns", Acorns);
            game.Get<DynamicCurrencyBalanceData>().SetTtl("acorns", long.MaxValue);
            var cards = game.Get<AlbumSeasonsDataModel>();
            cards.Initialize(Album, long.MaxValue);
            while (cards.GetCardAmount(Album, "duck") < Cards)
                cards.AddCard(Album, "duck");
            game.Get<UserStatsDataModel>().Data.Stats["general"] = new() { ["firstTryWins"] = Wins };
            game.Get<UserStatsDataModel>().Save();
            Owned.AddRange(Faces.Split(", ", StringSplitOptions.RemoveEmptyEntries).Except(Owned));
            LiveEventCredentialsData.SaveData();
            game.Run(1);
            game.Settle();
        }
    }
}
