using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Network;
using Oravine.Game.Teams.Service.Http;

namespace Oravine.Game.Teams.Service.Friends;

/// <summary>Asks the backend to make a team mate the player's friend.</summary>
public interface ITeamsFriendsTransport
{
    Task<TeamOperationResult<bool>> AddAsync(string userId, CancellationToken cancellationToken);
}

public sealed class TeamsFriendsHttpTransport(HttpProxyFactory proxies, IBackendConfiguration backend, IUserInfo user, TeamsConfiguration configuration)
    : ITeamsFriendsTransport
{
    private readonly TeamsHttpClient _http = new(proxies, backend, user, configuration);

    public async Task<TeamOperationResult<bool>> AddAsync(string userId, CancellationToken cancellationToken)
    {
        var reply = await _http.Post(_http.TeamsAddress("friends"), new() { ["friendId"] = userId }, Guid.NewGuid(), cancellationToken);
        if (!reply.Success)
            return reply.AsFailure<bool>();

        return reply.Data?["added"] is JValue { Value: true } && reply.Data["friendId"] is JValue { Value: string added } && added == userId
            ? TeamOperationResult<bool>.Succeeded(true)
            : TeamOperationResult<bool>.Failed(TeamError.InvalidResponse, "");
    }
}
