/*
 * Follows one logged error from the game's logger through the reporter service to the backend's
 * office.
 */
using Oravine.Backend.Reports;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Reports;

namespace Oravine.Game.Tests.Base.Network;

public sealed class ErrorReportTests : IDisposable
{
    private readonly LocalBackend _backend = new();

    public void Dispose() => _backend.Dispose();

    [Fact]
    public void What_the_game_logs_as_an_error_arrives_at_the_backend()
    {
        _backend.StartServer();
        var game = _backend.StartGame();
        var service = (IService)game.Resolve<IErrorReporterService>();
        _backend.Host.Finish(service.InitializeAsync());

        game.Resolve<ILogger>().Error("Boom", ErrorTags.Rewards);
        _backend.Host.RunUntil(() => _backend.Office.Reports(ReportKind.Log).Any(report => report.Contains("Boom")), limit: 10_000);
        // The local copy goes only some time after the report has arrived, so the test waits for
        // that too before it shuts the service down.
        _backend.Host.RunUntil(() => game.Resolve<LocalReporterStorage>().GetAllReports.Count == 0, limit: 10_000);
        _backend.Host.Finish(service.DeinitializeAsync());
    }
}
