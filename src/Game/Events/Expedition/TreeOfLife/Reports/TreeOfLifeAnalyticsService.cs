using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.Expedition.TreeOfLife.Reports;

/// <summary>Reports what the player does with the tree.</summary>
public sealed class TreeOfLifeAnalyticsService(TreeOfLifeAnalyticsDataProvider dataProvider, IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator)
    : LiveOpAnalyticsServiceBase(dataProvider, sender, decorator), IListener
{
    public void Listen(Subscriptions signals) => signals
        .On<TreeActivatedSignal>(() => Send("tree_activated"))
        .On<TreeBadgeShownSignal>(() => Send("badge_in", ("page_name", "tree")))
        .On<TreeBadgeClickedSignal>(OnBadgeClicked)
        .On(SignalBus.Get<TreeOfLifePopupOpenedSignal>(), popup => Send(
            "tree_screen_opened", ("impression_source", popup.ImpressionSource), ("time_left", dataProvider.GetTimeLeftToNextAccumulationSeconds())))
        .On<TreeOfLifePopupClosedSignal>(() => Send("tree_screen_closed"))
        .On(SignalBus.Get<TreeCollectClickedSignal>(), taken => Send("tree_collect_clicked", ("amount", taken.Amount), ("is_cap_reached", taken.IsCapReached)))
        .On(SignalBus.Get<TreeUpgradedSignal>(), OnUpgraded)
        .On<TreeProductionCapReachedSignal>(() => Send("tree_production_cap_reached"))
        .On(SignalBus.Get<TreeTooltipOpenedSignal>(), OnTooltipOpened)
        .On<TreeInfoClickedSignal>(() => Send("tree_info_clicked"))
        .On(SignalBus.Get<TreeInfoScreenOpenedSignal>(), screen => Send("tree_info_screen_opened", ("impression_source", screen.ImpressionSource)))
        .On(SignalBus.Get<TreeFtueStepCompletedSignal>(), step => Send("ftue_step_completed", ("step", step.Step), ("name", step.Name)))
        .On(SignalBus.Get<TreeOfflineMessageImpressionSignal>(), message => Send("tree_offline_message_impression", ("source", message.Source)))
        .On<TreeWateringCansAddedSignal>(() => Send("liveop_progress_bar"));

    private void OnBadgeClicked()
    {
        Send("badge_clicked", ("page_name", "tree"));
        Send("tree_badge_clicked", ("clicked_button", "tree_of_life"));
    }

    private void OnUpgraded(TreeUpgradedSignal.Payload upgrade)
    {
        Send("tree_upgraded", ("from_stage", upgrade.FromStage), ("to_stage", upgrade.ToStage), ("is_overflow", upgrade.IsOverflow), ("wc_used", upgrade.WcUsed));
        Send("liveop_progress_bar_completed");
    }

    /// <summary>A seed's tooltip counts for nothing.</summary>
    private void OnTooltipOpened(TreeTooltipOpenedSignal.Payload tooltip)
    {
        if (dataProvider.CurrentStage == 0)
            return;
        if (tooltip.ImpressionSource == "user_clicked")
            Send("tree_tooltip_clicked");
        Send(
            "tree_tooltip_opened", ("impression_source", tooltip.ImpressionSource),
            ("next_production_amount", tooltip.NextProductionAmount), ("next_production_cap", tooltip.NextProductionCap));
    }

    private void Send(string name, params ReadOnlySpan<(string Name, object? Value)> parameters)
    {
        var report = CreateEvent(name);
        foreach (var (key, value) in parameters)
            report.AddParam(key, value);
        report.Send();
    }
}

[RootInstaller]
public sealed class TreeOfLifeAnalyticsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<TreeOfLifeAnalyticsDataProvider>().AsInterfacesAndSelf();
        bind.Single<TreeOfLifeAnalyticsService>().AsInterfaces();
    }
}
