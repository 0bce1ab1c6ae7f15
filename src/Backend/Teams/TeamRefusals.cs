using System.Net;
using Oravine.Backend.Http;

namespace Oravine.Backend.Teams;

/// <summary>What a team can say no to, under the codes that the game knows. The messages may be shown to the player.</summary>
internal static class TeamRefusals
{
    public static Refusal InvalidName => Bad("INVALID_NAME", "This name is too short or too long.");

    public static Refusal InvalidMinimum => Bad("INVALID_SCORE_INTERVAL", "This minimum level is not possible.");

    public static Refusal InvalidType => Bad("INVALID_TEAM_TYPE", "This type of team is not available.");

    public static Refusal InvalidQuery => Bad("INVALID_QUERY", "This search is not possible.");

    public static Refusal InvalidRange => Bad("INVALID_OFFSET_RANGE", "The chat has no such messages.");

    public static Refusal CannotKickSelf => Bad("CANNOT_KICK_SELF", "You cannot remove yourself.");

    public static Refusal NotInTeam => Make(HttpStatusCode.Forbidden, "NOT_IN_TEAM", "You are not in this team.");

    public static Refusal NotLeader => Make(HttpStatusCode.Forbidden, "NOT_LEADER", "Only the leader can do this.");

    public static Refusal UserBlocked => Make(HttpStatusCode.Forbidden, "USER_BLOCKED", "You cannot join this team again yet.");

    public static Refusal InsufficientLevel => Make(HttpStatusCode.Forbidden, "INSUFFICIENT_LEVEL", "Your level is too low.");

    public static Refusal TeamNotFound => Make(HttpStatusCode.NotFound, "TEAM_NOT_FOUND", "This team does not exist any more.");

    public static Refusal UserNotInTeam => Make(HttpStatusCode.NotFound, "USER_NOT_IN_TEAM", "This player is not in your team.");

    public static Refusal RequestNotFound => Make(HttpStatusCode.NotFound, "REQUEST_NOT_FOUND", "This request is no longer available.");

    /// <summary>The game knows it by this text.</summary>
    public static Refusal LivesRequestNotFound => Make(HttpStatusCode.NotFound, "REQUEST_NOT_FOUND", "This lives request is no longer available.");

    public static Refusal AlreadyInTeam => Conflict("ALREADY_IN_TEAM", "You are in a team already.");

    public static Refusal TeamFull => Conflict("TEAM_FULL", "This team is full.");

    public static Refusal TeamClosed => Conflict("TEAM_CLOSED", "This team takes players only on request.");

    public static Refusal AlreadyRequested => Conflict("ALREADY_REQUESTED", "You have asked this team already.");

    public static Refusal TooManyJoinRequests => Conflict("TEAM_MAX_REQUESTS_EXCEEDED", "Too many players are waiting for this team.");

    public static Refusal InvalidInput(string message) => Bad("INVALID_INPUT", message);

    public static Refusal TooSoon(string message) => Make(HttpStatusCode.TooManyRequests, "TOO_MANY_REQUESTS", message);

    /// <summary>For the ids and names that a game chooses, which are stored and shown to others.</summary>
    public static void RequireShort(params ReadOnlySpan<string?> ids)
    {
        foreach (var id in ids)
        {
            if (id?.Length is 0 or > 128)
                throw InvalidInput("An id is empty or too long.");
        }
    }

    private static Refusal Bad(string code, string message) => Make(HttpStatusCode.BadRequest, code, message);

    private static Refusal Conflict(string code, string message) => Make(HttpStatusCode.Conflict, code, message);

    private static Refusal Make(HttpStatusCode status, string code, string message) => new(status, RefusalType.Other, message) { Code = code };
}
