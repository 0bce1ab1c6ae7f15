using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.MiniGames.Tutorials;
using Oravine.Game.Interface.Tutorials.Flow;

namespace Oravine.Game.Events.Merge.Tutorials;

/// <summary>Leads through the merge chain's six canvases, between which the player acts on the board.</summary>
public sealed class MergeChainGameTutorialController(
    TutorialFlowController<MergeChainGameTutorialFlowService> flow, ILogger logger, IActionSequencerService sequencer) : TutorialFlowControllerBase(sequencer)
{
    private MergeChainGameShowTutorialPayload? _data;
    private bool _skipDragTutorial;
    private bool _waitsForInnerTutorial;
    private bool _waitsForRewardMap;

    public override void AbortTutorialSequence()
    {
        _waitsForInnerTutorial = _waitsForRewardMap = false;
        base.AbortTutorialSequence();
    }

    protected override void Subscribe() => Subscriptions
        .On(SignalBus.Get<MergeChainGameShowTutorialSignal>(), ShowMergeChainGameFtue)
        .On(SignalBus.Get<AddMergeChainGameActionSignal>(), AddTutorialAction)
        .On(SignalBus.Get<TriggerMergeChainGameTutorialCanvasSignal>(), TriggerTutorialCanvas)
        .On(SignalBus.Get<TutorialStepCompletedAnalyticSignal>(), OnStepCompleted)
        .On(SignalBus.Get<TutorialStepStartedAnalyticSignal>(), OnStepStarted)
        .On<MiniGamePopupClosedSignal>(OnPageClosed)
        .On<MergeChainGameInnerTutorialSkipSignal>(OnInnerTutorialSkip)
        .On<MergeChainGameInnerTutorialStartedSignal>(OnInnerTutorialStart)
        .On<MergeChainCloseRewardMapSignal>(OnCloseRewardMap);

    private void ShowMergeChainGameFtue(MergeChainGameShowTutorialPayload data)
    {
        _data = data;
        StartTutorialSequence(data.SequenceKind, data.StepAction, data.OverridePriority);
    }

    private void TriggerTutorialCanvas(IAsset asset, string step)
    {
        if (_data != null)
        {
            ShowStepCanvas(flow, asset, _data.EventId);
            return;
        }

        logger.Error($"Merge Chain FTUE data is null: {step}.", "chain_event");
        AbortTutorialSequence();
    }

    private void OnStepStarted(string step, string description, string source)
    {
        if (step is "MergeChainStep2" or "MergeChainStep3")
            SendFtueAppearedAnalytic(step);
    }

    private void OnStepCompleted(string step, string description, string source)
    {
        if (_data != null)
            GoOnAfter(step, _data.EventId);
        SignalBus.Get<MergeChainGameTutorialStepShownSignal>().Invoke();
    }

    private void GoOnAfter(string step, string eventId)
    {
        switch (step)
        {
            case "MergeChainStep1":
                _waitsForInnerTutorial = true;
                SendFtueAppearedAnalytic(step);
                break;
            case "MergeChainStep2":
                _waitsForInnerTutorial = false;
                SignalBus.Get<MiniGameTutorialSeenSignal>().Invoke(eventId);
                AddStep(_skipDragTutorial ? "MergeChainFTUE_Step_04" : "MergeChainFTUE_Step_03");
                _skipDragTutorial = false;
                break;
            case "MergeChainStep3":
                AddStep("MergeChainFTUE_Step_04");
                break;
            case "MergeChainStep4":
                AddStep("MergeChainFTUE_Step_05");
                SendFtueAppearedAnalytic(step);
                break;
            case "MergeChainStep5":
                _waitsForRewardMap = true;
                SendFtueAppearedAnalytic(step);
                break;
        }
    }

    private void OnInnerTutorialStart()
    {
        if (_waitsForInnerTutorial)
            AddStep("MergeChainFTUE_Step_02");
    }

    // What the board was about to teach waits for the next visit.
    private void OnPageClosed()
    {
        if (_waitsForInnerTutorial)
            base.AbortTutorialSequence();
    }

    private void OnInnerTutorialSkip() => _skipDragTutorial = true;

    private void OnCloseRewardMap()
    {
        if (!_waitsForRewardMap)
            return;
        _waitsForRewardMap = false;
        SendFtueAppearedAnalytic("MergeChainStep6");
        AddStep("MergeChainFTUE_Step_06");
    }

    private void AddStep(string key) => AddTutorialAction(
        SequenceKind.MiniGame, new MergeChainGameShowTutorialGameAction(_data!.OverridePriority, key, _data.TutorialAssets.GetValueOrDefault(key), _data.EventId));

    private void SendFtueAppearedAnalytic(string step) => SignalBus.Get<MiniGameTutorialStepClicked>().Invoke(_data?.EventId, step);
}

/// <summary>The merge games' canvases are due whenever their steps ask for them.</summary>
public sealed class MergeChainGameTutorialFlowService : AlwaysDueTutorialFlowService;
