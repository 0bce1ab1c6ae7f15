/*
 * Passes selection changes on to the selector frame and the info line, and puts warning and
 * board-full notices on the item at a position. The frame belongs to the board view, so while
 * there is no view its calls do nothing and hand back completed tasks. The cell's lock type
 * decides which scenario plays.
 */
using Oravine.Game.Events.Merge.Model;

namespace Oravine.Game.Events.Merge.View;

/// <content>The frame around the selected cell, the notices on cells, and the info line.</content>
public sealed partial class MergeGameBoardViewController
{
    public bool HasItemSelectionInfo => itemSelectionInfoController != null;

    public void MoveBoardSelectorToPosition(Element selectorHolder) => _boardView?.GetBoardSelectorView()?.SetPosition(selectorHolder);

    /// <summary>
    /// A missing lock component counts as not free, so the caller gets a completed task and can
    /// await it all the same.
    /// </summary>
    public Task PlaySelectUnlockedScenarios(LockComponent? lockComponent) => lockComponent?.Type == CellType.Free
        ? _boardView?.GetBoardSelectorView()?.PlaySelectUnlockedScenario() ?? Task.CompletedTask
        : Task.CompletedTask;

    /// <summary>What is chained up also says so.</summary>
    public async Task PlaySelectLockedScenarios(BoardElementPosition position, LockComponent lockComponent)
    {
        if (lockComponent.Type == CellType.Free)
            return;
        if (_boardView?.GetBoardSelectorView() is { } selector)
            await selector.PlaySelectLockedScenario();
        // The item is looked up after the frame's scenario has ended, so one that has left the
        // cell meanwhile gets no warning. Other types that aren't free show the frame alone.
        if (lockComponent.Type == CellType.Locked && TryGetBoardElement(position, out var element))
            element.CellView?.ItemNotificationController?.CreateNewNotification(InfoScenarioType.Warning);
    }

    public void PlayBoardFullScenarios(BoardElementPosition position, LockComponent? lockComponent)
    {
        if (lockComponent?.Type == CellType.Free && TryGetBoardElement(position, out var element))
            element.CellView?.ItemNotificationController?.CreateNewNotification(InfoScenarioType.BoardFull);
    }

    public Task PlayDeselectScenarios() => _boardView?.GetBoardSelectorView()?.PlayDeselectScenario() ?? Task.CompletedTask;

    public void ResetInfoText() => itemSelectionInfoController?.SetDefaultText();

    public void CreateNewInfoText(string? eventId, string? nameLocalizationKey, MergeGameElementInfoData data) =>
        itemSelectionInfoController?.CreateNewInfoText(eventId, nameLocalizationKey, data);
}
