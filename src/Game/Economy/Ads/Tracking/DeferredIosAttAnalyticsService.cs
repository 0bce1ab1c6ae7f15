using Oravine.Game.Base.Analytics;

namespace Oravine.Game.Economy.Ads.Tracking;

[RootInstaller]
public sealed class DeferredIosAttInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<DeferredIosAttAnalyticsService>().AsInterfaces();
}

/// <summary>Reports the game's own question about tracking, and the system's that follows it.</summary>
public interface IDeferredIosAttAnalyticsService
{
    void SendPopupImpression();

    void SendPopupClicked();

    void SendPopupClosed();

    void SendNativeDialogTrigger();

    void SendNativeDialogResult(string result);
}

/// <summary>Sends each step as an event.</summary>
public sealed class DeferredIosAttAnalyticsService(IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator)
    : AnalyticsServiceBase(sender, decorator), IDeferredIosAttAnalyticsService
{
    public void SendPopupImpression() => SendOfPopup("att_inapp_popup_impression");

    public void SendPopupClicked() => SendOfPopup("att_inapp_popup_clicked");

    public void SendPopupClosed() => SendOfPopup("att_inapp_popup_closed");

    public void SendNativeDialogTrigger() => CreateEvent("att_native_dialog_opened").Send();

    public void SendNativeDialogResult(string result) => CreateEvent("att_native_dialog_result").AddParam("reason", result.ToLowerInvariant()).Send();

    private void SendOfPopup(string name) => CreateEvent(name).AddParam("impression_source", "LobbyReturn").Send();
}
