using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.Boosters.PreBoosters.Analytics;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels.Timed;

namespace Oravine.Game.Play.Levels.Recovery;

/// <summary>Reports a restored attempt as it was saved and as it came back, and each snapshot that was discarded.</summary>
public sealed class LevelRecoveryAnalyticsService(
    ILevelRecoveryModeStateProvider recovery,
    IDlbAnalyticsProvider balancing,
    IAreYouSureService areYouSure,
    Lazy<PreboosterAnalyticService> preBoosters,
    ITimeBaseLevelAnalyticsService timedLevels,
    IAnalyticsWrapperSender sender,
    IAnalyticsEventDecorator eventDecorator) : AnalyticsServiceBase(sender, eventDecorator), ILevelRecoveryStateCustomData, IListener
{
    public string LevelRecoveryDomain => "LevelRecoveryAnalytics";

    public JToken? Serialize() => JObject.FromObject(GatherParameters());

    public void Listen(Subscriptions signals) => signals
        .On<LevelEntranceDetails>(add => EventManager.LevelStartEvent += add, remove => EventManager.LevelStartEvent -= remove, _ => ReportRecovery().Forget(LevelRecoveryLog.Tag))
        .On(SignalBus.Get<LevelRecoveryInvalidatedSignal>(), ReportInvalidation);

    private async Task ReportRecovery()
    {
        if (!recovery.IsSnapshotLoaded)
            return;

        recovery.TryLoadGameStateData<Dictionary<string, object?>>(LevelRecoveryDomain, out var saved);
        Send(CreateEvent("level_snapshot").AddParams(saved));
        await Wait.EndOfFrame();
        Send(CreateEvent("level_recovery").AddParams(GatherParameters()));
    }

    private Dictionary<string, object?> GatherParameters()
    {
        var parameters = new Dictionary<string, object?>(balancing.AnalyticsData) { ["AYS_ind"] = areYouSure.IsPopupOpen ? 1 : 0 };
        preBoosters.Value.AddPreBoosterEventParams(parameters);
        if (areYouSure is { IsPopupOpen: true, ViewData.AnalyticsDataWrapper: var asked })
            (parameters["AYS_trigger"], parameters["coins_amount"]) = (EnumToText.AreYouSureReasonToText(asked.Reason), asked.ReviveCost);
        return parameters;
    }

    private void ReportInvalidation(string reason) => Send(CreateEvent("level_recovery_snapshot_invalidated").AddParam("reason", reason));

    private void Send(IAnalyticsEvent report)
    {
        timedLevels.DecorateEvent(report);
        report.Send();
    }
}
