/*
 * Offers the actions a player can take on a team: look at, create, join, switch, edit and leave
 * it, and manage its members and join requests. Each builds a JSON payload and hands it to
 * RequestAsync, which has already applied a successful answer to CurrentTeam when it returns.
 * Create and the reads then parse the answer once more into a record for the caller, as does Join,
 * while the others report just success or failure. Texts are checked before anything is sent.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Teams.Service.Http;

namespace Oravine.Game.Teams.Service;

// The operations on one team.
public sealed partial class TeamsService
{
    public async Task<TeamOperationResult<TeamData>> CreateTeamAsync(
        string teamName, string teamBadge, string? teamDescription, TeamType teamType, int teamMinimumScore, CancellationToken cancellationToken = default)
    {
        // Checked before the texts, so that a cancelled call does not track a rejection.
        cancellationToken.ThrowIfCancellationRequested();
        // RequestAsync would refuse as well, but only after the texts had been checked and a
        // rejection perhaps tracked for a feature that is off.
        if (!configuration.IsEnabled)
            return TeamOperationResult<TeamData>.Failed(TeamError.InvalidRequest, "");
        if (RejectTexts<TeamData>("create", null, teamName, teamDescription) is { } rejected)
            return rejected;

        var payload = new JObject
        {
            ["teamName"] = teamName,
            ["teamBadge"] = teamBadge,
            ["teamDescription"] = teamDescription ?? "",
            ["teamType"] = teamType.ToString(),
            ["teamMinimumScore"] = teamMinimumScore,
        };
        // The payload names no team, so ApplyTeam has no id to compare and takes the returned team
        // as the current one.
        return ParseTeamResult(await RequestAsync(TeamActions.Create, payload, cancellationToken), allowEmpty: false);
    }

    /// <summary>
    /// A read, so it works while the socket is closed. Looking at a foreign team leaves CurrentTeam
    /// alone; a record that lists the player replaces it.
    /// </summary>
    public async Task<TeamOperationResult<TeamData>> GetTeamInfoAsync(string teamId, CancellationToken cancellationToken = default) =>
        ParseTeamResult(await RequestAsync(TeamActions.GetTeam, TeamPayload(teamId), cancellationToken), allowEmpty: false);

    /// <summary>
    /// Success without a team is a valid answer here, so callers must check the data as well as the
    /// success flag.
    /// </summary>
    public async Task<TeamOperationResult<TeamData>> GetMyTeamAsync(CancellationToken cancellationToken = default) =>
        ParseTeamResult(await RequestAsync(TeamActions.GetMyTeam, [], cancellationToken), allowEmpty: true);

    public async Task<TeamOperationResult<TeamData>> JoinTeamAsync(string teamId, CancellationToken cancellationToken = default) =>
        ParseTeamResult(await RequestAsync(TeamActions.Join, TeamPayload(teamId), cancellationToken), allowEmpty: false);

    /// <summary>
    /// True means that the backend accepted the switch, not that it is complete: a pending one also
    /// succeeds, and CurrentTeam may then be null.
    /// </summary>
    public Task<TeamOperationResult<bool>> SwitchTeamAsync(string teamId, CancellationToken cancellationToken = default, string? operationId = null) =>
        RequestBooleanAsync(TeamActions.Switch, TeamPayload(teamId, operationId), cancellationToken);

    /// <summary>
    /// True covers both a request that now waits for approval and one that made the player a member
    /// at once; CurrentTeam tells which.
    /// </summary>
    public Task<TeamOperationResult<bool>> RequestJoinTeamAsync(string teamId, CancellationToken cancellationToken = default) =>
        RequestBooleanAsync(TeamActions.JoinRequest, TeamPayload(teamId), cancellationToken);

    public Task<TeamOperationResult<bool>> ApproveJoinRequestAsync(string teamId, string requestId, CancellationToken cancellationToken = default) =>
        RequestBooleanAsync(TeamActions.Approve, new() { ["teamId"] = teamId, ["requestId"] = requestId }, cancellationToken);

    /// <summary>
    /// The acknowledgement must repeat both ids; only then is the entry removed from the pending
    /// list.
    /// </summary>
    public Task<TeamOperationResult<bool>> DenyJoinRequestAsync(string teamId, string requestId, CancellationToken cancellationToken = default) =>
        RequestBooleanAsync(TeamActions.Deny, new() { ["teamId"] = teamId, ["requestId"] = requestId }, cancellationToken);

    /// <summary>
    /// When given, operationId is used for the click and result events of this request, so that
    /// they can be tied to what the caller tracked under it.
    /// </summary>
    public Task<TeamOperationResult<bool>> LeaveTeamAsync(string teamId, CancellationToken cancellationToken = default, string? operationId = null) =>
        RequestBooleanAsync(TeamActions.Leave, TeamPayload(teamId, operationId), cancellationToken);

    /// <summary>
    /// The answer has to be the record of the same team, which ApplyTeam compares by id before it
    /// replaces the current one.
    /// </summary>
    public Task<TeamOperationResult<bool>> KickMemberAsync(
        string teamId, string memberToKick, CancellationToken cancellationToken = default, string? operationId = null)
    {
        var payload = TeamPayload(teamId, operationId);
        payload["memberToKick"] = memberToKick;
        return RequestBooleanAsync(TeamActions.Kick, payload, cancellationToken);
    }

    public async Task<TeamOperationResult<bool>> EditTeamInfoAsync(
        string teamId, string? description, TeamType? teamType, int? minimumScore, CancellationToken cancellationToken = default, string? teamBadge = null)
    {
        cancellationToken.ThrowIfCancellationRequested();
        if (!configuration.IsEnabled)
            return TeamOperationResult<bool>.Failed(TeamError.InvalidRequest, "");
        // Only the description is free text here, so the name is passed as null, and an edit that
        // leaves the description alone skips the check.
        if (description != null && RejectTexts<bool>("edit", teamId, null, description) is { } rejected)
            return rejected;

        // Null means "leave as it is", and the field is left out. An empty description or a
        // minimum score of 0 is a value and is sent: (null, null, 0) gives a payload with just
        // teamId and teamMinimumScore.
        var payload = TeamPayload(teamId);
        if (description != null)
            payload["teamDescription"] = description;
        if (teamBadge != null)
            payload["teamBadge"] = teamBadge;
        if (teamType != null)
            payload["teamType"] = teamType.ToString();
        if (minimumScore != null)
            payload["teamMinimumScore"] = minimumScore;
        return await RequestBooleanAsync(TeamActions.Edit, payload, cancellationToken);
    }

    private static JObject TeamPayload(string teamId, string? operationId = null)
    {
        var payload = new JObject { ["teamId"] = teamId };
        // An annotation travels with the JObject but is not part of its JSON, so the id does not
        // turn into a field of the request.
        if (operationId != null)
            payload.AddAnnotation(new TeamsAnalyticsOperation(operationId));
        return payload;
    }

    /// <summary>Null when the texts may be shown to others.</summary>
    private TeamOperationResult<T>? RejectTexts<T>(string action, string? teamId, string? name, string? description)
    {
        var error = TeamsTextValidation.Validate(profanity, name, description, out var message);
        if (error == TeamError.None)
            return null;

        // A rejected text never reaches RequestAsync, which tracks the other outcomes, so it has
        // to be reported here.
        TeamsAnalytics.TrackRejectedAction(action, teamId, TeamsAnalytics.ActorRole(this), error);
        return TeamOperationResult<T>.Failed(error, message);
    }

    private async Task<TeamOperationResult<bool>> RequestBooleanAsync(string action, JObject payload, CancellationToken cancellationToken)
    {
        var response = await RequestAsync(action, payload, cancellationToken);
        // The payload can be dropped because its content was applied before RequestAsync returned.
        return response.Success ? TeamOperationResult<bool>.Succeeded(true) : Failure<bool>(response);
    }

    // The caller gets a record of its own, which it may sort or change.
    private TeamOperationResult<TeamData> ParseTeamResult(TeamOperationResult<JObject> response, bool allowEmpty)
    {
        if (!response.Success)
            return Failure<TeamData>(response);

        // The answer has been applied by now. A failure here reaches the caller as an invalid
        // response but does not undo the change to CurrentTeam.
        try
        {
            return TeamOperationResult<TeamData>.Succeeded(TeamsResponseParser.ParseTeam(response.Data, allowEmpty, configuration.ActivityHighScore));
        }
        catch (Exception e) when (TeamsResponseParser.IsMalformed(e))
        {
            return InvalidResponse<TeamData>(e);
        }
    }
}
