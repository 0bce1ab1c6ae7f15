/*
 * Carries each team request from the caller to the transport and back. RequestAsync adds
 * analytics, RequestCoreAsync checks the connection and waits for the gate, RunRequestAsync sends
 * under a time limit, and Accept applies the answer before the gate opens again. Losing the
 * connection or the user gives a Disconnected result, whereas the caller's own cancellation
 * throws. When a change ends without a known outcome, _requiresReconnect blocks further changes,
 * while reads go on.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Teams.Service.Http;

namespace Oravine.Game.Teams.Service;

// The way that every operation takes: analytics around it, one request at a time, a time limit.
public sealed partial class TeamsService
{
    /// <summary>
    /// With a single slot, answers are applied in the order in which the requests were sent, and no
    /// two of them change the membership at once.
    /// </summary>
    private readonly SemaphoreSlim _requestGate = new(1, 1);

    /// <summary>
    /// Reads may run without the socket and never demand a reconnect; an action missing here is
    /// treated as a change.
    /// </summary>
    private static bool IsReadRequest(string action) => action is TeamActions.GetMyTeam or TeamActions.GetTeam or TeamActions.Discover;

    private static TeamOperationResult<JObject> Disconnected() =>
        TeamOperationResult<JObject>.Failed(TeamError.Offline, "Connect to the internet to use teams.");

    private static TeamOperationResult<T> Failure<T>(TeamOperationResult<JObject> response) => response.AsFailure<T>();

    private TeamOperationResult<T> InvalidResponse<T>(Exception cause)
    {
        logger.Error($"Invalid team response: {cause.Message}", LogTag);
        return Failure<T>(TeamsHttpRequestTransport.InvalidResponse());
    }

    private bool CanSendRequest(bool read) => read ? CanRead : IsConnected;

    // Nobody knows whether such a change was made. Further ones wait until a new connection has loaded the team.
    private void RequireReconnect(string action) => _requiresReconnect |= !IsReadRequest(action);

    private async Task<TeamOperationResult<JObject>> RequestAsync(string action, JObject payload, CancellationToken cancellationToken)
    {
        if (TeamsAnalytics.Action(action) is not { } reported || !configuration.IsEnabled)
            return await RequestCoreAsync(action, payload, cancellationToken);

        var operationId = AttachOperation(action, payload).Id;
        // Read before sending, because a successful Leave has cleared CurrentTeam by the time the
        // result is tracked.
        var teamId = (string?)payload["teamId"] ?? CurrentTeam?.TeamId;
        var started = Stage.Clock.Steady;
        TrackClick(reported, teamId, operationId);

        // These values stand if the caller cancels: the catch below lets that exception pass, and
        // finally reports it as cancelled without an error.
        var (outcome, error) = (TeamsAnalytics.Cancelled, TeamError.None);
        try
        {
            var result = await RequestCoreAsync(action, payload, cancellationToken);
            // The id of a new team is known only now; Accept has already made it the current team.
            if (result.Success && action == TeamActions.Create)
                teamId = CurrentTeam?.TeamId;
            (outcome, error) = (TeamsAnalytics.Result(result.Error), result.Error);
            return result;
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            (outcome, error) = (TeamsAnalytics.Result(TeamError.Unknown), TeamError.Unknown);
            throw;
        }
        finally
        {
            TeamsAnalytics.TrackResult(reported, teamId, operationId, outcome, error, Stage.Clock.Steady - started);
        }
    }

    // A creation goes under the id of its reserved coins, so that the backend knows a second try.
    private TeamsAnalyticsOperation AttachOperation(string action, JObject payload)
    {
        // An operation that TeamPayload attached is kept, so an id chosen by the caller is not
        // replaced.
        if (payload.Annotation<TeamsAnalyticsOperation>() is { } attached)
            return attached;

        var operation = new TeamsAnalyticsOperation(action == TeamActions.Create ? creationWallet.GetPendingOperationId(userInfo.UserId ?? "") : null);
        payload.AddAnnotation(operation);
        return operation;
    }

    private void TrackClick(string action, string? teamId, string operationId)
    {
        // Compares the analytics name, not the TeamActions value. The role and state are read
        // before the request, which may change them.
        var isRemoval = action == TeamsAnalytics.RemoveMember;
        TeamsAnalytics.Track(
            "teams_action_clicked",
            ("team_id", teamId),
            ("action", action),
            ("source", isRemoval ? "team_info" : null),
            ("state", isRemoval ? (IsLeader ? "leader" : "member") : null),
            ("operation_id", operationId),
            ("confirmation", isRemoval || action is "leave" or "switch" ? "confirmed" : "not_required"),
            ("actor_role", TeamsAnalytics.ActorRole(this)));
    }

    private async Task<TeamOperationResult<JObject>> RequestCoreAsync(string action, JObject payload, CancellationToken cancellationToken)
    {
        cancellationToken.ThrowIfCancellationRequested();
        var read = IsReadRequest(action);
        // Reads hang on the lifetime of the service, changes on that of the socket connection; a
        // missing one means there is nothing to send on.
        if ((read ? _readLifetime : _connectionLifetime) is not { } lifetime || !CanSendRequest(read))
            return Disconnected();

        // Taken before the wait, so that the request stays bound to the user and connection it was
        // made for.
        var (userId, connectionToken) = (userInfo.UserId, lifetime.Token);
        using var waiting = CancellationTokenSource.CreateLinkedTokenSource(cancellationToken, connectionToken);
        try
        {
            await _requestGate.WaitAsync(waiting.Token);
        }
        catch (OperationCanceledException) when (!cancellationToken.IsCancellationRequested)
        {
            return Disconnected();
        }

        // Things may have changed in the queue. If the request ahead timed out on a change,
        // _requiresReconnect is now set, and a second change is refused here instead of being
        // sent. The gate is already held, so this way out must release it.
        if (!CanSendRequest(read) || userId != userInfo.UserId || waiting.IsCancellationRequested)
        {
            _requestGate.Release();
            // If the caller cancelled too, that comes first, and an exception is thrown instead of
            // a result.
            cancellationToken.ThrowIfCancellationRequested();
            return Disconnected();
        }

        // A caller who cancels only stops waiting: the request goes on, and its answer is applied.
        return await RunRequestAsync(action, payload, connectionToken).WaitAsync(cancellationToken);
    }

    /// <summary>Is called with the gate held, and releases it.</summary>
    private async Task<TeamOperationResult<JObject>> RunRequestAsync(string action, JObject payload, CancellationToken connectionToken)
    {
        var userId = userInfo.UserId;
        using var timeout = CancellationTokenSource.CreateLinkedTokenSource(connectionToken);
        CancelAfterTimeout(timeout).Forget(LogTag);
        try
        {
            // The token is used twice: the transport can stop its work, and WaitAsync ends the
            // wait even if the transport does not react.
            var response = await transport.SendAsync(action, payload, timeout.Token).WaitAsync(timeout.Token);
            return IsOutdated() ? Disconnected() : Accept(action, payload, response);
        }
        catch (Exception) when (IsOutdated())
        {
            // This catch has to stay ahead of the next one, or a closed connection would be
            // reported as a timeout.
            return Disconnected();
        }
        catch (OperationCanceledException)
        {
            // With an ended connection ruled out above, a cancellation is counted as the time
            // limit.
            RequireReconnect(action);
            return TeamOperationResult<JObject>.Failed(TeamError.Timeout, "The team request timed out. Reconnect to refresh teams.");
        }
        catch (Exception e)
        {
            RequireReconnect(action);
            logger.Error($"Team request failed: {e.Message}", LogTag);
            return TeamOperationResult<JObject>.Failed(TeamError.Unknown, "Unable to complete the team request.");
        }
        finally
        {
            // Stops the timer, which would otherwise run on after a quick answer. The gate opens
            // last, after the answer has been applied.
            timeout.Cancel();
            _requestGate.Release();
        }

        bool IsOutdated() => connectionToken.IsCancellationRequested || userId != userInfo.UserId;
    }

    private async Task CancelAfterTimeout(CancellationTokenSource timeout)
    {
        // The token is taken at the start because the source is disposed when the request ends,
        // and reading Token from it would then throw. For the same reason Cancel is called only if
        // the token is not yet cancelled.
        var token = timeout.Token;
        await Wait.RealSeconds(configuration.RequestTimeoutSeconds, token);
        if (!token.IsCancellationRequested)
            timeout.Cancel();
    }

    private TeamOperationResult<JObject> Accept(string action, JObject request, TeamOperationResult<JObject> response)
    {
        if (!response.Success)
        {
            // After these errors the change may or may not have been made. Others, such as
            // InvalidRequest, are clear refusals and block nothing.
            if (response.Error is TeamError.Unknown or TeamError.Offline or TeamError.Timeout or TeamError.InvalidResponse or TeamError.InternalServerError)
                RequireReconnect(action);
            return response;
        }

        try
        {
            ApplyHttpResponse(action, request, response.Data);
            return response;
        }
        catch (Exception e)
        {
            // The backend reported success, yet the answer could not be applied, so the local team
            // may no longer match.
            RequireReconnect(action);
            return InvalidResponse<JObject>(e);
        }
    }
}
