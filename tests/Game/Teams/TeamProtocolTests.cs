using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Http;
using Oravine.Game.Teams.Service.Leaderboard;
using Oravine.Game.Teams.Service.Lives;

namespace Oravine.Game.Tests.Teams;

public sealed class TeamProtocolTests
{
    private const string Generic = "Teams is unavailable right now. Please try again.";
    private const string Invalid = "The server returned an invalid team response.";

    private static readonly Guid Id = new("47530b37-fe67-59ce-7a3b-c06618d53b1d");

    [Theory]
    [InlineData("{requestId: 'ID', statusCode: 201, payload: {}}", TeamError.None, null)]
    [InlineData("{requestId: '47530B37-FE67-59CE-7A3B-C06618D53B1D', statusCode: 200, payload: {}}", TeamError.InvalidResponse, Invalid)]
    [InlineData("{requestId: 'ID', statusCode: '200', payload: {}}", TeamError.InvalidResponse, Invalid)]
    [InlineData("{requestId: 'ID', statusCode: 302, payload: {}}", TeamError.InvalidResponse, Invalid)]
    [InlineData("{requestId: 'ID', statusCode: 200, payload: []}", TeamError.InvalidResponse, Invalid)]
    [InlineData("{requestId: 'ID', statusCode: 409, errorCode: 'TEAM_FULL', message: 'Full'}", TeamError.TeamFull, "Full")]
    [InlineData("{requestId: 'ID', statusCode: 409, errorCode: null, error: 'nonsense', description: 'No'}", TeamError.InvalidRequest, "No")]
    [InlineData("{requestId: 'ID', statusCode: 404, message: 'USER not found'}", TeamError.UserNotFound, "USER not found")]
    [InlineData("{requestId: 'ID', statusCode: 503, errorCode: 'TEAM_FULL', message: 'Secret'}", TeamError.InternalServerError, Generic)]
    [InlineData("{requestId: 'ID', statusCode: 504}", TeamError.Timeout, "The request timed out. Reconnect to refresh your team before trying again.")]
    public void An_envelope_counts_only_for_its_request(string reply, TeamError error, string? message)
    {
        var result = TeamsHttpRequestTransport.ParseResponse(JObject.Parse(reply.Replace("ID", $"{Id}")), Id);
        Assert.Equal((error == TeamError.None, error, message), (result.Success, result.Error, result.ErrorMessage));
    }

    [Theory]
    [InlineData(0, "", TeamError.Offline)]
    [InlineData(400, "<html>", TeamError.InvalidRequest)]
    [InlineData(200, "<html>", TeamError.Unknown)]
    [InlineData(409, "{requestId: 'other', errorCode: 'TEAM_FULL'}", TeamError.InvalidResponse)]
    public void A_failed_exchange_becomes_an_error(int status, string body, TeamError error) => Assert.Equal(
        error, TeamsHttpRequestTransport.ParseFailure(new AggregateException(new BackendCommunicationException(status, new IOException(), body)), Id).Error);

    [Fact]
    public void An_address_takes_the_prefix_and_no_stray_segment()
    {
        var join = TeamsHttpRequest.Create("http://host/own?x=1", "/v2/teams-api/", "a b", "joinTeam", []);

        Assert.Equal(("POST", "http://host/v2/teams-api/users/a%20b/teams/join"), (join.Method, join.Uri.AbsoluteUri));
        Assert.Null(TeamsHttpRequest.Create("http://host", null, "a", "getMyTeam", []).Payload);
        Assert.Throws<ArgumentException>(() => TeamsHttpRequest.Create("http://host", null, "a", "getTeam", new() { ["teamId"] = "../leave" }));
    }

    [Theory]
    [InlineData("{team: null}")]
    [InlineData("{teamId: 't', teamType: 'Secret'}")]
    [InlineData("{teamId: 't', teamType: 'Open', role: null}")]
    [InlineData("{teamId: 't', teamType: 'Open', members: [{userId: 'u'}]}")]
    public void A_malformed_team_is_refused_whole(string team) =>
        Assert.Throws<FormatException>(() => TeamsResponseParser.ParseTeam(JObject.Parse(team), allowEmpty: true, 6));

