using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Home.Lobby.Settings;

namespace Oravine.Game.Home.Connection;

/// <summary>What the start and the running game do alike before they show the pop-up of a technical error.</summary>
internal sealed class TechnicalErrors(ILogger logger, IMetricsReporter metrics, LiveEventAnalyticsService analytics, IGameSettingsService settings)
{
    public const string LogTag = "connection";

    /// <summary>Logs and reports the error, and gives the data for its pop-up.</summary>
    public TechnicalErrorPopupData Report(string errorDescription, string reason, string impressionSource, Action? onRetry)
    {
        logger.Error($"Technical error popup shown during startup: {errorDescription} [reason={reason}]", LogTag);
        analytics.SendErrorPopupImpression(impressionSource, reason);
        new ConnectionStateMetrics(metrics, ConnectionStateMetrics.TechnicalError, impressionSource).Send();
        return new(reason, impressionSource, () => settings.OpenSupportWithError(errorDescription, reason, impressionSource), onRetry);
    }
}
