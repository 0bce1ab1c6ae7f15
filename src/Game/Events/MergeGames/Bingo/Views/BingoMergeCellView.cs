/*
 * Keeps the state of one bingo cell and turns each change of it into a scenario. Bind ties the
 * view to a config cell and its callbacks; Render then compares the wanted state with the last one
 * and plays only what differs. PlayCompletion takes over when the cell gets filled, and returns a
 * task that its caller can await. Both go through PlayTransition, which keeps one transition
 * current by way of _transitionCancellation. Taps pass through Select and Submit, which check the
 * state before the callbacks hear of them.
 */
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.MergeGames.Bingo.Data;
using Oravine.Game.Events.MergeGames.Bingo.Rules;

namespace Oravine.Game.Events.MergeGames.Bingo.Views;

/// <summary>
/// A cell of a bingo card: its item, its state, and how one state becomes another. All that is seen lies in scenarios; a newer
/// transition ends an older one. Cells of the merge board have one too, to mark the items that the card asks for.
/// </summary>
public sealed class BingoMergeCellView : Component
{
    /// <summary>
    /// The source of the transition under way, or null. PlayTransition takes it out of here before
    /// it is disposed, so CancelTransition doesn't meet a disposed source.
    /// </summary>
    private CancellationTokenSource? _transitionCancellation;
    /// <summary>
    /// Belongs to the latest PlayCompletion that started a transition. A second call for a cell
    /// still turning into a pattern waits on it instead of starting over.
    /// </summary>
    private TaskCompletionSource _completion = new();
    private string _cellId = "";
    private Action<string>? _onSelected;
    private Action<string>? _onSubmitted;
    private BingoCellState _state;
    private bool _submitting;
    /// <summary>
    /// False from Bind until the next Render, which then takes state and selection as changed,
    /// whatever the old values were.
    /// </summary>
    private bool _rendered;
    private bool _selected;
    private bool _interactionEnabled = true;

    public ScenarioBase? IdleScenario { get; init; }

    public ScenarioBase? ReadyScenario { get; init; }

    public ScenarioBase? SubmittedScenario { get; init; }

    public ScenarioBase? PatternScenario { get; init; }

    public ScenarioBase? IdleToReadyScenario { get; init; }

    public ScenarioBase? ReadyToSubmittedScenario { get; init; }

    public ScenarioBase? IdleToPatternScenario { get; init; }

    public ScenarioBase? SubmittedToPatternScenario { get; init; }

    /// <summary>For a cell that lies in a full row already when another one through it is filled.</summary>
    public ScenarioBase? PatternRunScenario { get; init; }

    public ScenarioBase? OnSubmitClickScenario { get; init; }

    public ScenarioBase? CollectPrizeEffectScenario { get; init; }

    public ScenarioBase? SelectedScenario { get; init; }

    public ScenarioBase? DeselectedScenario { get; init; }

    public Picture? ItemImage { get; init; }

    public Button? SelectButton { get; init; }

    public Button? SubmitButton { get; init; }

    public Element? SubmitOpacity { get; init; }

    /// <summary>
    /// A pattern cell counts as filled too, so both states shut off selection.
    /// </summary>
    public bool IsSubmitted => _state is BingoCellState.Submitted or BingoCellState.Pattern;

    /// <summary>Where an item flies to.</summary>
    public Element ItemIcon => ItemImage ?? (Element)Owner;

    public void Bind(BingoCellConfigData cell, Sprite? sprite, Action<string> onSelected, Action<string> onSubmitted)
    {
        CancelTransition();
        OnSubmitClickScenario.CancelExecutionSafe();
        SubmitOpacity?.Alpha = 1;
        (_rendered, _cellId, _onSelected, _onSubmitted) = (false, cell.CellId, onSelected, onSubmitted);
        if (ItemImage != null)
        {
            ItemImage.Show(sprite);
            ItemImage.Active = sprite != null;
        }

        if (SelectButton != null)
        {
            SelectButton.Colors = SelectButton.Colors with { Disabled = Color.White };
            // Bind may run again on the same view; removing the handler first keeps one tap from
            // being handled twice.
            SelectButton.Clicked -= Select;
            SelectButton.Clicked += Select;
        }

        if (SubmitButton != null)
        {
            SubmitButton.Clicked -= Submit;
            SubmitButton.Clicked += Submit;
        }
    }

    public void Render(BingoCellState state, bool selected, bool executeStateScenario)
    {
        // Read before the fields are overwritten below. A cell not yet rendered doesn't count as
        // idle, so a first Render to Ready shows the still look without a transition.
        var (wasIdle, isChanged) = (_rendered && _state == BingoCellState.Idle, !_rendered || _state != state);
        if (isChanged)
            CancelTransition();
        // A filled cell can't stay selected: when a selected cell goes from Ready to Submitted,
        // DeselectedScenario plays below.
        selected &= state is BingoCellState.Idle or BingoCellState.Ready;
        var isSelectionChanged = !_rendered || _selected != selected;
        (_state, _selected, _rendered) = (state, selected, true);
        if (isChanged && state == BingoCellState.Ready)
            SubmitOpacity?.Alpha = 1;
        RefreshButtons();

        if (isChanged && executeStateScenario)
        {
            // Only Idle to Ready is animated here. Other changes jump to the look of the new
            // state: Ready back to Idle plays IdleScenario.
            if (wasIdle && state == BingoCellState.Ready)
                PlayTransition(state, IdleToReadyScenario, default).Forget(MergeChainLiveOpConst.Tag);
            else
                Play(LookOf(state));
        }

        if (isSelectionChanged)
            Play(selected ? SelectedScenario : DeselectedScenario);
    }

