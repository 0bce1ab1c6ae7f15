using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Teams.Service.Http;

namespace Oravine.Game.Teams.Service.Lives;

/// <summary>Talks to the backend about team lives. Each answer but that to an acknowledgement is the whole document.</summary>
public interface ITeamsLivesTransport
{
    const string Read = "";
    const string Request = "request";
    const string Help = "help";

    Task<TeamOperationResult<TeamLivesState>> ExecuteAsync(string action, JObject? payload, CancellationToken cancellationToken);

    Task<TeamOperationResult<bool>> AcknowledgeAsync(string[] donations, string[] rewards, CancellationToken cancellationToken);
}

public sealed class TeamsLivesHttpTransport(HttpProxyFactory proxies, IBackendConfiguration backend, IUserInfo user, TeamsConfiguration configuration)
    : ITeamsLivesTransport
{
    private readonly TeamsHttpClient _http = new(proxies, backend, user, configuration);

    public async Task<TeamOperationResult<TeamLivesState>> ExecuteAsync(string action, JObject? payload, CancellationToken cancellationToken)
    {
        var id = TeamsHttpClient.RequestIdOf(payload);
        var reply = action switch
        {
            ITeamsLivesTransport.Read => await _http.Get(_http.ChatAddress("lives"), cancellationToken),
            ITeamsLivesTransport.Request or ITeamsLivesTransport.Help =>
                await _http.Post(_http.ChatAddress($"lives/{action}"), payload, id, cancellationToken, TeamsHttpRequestTransport.CreateHeaders(id)),
            _ => throw new ArgumentOutOfRangeException(nameof(action)),
        };
        if (!reply.Success)
            return reply.AsFailure<TeamLivesState>();

        return TeamsHttpClient.ReadDocument<TeamLivesState>(reply.Data, "donations", "rewards", "requests") is { } state
            ? TeamOperationResult<TeamLivesState>.Succeeded(state)
            : TeamOperationResult<TeamLivesState>.Failed(TeamError.InvalidResponse, "Free lives could not be loaded.");
    }

    public async Task<TeamOperationResult<bool>> AcknowledgeAsync(string[] donations, string[] rewards, CancellationToken cancellationToken) =>
        await _http.Tell(_http.ChatAddress("lives/acknowledge"), JObject.FromObject(new { donations, rewards }), cancellationToken);
}
