/*
 * Each line goes to CoreLogger first, which writes it and tells its listeners. Errors and
 * exceptions, and warnings if the configuration allows them, then pass through Report, which picks
 * the error reporter or the offline cache. Info lines are never reported from here.
 */
using Oravine.Game.Base.Foundation.Reports;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Base.Foundation;

/// <summary>The game's logger. What goes wrong is also reported to the makers of the game, or kept until that is possible.</summary>
public sealed class VelmoraLogger(
    IConfigDefaultsService configDefaults,
    IErrorReporterService errorReporter,
    ILogCacheService logCache,
    Func<IOfflineService> findOfflineService) : ILogger, IInitializable
{
    /// <summary>
    /// Null until Initialize has run; Report then treats the game as online.
    /// </summary>
    private IOfflineService? _offlineService;

    // The services that tell whether the game is offline log, too, so they come after this one.
    public void Initialize() => _offlineService = findOfflineService();

    public void Info(string message, string tag, object? context = null) => CoreLogger.Log(message, tag);

    public void Warning(string message, IReadOnlyDictionary<string, object?>? payload, string tag, object? context = null)
    {
        CoreLogger.LogWarning(message, tag, PayloadOf(payload));
        // Off by default, so a warning normally ends at CoreLogger.
        if (configDefaults.GetClientDefault("coralogix_allow_warning_logs", false))
            Report(message, payload, tag, errorReporter.ReportWarning, logCache.CacheWarning);
    }

    public void Error(string message, IReadOnlyDictionary<string, object?>? payload, string tag, object? context = null)
    {
        // The explicit nulls keep the compiler from filling in this wrapper as the place of the
        // error.
        CoreLogger.LogError(message, tag, PayloadOf(payload), callerFilePath: null, callerMemberName: null);
        Report(message, payload, tag, errorReporter.ReportError, logCache.CacheError);
    }

    public void Exception(Exception exception, IReadOnlyDictionary<string, object?>? payload, string tag, object? context = null)
    {
        CoreLogger.LogException(exception, tag, PayloadOf(payload));
        // The report carries the whole exception text, whereas CoreLogger's listeners get only the
        // inner exception if there is one.
        Report(exception.ToString(), payload, tag, errorReporter.ReportError, logCache.CacheException);
    }

    /// <summary>
    /// Off the main thread it posts itself there, so online or offline is decided when the posted
    /// call runs, not when the line was logged.
    /// </summary>
    private void Report(string message, IReadOnlyDictionary<string, object?>? payload, string tag, Sink online, Sink offline)
    {
        if (MainThread.IsCurrent)
            (_offlineService is { IsOffline: true } ? offline : online)(Secrets.Hide(message), tag, payload);
        else
            MainThread.Post(() => Report(message, payload, tag, online, offline));
    }

    private static LoggerPayload? PayloadOf(IReadOnlyDictionary<string, object?>? payload) => payload == null ? null : new(payload);

    /// <summary>
    /// The shape that the reporter's and the cache's methods share, so that Report can choose
    /// between them.
    /// </summary>
    private delegate void Sink(string message, string? tag, IReadOnlyDictionary<string, object?>? payload);
}
