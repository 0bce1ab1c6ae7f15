using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Tutorials.Flow;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.SeasonPass.Tutorials;

/// <summary>Shows the tutorial of the season pass over its pop-up, and reports its three steps.</summary>
public sealed class QiroPassTutorialFlowController(TutorialFlowController<QiroPassTutorialFlowService> flow, QiroPassTutorialFlowService flowService) : IListener
{
    private static readonly string[] StepNames = ["pass_ftue_free_reward", "pass_ftue_mission_bar", "pass_ftue_paid_path"];

    private QiroPassFtueData? _ftueData;

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<ShowQiroPassFtueSignal>(), ShowQiroPassFtue)
        .On(SignalBus.Get<TutorialStepCompletedAnalyticSignal>(), OnStepCompleted)
        .On(SignalBus.Get<QiroPassFtueInstaCompleteSignal>(), QiroPassFtueInstaComplete);

    private static void AllowDragging() => SignalBus.Get<SetIsDragEnableSignal>().Invoke(true);

    // The pop-up has switched its dragging off, and without the last step nothing else would switch it on.
    private static void OnEnded(TutorialEnd end)
    {
        if (end != TutorialEnd.Completed)
            AllowDragging();
    }

    private void ShowQiroPassFtue(QiroPassFtueData data)
    {
        if (data.EventSubType != QiroPassLiveOpConst.SeasonalPass)
            return;
        _ftueData = data;

        // It is stored under the kind of pass, so a new season does not bring it again.
        if (!flow.TryTriggerTutorial(data.FtueAsset, data.EventSubType, OnEnded))
        {
            AllowDragging();
            return;
        }

        Report(QiroPassAnalyticsType.FTUEPopupOpened, "");
        Raise<QiroPassStepFtueStartedSignal>(1);
    }

    private void OnStepCompleted(string tutorialId, string description, string source)
    {
        if (_ftueData == null)
            return;
        switch (tutorialId)
        {
            case TutorialIdMap.QiroPassFtueImpression1:
                Raise<QiroPassFtueStepImpressionSignal>(1);
                break;
            case TutorialIdMap.QiroPassFtueImpression2:
                Raise<QiroPassFtueStepImpressionSignal>(2);
                break;
            case TutorialIdMap.QiroPassFtueImpression3:
                Raise<QiroPassFtueStepImpressionSignal>(3);
                break;
            case TutorialIdMap.QiroPassFtueStep1:
                ReportClick(1, _ftueData.Source == QiroPassLiveOpConst.BadgeClicked ? QiroPassLiveOpConst.BadgeClicked : "pop_up_continue");
                break;
            case TutorialIdMap.QiroPassFtueStep2:
                ReportClick(2, "claim");
                break;
            case TutorialIdMap.QiroPassFtueStep3:
                AllowDragging();
                ReportClick(3, "continue");
                Report(QiroPassAnalyticsType.FTUEPopupClosed, "continue");
                break;
        }
    }

    private void QiroPassFtueInstaComplete(string tutorialId) => flowService.SaveTutorialAsShown(tutorialId);

    private void ReportClick(int step, string clickSource)
    {
        Raise<QiroPassFtueStepSignal>(step);
        Report(QiroPassAnalyticsType.FTUEPopupClicked, clickSource);
    }

    private void Raise<TSignal>(int step) where TSignal : Signal<StepFtuePayload>, new() =>
        SignalBus.Get<TSignal>().Invoke(new(_ftueData!.EventId, _ftueData.EventType, _ftueData.EventSubType, StepNames[step - 1], step));

    private void Report(QiroPassAnalyticsType type, string clickSource) =>
        SignalBus.Get<QiroPassAnalyticsSignal>().Invoke(new(_ftueData!.EventId, type, Source: LiveOpConst.Ftue, PageName: LiveOpConst.Ftue, clickSource));
}
