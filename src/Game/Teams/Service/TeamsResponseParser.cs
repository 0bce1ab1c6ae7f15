/*
 * Reads teams, join requests and discovery lists from the backend's JSON, and holds no state, so
 * the activity threshold is passed in. ParseEnvelope reports a refused or missing payload as a
 * failed result, whereas the record parsers throw, and IsMalformed tells a caller which exceptions
 * mean bad data. ParseDiscovery sends each row through ParseTeam, so one bad row fails the whole
 * list. Missing numbers become 0, but a missing team id or team type throws.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Home.Profile;

namespace Oravine.Game.Teams.Service;

/// <summary>Turns the backend's JSON into the teams' records. What is malformed throws; no record comes out half read.</summary>
public static class TeamsResponseParser
{
    /// <summary>Whether this is how the reading of malformed JSON fails.</summary>
    public static bool IsMalformed(Exception failure) =>
        failure is FormatException or JsonException or InvalidCastException or ArgumentException or OverflowException;

    /// <summary>A player's name as it may be shown.</summary>
    public static string DisplayName(string? value) => PlayerName.Clean(value) is var name && string.IsNullOrWhiteSpace(name) ? "Player" : name;

    /// <summary>Unwraps a pushed notification.</summary>
    public static TeamOperationResult<JObject> ParseEnvelope(JObject? envelope)
    {
        if (envelope == null)
            return TeamOperationResult<JObject>.Failed(TeamError.InvalidResponse, "The team response is missing.");
        // Checked first, so an error code wins over a status code or a payload in the same
        // envelope. Without a description, the code itself becomes the message.
        if ((string?)envelope["error"] is { Length: > 0 } code)
            return TeamOperationResult<JObject>.Failed(ParseError(code), (string?)envelope["description"] ?? code);
        // A missing status code compares as false and lets the payload decide.
        if ((int?)envelope["statusCode"] >= 400)
            return TeamOperationResult<JObject>.Failed(TeamError.Unknown, (string?)envelope["description"] ?? (string?)envelope["message"]);

        return envelope["payload"] is JObject payload
            ? TeamOperationResult<JObject>.Succeeded(payload)
            : TeamOperationResult<JObject>.Failed(TeamError.InvalidResponse, "The team response has no payload.");
    }

    /// <summary>Reads a code such as "TEAM_FULL".</summary>
    public static TeamError ParseError(string? code) =>
        Enum.TryParse<TeamError>(code?.Replace("_", ""), ignoreCase: true, out var error) && error != TeamError.None && Enum.IsDefined(error)
            ? error
            : TeamError.Unknown;

    /// <summary>
    /// TryParse also accepts numbers, so "1" reads as the member with that value, while "7" would
    /// pass for an enum without a 7 if IsDefined did not stop it. A missing field throws.
    /// </summary>
    public static T ParseEnum<T>(JObject data, string field) where T : struct, Enum =>
        Enum.TryParse<T>((string?)data[field], ignoreCase: true, out var value) && Enum.IsDefined(value)
            ? value
            : throw new FormatException($"The team response has an invalid {field}.");

    /// <param name="allowEmpty">An empty object stands for no team, and gives null.</param>
    public static TeamData? ParseTeam(JObject? payload, bool allowEmpty, int activityHighScore)
    {
        // The team may be wrapped in "team" or be the payload itself. With allowEmpty, {} and
        // {"team": {}} both give null, but a missing payload still throws.
        var team = payload?["team"] as JObject ?? payload;
        if (team == null || (string?)team["teamId"] is not { Length: > 0 } teamId)
            return allowEmpty && team is { Count: 0 } ? null : throw new FormatException("The team response has no team ID.");

        var activityScore = (int?)team["activityScore"] ?? 0;
        // The lists are filled here and not lazily, so a malformed member throws before a team is
        // returned. An absent role gives null; a role that is present must be valid.
        return new()
        {
            TeamId = teamId,
            JoinRequestPending = (bool?)team["joinRequestPending"] == true,
            TeamName = (string?)team["teamName"],
            TeamBadge = (string?)team["teamBadge"],
            TeamDescription = (string?)team["teamDescription"],
            TeamType = ParseEnum<TeamType>(team, "teamType"),
            TeamMinimumScore = (int?)team["teamMinimumScore"] ?? 0,
            MembersCount = (int?)team["membersCount"] ?? 0,
            MaxMembers = (int?)team["maxMembers"] ?? 0,
            TeamScore = (int?)team["totalScore"] ?? 0,
            ActivityScore = activityScore,
            Activity = GetActivity(activityScore, activityHighScore),
            TotalHelps = Math.Max(0, (int?)team["totalHelps"] ?? 0),
            Country = (string?)team["country"],
            Role = team.ContainsKey("role") ? ParseEnum<TeamMemberRole>(team, "role") : null,
            Members = [.. Objects(team["members"]).Select(ParseMember)],
            PendingRequests = [.. Objects(team["pendingRequests"]).Select(ParseJoinRequest)],
        };
    }

    /// <summary>
    /// With a threshold of 6, a score of 6 is High and 5 is Medium, as is 0. Raising the threshold
    /// to at least 1 keeps a score of 0 from counting as High.
    /// </summary>
    public static TeamActivity GetActivity(int activityScore, int activityHighScore) =>
        activityScore >= Math.Max(1, activityHighScore) ? TeamActivity.High : TeamActivity.Medium;

    /// <param name="user">A member or an applicant.</param>
    public static UserInfo ParseUserInfo(JObject user)
    {
        // Without display data an empty object stands in, so the reads below give null or 0
        // instead of failing. The level is taken from the user itself. Only a missing nickName
        // leads on to the next name; an empty one does not.
        var shown = user["userDisplayData"] as JObject ?? [];
        var info = ParseAvatar(shown, (string?)shown["nickName"] ?? (string?)shown["name"] ?? (string?)shown["displayName"]);
        info.Level = (int?)user["level"] ?? 0;
        info.EndContentScore = (int?)shown["endContentScore"] is >= 0 and var score ? score : null;
        return info;
    }

    public static JoinRequestData ParseJoinRequest(JObject request)
    {
        // The applicant's fields may be nested or lie flat in the request; the request's id and
        // time are read from the outer object either way.
        var user = request["userMetadata"] as JObject ?? request;
        return new()
        {
            CreatedAt = (long?)request["createdAt"] ?? 0,
            RequestId = (string?)request["requestId"],
            UserId = (string?)user["userId"],
            UserInfo = ParseUserInfo(user),
            Score = (int?)user["score"] ?? 0,
        };
    }

    /// <summary>
    /// An empty list is a valid answer and gives no rows; a missing one throws, so that a broken
    /// response does not look like "nothing found".
    /// </summary>
    public static List<TeamListItemData> ParseDiscovery(JObject? payload, int activityHighScore) => payload?["teams"] is JArray teams
        ? [.. Objects(teams).Select(row => ParseListItem(row, activityHighScore))]
        : throw new FormatException("The team discovery response has no teams list.");

    /// <summary>The part of a profile that chat messages carry too.</summary>
    internal static UserInfo ParseAvatar(JObject shown, string? name) => new()
    {
        NickName = DisplayName(name),
        AvatarId = (int?)shown["internalAvatar"] ?? 0,
        FrameIndex = (int?)shown["frameIndex"] ?? 0,
        AvatarIconId = (string?)shown["avatarIconId"],
        AvatarFrameId = (string?)shown["avatarFrameId"],
        AvatarBadgeId = (string?)shown["avatarBadgeId"],
        SocialAvatarUrl = (string?)shown["profilePicture"],
    };

    /// <summary>
    /// A missing list counts as empty, but an entry that is no object throws InvalidCastException,
    /// which IsMalformed recognises.
    /// </summary>
    private static IEnumerable<JObject> Objects(JToken? list) => (list as JArray ?? []).Cast<JObject>();

    /// <summary>
    /// The index comes from Select and starts at 0, so Rank depends on the members staying in the
    /// order in which they were sent.
    /// </summary>
    private static TeamMemberData ParseMember(JObject member, int index) => new()
    {
        UserId = (string?)member["userId"],
        UserInfo = ParseUserInfo(member),
        Role = ParseEnum<TeamMemberRole>(member, "role"),
        HelpsAmount = (int?)member["helpsAmount"] ?? 0,
        Rank = index + 1,
    };

    /// <summary>
    /// Reuses ParseTeam, so a row obeys the same rules as a full team; allowEmpty is false, hence
    /// no null. The friend count is read from the row, beside a nested "team" and not inside it.
    /// </summary>
    private static TeamListItemData ParseListItem(JObject row, int activityHighScore)
    {
        var team = ParseTeam(row, allowEmpty: false, activityHighScore)!;
        return new()
        {
            JoinRequestPending = team.JoinRequestPending,
            TeamId = team.TeamId,
            TeamName = team.TeamName,
            TeamBadge = team.TeamBadge,
            TeamType = team.TeamType,
            TeamMinimumScore = team.TeamMinimumScore,
            MembersCount = team.MembersCount,
            MaxMembers = team.MaxMembers,
            TeamScore = team.TeamScore,
            Activity = team.Activity,
            ActivityScore = team.ActivityScore,
            Country = team.Country,
            FriendCount = Math.Max(0, (int?)row["friendCount"] ?? 0),
        };
    }
}
