/*
 * Runs the logger with its cache and storage, while the test class itself plays the error reporter
 * and the connection. Without a connection, errors wait in the cache and reach _reported only
 * through FlushCacheAsync; with one they arrive there directly. Time passes only as the host runs
 * frames, so the tests decide how much of it lies between logging and sending. NewCache builds a
 * cache on a new storage, which is how a test plays a later run of the game.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Reports;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Tests.Base.Foundation;

/// <summary>What the game logs, and where it goes with and without a connection.</summary>
public sealed class LoggerTests : IDisposable, IErrorReporterService, IOfflineService
{
    private readonly HeadlessHost _host = new();
    private readonly ConfigDefaultsService _config = new();
    private readonly List<(string Message, IReadOnlyDictionary<string, object?>? Payload)> _reported = [];
    private readonly LogCacheService _cache;
    private readonly ILogger _logger;
    /// <summary>
    /// Belongs to the newest cache. NewCache sets it, and the constructor calls that before
    /// anything reads it.
    /// </summary>
    private OfflineStorageService _storage = null!;
    private bool _isOffline = true;

    public LoggerTests()
    {
        _cache = NewCache();
        var logger = new VelmoraLogger(_config, this, _cache, () => this);
        logger.Initialize();
        _logger = logger;
    }

    bool IOfflineService.IsEnable => true;

    GameplayMode IOfflineService.CurrentMode => _isOffline ? GameplayMode.Offline : GameplayMode.Online;

    bool IOfflineService.IsOffline => _isOffline;

    bool IOfflineService.IsOnline => !_isOffline;

    bool IOfflineService.OfflineModeIsReadyToUse => true;

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Offline_errors_are_reported_later_in_small_lots_with_their_time()
    {
        // Twelve equal errors go in, but only ten are expected to come out. The fifteen different
        // ones after them must all be kept.
        for (var i = 0; i < 12; i++)
        {
            _logger.Error("Boom", ErrorTags.Network);
            _host.Run(0.2);
        }

        for (var i = 0; i < 15; i++)
        {
            _logger.Error($"Error {i}", ErrorTags.Network);
            _host.Run(0.2);
        }

        _logger.Warning("No error");
        Assert.Empty(_reported);

        var flush = _cache.FlushCacheAsync();
        _host.Run(1);
        // 25 lines are waiting and 20 have gone after a second, so the flush pauses between its
        // lots. Finishing it brings the last five.
        Assert.Equal(20, _reported.Count);
        _host.Finish(flush);

        Assert.Equal([.. Enumerable.Repeat("Boom", 10), .. Enumerable.Range(0, 15).Select(i => $"Error {i}")], _reported.Select(line => line.Message));
        var (first, last) = ((long)_reported[0].Payload![ErrorReporter.CachedTimestampKey]!, (long)_reported[^1].Payload![ErrorReporter.CachedTimestampKey]!);
        // The last error came 26 steps of 0.2 seconds after the first, which is 5200 ms. Times
        // taken at sending would lie much closer together.
        Assert.InRange(last - first, 4000, 6000);
        Assert.Equal(true, _reported[0].Payload!["was_cached_offline"]);
    }

    [Fact]
    public void Lines_of_an_earlier_run_are_reported_and_never_twice()
    {
        _logger.Exception(new InvalidOperationException("password=abcdef"));
        _host.Run(0.2);
        // The cache ends before the storage that it uses.
        _host.Finish(_cache.DeinitializeAsync());
        _host.Finish(_storage.DeinitializeAsync());

        var next = NewCache();
        _host.Finish(next.FlushCacheAsync());
        // Finds nothing more if the first flush has removed what it sent; otherwise Single would
        // fail below.
        _host.Finish(next.FlushCacheAsync());
        Assert.Contains("password=***", Assert.Single(_reported).Message);
    }

    [Fact]
    public void A_line_that_comes_while_others_are_sent_is_reported_too()
    {
        _logger.Error("Boom");
        // Comes right after the error, with no frame between. Whichever of the two flushes sends
        // the line, it must arrive exactly once.
        _host.Finish(_cache.FlushCacheAsync());
        _host.Run(0.2);
        _host.Finish(_cache.FlushCacheAsync());
        Assert.Single(_reported);
    }

    [Fact]
    public void With_a_connection_errors_of_any_thread_are_reported_at_once()
    {
        _isOffline = false;
        _logger.Error("Boom");
        Assert.Single(_reported);

        _host.Finish(Task.Run(() => _logger.Error("Boom")));
        // The error of another thread may need a frame to arrive, while the one of this thread was
        // there at once.
        _host.Step();
        Assert.Equal(2, _reported.Count);
    }

    void IErrorReporterService.ReportError(string message, string? tag, IReadOnlyDictionary<string, object?>? payload) => _reported.Add((message, payload));

    /// <summary>
    /// Goes into the same list as the errors, so a warning that was reported by mistake would be
    /// seen.
    /// </summary>
    void IErrorReporterService.ReportWarning(string message, string? tag, IReadOnlyDictionary<string, object?>? payload) => _reported.Add((message, payload));

    void IErrorReporterService.Flush()
    {
    }

    void IOfflineService.OnLoginFailure()
    {
    }

    private LogCacheService NewCache()
    {
        _storage = new OfflineStorageService(new RecordingLogger(), _config);
        _host.Finish(_storage.InitializeAsync());
        return new LogCacheService(_config, this, new Lazy<IOfflineStorageService>(_storage));
    }
}
