/*
 * Runs the guidance of a merge chain game while its pop-up is attached: the entry tutorial, the
 * board tutorials and the hints. GetViewData puts AttachView into the view data as a callback,
 * which takes a new view or drops the old one. The end of a simulation, a tutorial's request and a
 * change in the view's readiness each clear the hint and schedule one evaluation for the next
 * frame, which tries tutorials before it refreshes hints. A version number shared by these steps
 * voids evaluations left over from an earlier view.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Pools;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Tutorials;
using Oravine.Game.Events.MergeGames.Data;
using Oravine.Game.Events.MergeGames.Guidance;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Interface.Tutorials;

namespace Oravine.Game.Events.MergeGames.Strategy;

/// <summary>
/// A merge chain whose board opens area by area. While its pop-up is open it teaches and hints: whatever may change what the
/// player can do leads to one look at the board, in the next frame.
/// </summary>
public sealed class BoardRevealGameStrategy(
    MiniGameParts parts, IClaimableClientRewardsService claimableClientRewardsService, IMiniGamesBalanceData balanceData, IObjectPool objectPool,
    TutorialsDataModel tutorialsData, BoardRevealTutorialFactory createTutorialController, ILogger logger)
    : MergeChainGameStrategy(parts, claimableClientRewardsService, balanceData, objectPool, tutorialsData, logger)
{
    private readonly string _eventId = parts.EventId;
    private readonly IMiniGameLiveOpAssetController _assets = parts.AssetController;
    private readonly IMiniGameCurrencyController _currency = parts.CurrencyController;
    private IBoardRevealTutorialController? _tutorials;
    private MergeChainConditionsChecker? _conditions;
    private BoardRevealHintController? _hints;
    private IMergeChainMainPopupView? _view;
    private BoardRevealTutorialScheduler? _tutorialScheduler;
    private bool _isAttachedToBoard;
    /// <summary>
    /// True from the moment an evaluation is scheduled until it starts or its wait is cancelled.
    /// Three simulation ends within one frame thus lead to one evaluation.
    /// </summary>
    private bool _evaluationScheduled;
    /// <summary>
    /// Grows with each call of AttachView, also with null, so a waiting evaluation can tell that
    /// its view is no longer the attached one.
    /// </summary>
    private int _viewVersion;

    /// <summary>
    /// Built on first use. Code that only cancels, disposes or asks whether a tutorial is busy
    /// reads the field instead, so as not to build a controller for that.
    /// </summary>
    private IBoardRevealTutorialController Tutorials
    {
        get
        {
            if (_tutorials == null)
            {
                _tutorials = createTutorialController(_eventId, _assets, _currency, CanShowBoardTutorial);
                _tutorials.EvaluationRequested += RequestTutorialEvaluation;
            }

            return _tutorials;
        }
    }

    /// <summary>
    /// The handlers go first, so that nothing raised while the view is detached or the tutorials
    /// are disposed can schedule another evaluation. The base comes last because it takes down the
    /// engine used here.
    /// </summary>
    public override void Deinitialize()
    {
        if (_isAttachedToBoard)
        {
            EngineActions.SimulationEnded -= ResetHints;
            EngineActions.SimulationEnded -= RequestTutorialEvaluation;
            _isAttachedToBoard = false;
        }

        if (_tutorials != null)
            _tutorials.EvaluationRequested -= RequestTutorialEvaluation;
        AttachView(null);
        _tutorials?.Dispose();
        base.Deinitialize();
    }

    public override MiniGameBaseViewData GetViewData()
    {
        if (base.GetViewData() is not MergeChainGameViewData data)
            return new();
        // View data can be asked for repeatedly. Without the flag the handlers would be added
        // again, and one removal would not take them all off.
        if (!_isAttachedToBoard)
        {
            _isAttachedToBoard = true;
            EngineActions.SimulationEnded += ResetHints;
            EngineActions.SimulationEnded += RequestTutorialEvaluation;
        }

        data.OnGuidanceViewChanged = AttachView;
        return data;
    }

    protected override void ShowTutorial(int priority) => Tutorials.ShowEntryTutorial(priority);

    /// <summary>What both producers make belongs to the main one.</summary>
    protected override Dictionary<string, ProducerConsumptionTarget> CreateProducerOutputMapping(MergeChainGameConfigData config)
    {
        var tiers = config.MainProducerTiersData ?? [];
        var main = tiers.SelectMany(tier => tier.MainItems ?? []).Where(item => item.Count > 0).Select(item => item.ItemId)
            .Concat(tiers.SelectMany(tier => tier.BonusItems ?? []).Where(item => item.NumOfTaps > 0).Select(item => item.ItemId));
        Dictionary<string, ProducerConsumptionTarget> mapping = [];
        foreach (var itemId in main.Where(id => !string.IsNullOrEmpty(id)))
            mapping[itemId!] = ProducerConsumptionTarget.MainProducer;
        // If the tiers give A and B and the secondary producer B and C, TryAdd leaves B with the
        // main producer and adds only C.
        foreach (var item in config.SecondaryProducerConfig.RewardItems.Where(item => item.Count > 0 && !string.IsNullOrEmpty(item.ItemId)))
            mapping.TryAdd(item.ItemId!, ProducerConsumptionTarget.SecondaryProducer);
        return mapping;
    }

    private static bool IsGuidanceInputActive() => Pointer.Touches.Count > 0;

    private void AttachView(IMergeChainMainPopupView? view)
    {
        var before = _view;
        if (before != null)
            before.GuidanceReadinessChanged -= OnGuidanceReadinessChanged;

        // What was scheduled for the old view finds another version.
        (_evaluationScheduled, _tutorialScheduler) = (false, null);
        _viewVersion++;
        ResetHints();
        _view = view;
        // Only the step from no view to a view leaves a running tutorial alone, such as an entry
        // tutorial shown before the pop-up.
        if (before != null || view == null)
            _tutorials?.Cancel();
        if (view == null)
            return;

        _conditions ??= CreateConditionsChecker();
        _tutorialScheduler = new(Tutorials, _conditions, CanShowBoardTutorial);
        view.GuidanceReadinessChanged += OnGuidanceReadinessChanged;
        if (_hints == null)
        {
            _hints = new(_conditions, CanShowHints, IsGuidanceInputActive);
            // The handler reads the field when a hint changes, so this one controller follows
            // whichever view is attached and shows nothing without one.
            _hints.HintChanged += hint => _view?.ShowHint(hint);
        }

        RequestTutorialEvaluation();
    }

    /// <summary>
    /// Also tells the scheduler that a tutorial evaluation is wanted, which a mere change in
    /// readiness does not.
    /// </summary>
    private void RequestTutorialEvaluation()
    {
        _tutorialScheduler?.RequestEvaluation();
        OnGuidanceReadinessChanged();
    }

    private void OnGuidanceReadinessChanged()
    {
        ResetHints();
        if (_view == null || _evaluationScheduled)
            return;
        _evaluationScheduled = true;
        EvaluateGuidanceNextFrame(_view, _viewVersion).Forget(MergeChainLiveOpConst.Tag);
    }

    private async Task EvaluateGuidanceNextFrame(IMergeChainMainPopupView view, int version)
    {
        try
        {
            await Wait.NextFrame(view.DestroyToken);
        }
        catch (OperationCanceledException)
        {
            // After a change of view the flag belongs to the new view's evaluation, and clearing
            // it here would let a second one be scheduled.
            if (_viewVersion == version)
                _evaluationScheduled = false;
            return;
        }

        if (_viewVersion != version)
            return;
        // Cleared before the work, so that a request raised during it gets an evaluation of its
        // own in a later frame.
        _evaluationScheduled = false;
        _tutorialScheduler?.TryEvaluate();
        // Checked again, in case the tutorial evaluation itself led to another view or none.
        if (_viewVersion == version)
            _hints?.Refresh(view.DestroyToken);
    }

    private void ResetHints() => _hints?.Reset();

    /// <summary>
    /// A tutorial controller that was never built counts as not busy.
    /// </summary>
    private bool CanShowHints() => _view is { IsPresentationReady: true } && _tutorials is not { IsBusy: true };

    private bool CanShowBoardTutorial() => _view is { IsPresentationReady: true, ShouldShowTutorial: true } && !IsGuidanceInputActive();
}