    /// <summary>Fills the cell, or makes it part of a full row. Ends when that has been seen.</summary>
    public Task PlayCompletion(BingoCellState state, CancellationToken token)
    {
        if (token.IsCancellationRequested)
            return Task.FromCanceled(token);
        // Taken before Render replaces _state, since the choice of scenario depends on where the
        // cell comes from.
        BingoCellState? before = _rendered ? _state : null;
        if (before == BingoCellState.Pattern)
        {
            // The token ends only this wait; the transition runs on under the token of the call
            // that started it.
            if (_transitionCancellation != null)
                return _completion.Task.WaitAsync(token);
            // A cell in a full row is not turned back into a merely submitted one.
            if (state == BingoCellState.Submitted)
                return Task.CompletedTask;
        }

        // Records the new state and, if it differs, stops the older transition. The still look is
        // left out, as PlayTransition shows it at the end.
        Render(state, selected: false, executeStateScenario: false);
        var scenario = (state, before) switch
        {
            (BingoCellState.Submitted, _) => ReadyToSubmittedScenario,
            (_, BingoCellState.Pattern) => PatternRunScenario,
            (_, BingoCellState.Submitted) => SubmittedToPatternScenario,
            _ => IdleToPatternScenario,
        };
        // Kept in a local too, because a newer call may replace the field before this transition
        // ends.
        var completion = _completion = new();
        PlayCompletionTransition(completion, state, scenario, token).Forget(MergeChainLiveOpConst.Tag);
        return completion.Task;
    }

    public void PlaySubmitClick() => Play(OnSubmitClickScenario);

    public void PlayCollectPrizeEffect() => Play(CollectPrizeEffectScenario);

    public void SetInteractionEnabled(bool enabled)
    {
        _interactionEnabled = enabled;
        RefreshButtons();
    }

    public void CancelSubmissionVisuals()
    {
        CancelTransition();
        OnSubmitClickScenario.CancelExecutionSafe();
        CollectPrizeEffectScenario.CancelExecutionSafe();
    }

    public void Select()
    {
        if (_interactionEnabled && !IsSubmitted)
            _onSelected?.Invoke(_cellId);
    }

    public void Submit()
    {
        if (!_interactionEnabled || _submitting || _state != BingoCellState.Ready || _onSubmitted == null)
            return;
        // Keeps a callback that leads back here from submitting twice, and shuts the button until
        // the callback returns or throws.
        _submitting = true;
        RefreshButtons();
        try
        {
            _onSubmitted(_cellId);
        }
        finally
        {
            _submitting = false;
            RefreshButtons();
        }
    }

    protected override void OnDisable() => CancelSubmissionVisuals();

    protected override void OnDestroy()
    {
        CancelTransition();
        SelectButton?.Clicked -= Select;
        SubmitButton?.Clicked -= Submit;
    }

    private static void Play(ScenarioBase? scenario)
    {
        scenario?.RestoreCancelToken();
        scenario.ExecuteSafe();
    }

    private ScenarioBase? LookOf(BingoCellState state) => state switch
    {
        BingoCellState.Ready => ReadyScenario,
        BingoCellState.Submitted => SubmittedScenario,
        BingoCellState.Pattern => PatternScenario,
        _ => IdleScenario,
    };

    private void RefreshButtons()
    {
        SelectButton?.Interactable = _interactionEnabled && !IsSubmitted;
        SubmitButton?.Interactable = _interactionEnabled && !_submitting && _state == BingoCellState.Ready;
    }

    private void CancelTransition()
    {
        var running = _transitionCancellation;
        // Emptied before Cancel, so that whatever the cancellation wakes no longer finds itself
        // current.
        _transitionCancellation = null;
        running?.Cancel();
    }

    private async Task PlayCompletionTransition(TaskCompletionSource completion, BingoCellState state, ScenarioBase? scenario, CancellationToken token)
    {
        try
        {
            // Returns normally when a newer transition took over, so the awaiting caller sees
            // success; it sees a cancellation only if its own token was cancelled.
            await PlayTransition(state, scenario, token);
            completion.TrySetResult();
        }
        catch (OperationCanceledException)
        {
            completion.TrySetCanceled(token);
        }
        catch (Exception e)
        {
            completion.TrySetException(e);
        }
    }

    /// <summary>Ends in peace when a newer one takes over; only the caller's own cancellation is told.</summary>
    private async Task PlayTransition(BingoCellState state, ScenarioBase? scenario, CancellationToken token)
    {
        CancelTransition();
        using var cancellation = CancellationTokenSource.CreateLinkedTokenSource(token);
        _transitionCancellation = cancellation;
        try
        {
            scenario?.RestoreCancelToken();
            // Ends the wait on cancellation even if the commands run on; the catch below then
            // cancels the scenario itself.
            await scenario.ExecuteCommandsSafe().WaitAsync(cancellation.Token);
            cancellation.Token.ThrowIfCancellationRequested();
            // The still look follows only if no newer transition has begun and the state is yet
            // the one this transition led to.
            if (_transitionCancellation == cancellation && _state == state)
                Play(LookOf(state));
        }
        catch (OperationCanceledException)
        {
            scenario.CancelExecutionSafe();
            if (token.IsCancellationRequested)
                throw;
        }
        finally
        {
            // If a newer transition has put its own source here, that one must stay.
            if (_transitionCancellation == cancellation)
                _transitionCancellation = null;
        }
    }
}
