using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Economy.Rewards.Unclaimed;

/// <summary>Reports the pop-up of rewards that were left when their event ended.</summary>
public sealed class UnclaimedRewardsAnalyticsService(IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator, ILogger logger)
    : AnalyticsServiceBase(sender, decorator), IListener
{
    private const string Tapped = "TapToContinueClicked";

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<UnclaimedRewardsPopUpDisplayedSignal>(), OnUnclaimedPopUpDisplayed)
        .On(SignalBus.Get<UnclaimedRewardsPopUpClosedSignal>(), OnUnclaimedPopUpClosed)
        .On(SignalBus.Get<UnclaimedRewardsPopUpClickedSignal>(), OnUnclaimedPopUpClicked);

    private static IAnalyticsEvent AddCommonUnclaimedPopupParams(IAnalyticsEvent analyticsEvent, UnclaimedRewardsEventData ended) => analyticsEvent
        .AddParam("event_id", ended.EventId)
        .AddParam("type", ended.EventType)
        .AddParam("sub_type", ended.EventSubType)
        .AddParam("page_name", "EndPopup")
        .AddParams(ended.ExtraPayload);

    private void OnUnclaimedPopUpDisplayed(UnclaimedRewardsViewData data) => Send(nameof(OnUnclaimedPopUpDisplayed), "special_event_popup_displayed", data, "event_ended");

    private void OnUnclaimedPopUpClosed(UnclaimedRewardsViewData data) => Send(nameof(OnUnclaimedPopUpClosed), "special_event_popup_closed", data, Tapped);

    private void OnUnclaimedPopUpClicked(UnclaimedRewardsViewData data) => Send(nameof(OnUnclaimedPopUpClicked), "special_event_popup_clicked", data, Tapped);

    private void Send(string handler, string name, UnclaimedRewardsViewData data, string source) => Reporting.Try(
        () => AddCommonUnclaimedPopupParams(CreateEvent(name), data.EventData).AddParam("source", source).Send(),
        e => logger.Error($"Error reporting {handler}. {e.Message}", "generic-rewards"));
}

[RootInstaller]
public sealed class UnclaimedRewardsAnalyticsInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<UnclaimedRewardsAnalyticsService>().AsInterfaces();
}
