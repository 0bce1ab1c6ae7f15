/*
 * Keeps CurrentTeam in line with what the backend reports. HTTP answers arrive through
 * ApplyHttpResponse while the request gate is held, and socket messages through OnMessageReceived.
 * Both check the data first and then reach SetCurrentTeam, which updates the data model and raises
 * the signals, or they change only the list of pending join requests. A mismatch throws
 * FormatException: for an answer the request code turns it into a failure, for a message it is
 * logged.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Teams.Service.Http;

namespace Oravine.Game.Teams.Service;

// How answers and pushes change the membership. The backend is the authority.
public sealed partial class TeamsService
{
    public TeamData? CurrentTeam { get; private set; }

    /// <summary>
    /// Tells "loaded, and in no team" from "not loaded yet"; CurrentTeam is null in both cases.
    /// </summary>
    public bool HasLoadedMembership { get; private set; }

    private static bool IsAcknowledged(JObject payload) => (string?)payload["status"] == "success";

    private static void Require(bool holds, string complaint)
    {
        if (!holds)
            throw new FormatException(complaint);
    }

    private TeamData? ParseTeam(JObject? payload, bool allowEmpty) => TeamsResponseParser.ParseTeam(payload, allowEmpty, configuration.ActivityHighScore);

    private bool ContainsCurrentUser(TeamData team) => team.Members.Exists(member => IsCurrentUser(member.UserId));

    private void SetCurrentTeam(TeamData? team)
    {
        // Going from A to B raises only the joined signal, A to null the left signal, and A to a
        // newer record of A neither. The first load of a player who already has a team counts as
        // joining. The updated signal follows in each case.
        var isAnother = CurrentTeam?.TeamId != team?.TeamId;
        if (isAnother)
            RecommendedTeams = null;
        (CurrentTeam, HasLoadedMembership) = (team, true);
        // The properties are set before the data model and the signals, so that a handler reading
        // CurrentTeam sees the new team.
        if (team == null)
            dataModel.ClearTeamData();
        else
            dataModel.SetTeamData(team.TeamId, team.TeamName, team.TeamBadge);

        if (isAnother && team != null)
            SignalBus.Get<TeamJoinedSignal>().Invoke(team);
        else if (isAnother)
            SignalBus.Get<TeamLeftSignal>().Invoke();
        SignalBus.Get<TeamUpdatedSignal>().Invoke(team);
    }

    /// <summary>
    /// For a change of user: the saved summary belongs to the previous one and has to go too.
    /// </summary>
    private void ResetMembership()
    {
        dataModel.ClearTeamData();
        ForgetMembership();
    }

    /// <summary>
    /// Leaves the data model alone and raises no left signal, because the player has not left; the
    /// team is merely unknown again.
    /// </summary>
    private void ForgetMembership()
    {
        (RecommendedTeams, CurrentTeam, HasLoadedMembership) = (null, null, false);
        SignalBus.Get<TeamUpdatedSignal>().Invoke(null);
    }

    /// <exception cref="FormatException">The answer does not fit its request; nothing was changed.</exception>
    private void ApplyHttpResponse(string action, JObject request, JObject? payload)
    {
        if (payload == null)
            throw new FormatException("The team response has no payload.");

        // Null for requests that name no team, such as Create and GetMyTeam; ApplyTeam then skips
        // the comparison of ids.
        var teamId = (string?)request["teamId"];
        switch (action)
        {
            case TeamActions.Discover:
                // An answer without requestCursor passes. One that has it must repeat the cursor
                // sent, or "" for the first page, which sends none; an explicit JSON null fails.
                var answersCursor = payload["requestCursor"] is not { } cursor || (string?)cursor == ((string?)request["cursor"] ?? "");
                Require(payload["teams"] is JArray && answersCursor, "The discovery response does not match its request.");
                break;
            case TeamActions.Switch:
                ApplySwitch(teamId, payload);
                break;
            case TeamActions.Leave or TeamActions.Deny:
            // A join request that is still pending gets an acknowledgement. Without pending set to
            // true, the answer is read as the joined team by the default case.
            case TeamActions.JoinRequest when (bool?)payload["pending"] == true:
                ApplyAcknowledgement(action, request, payload);
                break;
            default:
                ApplyTeam(action, teamId, payload);
                break;
        }
    }

    private void ApplySwitch(string? teamId, JObject payload)
    {
        // The type check comes first because the cast below needs a real boolean, not a missing
        // value.
        Require((string?)payload["teamId"] == teamId && payload["pending"]?.Type == JTokenType.Boolean, "The switch response does not match its request.");
        if ((bool)payload["pending"]!)
        {
            // While the switch waits for approval the player may already be out of the old team.
            // The current team is dropped only if it is the one named as left.
            if (CurrentTeam != null && CurrentTeam.TeamId == (string?)payload["leftTeamId"])
                SetCurrentTeam(null);
            return;
        }

        var team = ParseTeam(payload["team"] as JObject, allowEmpty: false)!;
        Require(team.TeamId == teamId && ContainsCurrentUser(team), "The switched team does not contain the current player.");
        SetCurrentTeam(team);
    }

    private void ApplyAcknowledgement(string action, JObject request, JObject payload)
    {
        // A pending join request ends with this check: it changes nothing, as the player is not a
        // member yet.
        Require(IsAcknowledged(payload) && (string?)payload["teamId"] == (string?)request["teamId"], "The team acknowledgement does not match its request.");
        if (action == TeamActions.Leave)
        {
            SetCurrentTeam(null);
        }
        else if (action == TeamActions.Deny)
        {
            var requestId = (string?)request["requestId"];
            Require((string?)payload["requestId"] == requestId, "The denied request does not match its acknowledgement.");
            RemovePendingRequest(requestId);
        }
    }

    private void ApplyTeam(string action, string? teamId, JObject payload)
    {
        // Only GetMyTeam may come back without a team, which is why the code after this can use
        // team! for the other actions.
        var team = ParseTeam(payload, allowEmpty: action == TeamActions.GetMyTeam);
        Require(teamId == null || team?.TeamId == teamId, "The team response does not match its request.");
        if (action is TeamActions.Join or TeamActions.JoinRequest)
            Require(ContainsCurrentUser(team!), "The joined team does not contain the current player.");

        SetTeamAfter(action, team);
    }

    private void ApplyMembershipNotification(string action, JObject payload)
    {
        // The when clause covers both Leave and Kick. A Leave that is not an acknowledgement falls
        // to the second case and is read as a team record, while such a Kick is ignored.
        switch (action)
        {
            // With current team B, a notice that names A is skipped; a notice without a teamId is
            // taken to mean the current team.
            case TeamActions.Leave or TeamActions.Kick when IsAcknowledged(payload):
                // A late notice from the former team must not take the player out of the new one.
                if ((string?)payload["teamId"] is not { } left || CurrentTeam == null || left == CurrentTeam.TeamId)
                    SetCurrentTeam(null);
                break;
            case TeamActions.GetMyTeam or TeamActions.Create or TeamActions.Join or TeamActions.Leave or TeamActions.Approve or TeamActions.Edit or TeamActions.GetTeam:
                SetTeamAfter(action, ParseTeam(payload, allowEmpty: action == TeamActions.GetMyTeam));
                break;
        }
    }

    private void SetTeamAfter(string action, TeamData? team)
    {
        // GetMyTeam and Create are about the player's own team, so their result is taken as it is,
        // even null. For other actions the member list decides: a team with the player in it
        // becomes current, the current team without the player is dropped, and a foreign team that
        // was only looked at changes nothing.
        if (action is TeamActions.GetMyTeam or TeamActions.Create || ContainsCurrentUser(team!))
            SetCurrentTeam(team);
        else if (team!.TeamId == CurrentTeam?.TeamId)
            SetCurrentTeam(null);

        // After an HTTP answer the gate is still held here, so the refresh queues up and reads the
        // team once this request has finished.
        if (action == TeamActions.Create)
        {
            SignalBus.Get<TeamCreatedSignal>().Invoke(team!);
            RequestMembershipRefresh();
        }
    }

    private void ApplyJoinRequest(JObject envelope)
    {
        if (CurrentTeam is not { } team || team.TeamId != (string?)envelope["teamId"])
            return;

        var request = TeamsResponseParser.ParseJoinRequest(envelope);
        // The same request can be pushed more than once; its id keeps it from being listed twice.
        if (team.PendingRequests.Exists(listed => listed.RequestId == request.RequestId))
            return;

        team.PendingRequests.Add(request);
        SignalBus.Get<TeamUpdatedSignal>().Invoke(team);
    }

    private void RemovePendingRequest(string? requestId)
    {
        if (CurrentTeam is not { } team)
            return;

        team.PendingRequests.RemoveAll(request => request.RequestId == requestId);
        // Raised even when no entry matched, so handlers must cope with an unchanged list.
        SignalBus.Get<TeamUpdatedSignal>().Invoke(team);
    }

    private void OnMessageReceived(WebSocketIncomingMessage message)
    {
        // A message that comes after the connection ended, or once the user id has changed, would
        // alter the wrong membership.
        if (!configuration.IsEnabled || _connectionLifetime == null || userInfo.UserId != _connectedUserId)
            return;
        if ((message.Topic != configuration.Topic && message.Topic != configuration.ErrorTopic) || message.Payload is not JObject envelope)
            return;

        // One bad message must not throw into the socket's event, so each failure ends here as a
        // log entry.
        try
        {
            ApplyNotification(message, envelope);
        }
        catch (Exception e)
        {
            logger.Error($"Invalid team notification: {e.Message}", LogTag);
        }
    }

    private void ApplyNotification(WebSocketIncomingMessage message, JObject envelope)
    {
        if ((string?)envelope["action"] is not { Length: > 0 } action)
            return;

        // A notice carries no team data to apply. It only names what changed, and the team is then
        // read again over HTTP.
        if (action == TeamsRefreshNotice.Action)
        {
            if (TeamsRefreshNotice.Read(message, configuration.Topic) is not { } notice || !(notice.Names("team") || notice.Names("joinRequests")))
                return;
            RequestMembershipRefresh();
            SignalBus.Get<TeamDiscoveryRefreshSignal>().Invoke();
        }
        else if (action == TeamActions.JoinRequest && envelope["userMetadata"] is JObject)
        {
            // Only the form with userMetadata describes an applicant. A JoinRequest without it
            // goes on to ApplyMembershipNotification, which has no case for it.
            ApplyJoinRequest(envelope);
        }
        else if (TeamsResponseParser.ParseEnvelope(envelope).Data is { } payload)
        {
            ApplyMembershipNotification(action, payload);
            // A denial leaves the membership as it is, so this signal is its only effect.
            if (action == TeamActions.Deny && (string?)payload["teamId"] is { Length: > 0 } teamId)
                SignalBus.Get<TeamJoinRequestDeniedSignal>().Invoke(teamId);
        }
    }
}
