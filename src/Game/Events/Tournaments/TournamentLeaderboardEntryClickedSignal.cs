using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.Tournaments;

/// <summary>One player's row in a tournament's table.</summary>
/// <param name="HUserId">The player's hashed id.</param>
/// <param name="IsPlayer">The player of this game.</param>
/// <param name="IsEgt">A row of the league's tournament, whose points are trophies.</param>
public sealed record LeaderboardEntryModel(string? HUserId, string? Name, bool IsPlayer, long AccumulationPoints, int IconId, int FrameIndex, bool IsEgt)
{
    public string? SocialAvatarUrl { get; init; }

    public string? AvatarIconId { get; init; }

    public string? AvatarFrameId { get; init; }

    public string? AvatarBadgeId { get; init; }
}

public sealed class TournamentLeaderboardEntryClickedSignal : Signal<LeaderboardEntryModel>;
