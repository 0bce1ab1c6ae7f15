using System.IO.Compression;
using System.Net.WebSockets;
using System.Text;
using Oravine.Backend.Reports;

namespace Oravine.Backend.Tests;

public sealed class HttpTests : BackendTest
{
    private static readonly (string, string) Packed = ("Content-Encoding", "gzip");

    public static TheoryData<string> BadRegistrations =>
        ["", "{", "null", "[]", """{"clientDeviceId":5}""", """{"a":1,"a":2}""", """{"clientDeviceId":"\ud800"}""", Nested(63)];

    [Fact]
    public async Task A_player_is_found_by_device_then_by_installation_also_after_a_restart()
    {
        var (ann, bob) = (await LogIn("ann"), await LogIn("bob"));
        await Start();

        Assert.NotEqual(ann.Id, bob.Id);
        Assert.Equal(ann.Id, (await Stranger.LogIn("device of ann", "bob")).Id);
        Assert.Equal(bob.Id, (await Stranger.LogIn("a new device", "bob")).Id);
        Assert.NotEqual((await Stranger.LogIn("one", "")).Id, (await Stranger.LogIn("other", "")).Id);
        Assert.Equal((string?)ann.Login["country"], (string?)(await Stranger.Get("api/v1/client/config")).Body["country"]);
    }

    [Theory]
    [MemberData(nameof(BadRegistrations))]
    public async Task A_bad_body_gets_400_and_leaves_nothing_behind(string body)
    {
        await Start();

        Assert.Equal(HttpStatusCode.BadRequest, (await Stranger.Post("api/v1/devices", body)).Status);

        Assert.Equal(0L, Sql("SELECT count(*) FROM devices"));
        await LogIn();
    }

    [Fact]
    public async Task Bodies_have_a_limit_packed_or_not()
    {
        await Start();
        var large = new string('x', 2_000_000);

        Assert.Equal(HttpStatusCode.RequestEntityTooLarge, (await Stranger.Post("api/v1/metric", large, ("Expect", "100-continue"))).Status);
        Assert.Equal(HttpStatusCode.RequestEntityTooLarge, (await Stranger.Post("api/v1/metric", Gzip(large), Packed)).Status);
        Assert.Equal(HttpStatusCode.BadRequest, (await Stranger.Post("api/v1/metric", "not packed at all", Packed)).Status);
        Assert.Empty(Server.Office.Reports(ReportKind.Metric));
    }

    [Theory]
    [InlineData("Origin", "https://example.org")]
    [InlineData("Origin", "null")]
    [InlineData("Origin", "http://127.0.0.1:1")]
    [InlineData("Host", "example.org")]
    [InlineData("Sec-Fetch-Site", "cross-site")]
    public async Task A_foreign_site_gets_403(string header, string value)
    {
        await Start();

        Assert.Equal(HttpStatusCode.OK, (await Stranger.Get("client-liveness-probe")).Status);
        Assert.Equal(HttpStatusCode.Forbidden, (await Stranger.Get("client-liveness-probe", (header, value))).Status);
    }

    [Fact]
    public async Task A_backend_with_a_pass_hears_nobody_who_lacks_it()
    {
        WriteContent("static/help.html", "For the player's browser");
        var ann = await LogIn();
        Options = Options with { Pass = "open" };
        await Start();
        ann = ann with { Address = Server.Address };
        async Task<HttpStatusCode> Register(string pass) => (await Stranger.Post("api/v1/devices", "{}", (BackendOptions.PassHeader, pass))).Status;

        Assert.Equal((HttpStatusCode.Forbidden, HttpStatusCode.OK), (await Register("shut"), await Register("open")));
        await Assert.ThrowsAsync<WebSocketException>(() => ann.Connect());
        Assert.Equal(HttpStatusCode.Forbidden, (await Stranger.Get("boards/Level_1.json")).Status);
        Assert.Equal(HttpStatusCode.OK, (await Stranger.Get("help.html")).Status);
    }

    [Theory]
    [InlineData("api/v1/session-probe/{0}", null)]
    [InlineData("api/v1/users/{0}/client-config/assign-config-version", "{}")]
    [InlineData("api/v1/users/{0}/client-config/get-sticky-config", "{}")]
    [InlineData("api/v1/users/{0}/verify-purchase", "{}")]
    public async Task A_players_call_is_for_that_player_alone(string path, string? body)
    {
        var (ann, bob) = (await LogIn("ann"), await LogIn("bob"));
        async Task<HttpStatusCode> As(Caller caller) =>
            (await (body == null ? caller.Get(path.Replace("{0}", ann.Id)) : caller.Post(path.Replace("{0}", ann.Id), body))).Status;

        Assert.Equal((HttpStatusCode.OK, HttpStatusCode.Forbidden, HttpStatusCode.Unauthorized), (await As(ann), await As(bob), await As(Stranger)));
    }

