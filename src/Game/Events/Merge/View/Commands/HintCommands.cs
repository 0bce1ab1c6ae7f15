/*
 * Starts and ends the beckoning of hinted items on the board. Activation checks that the hint is
 * still due, then raises each item and its cell under one sorting source and turns its hint view
 * towards the partner. Deactivation goes through the entities of the ended hint, stops their hint
 * views and takes back both raises under that same source.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.View.Items;

namespace Oravine.Game.Events.Merge.View.Commands;

/// <summary>Lets two items beckon to each other, or one alone.</summary>
/// <param name="validateHintState">Off for a game that shows hints of its own.</param>
public sealed class ActivateHintCommand(
    ILogger logger, ICommandsRegistry commandsRegistry, CancellationToken cancellationToken,
    HintActivatedData hintActivated, MergeGameBoardViewController viewController, SortingOrderVisualsConfig visualsConfig, bool validateHintState)
    : MergeGameBaseCommand(logger, commandsRegistry, cancellationToken)
{
    /// <summary>
    /// The key under which a raise is later taken back. DeactivateHintCommand passes it too, so
    /// both commands must go on using the same value.
    /// </summary>
    internal const string SortingOrderSource = "Hint";

    public override Task Execute()
    {
        var (entity, partner) = hintActivated;
        if (CancellationToken.IsCancellationRequested || !IsDue(entity, partner))
            return Task.CompletedTask;
        Show(entity, partner);
        if (partner != null)
            Show(partner, entity);
        return Task.CompletedTask;
    }

    /// <summary>
    /// A lone item is due only while it has no produce, whatever validateHintState says. A pair
    /// needs both items alive and, with validation on, hints enabled on both.
    /// </summary>
    private bool IsDue(MergeGameEntity entity, MergeGameEntity? partner)
    {
        if (entity.isDestroyed)
            return false;
        if (partner == null)
            return !entity.hasProduce;
        return !partner.isDestroyed && (!validateHintState || (entity.isHintEnabled && partner.isHintEnabled));
    }

    private void Show(MergeGameEntity entity, MergeGameEntity? partner)
    {
        var position = entity.position.Position;
        // The cell may show another entity's view by now, and that one must not beckon.
        if (!viewController.TryGetBoardElement(position, out var element) || element.Entity != entity)
            return;

        element.Raise(SortingOrderSource);
        if (element.CellView?.TryGetComponentView<SortingOrderComponentView>(out var cellSorting) == true)
            cellSorting.MoveToSortingLayer(SortingOrderSource, visualsConfig.SortingOrderForAnimationCellConfig);
        if (!element.ItemView.TryGetComponentView<HintComponentView>(out var hint))
            return;
        // Rows count downwards.
        var way = partner == null ? default : partner.position.Position - position;
        // From column 2, row 3 to a partner at column 4, row 2 the way is (2, -1), so the hint
        // gets (2, 1). A lone item gets zeros.
        hint.ActivateHint(new(way.Column, -way.Row));
    }
}

public sealed class DeactivateHintCommand(
    ILogger logger, ICommandsRegistry commandsRegistry, CancellationToken cancellationToken,
    HintDeactivatedData hintDeactivatedData, MergeGameBoardViewController viewController) : MergeGameBaseCommand(logger, commandsRegistry, cancellationToken)
{
    public override Task Execute()
    {
        if (CancellationToken.IsCancellationRequested)
            return Task.CompletedTask;
        foreach (var entity in hintDeactivatedData.Entities)
        {
            if (!viewController.TryGetEntityElement(entity, out var element))
                continue;
            if (element.ItemView.TryGetComponentView<HintComponentView>(out var hint))
                hint.DeactivateHint();
            // Done even without a hint view, because Show raises the item before it looks for one.
            element.Lower(ActivateHintCommand.SortingOrderSource);
            if (element.CellView?.TryGetComponentView<SortingOrderComponentView>(out var cellSorting) == true)
                cellSorting.ResetSortingOrder(ActivateHintCommand.SortingOrderSource);
        }

        return Task.CompletedTask;
    }
}
