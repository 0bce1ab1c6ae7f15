/*
 * Tests the in-house log, which queues reports, sends them in compressed batches and keeps on disk
 * what is left. Start makes a log that loads the stored file, Track fills the queue, Dispatch runs
 * one sending cycle and returns the lines of its requests, and End shuts the log down so that the
 * rest is written. Calling End and then Start thus plays a restart of the game.
 */
using System.IO.Compression;
using Oravine.Game.Base.Analytics.InHouse;
using Oravine.Game.Base.Foundation.Web;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Tests.Base.Analytics;

public sealed class InHouseLogTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private VRLog _log;

    public InHouseLogTests()
    {
        _host.Internet.Answer("/events", "{}");
        VRLogConfigData.LoadData();
        _log = Start();
    }

    private static string StoredFile => Path.Combine(Folders.Current.Persistent, "analytics", "velmoraAnalytics");

    public void Dispose() => _host.Dispose();

    [Fact]
    public void A_batch_is_the_device_and_one_line_a_report()
    {
        _log.Track("first", """{"n":1}""");
        _log.Track("second", "{}");

        var lines = Assert.Single(Dispatch());

        Assert.StartsWith("""{"event":"device_info","msg":{"os":"Android","model":""", lines[0]);
        // The reports follow in the order they were tracked, with their JSON set in as it is, not
        // as a quoted text.
        Assert.Equal(["""{"event":"first","msg":{"n":1},"time":""}}""", """{"event":"second","msg":{},"time":""}}"""], lines[1..]);
        Assert.Equal("true", _host.Internet.Requests[0].Headers["x-compress"]);
    }

    [Fact]
    public void Reports_wait_for_the_half_minute()
    {
        // After 29 seconds the tick leaves the report waiting; at 31 it takes it, and nothing is
        // left to flush.
        _log.Track("first", "{}");
        _host.Step(29);
        _log.Tick();
        Assert.True(_log.CanFlushInternal);

        _host.Step(2);
        _log.Tick();
        Assert.False(_log.CanFlushInternal);
    }

    [Fact]
    public void A_cycle_makes_at_most_three_requests_and_a_full_queue_drops_what_is_new()
    {
        _log.Track("app_loaded", "{}");
        for (var i = 0; i < 1100; i++)
            _log.Track("other", "{}");

        // The device line at the head of each request is not counted. Of 1101 reports the queue
        // took 1000: 201 go out here and the remaining 799 are stored below.
        Assert.Equal([100, 1, 100], Dispatch().Select(lines => lines.Length - 1));
        End();
        Assert.Equal(799, ReportList.FromJsonString(File.ReadAllText(StoredFile)).Count);
    }

    /// <summary>
    /// The answer's body decides, not the status: a JSON object acknowledges the batch even with
    /// 503, while null, an empty body or HTML do not, even with 200.
    /// </summary>
    [Theory]
    [InlineData(200, """{"code":"OK"}""", true)]
    [InlineData(503, "{}", true)]
    [InlineData(200, "null", false)]
    [InlineData(200, "", false)]
    [InlineData(502, "<html>", false)]
    public void What_was_not_acknowledged_is_sent_again_after_the_next_start(int status, string answer, bool isAcknowledged)
    {
        _host.Internet.Answer("/events", answer, status);
        _log.Track("first", "{}");
        Dispatch();
        End();

        _log = Start();

        // A cycle without requests means that the stored file brought nothing back.
        Assert.Equal(isAcknowledged, Dispatch().Count == 0);
    }

    [Theory]
    [InlineData("{\"a\":{\"Mess")]
    [InlineData("{\"a\":null}")]
    public void A_damaged_file_is_one_error_and_is_replaced(string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(StoredFile)!);
        File.WriteAllText(StoredFile, text);

        // The log of the constructor began before the damaged file existed, so a new one is needed
        // to read it. The old one is not ended, as that could write over the file.
        _log = Start();
        _log.Track("first", "{}");
        End();

        Assert.StartsWith("VRLog => LoadReportsDataFromStorage", Assert.Single(_host.Logged, line => line.Level >= LogLevel.Error).Text);
        Assert.EndsWith("""{"MessageJSON":"{}","EventName":"first","TimeString":null,"Version":null}}""", File.ReadAllText(StoredFile));
    }

    /// <summary>
    /// The separator is a comma and a blank together, so "a,b" is one entry and does not refuse b.
    /// Case counts as well.
    /// </summary>
    [Theory]
    [InlineData("a, b", "b", true)]
    [InlineData("a,b", "b", false)]
    [InlineData("a, b", "B", false)]
    public void The_blacklist_is_split_at_a_comma_with_a_blank(string list, string name, bool isRefused)
    {
        var defaults = new ConfigDefaultsService();
        defaults.Init(null, new Dictionary<string, string> { ["blackListAnalytics"] = list });

        VRLogConfigData.InitializeConfig(defaults);

        Assert.Equal(isRefused, VRLogConfig.IsIncludedInBlacklist(name));
    }

    private static VRLog Start()
    {
        var log = new VRLog(new PersistenceStorageWrapper());
        log.SetReporter(new LogReporter(() => "http://127.0.0.1/events"));
        log.InitializeAsync();
        return log;
    }

    private void End() => _host.Finish(_log.DeinitializeAsync());

    /// <summary>The lines of each request of one cycle.</summary>
    private List<string[]> Dispatch()
    {
        // Earlier requests are skipped by their number, so that a second call returns just its own
        // cycle.
        var before = _host.Internet.Requests.Count;
        _log.Flush(flushImmediately: true);
        // A cycle may make several requests one after another; reading before IsDispatching falls
        // would miss the later ones.
        _host.Finish(Wait.Until(() => !_log.IsDispatching));
        return [.. _host.Internet.Requests.Skip(before).Select(request => Unpack(request.Body!).Split('\n'))];
    }

    private static string Unpack(byte[] body)
    {
        using var reader = new StreamReader(new GZipStream(new MemoryStream(body), CompressionMode.Decompress));
        return reader.ReadToEnd();
    }
}
