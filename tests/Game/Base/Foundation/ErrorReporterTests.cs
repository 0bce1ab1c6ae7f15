using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Reports;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.Environments;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Tests.Base.Foundation;

public sealed class ErrorReporterTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly LocalReporterStorage _storage = new(new ConfigDefaultsService());
    private readonly ErrorReporter _reporter;

    public ErrorReporterTests() => _reporter = NewReporter(_storage);

    public void Dispose()
    {
        _reporter.Dispose();
        _host.Dispose();
    }

    [Fact]
    public void Lines_go_out_by_area_and_only_the_newest_are_kept()
    {
        _host.Internet.Answer("logs", "");
        for (var i = 0; i < 24; i++)
            CoreLogger.LogError("Boom", ErrorTags.Network, callerFilePath: null, callerMemberName: null);
        for (var i = 0; i < 6; i++)
            CoreLogger.LogError("Boom", "Audio", callerFilePath: null, callerMemberName: null);
        CoreLogger.LogWarning("No error", "Audio");
        _host.Run(11);

        var uploads = Uploads();
        Assert.Equal(["Audio 6", "Network 10", "Network 9"], uploads.Select(upload => $"{upload["subsystemName"]} {upload["logEntries"]!.Count()}"));
        Assert.All(uploads.SelectMany(upload => upload["logEntries"]!), line => Assert.Equal(
            ("679b631668b723fcf3ad829a84e2688a", 5, "Error"),
            ((string?)line["text"]!["errorHash"], (int)line["severity"]!, (string?)line["text"]!["severity"])));
        Assert.Empty(_storage.GetAllReports);
    }

    [Fact]
    public void What_does_not_arrive_is_sent_again_also_after_a_restart()
    {
        CoreLogger.LogException(new InvalidOperationException("unreachable, token=abcdef"));
        _host.Run(11);
        Assert.Equal(3, _host.Internet.Requests.Count);

        _host.Internet.Answer("logs", "", code: 500);
        _host.Run(10);
        Assert.Equal(4, _host.Internet.Requests.Count);

        _reporter.Dispose();
        _host.Finish(_storage.Close());
        _host.Internet.Answer("logs", "");
        using var next = NewReporter(new LocalReporterStorage(new ConfigDefaultsService()));
        _host.Run(11);

        Assert.Equal(5, _host.Internet.Requests.Count);
        var text = (string?)Uploads()[^1]["logEntries"]![0]!["text"]!["msg"];
        Assert.Contains("unreachable, token=***", text);
    }

    [Fact]
    public void All_lines_that_were_kept_offline_arrive()
    {
        _host.Internet.Answer("logs", "");
        var config = new ConfigDefaultsService();
        var kept = new Lazy<IOfflineStorageService>(new OfflineStorageService(new RecordingLogger(), config));
        var cache = new LogCacheService(config, new ErrorReporterService(_reporter, _storage, () => null!, () => null!), kept);
        for (var i = 0; i < 60; i++)
        {
            cache.CacheError($"Boom {i}", "Audio", payload: null);
            _host.Run(0.1);
        }

        _host.Finish(cache.FlushCacheAsync());
        _host.Run(11);
        Assert.Equal(60, Uploads().Sum(upload => upload["logEntries"]!.Count()));
    }

    [Theory]
    [InlineData(EUpdateTrigger.AfterEachLog, 1000, "1 1 1")]
    [InlineData(EUpdateTrigger.Manually, 2, "2")]
    [InlineData(EUpdateTrigger.Manually, 1000, "")]
    public void Lines_go_out_when_the_settings_say_so(EUpdateTrigger trigger, int limit, string uploads)
    {
        _reporter.Dispose();
        _host.Internet.Answer("logs", "");
        using var reporter = NewReporter(_storage, new ReporterSettings { UpdateTrigger = trigger, MessagesLimit = limit });
        for (var i = 0; i < 3; i++)
            CoreLogger.LogError($"Boom {i}", "Audio", callerFilePath: null, callerMemberName: null);
        _host.Run(11);

        Assert.Equal(uploads, string.Join(" ", Uploads().Select(upload => upload["logEntries"]!.Count())));
    }

    [Fact]
    public void A_line_that_waited_keeps_its_time()
    {
        _reporter.Report(new LogMessageData("late", "Audio", ELogType.Error)
        {
            Payload = new LoggerPayload(new Dictionary<string, object?> { [ErrorReporter.CachedTimestampKey] = 1234L, ["password"] = "x" }),
        });
        var line = _storage.GetAllReports[0].LogEntries[0];
        Assert.Equal((1234d, "1234", "***"), (line.Timestamp, line.BodyData["timestamp"], line.BodyData["password"]));
    }

    [Fact]
    public void A_setting_that_cannot_be_read_does_not_report_itself_without_end()
    {
        var config = new ConfigDefaultsService();
        config.Init(null, new Dictionary<string, string> { ["coralogix_items_limit"] = "many" });
        var storage = new LocalReporterStorage(config);
        using var reporter = NewReporter(storage);

        CoreLogger.LogError("Boom");
        Assert.Single(storage.GetAllReports);
    }

    [Theory]
    [InlineData("Game.Shop.Buy (System.Int32 id)\nGame.Lobby.OnClick ()", "Game.Shop:Buy|Game.Lobby:OnClick")]
    [InlineData("Game.Pool`1.Get ()", "Game.Pool.generic:Get")]
    [InlineData("   at Game.Shop.<Buy>b__4_0(Int32 id) in Shop.cs:line 12", "Game.Shop:lambda.Buy")]
    [InlineData("   at Game.Shop.<Buy>b__12_3(Int32 id) in Shop.cs:line 34", "Game.Shop:lambda.Buy")]
    public void Stack_traces_lose_what_changes_from_build_to_build(string trace, string signature) =>
        Assert.Equal(signature, ErrorHashUtils.FormatStackTrace(trace));

    private static ErrorReporter NewReporter(LocalReporterStorage storage, ReporterSettings? settings = null)
    {
        BackendHost.Address = new("https://logs.test");
        var reporter = new ErrorReporter(new UserInfo(), ServerClock.Current, new BackendEnvironmentService(BackendEnvironmentModel.Current), storage, settings);
        reporter.Start();
        return reporter;
    }

    private List<JObject> Uploads() => [.. _host.Internet.Requests.Select(request => JObject.Parse(request.BodyText))];
}
