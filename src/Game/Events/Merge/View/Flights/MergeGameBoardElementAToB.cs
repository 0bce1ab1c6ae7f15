using Oravine.Game.Base.Common.Flights;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.View.Items;

namespace Oravine.Game.Events.Merge.View.Flights;

/// <summary>Carries an item's view across the board, whose rules have the item at its goal already.</summary>
public sealed class MergeGameBoardElementAToB(GenericAToB aToB, ScenarioBase? startScenario = null, ScenarioBase? endScenario = null) : Component
{
    private const string SortingOrderSource = "atoB";

    private CancellationToken _cancellationToken;
    private MergeGameItemView? _itemView;
    private int _uses;

    /// <summary>While it lands. It must not go back to the pool then.</summary>
    public bool IsCompleting { get; private set; }

    public void Initialize(
        MergeGameItemView itemView, SortingOrderVisualsConfig visualsConfig, CancellationToken cancellationToken, SortingLayerConfig? sortingLayerOverride)
    {
        (_itemView, _cancellationToken, IsCompleting) = (itemView, cancellationToken, false);
        _uses++;
        itemView.RectTransform.SetParent(Owner, keepWorld: false);
        if (itemView.TryGetComponentView<LockComponentView>(out var lockView))
            lockView.Initialize(CellType.Free);
        if (!itemView.TryGetComponentView<SortingOrderComponentView>(out var sorting))
            return;
        sorting.Initialize(visualsConfig);
        if (sortingLayerOverride != null)
            sorting.MoveToSortingLayer(SortingOrderSource, sortingLayerOverride);
        else
            sorting.MoveToAnimationLayer(SortingOrderSource);
    }

    /// <summary>Flies to a place in the world. Ends with the motion; the landing follows and ends with the callback.</summary>
    public async Task CollectItem(
        Vector3 startPosition, Vector3 startScale, Vector3 targetPosition, Vector3 targetScale, GenericAtoBConfig config, Action? onAToBCompleted)
    {
        await startScenario.ExecuteCommandsSafe();
        await aToB.Play(startPosition, startScale, targetPosition, targetScale, config, _cancellationToken, Landing(onAToBCompleted));
    }

    /// <summary>Flies to where an object stands now, or after it wherever it goes.</summary>
    public async Task CollectItem(
        Vector3 startPosition, Vector3 startScale, SceneObject target, bool followTarget, Vector3 targetScale, GenericAtoBConfig config, Action? onAToBCompleted)
    {
        if (!followTarget)
        {
            await CollectItem(startPosition, startScale, target.WorldPosition, targetScale, config, onAToBCompleted);
            return;
        }

        await startScenario.ExecuteCommandsSafe();
        await aToB.Play(startPosition, startScale, target, targetScale, config, _cancellationToken, Landing(onAToBCompleted));
    }

    /// <summary>Flies, and ends when it has landed.</summary>
    /// <param name="onArrived">Called when the way ends, unless the target moves.</param>
    public async Task CollectItemAndWait(
        Vector3 startPosition, Vector3 startScale, Vector3 targetPosition, Vector3 targetScale, GenericAtoBConfig config,
        Action? onAToBCompleted, Action? onArrived, SceneObject? movingTarget)
    {
        var (token, itemView) = (_cancellationToken, _itemView);
        startScenario?.RestoreCancelToken();
        endScenario?.RestoreCancelToken();
        try
        {
            await startScenario.ExecuteCommandsSafe().WaitAsync(token);
            await (movingTarget != null
                ? aToB.Play(startPosition, startScale, movingTarget, targetScale, config, token)
                : aToB.Play(startPosition, startScale, targetPosition, targetScale, config, token, callbackOnArrived: onArrived));
            // A flight that was cancelled on its way ends without an error of its own.
            token.ThrowIfCancellationRequested();
            await endScenario.ExecuteCommandsSafe().WaitAsync(token);
            Lower(itemView);
            onAToBCompleted?.Invoke();
        }
        catch (OperationCanceledException)
        {
            startScenario.CancelExecutionSafe();
            endScenario.CancelExecutionSafe();
            throw;
        }
    }

    public void ClearItem(MergeGameItemView itemView)
    {
        if (_itemView == itemView)
            _itemView = null;
    }

    private static void Lower(MergeGameItemView? itemView)
    {
        if (itemView?.TryGetComponentView<SortingOrderComponentView>(out var sorting) == true)
            sorting.ResetSortingOrder(SortingOrderSource);
    }

    private Action Landing(Action? callbackOnComplete)
    {
        var use = _uses;
        return () => OnComplete(callbackOnComplete, use).Forget();
    }

    private async Task OnComplete(Action? callbackOnComplete, int use)
    {
        // A flight that was cut short may have been given to another item meanwhile.
        if (use != _uses)
        {
            callbackOnComplete?.Invoke();
            return;
        }

        IsCompleting = true;
        try
        {
            await endScenario.ExecuteCommandsSafe();
            if (use == _uses)
                Lower(_itemView);
        }
        finally
        {
            IsCompleting = IsCompleting && use != _uses;
            callbackOnComplete?.Invoke();
        }
    }
}
