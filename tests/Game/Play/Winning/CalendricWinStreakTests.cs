using Oravine.Game.Base.Configuration.Sticky;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.WinStreak;
using Oravine.Game.Play.WinStreak.Views;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Tests.Play.Winning;

public sealed class CalendricWinStreakTests : IDisposable
{
    private readonly TestGame _game = new() { Level = 21, Date = new(2027, 3, 2, 12, 0, 0) };

    public CalendricWinStreakTests() => _game.RunCalendricStreak();

    private IWinStreakService Streak => _game.Get<IWinStreakService>();

    private string RunningEvent => _game.Get<IStickyConfigurationService>().TryGetConfigurationId(StickyConfigurationKind.CalendricWinStreak, out var id) ? id : "";

    public void Dispose() => _game.Dispose();

    [Fact]
    public void An_event_pays_its_steps_and_ends_with_its_button()
    {
        _game.Start();
        var coins = PlayerData.Coin;
        _game.WinLevel();
        _game.WinLevel();
        _game.RunUntil(() => _game.WinPopUp is { IsWaitingForPlayer: true });
        Assert.Equal("+20", _game.Text("Counters/Coins"));
        _game.GoHome();
        Assert.Equal((coins + 2 * 20 + 30, CalendricStreaks.EventId, "2"), (PlayerData.Coin, RunningEvent, _game.Text("WinStreak/Count")));

        _game.Skip(TimeSpan.FromDays(2));
        _game.Run(3);

        Assert.Equal((false, "", false), (Streak.IsActive(), RunningEvent, _game.IsVisible("WinStreak")));
        _game.SendReports();
        Assert.Single(_game.Events("special_event_activated"));
        Assert.Equal([0, 1], _game.Events("fortune_path_level_complete").Select(win => (int)win["is_rewarded"]!));
    }

    [Fact]
    public void Past_the_last_step_its_reward_repeats_at_the_same_distance()
    {
        _game.Start();
        var rewarded = new List<int>();
        for (var wins = 1; wins <= 12; wins++)
        {
            Streak.IncreaseWinStreak();
            if (Streak.ShouldGiveReward())
                rewarded.Add(wins);
        }

        Assert.Equal([2, 3, 5, 7, 9, 11], rewarded);
        Assert.True(Streak.TryGetRewardAtStreak(13, out var next));
        Assert.Equal((13, true, 1), (Streak.GetNextRewardedStep(), next.isChest, next.chestType));
    }

    [Fact]
    public void A_step_that_was_seen_stays_as_it_was_until_the_streak_is_lost()
    {
        _game.Start();
        _game.Backend.Edit("sticky-config", document => document["calendricFortunePathEvents"]![0]!["calendricFortunePathSteps"]![0]!["gifts"]![0]!["amount"] = 999);
        _game.Restart();
        Assert.Equal(30, SecondStep());

        Streak.ResetWinStreak();
        Assert.Equal(999, SecondStep());

        int SecondStep() => Streak.TryGetRewardAtStreak(2, out var reward) ? reward.giftData[0].amount : 0;
    }

    [Fact]
    public void The_event_begins_with_the_win_that_reaches_its_level_and_counts_from_the_next()
    {
        _game.Level = 4;
        _game.Start();
        Assert.Equal("", RunningEvent);
        _game.WinLevel();
        Assert.Equal((CalendricStreaks.EventId, false, 0), (RunningEvent, Streak.IsActive(), Streak.GetCurrentWinStreakCount()));
        _game.WinLevel();
        Assert.Equal(1, Streak.GetCurrentWinStreakCount());
    }

    [Fact]
    public void A_frozen_event_counts_no_wins()
    {
        _game.Start();
        _game.Backend.Edit("sticky-config", document => document["calendricFortunePathEvents"]![0]!["mode"] = "freeze");
        _game.Restart();
        Streak.IncreaseWinStreak();
        Assert.Equal((false, 0), (Streak.IsActiveAfterOneLevel(), Streak.GetCurrentWinStreakCount()));
    }

    [Theory]
    [InlineData(2, "+50")]
    [InlineData(3, "+20")]
    [InlineData(5, "+20")]
    public void The_older_win_screen_shows_each_sort_of_reward_and_grants_nothing(int wins, string shownCoins)
    {
        _game.Start().EnterLevel();
        for (var i = 0; i < wins; i++)
            Streak.IncreaseWinStreak();
        var coins = PlayerData.Coin;
        _game.Screens.CloseAllScreensNow();
        _game.Screens.OpenScreen(WinScreen.Name, new WinScreenArguments(new(20), WinScreenAction.GoToNextLevel));

        if (wins == 5)
            _game.PressWhenReady("CLAIM");
        _game.RunUntil(() => _game.CanPress("CONTINUE"));

        Assert.Equal((coins, shownCoins), (PlayerData.Coin, _game.Text("WinScreen/Coins")));
        Assert.Equal(
            [(wins - 1, 1f), (wins, 1), (wins + 1, 0), (wins + 2, 0)],
            _game.Find("Streak bar")!.GetAllBelow<WinStreakProgressVisualizerNode>().Select(step => (step.Number, step.Fill)));
    }
}
