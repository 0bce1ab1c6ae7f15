using Oravine.Game.Events.Tournaments.Data;

namespace Oravine.Game.Events.Tournaments.ViewData;

/// <summary>Turns the way from one table to another into steps.</summary>
public interface ITournamentDataConverter
{
    TournamentViewData? GetViewData(LeaderboardStateData? lastLeaderboardViewState, LeaderboardStateData? currentLeaderboardState, TournamentRoundConfigData? tournamentConfigData);
}

/// <summary>A pop-up shows the newest table, and knows by itself what the player has seen.</summary>
public sealed class LeaderboardTournamentsDataConverter : ITournamentDataConverter
{
    public TournamentViewData? GetViewData(LeaderboardStateData? lastLeaderboardViewState, LeaderboardStateData? currentLeaderboardState, TournamentRoundConfigData? tournamentConfigData) =>
        currentLeaderboardState == null ? null : new([new([new LeaderboardEntryData(currentLeaderboardState, tournamentConfigData)])]);
}

/// <summary>A badge starts from where the player saw it last, counts the new points, and then shows a better rank.</summary>
public sealed class TournamentBadgeDataConverter(string leaderboardUserId) : ITournamentDataConverter
{
    public TournamentViewData? GetViewData(LeaderboardStateData? lastLeaderboardViewState, LeaderboardStateData? currentLeaderboardState, TournamentRoundConfigData? tournamentConfigData)
    {
        if (lastLeaderboardViewState?.Find(leaderboardUserId) is not { } last)
            return null;
        RankIdleComponentData rank = last.Status == LeaderboardUserStatus.Started ? new RankIdleComponentData(last.Rank) : new HideRankComponentData();
        var steps = new List<TournamentStepComponents> { new([rank, new TournamentStatusComponentData(last.IsFinal, last.Status)]) };
        if (currentLeaderboardState?.Find(leaderboardUserId) is not { } current || current.Score <= last.Score)
            return new(steps);

        steps.Add(new([new AccumulationComponentData(current.Score - last.Score)]));
        if (current.Rank < last.Rank)
            steps.Add(new([new RankUpdateComponentData(current.Rank)]));
        return new(steps);
    }
}
