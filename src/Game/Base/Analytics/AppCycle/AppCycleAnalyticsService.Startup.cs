/*
 * Reports the steps from installation to login, the move of ids out of the key store, and the
 * popups that offer or force an update. Most methods send one fixed event name, and many of the
 * early ones ask for an immediate flush. The funnel and the end of loading depend on services that
 * InjectStartup hands over, so it must run before them. The methods do not check the order of the
 * steps; that is up to the callers.
 */
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.InHouse;
using Oravine.Game.Base.Analytics.Parameters;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Analytics;

/// <summary>Why the ids in a phone's key store could not be taken over.</summary>
public sealed record KeyChainError(string? Status, string? Reason, int Code, string? Desc);

// The start, from the installation to the login, and the offers to update.
public partial interface IAppCycleAnalyticsService
{
    /// <param name="stepNo">1 when the player's data are loaded, 2 when the events run, 3 when the game stands.</param>
    void SendStartupFunnelStat(int stepNo);

    void SendAppLoadedStat();

    void SendNewInstallStat();

    void SendLoadingFinishedStat();

    void SendLoadingStartedStat();

    void SendDeviceIdCreationStat();

    void SendLoginToExistingUserStat();

    void SendUserIdConnectedStat();

    void SendAppsflyerSdkActivatedStat();

    void SendSoftUpdateDisplayedStat();

    void SendSoftUpdateClickedStat();

    void SendSoftUpdateClosedStat();

    void SendForceUpdateDisplayedStat();

    void SendForceUpdateClickedStat();

    void SendKeychainSuccessStat();

    void SendKeychainErrorAnalyticsStat(KeyChainError keyChainError);
}

public sealed partial class AppCycleAnalyticsService
{
    /// <summary>
    /// Null until InjectStartup has run; SendStartupFunnelStat would throw before that.
    /// </summary>
    private VLMAnalytics _front = null!;
    /// <summary>
    /// Set together with the field above and needed by SendLoadingFinishedStat for the run time.
    /// </summary>
    private ITimeProvider _time = null!;

    [Inject]
    public void InjectStartup(VLMAnalytics front, ITimeProvider time) => (_front, _time) = (front, time);

    /// <summary>
    /// Passes the VRAppsFlyer flag to CreateEvent, which the other startup events do not. The step
    /// number is sent unchecked, and the duration is the reading of the real-time clock at the
    /// call, not the time since the previous step.
    /// </summary>
    public void SendStartupFunnelStat(int stepNo) => CreateEvent("startup_funnel", AnalyticsSdkIdFlags.VRAppsFlyer)
        .AddParam("duration", (float)Stage.Clock.RealTime)
        .AddParam("session_id", _front.GetSessionIdText())
        .AddParam("step", stepNo)
        .Send(flushImmediately: true);

    public void SendAppLoadedStat() => SendWithPackage("app_loaded");

    public void SendNewInstallStat() => SendWithPackage("new_install");

    public void SendLoadingFinishedStat()
    {
        var finished = With(CreateEvent("loading_finished").AddParam("duration", _time.AppRunTime), ParameterGroup.PushUser);
        // Adds the id when the client configuration is present and enables it and the id is not
        // empty; otherwise the event goes without that key. It has to come before Send to be part
        // of the event.
        AddFirebaseAppInstanceId(finished);
        finished.Send(flushImmediately: true);
    }

    public void SendLoadingStartedStat() => CreateEvent("loading_started").Send(flushImmediately: true);

    public void SendDeviceIdCreationStat() => CreateEvent("device_id_creation").Send(flushImmediately: true);

    public void SendLoginToExistingUserStat() => CreateEvent("login_to_existing_user").Send(flushImmediately: true);

    public void SendUserIdConnectedStat() => CreateEvent("user_id_connected").Send(flushImmediately: true);

    public void SendAppsflyerSdkActivatedStat() => CreateEvent("appsflyer_sdk_activated").Send();

    public void SendSoftUpdateDisplayedStat() => CreateEvent("soft_update_popup_displayed").Send();

    public void SendSoftUpdateClickedStat() => CreateEvent("soft_update_popup_button_clicked").Send();

    public void SendSoftUpdateClosedStat() => CreateEvent("soft_update_popup_closed").Send();

    public void SendForceUpdateDisplayedStat() => CreateEvent("force_update_popup_displayed").Send();

    public void SendForceUpdateClickedStat() => CreateEvent("force_update_popup_button_clicked").Send();

    /// <summary>
    /// Shares its event name with SendKeychainErrorAnalyticsStat; the result tells them apart, 1
    /// for success and 0 for an error.
    /// </summary>
    public void SendKeychainSuccessStat() => CreateEvent("keychain_migration").AddParam("result", 1).Send();

    /// <summary>
    /// The reason of the error travels under the key source, beside its code and description.
    /// </summary>
    public void SendKeychainErrorAnalyticsStat(KeyChainError keyChainError) => CreateEvent("keychain_migration")
        .AddParam("result", 0)
        .AddParam("source", keyChainError.Reason)
        .AddParam("code", keyChainError.Code)
        .AddParam("desc", keyChainError.Desc)
        .Send();

    /// <summary>
    /// Adds where the package was installed from, and flushes at once for both callers.
    /// </summary>
    private void SendWithPackage(string name) =>
        CreateEvent(name).AddParam("package", VRDeviceInfo.GetPackageInstallSource()).Send(flushImmediately: true);
}
