using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Interface.Tutorials.Flow;

namespace Oravine.Game.Events.Tournaments.Tutorials;

/// <summary>Runs the steps that the streak quest hands over as one chain, shows their canvases, and stores and reports how far it came.</summary>
public sealed class StreakQuestTutorialFlowController(
    TutorialFlowController<StreakQuestTutorialFlowService> flow, TutorialsDataModel tutorials, ILogger logger, IActionSequencerService sequencer)
    : TutorialFlowControllerBase(sequencer)
{
    private static readonly string[] Steps =
    [
        TutorialIdMap.StreakQuestFtueStep1, TutorialIdMap.StreakQuestFtueStep2, TutorialIdMap.StreakQuestFtueStep3,
        TutorialIdMap.StreakQuestFtueStep4, TutorialIdMap.StreakQuestFtueStep5,
    ];

    private StartStreakQuestFtueSignalPayload? _data;

    public override void AbortTutorialSequence()
    {
        base.AbortTutorialSequence();
        SignalBus.Get<AbortTutorialSignal>().Invoke(_data?.EventId);
    }

    protected override void Subscribe() => Subscriptions
        .On(SignalBus.Get<StartStreakQuestFtueSignal>(), ShowStreakQuestFtue)
        .On(SignalBus.Get<AddStreakTutorialAction>(), AddTutorialAction)
        .On(SignalBus.Get<TriggerStreakQuestTutorialCanvasSignal>(), TriggerTutorialCanvas)
        .On(SignalBus.Get<TutorialStepStartedAnalyticSignal>(), OnStepStarted)
        .On(SignalBus.Get<TutorialStepCompletedAnalyticSignal>(), OnStepCompleted)
        .On(SignalBus.Get<SequenceKindChangedSignal>(), OnSequenceKindChanged);

    private void ShowStreakQuestFtue(StartStreakQuestFtueSignalPayload data)
    {
        _data = data;
        StartTutorialSequence(data.SequenceKind, data.FirstAction, data.OverridePriority);
    }

    private void TriggerTutorialCanvas(IAsset? asset)
    {
        if (_data != null)
            ShowStepCanvas(flow, asset, _data.EventId, stepMayOutlast: true);
    }

    private void OnSequenceKindChanged(SequenceKind kind)
    {
        if (_data == null || (kind & _data.SequenceKind) != SequenceKind.None)
            return;
        logger.Warning($"Sequence kind changed to {kind}, aborting tutorial {_data.EventId}", "tournament");
        SignalBus.Get<AbortTutorialSignal>().Invoke(_data.EventId);
    }

    private void OnStepStarted(string step, string description, string source) => SendFtueAppearedAnalytic(step, source, description, started: true);

    private void OnStepCompleted(string step, string description, string source)
    {
        if (_data == null)
            return;
        if (step == TutorialIdMap.StreakQuestFtueStep1)
            SignalBus.Get<CrocFirstStepTutorialCompletedSignal>().Invoke();
        else if (step == TutorialIdMap.StreakQuestFtueStep2)
            tutorials.SetMetaData(_data.EventSubType, "StreakQuestFtueFirstPart", true);
        else if (step == TutorialIdMap.StreakQuestFtueStep5)
            tutorials.SetMetaData(_data.EventSubType, "StreakQuestFtueSecondPart", true);
        SendFtueAppearedAnalytic(step, source, description, started: false);
    }

    private void SendFtueAppearedAnalytic(string step, string source, string description, bool started)
    {
        var index = Array.IndexOf(Steps, step) + 1;
        if (_data == null || index == 0)
            return;
        var type = started ? TournamentAnalyticTriggerType.StreakQuestFtueStepAppeared : TournamentAnalyticTriggerType.StreakQuestFtueStepClosed;
        SignalBus.Get<TournamentAnalyticTriggerSignal>().Invoke(new TournamentFtueAnalyticTriggerPayload(_data.EventId, type, index, description, source));
    }
}

/// <summary>The streak quest's canvases are due whenever its steps ask for them.</summary>
public sealed class StreakQuestTutorialFlowService : AlwaysDueTutorialFlowService;

[RootInstaller]
public sealed class StreakQuestTutorialInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<StreakQuestTutorialFlowService>();
        bind.Single<TutorialFlowController<StreakQuestTutorialFlowService>>();
        bind.Single<StreakQuestTutorialFlowController>().AsInterfaces();
    }
}
