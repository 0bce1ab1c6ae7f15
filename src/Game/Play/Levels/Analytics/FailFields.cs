using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Levels.Analytics;

/// <summary>Tells why an attempt stopped. The pop-up that asked the player has its own words for it, and they come first.</summary>
public sealed class FailFields(Lazy<IAreYouSureService> areYouSure) : ILevelEventDecorator
{
    public void DecorateLevelEvent(IAnalyticsEvent report, LevelStatus status)
    {
        if (status is LevelStatus.Success or LevelStatus.Start or LevelStatus.Restart)
            return;

        var asked = areYouSure.Value.GetAreYouSureAnalyticsDataWrapper();
        if (asked != null)
            report.AddParam("step", asked.CurrentAttemptsAmount + 1).AddParam("reason", EnumToText.AreYouSureReasonToText(asked.Reason));
        report.AddParam("source", asked?.PlayOnSource);
        if (report.AsDictionary()["reason"] is "blocker_deadlock" && LevelManager.Instance is VedevIvuveLevelManager level)
            report.AddParam("source", level.GetBlockerDeadlockSource()).AddParam("num_of_blocking_blockers", level.GetBlockingBlockersCount());
    }
}
