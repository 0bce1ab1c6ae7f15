using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Fetching;
using Oravine.Game.LiveOps.Progress;
using static Oravine.Game.Events.Tournaments.TournamentLiveOpConst;

namespace Oravine.Game.Events.Tournaments;

/// <summary>For trying the screens: whatever the backend lists, one streak quest runs for twenty minutes. Bound only by a developer or a test.</summary>
public sealed class TournamentsLiveOpRegistryMock(
    ILiveOpsService liveOpsService, ILiveOpDataConverter converter, IMetricsReporter metricsReporter, ITimeProvider timeProvider, IUserInfo userInfo)
    : TournamentsLiveOpRegistry(liveOpsService, converter, metricsReporter)
{
    public const string MockId = "TOURNAMENT_FF2H63333";

    private const string Theme = "themes/ducklings.bundle";
    private const int _leaderboardSize = 5;
    private const int _targetPoints = 7;

    private static readonly string[] ThemeAssets = [LiveOpConst.Popup, LiveOpConst.Icon, IntroPopup, EndPopup, LiveOpConst.Info, PreLevel];

    protected override List<TournamentResponse> ParseResponse(LiveOpsResponse liveOpsResponse)
    {
        var now = timeProvider.ServerTimeInMilliseconds;
        return [CreateTournament(MockId, now, now + 20 * TimeSpan.MillisecondsPerMinute)];
    }

    private static List<TournamentRoundConfigData> GetMockTournamentConfigData() => Build(index => new TournamentRoundConfigData
    {
        Index = index, LeaderboardSize = _leaderboardSize, Winners = 1, TargetPoint = _targetPoints,
        RoundRewards = Build(rank => new RoundWinRewardsData(rank, new(
        [
            GenericRewardConfigData.CreateBasic(25 * rank),
            new GenericRewardChestData(RewardTypes.Chest, "chest_red", [GenericRewardConfigData.CreateBasic(100 * rank)]),
        ]))),
        CompensationRewards = new([GenericRewardConfigData.CreateBasic(666)]),
    });

    private static List<T> Build<T>(Func<int, T> make) => [.. Enumerable.Range(1, _leaderboardSize).Select(make)];

    private TournamentResponse CreateTournament(string id, long startDate, long endDate)
    {
        var leaderboard = new TournamentDataModel
        {
            LeaderboardUserId = userInfo.UserId, TournamentRoundsConfig = GetMockTournamentConfigData(),
            LeaderboardState = new() { EventId = id, StartTime = startDate, UsersStates = GetMockLeaderboardUserStateData() },
        };
        var streak = new GenericProgressStateData { EventId = id, Extension = JObject.FromObject(new GenericProgressLifeData(3)) };
        return new(id, TournamentLiveOpConst.StreakQuest, new()
        {
            Status = LiveOpConst.Active, EventType = TournamentLiveOpConst.StreakQuest, EventSubType = "croc", StartDate = startDate, EndDate = endDate,
            DisplayTriggers = [new(1, 1, 1, "BackFromBackground"), new(1, 1, 1, AppLoad)], Settings = new() { SchedulerEndDate = endDate },
            Theme = new("ThemesPopupMigrationDi", [.. ThemeAssets.Select(name => new LiveOpThemeAssetData(name, Theme))], null),
            TournamentLiveOpState = new(new(LiveOpConst.Active, leaderboard), new() { State = streak, Config = new() { Missions = [] } }),
        });
    }

    private List<LeaderboardUserStateData> GetMockLeaderboardUserStateData() => Build(rank => new LeaderboardUserStateData
    {
        Status = LeaderboardUserStatus.PreEnroll, Round = 1, Rank = rank, Score = rank == 2 ? 1 : 0, LeaderboardUserId = rank == 2 ? userInfo.UserId : $"User{rank}",
        UserMetadata = new() { ["nickName"] = rank == 3 ? "niceUser" : $"User{rank}", ["profilePicture"] = rank },
    });
}
