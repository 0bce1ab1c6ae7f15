/*
 * Plays the "hop" event's mission track through a player's socket and reads the result back from
 * the backend's event list. Each test writes its calendar with Enter before the server starts,
 * because a bad track is refused at the start. Wins and losses go out as client actions, and
 * Listed then fetches the event with the state they led to.
 */
namespace Oravine.Backend.Tests;

public sealed class TrackTests : BackendTest
{
    private const string Id = "hop-20270201";

    // Missions from 0 to 1, 1 to 3, 3 to 5 (a checkpoint), 5 to 6 and 6 to 8 points.
    private const string Track = """
        { "lives": 2, "missions": [
            { "points": 1, "rewards": [{ "type": "basic", "subType": 4, "amount": 10 }] }, { "points": 2 },
            { "points": 2, "checkpoint": true, "rewards": [{ "type": "basic", "subType": 4, "amount": 20 }] },
            { "points": 1, "rewards": [{ "type": "basic", "subType": 4, "amount": 30 }] }, { "points": 2, "container": "box" }] }
        """;

    /// <summary>
    /// Two losses use up both lives and send the player back to the checkpoint, or to the start if
    /// it wasn't reached, with 2 lives again: WWLL ends at 0 points, WWWWWWLL falls from 6 to 3.
    /// Climbing again in WWWWWWLLWWW pays nothing twice. Mission 1 has no rewards and so isn't
    /// listed, and at 8 points neither a ninth win nor a loss changes anything.
    /// </summary>
    [Theory]
    [InlineData("", "0 0 2", "")]
    [InlineData("WW", "1 2 2", "0")]
    [InlineData("WL", "1 1 1", "0")]
    [InlineData("WWLL", "0 0 2", "0")]
    [InlineData("WLWW", "2 3 2", "0")]
    [InlineData("WWWWWLL", "2 3 2", "0 2")]
    [InlineData("WWWWWWLL", "2 3 2", "0 2 3")]
    [InlineData("WWWWWWLLWWW", "4 6 2", "0 2 3")]
    [InlineData("WWWWWWWWWL", "4 8 2", "0 2 3")]
    public async Task Wins_climb_losses_cost_lives_and_each_mission_pays_once(string attempts, string expected, string paid)
    {
        Enter(Track);
        var socket = await Connect();
        await Listed(socket);
        await socket.Send("liveops-service", "activate", $$"""{"eventId":"{{Id}}"}""");
        foreach (var (index, result) in attempts.Index())
        {
            if (result == 'W')
                await socket.Win(index, $"attempt {index}");
            else
                await socket.Send("client-actions", "clientAction", PlayerSocket.Attempt("failAttempt", index, $"attempt {index}"));
        }

        // A lost daily puzzle must not count: after "WL", one more lost life would send the player
        // back to 0.
        await socket.Send("client-actions", "clientAction", PlayerSocket.Attempt("failAttempt", 0, "daily", "dailypuzzle"));
        var state = (await Listed(socket))!["data"]!["state"]!;
        Assert.Equal(expected, $"{state["missionIndex"]} {state["currentAmount"]} {state["extension"]!["lifeItem"]}");
        Assert.Equal(paid, string.Join(' ', state["metaData"]!["unclaimedMissions"]!.AsArray()));
        Assert.Equal(paid.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(mission => $"{Id}-{mission}"), Server.Office.HeldRewardIds(Server.Office.Players[0]));
    }

    [Fact]
    public async Task Only_the_first_run_explains_the_track()
    {
        Enter(Track);
        var socket = await Connect();
        Assert.True((bool)(await Listed(socket))!["data"]!["ftue"]!);
        await socket.Send("liveops-service", "activate", $$"""{"eventId":"{{Id}}"}""");
        // February 2027 has 28 days, so this leads to the same date in March and thus to the next
        // monthly run.
        Pass(days: 28);
        Assert.False((bool)(await Listed(socket))!["data"]!["ftue"]!);
    }

    /// <summary>
    /// Replace changes all matches: one point stands in missions 0 and 3, and the message must name
    /// mission 0.
    /// </summary>
    [Theory]
    [InlineData("\"lives\": 2", "\"lives\": -1", "lives")]
    [InlineData("\"points\": 1,", "\"points\": 0,", "missions[0].points")]
    [InlineData("\"type\": \"basic\", \"subType\": 4, \"amount\": 20", "\"type\": \"chest\", \"amount\": 1", "missions[2].rewards[0].type")]
    public async Task A_track_that_would_break_the_game_is_refused(string sound, string broken, string member)
    {
        Enter(Track.Replace(sound, broken));
        Assert.Contains(member, (await Assert.ThrowsAnyAsync<Exception>(Start)).Message);
    }

    private static async Task<JsonNode?> Listed(PlayerSocket socket) => (await socket.Ask("events", "getAllEvents"))!["events"]!.AsArray().SingleOrDefault();

    private void Enter(string track) => WriteContent("calendar/test.json", $$"""
        { "events": { "hop": { "type": "generic_progress", "keptDays": 2, "runs": [{ "day": 1, "days": 3 }], "data": { "ftue": true, "track": {{track}} } } } }
        """);
}
