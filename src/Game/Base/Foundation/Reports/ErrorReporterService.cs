using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network.ClientConfiguration;

namespace Oravine.Game.Base.Foundation.Reports;

/// <summary>Tells the makers of the game what goes wrong in it. Main thread only.</summary>
public interface IErrorReporterService
{
    void ReportError(string message, string? tag, IReadOnlyDictionary<string, object?>? payload);

    void ReportWarning(string message, string? tag, IReadOnlyDictionary<string, object?>? payload);

    /// <summary>Sends at once what waits. Only a few lines can.</summary>
    void Flush();
}

/// <remarks>It serves the logger, so nothing that it needs may log through that one.</remarks>
public sealed class ErrorReporterService(
    ErrorReporter reporter,
    LocalReporterStorage storage,
    Func<ProfileInformationService> findProfile,
    Func<IReadOnlyPlayerProgress> findPlayer) : IErrorReporterService, IService, IDisposable
{
    public Task InitializeAsync()
    {
        SignalBus.Get<GameDataLoadedSignal>().Subscribe(OnGameDataLoaded);
        reporter.Profile = findProfile();
        ErrorReporterData.LoadData(convertOldData: true);
        if (ErrorReporterData.UseErrorReporter)
            reporter.Start();
        return Task.CompletedTask;
    }

    public void Dispose() => SignalBus.Get<GameDataLoadedSignal>().Unsubscribe(OnGameDataLoaded);

    public Task DeinitializeAsync()
    {
        Dispose();
        reporter.Dispose();
        return storage.Close();
    }

    public void ReportError(string message, string? tag, IReadOnlyDictionary<string, object?>? payload) =>
        Report(ELogType.Error, message, tag, payload);

    public void ReportWarning(string message, string? tag, IReadOnlyDictionary<string, object?>? payload) =>
        Report(ELogType.Warning, message, tag, payload);

    public void Flush() => reporter.FlushReports();

    private void Report(ELogType type, string message, string? tag, IReadOnlyDictionary<string, object?>? payload) =>
        reporter.Report(new LogMessageData(message, tag, type) { Payload = payload == null ? null : new LoggerPayload(payload) });

    private void OnGameDataLoaded() => reporter.Player = findPlayer();
}
