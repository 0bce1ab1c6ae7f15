using Oravine.Game.Base.Common;
using Oravine.Game.Home.Consent;
using Oravine.Game.Home.Lobby.Settings;

namespace Oravine.Game.Base.Analytics;

/// <summary>Counts what players do outside of levels.</summary>
public interface IAppCycleAnalyticsService
{
    void SendSettingsButtonClickedStat(SettingsLocation location);

    void SendSettingsImpressionEvent(SettingsLocation location);

    void SendInsideSettingsButtonClickedStat(SettingsLocation location, string button);

    /// <summary>The player came back from reading the privacy policy.</summary>
    void SendPrivacyPolicyUrlOpenedStat(TermsAndConditionsSource termsAndConditionsSource);

    void SendSomethingWentWrongAnalytics(string eventName, string reason, GameState gameState);

    /// <param name="source">What was being loaded.</param>
    void SendAssetLoadingMsgDisplayed(string source);

    /// <param name="type">"bundle" or "sprite".</param>
    void SendBundleDownloadStarted(string source, string type);

    void SendBundleDownloadCompleted(string source, string type, float downloadSeconds, int sizeInBytes);

    void SendBundleDownloadFailed(string source, string reason);
}
