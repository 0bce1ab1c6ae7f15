/*
 * Carries the card service's calls to the backend over HTTP. ExecuteAsync reads the cards or posts
 * a request, and both ways the answer is the same state document, checked and wrapped in a result.
 * AcknowledgeAsync has no result to give: it returns when the post is done and throws if it fails.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Network;
using Oravine.Game.Teams.Service.Http;

namespace Oravine.Game.Teams.Service.Cards;

/// <summary>Reads the team's card requests and sends the player's own.</summary>
public interface ITeamsCardsTransport
{
    /// <param name="request">Null only reads.</param>
    Task<TeamOperationResult<TeamCardsState>> ExecuteAsync(JObject? request, CancellationToken cancellationToken);

    /// <summary>Tells that these donations have left the album for good. A failure is thrown.</summary>
    Task AcknowledgeAsync(string[] giftIds, CancellationToken cancellationToken);
}

public sealed class TeamsCardsHttpTransport(HttpProxyFactory proxies, IBackendConfiguration backend, IUserInfo user, TeamsConfiguration configuration)
    : ITeamsCardsTransport
{
    private readonly TeamsHttpClient _http = new(proxies, backend, user, configuration);

    public async Task<TeamOperationResult<TeamCardsState>> ExecuteAsync(JObject? request, CancellationToken cancellationToken)
    {
        // The id in the body is also handed to Post. A body without a valid requestId throws here,
        // before anything is sent.
        var reply = request == null
            ? await _http.Get(_http.TeamsAddress("cards"), cancellationToken)
            : await _http.Post(_http.TeamsAddress("cards/request"), request, Guid.Parse((string?)request["requestId"] ?? ""), cancellationToken);
        if (!reply.Success)
            return reply.AsFailure<TeamCardsState>();

        // A successful reply whose document can't be read counts as a failure too, so a caller
        // that sees success has a state.
        return TeamsHttpClient.ReadDocument<TeamCardsState>(reply.Data, "requests", "donations") is { } state
            ? TeamOperationResult<TeamCardsState>.Succeeded(state)
            : TeamOperationResult<TeamCardsState>.Failed(TeamError.InvalidResponse, "Cards could not be loaded.");
    }

    public async Task AcknowledgeAsync(string[] giftIds, CancellationToken cancellationToken)
    {
        // The post itself gets no token. Cancelling is therefore checked before it, and later only
        // ends the wait: a post already on its way is not called back.
        cancellationToken.ThrowIfCancellationRequested();
        if (giftIds.Length > 0)
            await _http.Proxy.Post(_http.TeamsAddress("cards/acknowledge"), new { giftIds }, Guid.NewGuid()).WaitAsync(cancellationToken);
    }
}
