using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Tutorials.Flow;

namespace Oravine.Game.Events.MiniGames.Tutorials;

/// <summary>Leads through the picking game's seven steps, which stand on three canvases.</summary>
public sealed class PickingGameTutorialFlowController(TutorialFlowController<PickingGameTutorialFlowService> flow, IActionSequencerService sequencer)
    : TutorialFlowControllerBase(sequencer)
{
    private PickingGameShowTutorialPayload? _data;
    private bool _waitsForInnerTutorial;

    /// <summary>Whether the lesson goes on as soon as the board stands. It doesn't for those who came without its first step.</summary>
    public bool IsBoardAwaited => _waitsForInnerTutorial;

    public override void AbortTutorialSequence()
    {
        _waitsForInnerTutorial = false;
        base.AbortTutorialSequence();

        // A canvas of several steps is still there when its action has ended.
        SignalBus.Get<AbortTutorialSignal>().Invoke(_data?.EventId);
    }

    protected override void Subscribe() => Subscriptions
        .On(SignalBus.Get<PickingGameShowTutorialSignal>(), ShowPickingGameFtue)
        .On(SignalBus.Get<AddPickingGameActionSignal>(), AddTutorialAction)
        .On(SignalBus.Get<TriggerPickingGameTutorialCanvasSignal>(), TriggerTutorialCanvas)
        .On(SignalBus.Get<TutorialStepCompletedAnalyticSignal>(), OnStepCompleted)
        .On<PickingGameInnerTutorialStartedSignal>(OnInnerTutorialStart);

    private void ShowPickingGameFtue(PickingGameShowTutorialPayload data)
    {
        _data = data;
        StartTutorialSequence(data.SequenceKind, data.StepAction, data.OverridePriority);
    }

    private void TriggerTutorialCanvas(IAsset asset)
    {
        if (_data != null)
            ShowStepCanvas(flow, asset, _data.EventId);
    }

    private void OnStepCompleted(string step, string description, string source)
    {
        if (_data != null)
            GoOnAfter(step, _data.EventId);
        SignalBus.Get<PickingGameTutorialStepShownSignal>().Invoke();
    }

    private void GoOnAfter(string step, string eventId)
    {
        switch (step)
        {
            case "ftue_01":
                _waitsForInnerTutorial = true;
                Report(step);
                break;
            case "ftue_02":
                Report(step, next: "ftue_03");
                SignalBus.Get<MiniGameTutorialSeenSignal>().Invoke(eventId);
                break;
            case "ftue_03":
                Report(step, next: "ftue_04");
                break;
            case "ftue_04":
                AddStep("ftue_05", canvas: "ftue_03");
                Report(step);
                break;
            case "ftue_05":
                Report(step, next: "ftue_06");
                break;
            case "ftue_06":
                Report(step, next: "ftue_07");
                break;
            case "ftue_07":
                Report(step);
                SignalBus.Get<PickingGameShowInfoTutorialSignal>().Invoke(eventId);
                break;
        }
    }

    private void OnInnerTutorialStart()
    {
        if (!_waitsForInnerTutorial)
            return;
        _waitsForInnerTutorial = false;
        AddStep("ftue_02", canvas: "ftue_02");
    }

    private void AddStep(string step, string canvas) => AddTutorialAction(
        SequenceKind.MiniGame, new PickingGameShowTutorialGameAction(_data!.OverridePriority, step, _data.TutorialAssets.GetValueOrDefault(canvas), _data.EventId));

    private void Report(string clicked, string? next = null)
    {
        SignalBus.Get<MiniGameTutorialStepClicked>().Invoke(_data!.EventId, clicked);
        if (next != null)
            SignalBus.Get<MiniGameTutorialStepImpression>().Invoke(_data.EventId, next);
    }
}

/// <summary>The picking game's canvases are due whenever its steps ask for them.</summary>
public sealed class PickingGameTutorialFlowService : AlwaysDueTutorialFlowService;

[RootInstaller]
public sealed class PickingGameTutorialInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<PickingGameTutorialFlowService>();
        bind.Single<TutorialFlowController<PickingGameTutorialFlowService>>();
        bind.Single<PickingGameTutorialFlowController>().AsInterfacesAndSelf();
    }
}
