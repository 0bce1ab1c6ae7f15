/*
 * Shows on the board which entity is selected: the selector frame, the select and deselect
 * scenarios, and the info line. Each command checks for cancellation once at its start and then
 * hands the work to the board view controller. Selecting needs a cell view, and for an unlocked
 * entity also an item on that cell, in view or in the model. The commands share no state with one
 * another.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;

namespace Oravine.Game.Events.Merge.View.Commands;

/// <summary>Frames the selected cell.</summary>
public sealed class SelectEntityCommand(
    ILogger logger, ICommandsRegistry commandsRegistry, CancellationToken cancellationToken,
    MergeGameBoardViewController boardViewController, MergeGameEntity selectedEntity) : MergeGameBaseCommand(logger, commandsRegistry, cancellationToken)
{
    public override async Task Execute()
    {
        if (CancellationToken.IsCancellationRequested)
            return;

        var position = selectedEntity.position.Position;
        // A lock of type Free counts as unlocked. Such an entity takes the unlocked path below but
        // still passes its lock along, while an entity with no lock passes null.
        var isLocked = selectedEntity is { hasLock: true, @lock.Type: not CellType.Free };
        // The selector is placed by the cell's transform, so without a cell view there is nothing
        // to frame.
        if (!boardViewController.TryGetCellElement(position, out var cellView))
        {
            Logger.Error("SelectEntityCommand: Could not find cell view for the selected entity.", MergeGameEngineConst.Tag);
            return;
        }

        // An item can be selected while it is still on its way.
        if (!isLocked && !boardViewController.TryGetBoardElement(position, out _) && boardViewController.Query.GetItemEntityByPosition(position) == null)
        {
            Logger.Error("SelectEntityCommand: Could not find element view for the selected entity.", MergeGameEngineConst.Tag);
            return;
        }

        boardViewController.MoveBoardSelectorToPosition(cellView.RectTransform);
        await (isLocked
            ? boardViewController.PlaySelectLockedScenarios(position, selectedEntity.@lock)
            : boardViewController.PlaySelectUnlockedScenarios(selectedEntity.hasLock ? selectedEntity.@lock : null));
    }
}

public sealed class DeselectEntityCommand(
    ILogger logger, ICommandsRegistry commandsRegistry, CancellationToken cancellationToken,
    MergeGameBoardViewController boardViewController, MergeGameEntity deselectedEntity) : MergeGameBaseCommand(logger, commandsRegistry, cancellationToken)
{
    public MergeGameEntity DeselectedEntity => deselectedEntity;

    /// <summary>
    /// Needs neither position nor view of the entity, so it also works when the item has already
    /// left its cell.
    /// </summary>
    public override Task Execute() =>
        CancellationToken.IsCancellationRequested ? Task.CompletedTask : boardViewController.PlayDeselectScenarios();
}

/// <summary>Says on the info line what is selected.</summary>
public sealed class UpdateElementInfoCommand(
    ILogger logger, ICommandsRegistry commandsRegistry, CancellationToken cancellationToken,
    MergeGameBoardViewController boardViewController, MergeGameElementInfoData? elementInfoData) : MergeGameBaseCommand(logger, commandsRegistry, cancellationToken)
{
    public override Task Execute()
    {
        // A board without an info line is a normal case and ends quietly, without the error logged
        // below.
        if (CancellationToken.IsCancellationRequested || !boardViewController.HasItemSelectionInfo)
            return Task.CompletedTask;

        // The order of the cases matters. Missing data and data without an entity both reset the
        // text, and a cell is recognised before localization is looked at, so a cell never shows a
        // localization key of its own. An entity that is neither a cell nor localized leaves the
        // old text standing and logs an error.
        if (elementInfoData?.Entity is not { } entity)
            boardViewController.ResetInfoText();
        else if (entity.isCell)
            boardViewController.CreateNewInfoText(boardViewController.EngineId, "", elementInfoData);
        else if (entity.hasLocalization)
            boardViewController.CreateNewInfoText(boardViewController.EngineId, entity.localization.Key, elementInfoData);
        else
            Logger.Error("Could not update element info.", MergeGameEngineConst.Tag);
        return Task.CompletedTask;
    }
}
