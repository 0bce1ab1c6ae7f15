using Newtonsoft.Json;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.Tournaments.Data;

/// <summary>The rules of one round.</summary>
public sealed record TournamentRoundConfigData
{
    public int LeaderboardSize { get; init; }

    public int Winners { get; init; }

    public List<string>? Actions { get; init; }

    /// <summary>1 for the first.</summary>
    public int Index { get; init; }

    [JsonProperty("pointGoal")]
    public int TargetPoint { get; init; }

    [JsonProperty("winsData")]
    public List<RoundWinRewardsData>? RoundRewards { get; set; }

    /// <summary>For each rank that has no prize of its own.</summary>
    public GenericRewardsData? CompensationRewards { get; set; }

    /// <summary>0 for a round that lasts as long as its event.</summary>
    public int FixedDurationMinutes { get; init; }

    /// <summary>The rank's own prize.</summary>
    public GenericRewardsData? RewardsOf(int rank) => RoundRewards?.Find(entry => entry?.Rank == rank)?.Rewards;
}

public sealed record RoundWinRewardsData(int Rank, GenericRewardsData? Rewards);

/// <summary>The prizes of a round as they are shown before joining.</summary>
public sealed record SettingsRoundRewards(int Index, List<RoundWinRewardsData>? Rewards);

/// <summary>New prizes for a round.</summary>
public sealed record TournamentRoundRewardsData([property: JsonProperty("winsData")] List<RoundWinRewardsData>? RoundRewards, GenericRewardsData? CompensationRewards);

/// <summary>What a won level earns.</summary>
public sealed record ClientPayTable(List<PayTableEntry>? AttemptWin);

/// <param name="Value">The level's weight: 1 for a usual one, more for harder ones.</param>
public sealed record PayTableEntry(int Value, int Earn);
