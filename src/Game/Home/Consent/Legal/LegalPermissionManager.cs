using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Marketing;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Home.Consent.Legal;

/// <summary>The pop-up for one reason to ask.</summary>
/// <param name="Popup">Built when it is needed, which at most starts is never.</param>
public sealed record PermissionPopUpType(LegalPermissionDisplayType Type, Func<TermsAndConditionPopUp> Popup);

/// <summary>Holds the start until the player has accepted the present terms and privacy policy.</summary>
public sealed class LegalPermissionManager(IReadOnlyList<PermissionPopUpType> popUpTypes) : Component
{
    public const string LogTag = "TermsAndConditions";

    private LegalPermissionDisplayType _displayType;
    private bool _termsAndConditionsUrlOpened;
    private bool _isPopupOpen;

    // This scene stands before the services do.
    private static ITermsAndConditionsService Terms => ServiceLocator.Get<ITermsAndConditionsService>()!;

    private static IAppCycleAnalyticsService Analytics => QiroApplication.RootContainer.Resolve<IAppCycleAnalyticsService>();

    /// <summary>Asks for one text after the other. False when there is no pop-up to ask with.</summary>
    public async Task<bool> Process()
    {
        var countryCode = QiroApplication.RootContainer.Resolve<IUserInfo>().CountryCode ?? "";
        _displayType = Terms.GetLegalPermissionDisplayType();
        if (_displayType == LegalPermissionDisplayType.NothingChanged)
            CoreLogger.Log("User already confirmed Terms of Conditions Popup, skip showing the popup.", LogTag);

        while (_displayType != LegalPermissionDisplayType.NothingChanged)
        {
            CoreLogger.Log($"Showing terms and conditions popup. Country code: '{countryCode}'. LegalPermissionDisplayType: '{_displayType}'", LogTag);
            if (GetPopupByType(_displayType) is not { } popup)
                return false;

            Analytics.SendPrivacyPolicyPopupOpenedStat(_displayType);
            _isPopupOpen = true;
            Owner.Add(popup.Owner);
            popup.Show(countryCode, OnAccepted, OnPrivacyPolicyClicked, OnTermsAndConditionsClicked, OnReturnedToApp);
            // Nothing loads while the player reads.
            Display.IsLoading = false;
            await Wait.Until(() => !_isPopupOpen, DestroyToken);
            Display.IsLoading = true;
            popup.Owner.Destroy();
            _displayType = Terms.GetLegalPermissionDisplayType();
        }

        return true;
    }

    private TermsAndConditionPopUp? GetPopupByType(LegalPermissionDisplayType type)
    {
        if (popUpTypes.FirstOrDefault(entry => entry.Type == type) is { } own)
            return own.Popup();

        CoreLogger.LogError($"Cannot find popup type: {type}, fallback to new user", LogTag);
        if (popUpTypes.FirstOrDefault(entry => entry.Type == LegalPermissionDisplayType.NewUser) is { } fallback)
            return fallback.Popup();

        CoreLogger.LogError("Cannot find new user popup, popup will not display", LogTag);
        return null;
    }

    private void OnAccepted()
    {
        Terms.ClaimedTermsAndConditions(_displayType);

        // The start holds the disk back, and whoever has agreed must not be asked again after a crash.
        Preferences.Current.Flush();
        Analytics.SendPrivacyPolicyPopupConfirmButtonClickedStat(_displayType);
        MarketingAnalyticsService.Instance.SendConsentToEula();
        _isPopupOpen = false;
        CoreLogger.Log("User accepted Terms of Conditions Popup.", LogTag);
    }

    private void OnTermsAndConditionsClicked()
    {
        _termsAndConditionsUrlOpened = true;
        Analytics.SendPrivacyPolicyPopupTermsClickedStat();
        Links.Open(Terms.GetLocalizedTermsAndConditionsURL());
    }

    private void OnPrivacyPolicyClicked()
    {
        _termsAndConditionsUrlOpened = false;
        Analytics.SendPrivacyPolicyPopupPpClickedStat();
        Links.Open(Terms.GetLocalizedPrivacyURL());
    }

    private void OnReturnedToApp()
    {
        if (_termsAndConditionsUrlOpened)
            Analytics.SendTermsAndConditionsUrlOpenedStat(TermsAndConditionsSource.PrivacyPolicyPopup);
        else
            Analytics.SendPrivacyPolicyUrlOpenedStat(TermsAndConditionsSource.PrivacyPolicyPopup);
    }
}
