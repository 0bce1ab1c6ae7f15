using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.GameStats;

namespace Oravine.Game.Play.Leaving;

/// <summary>Adds the button that was pressed on the fail screen to a stat.</summary>
public sealed class ButtonClickedOnNewRetryFlowStatReporter(NewRetryFlowButtonType button) : IStatReporter
{
    public void AddStat(Dictionary<string, object?> dictionary) => dictionary["clicked_button"] = button;
}

/// <summary>Reports the fail screen and its buttons.</summary>
public sealed class FailScreenStatSender(VLMAnalytics front, GameStatsManager stats, ILevelAnalyticsService levelAnalytics)
{
    public void SendOpenNewRetryFlow() => new StatSender("open_new_fail_popup", stats, front).Send();

    /// <summary>Both as a stat and as an event.</summary>
    public void SendButtonClickedOnNewRetryFlow(NewRetryFlowButtonType button)
    {
        new StatSender("button_clicked_on_new_retry_popup", [new ButtonClickedOnNewRetryFlowStatReporter(button), stats], front).Send();
        levelAnalytics.SendButtonClickedOnNewFailPopupStat(button);
    }
}

[RootInstaller]
public sealed class FailScreenInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<FailScreenStatSender>();
}
