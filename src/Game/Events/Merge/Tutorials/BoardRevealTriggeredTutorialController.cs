using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.MiniGames.Tutorials;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Interface.Tutorials.Flow;

namespace Oravine.Game.Events.Merge.Tutorials;

/// <inheritdoc cref="IBoardRevealTutorialController"/>
public sealed class BoardRevealTriggeredTutorialController(
    string eventId, IMiniGameLiveOpAssetController assets, IMiniGameCurrencyController currency, Func<bool> canShowBoardTutorial,
    TutorialsDataModel tutorials, IActionSequencerService sequencer, TutorialFlowController<MergeChainGameTutorialFlowService> tutorialFlow)
    : IBoardRevealTutorialController
{
    private const int BoardStepPriority = 10000;

    // A step that can't be shown stays due, and would otherwise be tried again in every frame.
    private const float SecondsBetweenTries = 5;

    private readonly Lazy<IReadOnlyDictionary<string, IAsset>?> _tutorialAssets = new(() => assets.GetTutorialAsset([.. Enum.GetValues<Step>().Select(AssetKeyOf)]));
    private BoardRevealTutorialAction? _pending;
    private Step _pendingStep;
    private Tween? _pause;
    private bool _disposed;

    public event Action? EvaluationRequested;

    private enum Step { Badge = 1, Produce = 2, Merge = 3, CollectUpgrade = 4, ActivateSecondaryProducer = 5 }

    public bool IsBusy => _pending != null;

    public bool AreBoardTutorialsCompleted => IsCompleted(Step.Merge) && IsCompleted(Step.CollectUpgrade) && IsCompleted(Step.ActivateSecondaryProducer);

    private string PendingStepId => $"BoardRevealStep{(int)_pendingStep}";

    public void ShowEntryTutorial(int priority)
    {
        if (!_disposed && !IsBusy && !IsCompleted(Step.Badge))
            QueueStep(Step.Badge, SequenceKind.Lobby, priority, () => !IsCompleted(Step.Badge));
    }

    public void Evaluate(IMergeChainTutorialConditions conditions)
    {
        if (_disposed || IsBusy || _pause != null || !canShowBoardTutorial() || NextStep(conditions) is not { } step)
            return;
        QueueStep(step, SequenceKind.MiniGame, BoardStepPriority, () => canShowBoardTutorial() && IsDue(step, conditions));
    }

    public void Cancel() => _pending?.Cancel();

    public void Dispose()
    {
        _disposed = true;
        _pause?.Kill();
        Cancel();
    }

    private static string AssetKeyOf(Step step) => $"MergeChainFTUE_Step_{(int)step:00}";

    // No event id in it: what one event has taught, the next does not.
    private static string CompletionKeyOf(Step step) => $"merge_board_reveal_ftue_step_{(int)step}";

    private static bool IsEligible(Step step, IMergeChainTutorialConditions conditions) => step switch
    {
        Step.CollectUpgrade => conditions.TryGetProducerUpgradeItem(out _),
        Step.ActivateSecondaryProducer => conditions.TryGetSecondaryProducerActivator(out _),
        _ => true,
    };

    private bool IsCompleted(Step step) => tutorials.IsSeenFtue(CompletionKeyOf(step));

    private bool IsDue(Step step, IMergeChainTutorialConditions conditions) => !IsCompleted(step) && IsEligible(step, conditions);

    private Step? NextStep(IMergeChainTutorialConditions conditions)
    {
        if (!IsCompleted(Step.Merge))
            return IsCompleted(Step.Produce) ? Step.Merge : Step.Produce;
        if (IsDue(Step.CollectUpgrade, conditions))
            return Step.CollectUpgrade;
        return IsDue(Step.ActivateSecondaryProducer, conditions) ? Step.ActivateSecondaryProducer : null;
    }

    private void QueueStep(Step step, SequenceKind kind, int priority, Func<bool> check)
    {
        if (_tutorialAssets.Value?.GetValueOrDefault(AssetKeyOf(step)) is not { } asset)
            return;
        _pendingStep = step;
        _pending = new(eventId, PendingStepId, asset, priority, tutorialFlow, () => !_disposed && check());
        _pending.Starting += OnStepStarting;
        _pending.Started += OnStepStarted;
        _pending.Completed += OnActionEnded;
        _pending.Cancelled += OnActionEnded;
        try
        {
            sequencer.AddAction(kind, _pending);
        }
        catch
        {
            Cancel();
            throw;
        }

        EvaluationRequested?.Invoke();
    }

    private void OnStepStarting()
    {
        // The player is about to be told to tap the producer, and must be able to.
        if (_pendingStep == Step.Produce && currency.CurrencyAmount < 1)
            currency.AddCurrency(1);
    }

    private void OnStepStarted()
    {
        SignalBus.Get<MiniGameTutorialStepImpression>().Invoke(eventId, PendingStepId);
        if (_pendingStep is Step.Produce or Step.Merge)
            SignalBus.Get<MiniGameTutorialStepClicked>().Invoke(eventId, PendingStepId);
    }

    private void OnActionEnded(IAction action)
    {
        if (_pending is not { } ended || action != ended)
            return;
        _pending = null;
        if (ended.Succeeded)
            SaveStep();
        if (_disposed)
            return;
        _pause?.Kill();
        if (ended.HasFailed)
            _pause = Tween.Call(SecondsBetweenTries, RequestEvaluation).Unscaled();
        else
            RequestEvaluation();
    }

    private void RequestEvaluation()
    {
        _pause = null;
        EvaluationRequested?.Invoke();
    }

    private void SaveStep()
    {
        tutorials.SetFtueState(CompletionKeyOf(_pendingStep), true);
        if (_pendingStep == Step.Merge)
            SignalBus.Get<MiniGameTutorialSeenSignal>().Invoke(eventId);
        else if (_pendingStep != Step.Produce)
            SignalBus.Get<MiniGameTutorialStepClicked>().Invoke(eventId, PendingStepId);
    }
}
