using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Tournaments.Data;

namespace Oravine.Game.Events.Tournaments.ViewData;

/// <summary>What a view plays, step after step.</summary>
public sealed record TournamentViewData(List<TournamentStepComponents> Steps)
{
    /// <summary>The table among the steps.</summary>
    public LeaderboardEntryData? Entries => Steps.Select(step => step.Components.FirstOrDefault()).OfType<LeaderboardEntryData>().FirstOrDefault();
}

public sealed record TournamentStepComponents(List<BaseComponentData> Components);

public abstract record BaseComponentData;

/// <summary>A table with the rules of its round.</summary>
public sealed record LeaderboardEntryData(LeaderboardStateData State, TournamentRoundConfigData? Config) : BaseComponentData
{
    public List<LeaderboardUserStateData> GetUserStates() => State.UsersStates ?? [];

    public int GetLeaderboardSize() => Config?.LeaderboardSize ?? 0;

    /// <summary>A consolation is not shown in the rows.</summary>
    public GenericRewardsData? GetRoundRewardsForRank(int rank) => Config?.RewardsOf(rank);
}

/// <summary>The player's rank at rest.</summary>
public record RankIdleComponentData(int Rank) : BaseComponentData;

/// <summary>The player has come up to this rank.</summary>
public sealed record RankUpdateComponentData(int Rank) : RankIdleComponentData(Rank);

/// <summary>The player has no rank to show.</summary>
public sealed record HideRankComponentData() : RankIdleComponentData(TournamentLiveOpConst.NoneRank);

public sealed record TournamentStatusComponentData(bool HasRoundEnded, LeaderboardUserStatus Status) : BaseComponentData;

/// <summary>Points that came since the last look.</summary>
public sealed record AccumulationComponentData(long AccumulationPoints) : BaseComponentData;
