using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.Expedition;
using Oravine.Game.Events.Tournaments;
using Oravine.Game.Home.Profile;
using Oravine.Game.Home.Profile.Statistics;
using Oravine.Game.Teams.CardAlbums;
using Oravine.Game.Teams.Service;
using static Oravine.Game.Home.Profile.Statistics.UserStatsConst;

namespace Oravine.Game.Tests.Home;

public sealed class UserStatsTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 12 }.Start();

    private IUserStatsStore Store => _game.Get<IUserStatsStore>();

    private (int Total, int Best, int Wins) League =>
        (Store.GetStat(EgtCategory, TotalTrophies), Store.GetStat(EgtCategory, MaxRoundTrophies), Store.GetStat(EgtCategory, BrisenMasterWins));

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Another_game_sees_what_was_counted_and_a_made_up_player_always_has_the_same_figures()
    {
        _game.WinLevel();
        _game.GoHome();
        SignalBus.Get<TeamLivesHelpedSignal>().Invoke();
        SignalBus.Get<ExpeditionEventCompletedSignal>().Invoke();
        SignalBus.Get<CardMilestoneFinishedSignal>().Invoke(CompletionPopupType.SetCompleted, "set");
        _game.Run(1);
        var first = _game.Get<IUserInfo>().UserIdHash!;

        _game.SwitchTo("second");
        var users = Fetch(first, "made-up").Data!.Users!;
        Assert.Equal([1, 1, 0, 0, 1, 1], GeneralStats.Select(name => users[first][GeneralCategory][name]));
        Assert.Equal(users["made-up"][GeneralCategory], Fetch("made-up").Data!.Users!["made-up"][GeneralCategory]);
        Assert.Equal("hashedUserIds must contain 1 to 20 ids", Fetch([.. Enumerable.Repeat("x", 21)]).Error);

        _game.Get<IProfileDisplayService>().OpenProfilePopup(first, new("Tess"));
        _game.Run(1);
        Assert.Equal(("1", "-", false), (_game.Text(HelpsMade), _game.Text(ExpertLevelWins), _game.IsVisible(EgtCategory)));
    }

    [Fact]
    public void Trophies_count_each_rise_and_a_week_is_won_once()
    {
        foreach (var score in (int[])[100, 150, 120, 200])
            Push(score);
        Push(999, subType: "weekend");
        Push(200, isFinal: true);
        Push(200, isFinal: true);
        Assert.Equal((230, 200, 1), League);
    }

    [Theory]
    [InlineData(70, false, 30)]
    [InlineData(0, true, 0)]
    public void A_new_device_does_not_count_a_run_again(int countedBefore, bool isFinal, int added)
    {
        Store.Report(EgtCategory, CurrentRunTrophies, countedBefore);
        Push(100, isFinal);
        Assert.Equal((added, 100, 0), League);
    }

    [Fact]
    public void Only_the_last_fifty_runs_are_remembered()
    {
        for (var run = 0; run <= MaxCountedRounds; run++)
            Store.SetRunLastScore($"{run}", 7);
        Assert.Equal((0, 7), (Store.GetRunLastScore("0"), Store.GetRunLastScore("1")));
    }

    [Fact]
    public void Known_figures_come_first_unknown_ones_follow_and_hidden_ones_never_show()
    {
        var holder = new StatsHolderView();
        Stage.Add(holder);
        holder.Show(new Dictionary<string, Dictionary<string, int>> { ["old"] = new() { ["a"] = 1 } });
        holder.Show(new Dictionary<string, Dictionary<string, int>>
        {
            ["garden"] = new() { ["seedsSownXP"] = 1234567 },
            [EgtCategory] = new() { [CurrentRunTrophies] = 5 },
            [GeneralCategory] = new() { ["odd"] = 1, [HelpsMade] = 2, [MaxWinStreak] = 3 },
        });
        _game.Step();
        Assert.Equal(
            ["On the road", "3", "Longest streak", "2", "Helps given", "1", "Odd", "Garden", "1,234,567", "Seeds Sown XP"],
            holder.GetAllBelow<Label>().Select(label => label.Shown));
    }

    private static void Push(long score, bool isFinal = false, string subType = EgtCategory) =>
        SignalBus.Get<TournamentPushReceivedSignal>().Invoke("week", new(new() { Score = score, Rank = 1, IsFinal = isFinal }, new(), subType));

    private WebsocketRequestResult<UsersStatsResponse> Fetch(params string[] ids) => _game.Finish(_game.Get<IUserStatsFetcher>().FetchUsersStats(ids));
}
