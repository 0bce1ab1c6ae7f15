using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Play.Boosters.PreLevel;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.WinStreak;
using Oravine.Game.Play.WinStreak.Views;

namespace Oravine.Game.Tests.Play.Winning;

public sealed class DefaultWinStreakTests : IDisposable
{
    private readonly TestGame _game = new() { Level = 21, Date = new(2027, 3, 2, 12, 0, 0) };

    private IWinStreakService Streak => _game.Get<IWinStreakService>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_third_win_pays_once_also_when_the_game_ends_at_once()
    {
        _game.Start();
        var (coins, prize) = (PlayerData.Coin, WinStreakConfigData.Instance.model.streakRewards[3][0].amount);
        for (var i = 0; i < 3; i++)
            _game.WinLevel();

        _game.Kill();
        _game.Start();

        Assert.Equal((3, 3, coins + 3 * 20 + prize), (Streak.GetCurrentWinStreakCount(), Streak.GetMaxWinStreakRecord(), PlayerData.Coin));
        _game.WinLevel();
        Assert.Equal(coins + 4 * 20 + prize, PlayerData.Coin);
    }

    [Fact]
    public void Wins_count_from_the_first_level_on_and_nothing_is_paid_for_a_count_of_nought()
    {
        _game.Level = 13;
        _game.Start();
        var coins = PlayerData.Coin;

        _game.WinLevel();
        Assert.Equal((0, coins + 20, true), (Streak.GetCurrentWinStreakCount(), PlayerData.Coin, Streak.IsActiveAfterOneLevel()));
        _game.WinLevel();
        Assert.Equal(1, Streak.GetCurrentWinStreakCount());
        _game.SendReports();
        Assert.Equal(0, (int)Assert.Single(_game.Events("fortune_path_level_complete"))["is_rewarded"]!);
    }

    [Theory]
    [InlineData("quit", 0)]
    [InlineData("retry", 2)]
    [InlineData("play on", 2)]
    [InlineData("kill", 2)]
    [InlineData("kill without recovery", 0)]
    public void Only_who_gives_a_level_up_loses_it(string what, int left)
    {
        _game.Prepare = () => PlayerData.Coin = 5000;
        _game.Toggles["level_recovery_mode"] = what != "kill without recovery";
        _game.Start();
        Count(2);
        _game.EnterLevel();
        _game.Run(2);
        switch (what)
        {
            case "quit":
                _game.GoHome();
                break;
            case "retry":
                _game.LoseLevel();
                new RestartEndPointCommand(ButtonLocation.FailScreenRestartButton, GameState.NORMALSEQUENCE).Execute();
                break;
            case "play on":
                _game.LoseLevel();
                _game.Press("PLAY_ON");
                break;
            default:
                _game.Kill();
                _game.Start();
                break;
        }

        _game.Run(1);
        Assert.Equal((left, 2), (Streak.GetCurrentWinStreakCount(), Streak.GetMaxWinStreakRecord()));
    }

    [Theory]
    [InlineData(49)]
    [InlineData(-49)]
    public void A_new_period_begins_the_count_anew(int hours)
    {
        _game.Start();
        Count(2);
        _game.Close();
        _game.Date = _game.Date.AddHours(hours);
        _game.Start();

        Streak.IncreaseWinStreak();

        Assert.Equal((1, 1), (Streak.GetCurrentWinStreakCount(), Streak.GetCurrentWinStreak()));
        Assert.True(Streak.TryGetRemainingDurationAsSeconds(out var seconds));
        Assert.InRange(seconds, 1, 48 * 3600);
        Assert.Equal(0, (WinStreakData.Instance.model.questStartedDateTime - new DateTime(2021, 9, 29)).TotalHours % 48);
    }

    [Fact]
    public void The_last_reward_repeats()
    {
        _game.Start();
        Count(16);
        Assert.True(Streak.TryGetRewardAtStreak(15, out var last));
        Assert.True(Streak.TryGetRewardAtStreak(21, out var later));
        Assert.Equal((last, 15, false), (later, Streak.GetNextRewardedStep(), Streak.TryGetCurrentReward(out _)));
    }

    [Fact]
    public void The_lobby_button_counts_and_opens_the_explanation_which_takes_the_red_dot_and_leads_into_a_level()
    {
        _game.Start();
        Count(2);
        _game.Run(0.1);
        Assert.Equal(("2", true), (_game.Text("WinStreak/Count"), _game.IsVisible("WinStreak/Badge")));
        Assert.NotEmpty(_game.Text("WinStreak/Caption"));

        _game.PressWhenReady("WinStreak");
        _game.WaitForScreen(WinStreakInfoPopUp.Name);
        Assert.Equal(Localisation.Get("FORTUNE_PATH_EXPLANATION_OPPORTUNITY"), _game.Text("WinStreakInfoPopUp/Message"));
        Assert.Equal([(1, 1f), (2, 1), (3, 0)], _game.Find("Three steps")!.GetAllBelow<WinStreakProgressVisualizerNode>().Select(step => (step.Number, step.Fill)));
        Assert.False(Streak.ShouldShowNotification());

        _game.PressAt(_game.Find("WinStreakInfoPopUp")!.GetBelow<PlayButton>()!.Button.WorldRect.Center + Display.Size / 2);
        _game.WaitForScreen(PreBoosterPopUp.Name);
        _game.SendReports();
        Assert.All(
            ["OnWinStreakLobbyClick", "badge_clicked", "special_event_popup_displayed", "special_event_popup_clicked"],
            (string name) => Assert.NotEmpty(_game.Events(name)));
        Assert.Single(_game.Events("badge_in"), badge => (string?)badge["type"] == WinStreakUtil.EventName);
    }

    [Theory]
    [InlineData(0, WinStreakKind.None)]
    [InlineData(2, WinStreakKind.Default)]
    public void The_configured_number_chooses_the_kind(int number, WinStreakKind kind)
    {
        _game.Backend.Configure($$"""{ "fortunePathKind": {{number}} }""");
        _game.Start().Run(1);
        Assert.Equal((kind, kind != WinStreakKind.None), (Streak.GetWinStreakKind(), _game.IsVisible("WinStreak")));
    }

    [Theory]
    [InlineData("""{ "enabled": true, "firstLevelToShow": 1, "streakRewards": {} }""")]
    [InlineData("""{ "enabled": true, "firstLevelToShow": 1, "durationInHours": 0, "streakRewards": { "3": [] } }""")]
    public void A_streak_that_cannot_be_played_is_hidden_and_holds_up_no_win(string configuration)
    {
        _game.Start();
        WinStreakConfigData.InitializeConfig(configuration);
        _game.ExpectError("The win streak is hidden");
        _game.Services.Create<OldWinStreakService>().Initialize();

        _game.WinLevel();

        Assert.Equal((21, false), (PlayerData.Progress, Streak.IsActiveAfterOneLevel()));
    }

    private void Count(int wins)
    {
        for (var i = 0; i < wins; i++)
            Streak.IncreaseWinStreak();
    }
}
