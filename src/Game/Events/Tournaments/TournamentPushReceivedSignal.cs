using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.Tournaments;

/// <summary>Where the player stands in a round of a tournament.</summary>
public sealed record LeaderboardUserStateData
{
    public long Score { get; init; }

    public int Round { get; init; }

    public int PlayedRounds { get; init; }

    public int Rank { get; init; }

    public bool IsFinal { get; init; }
}

/// <param name="EventSubType">"egt" for the league's tournament.</param>
public sealed record TournamentPushReceivedPayload(LeaderboardUserStateData? LeaderboardUserStateData, string? EventSubType);

/// <summary>News of the tournament whose event id is the key.</summary>
public sealed class TournamentPushReceivedSignal : IdentitySignal<string, TournamentPushReceivedPayload>;