    [Fact]
    public async Task A_repeated_post_counts_once_and_its_answer_is_nobody_elses()
    {
        Options = Options with { ExtraServices = CountingFeature.Services };
        var (ann, bob) = (await LogIn("ann"), await LogIn("bob"));
        async Task<int> Count(Player player, string id) => (int)(await player.Post($"{player.Own}/count", "{}", ("X-Request-Id", id))).Body;

        int[] counts = [await Count(ann, "a"), await Count(ann, "b"), await Count(ann, "a"), await Count(ann, "b"), await Count(bob, "b")];

        Assert.Equal([1, 2, 1, 2, 1], counts);
    }

    [Fact]
    public async Task Every_answer_tells_the_time_of_the_backends_clock()
    {
        await Start();
        Pass(days: 100);

        Assert.Equal($"{Now.ToUnixTimeSeconds()}", (await Stranger.Get("nothing")).Headers["x-server-time"]);
    }

    [Fact]
    public async Task A_static_file_is_served_whole()
    {
        WriteContent("static/texts/de 1.json", """{"KEY":"Größe"}""");
        await Start();

        var answer = await Stranger.Get("texts/de%201.json?v=2", ("Accept-Encoding", "gzip"));

        Assert.Equal("""{"KEY":"Größe"}""", answer.Text);
        Assert.Equal(("17", "application/json"), (answer.Headers["content-length"], answer.Headers["content-type"]));
    }

    [Theory]
    [InlineData("../levels.json")]
    [InlineData("%2e%2e/levels.json")]
    [InlineData("..%2flevels.json")]
    [InlineData("..%5clevels.json")]
    [InlineData("/etc/passwd")]
    [InlineData("file-link")]
    [InlineData("folder-link/levels.json")]
    [InlineData("")]
    public async Task Nothing_outside_the_static_folder_is_served(string path)
    {
        File.CreateSymbolicLink(Path.Combine(Options.ContentFolder, "static", "file-link"), "../levels.json");
        Directory.CreateSymbolicLink(Path.Combine(Options.ContentFolder, "static", "folder-link"), "..");
        await Start();

        Assert.Equal(HttpStatusCode.NotFound, (await Stranger.Get(path)).Status);
    }

    [Fact]
    public async Task Reports_are_kept_line_by_line()
    {
        var socket = await Connect();

        var answer = await Stranger.Post("api/v1/analytics", Gzip("""
            {"event":"device_info","msg":{}}
            {"event":"won","msg":{"level":3},"time":""}}
            """), Packed);
        await Stranger.Post("api/v1/metric", Gzip("fps|60|\nmemory|1|a<>1<>\n"), Packed);
        await socket.Send("clientAnalyticsEvents", "send", """{"data":{"event":"lost"}}""");

        AssertJson("""{"code":"OK"}""", answer.Body);
        Assert.Equal(["device_info", "won"], Server.Office.Reports(ReportKind.Analytics).Select(line => (string?)JsonNode.Parse(line)!["event"]));
        Assert.Equal(["fps|60|", "memory|1|a<>1<>"], Server.Office.Reports(ReportKind.Metric));
        Assert.Equal(["""{"data":{"event":"lost"}}"""], Server.Office.Reports(ReportKind.SocketAnalytics));
    }

    [Fact]
    public async Task A_flood_of_reports_pushes_out_the_oldest_of_its_own_kind()
    {
        await Start();
        await Stranger.Post("api/v1/logger", """{"text":"Boom"}""");

        for (var number = 1; number <= 5; number++)
            await Stranger.Post("api/v1/metric", $"{number}".PadRight(ReportStore.BytesPerKind / 3));

        Assert.Equal(["4", "5"], Server.Office.Reports(ReportKind.Metric).Select(line => line.Trim()));
        Assert.Single(Server.Office.Reports(ReportKind.Log));
    }

    [Fact]
    public async Task A_stranger_fills_no_disk_and_holds_up_nobody()
    {
        await Start();

        await Stranger.Post("api/v1/devices", $$"""{"clientDeviceId":"a","model":"{{new string('x', 5000)}}"}""");
        await Stranger.Post("api/v1/metric", string.Join('\n', Enumerable.Range(1, 5000)));

        Assert.Equal(0L, Sql("SELECT count(facts) FROM devices"));
        Assert.Equal(Enumerable.Range(4001, 1000).Select(number => $"{number}"), Server.Office.Reports(ReportKind.Metric));
    }

    private static string Nested(int depth) => string.Concat(Enumerable.Repeat("{\"a\":", depth)) + "1" + new string('}', depth);

    private static byte[] Gzip(string text)
    {
        var packed = new MemoryStream();
        using (var zip = new GZipStream(packed, CompressionLevel.Fastest))
            zip.Write(Encoding.UTF8.GetBytes(text));
        return packed.ToArray();
    }
}
