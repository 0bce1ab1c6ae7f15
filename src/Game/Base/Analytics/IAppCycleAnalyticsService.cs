using Oravine.Game.Base.Common;
using Oravine.Game.Home.Consent;
using Oravine.Game.Home.Lobby.Settings;

namespace Oravine.Game.Base.Analytics;

/// <summary>Counts what players do outside of levels.</summary>
public interface IAppCycleAnalyticsService
{
    void SendSettingsButtonClickedStat(SettingsLocation location);

    void SendMenuButtonClickedStat(SettingsLocation location);

    void SendSettingsImpressionEvent(SettingsLocation location);

    void SendMenuImpressionEvent(SettingsLocation location);

    void SendInsideSettingsButtonClickedStat(SettingsLocation location, string button);

    void SendSettingsPrivacyPreferencesClickedStat();

    /// <summary>The player came back from reading the privacy policy.</summary>
    void SendPrivacyPolicyUrlOpenedStat(TermsAndConditionsSource termsAndConditionsSource);

    void SendSomethingWentWrongAnalytics(string eventName, string reason, GameState gameState);

    /// <param name="source">What was being loaded.</param>
    void SendAssetLoadingMsgDisplayed(string source);

    /// <summary>A picture took so long that its stand-in was seen.</summary>
    void SendLoaderImpression(string pageName, string reason);

    /// <param name="type">"bundle" or "sprite".</param>
    void SendBundleDownloadStarted(string source, string type);

    void SendBundleDownloadCompleted(string source, string type, float downloadSeconds, int sizeInBytes);

    void SendBundleDownloadFailed(string source, string reason, bool isLoadedFromCache);

    /// <summary>Coins, or something else that the player had, were spent.</summary>
    void SendSoftCurrencyStat(
        InventorySpendType type, InventorySpendSource source, InventorySpendReason reason, int amount, int coinAmount, IReadOnlyDictionary<string, object?>? extra = null);

    /// <summary>Something was wanted for more coins than there were.</summary>
    void SendOutOfCoins(InventorySpendReason reason, int price);

    /// <param name="placementName">Where an ad could have been watched instead.</param>
    /// <param name="source">Where the player came from.</param>
    /// <param name="content">What is offered, where there is a choice.</param>
    /// <param name="amountLeft">The free lives that wait.</param>
    void SendRefillPopupOpenedStat(string placementName, string source, string? content, int? amountLeft);

    void SendRefillStat(RefillUsageReason reason, RefillBundleOffer? bundle);

    /// <param name="reason">How it was left.</param>
    void SendOutOfLifePopupClose(string reason, string type, int amount, RefillBundleOffer? bundle);

    /// <summary>The win screen has shown everything.</summary>
    void SendWinScreenOpened(WinScreenOpenedAnalyticsPayload payload);

    /// <summary>The player looks at what there is to collect.</summary>
    /// <param name="impressionSource">How the page was reached.</param>
    void SendOnCollectionView(string pageName, string impressionSource);

    /// <param name="session">The number of the session, and of levels begun until then.</param>
    /// <param name="rate">Stars; 0 for none.</param>
    void SendRateUsChoice(int session, int level, int rate, bool choice);
}