    [Fact]
    public void A_team_is_read_with_its_defaults()
    {
        var team = TeamsResponseParser.ParseTeam(
            JObject.Parse("""
                {team: {teamId: 't', teamType: 'closed', totalHelps: -3, activityScore: 6, members: [
                    {role: 'leader', level: 9, userDisplayData: {nickName: null, name: 'Ann', endContentScore: -1}},
                    {role: 'Member', level: 3, userDisplayData: {nickName: ' ', endContentScore: 12}}]}}
                """),
            allowEmpty: false,
            activityHighScore: 6)!;
        team.Members.Sort(TeamMemberData.CompareProgress);

        Assert.Equal((TeamType.Closed, 0, TeamActivity.High, null), (team.TeamType, team.TotalHelps, team.Activity, team.Role));
        Assert.Equal(
            [("Player", 2, 12), ("Ann", 1, null)],
            team.Members.Select(member => (member.UserInfo!.NickName, member.Rank, member.UserInfo.EndContentScore)));
    }

    [Fact]
    public void The_leaderboard_is_sorted_by_rank_and_asks_with_real_hashes_only()
    {
        var rows = TeamsLeaderboardService.ParseGlobal(
            JObject.Parse("{global: {users: [{teamId: 't1', rank: 2}, {teamId: 't2'}, {teamId: 't3', rank: 0, friendCount: -2}]}}"));
        var (own, friend) = (new string('a', 64), new string('b', 64));
        var payload = TeamsLeaderboardService.CreateFriendsPayload(
            [own.ToUpperInvariant(), friend.ToUpperInvariant(), friend, friend[1..], new('g', 64), null], own);

        Assert.Equal([("t3", 1, 0), ("t2", 2, null), ("t1", 3, null)], rows.Select(row => (row.TeamId, row.Rank, row.FriendCount)));
        Assert.Equal([friend], payload["friendUserHashes"]!.Values<string>());
    }

    [Fact]
    public void Reports_keep_only_their_own_fields()
    {
        var fields = new Dictionary<string, object?>
        {
            ["team_id"] = "t",
            ["result"] = "cancelled",
            ["error_code"] = null,
            ["duration_ms"] = 1500L,
            ["source"] = "teams_leaderboard",
            ["phase"] = "refund",
            ["step"] = 2,
        };

        Assert.Equal(
            new() { ["result"] = 0, ["duration"] = 1.5, ["source"] = "leaderboard", ["action"] = "refund", ["step"] = 2, ["error_code"] = "Cancelled" },
            TeamsAnalytics.ReportingProperties(new("any", fields)));
        Assert.Equal($"{Id}", TeamsAnalytics.OperationId("help:u1:r1"));
    }

    [Fact]
    public void The_tabs_badge_counts_own_requests_first_and_else_whom_the_player_can_help()
    {
        TeamLivesRequest[] requests =
        [
            new() { ExpiresAt = 11 }, new() { ExpiresAt = 11, Own = true }, new() { ExpiresAt = 11, Helped = true },
            new() { ExpiresAt = 11, Count = 5 }, new() { ExpiresAt = 10 },
        ];

        Assert.Equal(new(true, 2), TeamsNotificationState.Calculate(true, requests, 10, 1, true));
        Assert.Equal(new(false, 2), TeamsNotificationState.Calculate(false, requests, 10, 1, false));
    }

    [Theory]
    [InlineData(-1, "0s", "00:00")]
    [InlineData(59, "59s", "00:59")]
    [InlineData(3599, "59m", "59:59")]
    [InlineData(3660, "1h 01m", "1:01:00")]
    public void A_cooldown_is_written_short_and_as_a_clock(long seconds, string brief, string clock) =>
        Assert.Equal((brief, clock), (TeamsLivesService.FormatCooldown(seconds), TeamsLivesService.FormatCooldownClock(seconds)));
}
