using Newtonsoft.Json;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Home.Profile.Statistics;

public sealed record UsersStatsRequest([property: JsonProperty("hashedUserIds")] List<string> HashedUserIds);

/// <param name="Users">User, category, name, value.</param>
public sealed record UsersStatsResponse([property: JsonProperty("users")] Dictionary<string, Dictionary<string, Dictionary<string, int>>>? Users);

/// <summary>Asks the backend for the figures of other players.</summary>
public interface IUserStatsFetcher
{
    /// <summary>For 1 to 20 players. Every failure is a result.</summary>
    Task<WebsocketRequestResult<UsersStatsResponse>> FetchUsersStats(IReadOnlyCollection<string>? hashedUserIds);
}

/// <inheritdoc cref="IUserStatsFetcher"/>
public sealed class UserStatsFetcher(IWebsocketRequestService requests, ILogger logger) : IUserStatsFetcher
{
    public async Task<WebsocketRequestResult<UsersStatsResponse>> FetchUsersStats(IReadOnlyCollection<string>? hashedUserIds)
    {
        if (hashedUserIds is not { Count: > 0 and <= UserStatsConst.MaxFetchUsers })
            return new(false, null, $"hashedUserIds must contain 1 to {UserStatsConst.MaxFetchUsers} ids", null);
        try
        {
            return await requests.Request<UsersStatsResponse>(
                UserStatsConst.FetchTopic, UserStatsConst.FetchAction, new UsersStatsRequest([.. hashedUserIds]), timeout: 5, retryCount: 3);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            logger.Error($"Exception while fetching users stats: {e.Message}", UserStatsConst.LogTag);
            return new(false, null, e.Message, null);
        }
    }
}
