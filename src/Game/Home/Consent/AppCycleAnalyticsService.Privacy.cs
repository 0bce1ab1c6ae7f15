/*
 * Adds the events about legal texts and privacy choices to the app cycle analytics. For the
 * consent pop-ups, EventsOf picks the event name from what the player is asked, and
 * SendConsentPopup adds the country flag and an id and flushes at once. The other events are built
 * in place and sent without a flush.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Home.Consent;

namespace Oravine.Game.Base.Analytics;

// Terms, privacy policy and privacy preferences.
public partial interface IAppCycleAnalyticsService
{
    /// <summary>The player came back from reading the terms.</summary>
    void SendTermsAndConditionsUrlOpenedStat(TermsAndConditionsSource source);

    /// <summary>The player came back from reading the privacy policy.</summary>
    void SendPrivacyPolicyUrlOpenedStat(TermsAndConditionsSource source);

    void SendPrivacyPolicyPopupOpenedStat(LegalPermissionDisplayType type);

    void SendPrivacyPolicyPopupConfirmButtonClickedStat(LegalPermissionDisplayType type);

    void SendPrivacyPolicyPopupPpClickedStat();

    void SendPrivacyPolicyPopupTermsClickedStat();

    void SendPrivacyPreferencesPopUpOpened(bool optIn, bool oneTrustState);

    void SendPrivacyPreferencesPopUpClosed(bool optIn, bool oneTrustState);

    void SendPrivacyPreferencesPopUpStateChanged(bool optIn);

    void SendOneTrustSDKActivated(int result);
}

public sealed partial class AppCycleAnalyticsService
{
    /// <summary>
    /// Compares without regard to case, so "us" matches but "USA" does not. A null country gives
    /// false and does not throw, because the literal is the receiver.
    /// </summary>
    private string IsUnitedStates => "US".Equals(UserInfo.CountryCode, StringComparison.OrdinalIgnoreCase).ToAnalyticsBool();

    public void SendTermsAndConditionsUrlOpenedStat(TermsAndConditionsSource source) =>
        CreateEvent("terms_and_conditions_url_opened").AddParam("source", ConvertSourceToString(source)).Send();

    public void SendPrivacyPolicyUrlOpenedStat(TermsAndConditionsSource source) =>
        CreateEvent("privacy_policy_url_opened").AddParam("source", ConvertSourceToString(source)).Send();

    /// <summary>
    /// The event needs an id even before login, so SendConsentPopup falls back to QiroId when the
    /// user id is null or empty.
    /// </summary>
    public void SendPrivacyPolicyPopupOpenedStat(LegalPermissionDisplayType type) => SendConsentPopup(EventsOf(type).Opened);

    public void SendPrivacyPolicyPopupConfirmButtonClickedStat(LegalPermissionDisplayType type) => SendConsentPopup(EventsOf(type).Confirmed);

    /// <summary>
    /// Unlike the opening and the confirmation of the pop-up, the clicks on its links carry no user
    /// id.
    /// </summary>
    public void SendPrivacyPolicyPopupPpClickedStat() => CreateEvent("privacy_policy_popup_pp_clicked").AddParam("is_us_popup", IsUnitedStates).Send();

    public void SendPrivacyPolicyPopupTermsClickedStat() =>
        CreateEvent("privacy_policy_popup_terms_clicked").AddParam("is_us_popup", IsUnitedStates).Send();

    /// <summary>
    /// The player's choice goes out as "result" and the state of the consent service as "state",
    /// each as 1 or 0. Both are bools, so swapped arguments would compile unnoticed.
    /// </summary>
    public void SendPrivacyPreferencesPopUpOpened(bool optIn, bool oneTrustState) =>
        CreateEvent("privacy_preferences_popup_opened").AddParam("result", optIn ? 1 : 0).AddParam("state", oneTrustState ? 1 : 0).Send();

    public void SendPrivacyPreferencesPopUpClosed(bool optIn, bool oneTrustState) =>
        CreateEvent("privacy_preferences_popup_closed").AddParam("result", optIn ? 1 : 0).AddParam("state", oneTrustState ? 1 : 0).Send();

    public void SendPrivacyPreferencesPopUpStateChanged(bool optIn) =>
        CreateEvent("privacy_preferences_popup_state_changed").AddParam("result", optIn ? 1 : 0).Send();

    public void SendOneTrustSDKActivated(int result) => CreateEvent("one_trust_sdk_activated").AddParam("result", result).Send();

    /// <summary>
    /// The names follow no common pattern: a confirmation ends in "popup_clicked" for two types but
    /// in "confirm_button_clicked" for a changed privacy policy. They are therefore written out. A
    /// type without a pair throws before any event is created, so a new type to be shown needs its
    /// own line.
    /// </summary>
    private static (string Opened, string Confirmed) EventsOf(LegalPermissionDisplayType type) => type switch
    {
        LegalPermissionDisplayType.NewUser => ("terms_and_condition_privacy_policy_popup_opened", "terms_and_condition_privacy_policy_popup_clicked"),
        LegalPermissionDisplayType.PrivacyPolicyChanged => ("privacy_policy_popup_opened", "privacy_policy_confirm_button_clicked"),
        LegalPermissionDisplayType.TermsAndConditionsChanged => ("terms_and_condition_popup_opened", "terms_and_condition_popup_clicked"),
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
    };

    /// <summary>
    /// Sources without a name here, PrivacyPreferencesPopUp among them, are reported as "unknown".
    /// </summary>
    private static string ConvertSourceToString(TermsAndConditionsSource source) => source switch
    {
        TermsAndConditionsSource.SettingsPopup => "settings",
        TermsAndConditionsSource.PrivacyPolicyPopup => "popup",
        _ => "unknown",
    };

    // The pop-up comes before the first login, when the player has no user id yet.
    private void SendConsentPopup(string name) => CreateEvent(name)
        .AddParam("is_us_popup", IsUnitedStates)
        .AddParam("user_id", string.IsNullOrEmpty(UserInfo.UserId) ? UserInfo.QiroId : UserInfo.UserId)
        .Send(flushImmediately: true);
}
