using Newtonsoft.Json;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Events.League.Backend;

// What the league's client sends and gets. Names go over the wire as they stand here, and are read whatever their case.

public sealed record JoinQiroMastersHttpRequest;

public sealed record LeaveLastJourneyHttpRequest;

public sealed record ClearCorruptedQiroMasterDataHttpRequest;

public sealed record ClaimRewardsHttpRequest(string? QiroMastersId, string? QiroMastersBlockId, Dictionary<string, object>? Rewards);

public sealed record SyncProgressHttpRequest(string? QiroMastersBlockId, long LastJourneyCollectable);

public sealed record FillLeaderboardHttpRequest(long BotCount);

public sealed record RecreateQiroMasterHttpRequest(long QiroMastersPeriod, long QiroMastersStartBlock, long QiroMastersEndBlock);

public sealed record SetCrownsRequest([property: JsonProperty("crown")] long Crowns);

public sealed record SetCrownsResponse;

/// <summary>How a call went, for its caller.</summary>
public interface IQiroMasterResult
{
    /// <summary><see cref="ErrorType.Empty"/> marks most successes.</summary>
    ErrorType ErrorType { get; set; }

    string? ErrorInfo { get; set; }

    bool IsSuccessful { get; set; }
}

public abstract class QiroMasterResult : IQiroMasterResult
{
    public ErrorType ErrorType { get; set; }

    public string? ErrorInfo { get; set; }

    public bool IsSuccessful { get; set; }
}

/// <summary>An answer in which the backend says itself whether it worked.</summary>
public abstract class QiroMastersBaseResponse
{
    public const int SuccessResponseType = 2;

    /// <summary>None stands for a success too.</summary>
    public int? Type { get; set; }

    public string? Message { get; set; }
}

public abstract class QiroMasterTypedResult : QiroMastersBaseResponse, IQiroMasterResult
{
    public ErrorType ErrorType { get; set; }

    public string? ErrorInfo { get; set; }

    public bool IsSuccessful { get; set; }
}

public sealed class GetStatusHttpResponse : QiroMasterResult
{
    public string? QiroMastersId { get; set; }

    public string? QiroMastersBlockId { get; set; }

    public EventStatus Status { get; set; }

    public string? CountryCode { get; set; }

    public long SecondsLeft { get; set; }

    /// <summary>In seconds since 1970, as the end.</summary>
    public long StartTimeEpoch { get; set; }

    public long EndTimeEpoch { get; set; }
}

public sealed class JoinQiroMastersHttpResponse : QiroMasterResult;

public sealed class LeaveLastJourneyHttpResponse : QiroMasterResult;

public sealed class ClaimRewardsHttpResponse : QiroMasterResult;

public sealed class RemoveQiroMastersUserHttpResponse : QiroMasterResult;

public sealed class FillLeaderboardHttpResponse : QiroMasterResult;

public sealed class RecreateQiroMasterHttpResponse : QiroMasterResult;

public sealed class SyncProgressHttpResponse : QiroMasterTypedResult;

public sealed class ClearCorruptedQiroMasterDataHttpResponse : QiroMasterTypedResult;

public sealed class GetLeagueLeaderboardHttpResponse : QiroMasterTypedResult
{
    public string? QiroMastersId { get; set; }

    public List<QiroMastersPlayerData>? Players { get; set; }

    public long LeaderboardSecondsLeft { get; set; }

    public bool IsRewardClaimed { get; set; }
}

/// <summary>The leaderboards of the world and of the player's country.</summary>
public sealed class GetLeaderboardHttpResponse : QiroMastersBaseResponse
{
    public LeaderboardData? Global { get; set; }

    public LeaderboardData? Country { get; set; }
}

/// <param name="Users">The furthest first.</param>
public sealed record LeaderboardData(string? Name, List<QiroMastersPlayerData>? Users);

/// <summary>The league refused something, and says why.</summary>
public sealed class QiroMasterException(string reason, string message) : Exception(message)
{
    public string Reason => reason;
}
