using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.MergeGames.Bingo.Data;

namespace Oravine.Game.Events.MergeGames.Bingo.Rules;

/// <content>Puts an item into a cell. Item, cell and rewards are stored together, or nothing has happened.</content>
public sealed partial class BingoBoardController
{
    /// <param name="selectedItem">None takes any item that fits.</param>
    public bool TrySubmit(string cellId, MergeGameEntity? selectedItem = null)
    {
        if (_submitting || _state.IsCompleted || _engine == null || _save == null || string.IsNullOrEmpty(_eventId) || IsFilled(cellId)
            || FindCell(cellId) is not { } cell || GetMatchingItem(cell, selectedItem) is not { hasId: true } item)
            return false;

        var level = CurrentLevel;
        var filledCells = _state.FilledCellIds ??= [];
        var pending = _state.PendingRewards;
        var cellRewardId = BingoRewardIds.ForCell(_eventId, level, cell);
        if (pending.ContainsKey(cellRewardId))
            return false;

        var (position, itemId) = (item.position.Position, item.itemId.Id!);
        List<string> filled = [.. filledCells, cellId];
        var patterns = GetNewPatterns(level, cell, filled);
        List<(string Id, GenericRewardsData? Rewards)> earned =
            [(cellRewardId, cell.Rewards), .. patterns.Select(pattern => (BingoRewardIds.ForPattern(_eventId, level, pattern.Suffix), pattern.Rewards))];
        var shown = CopyAll(earned.Select(reward => reward.Rewards));

        var completesBoard = level.Cells.TrueForAll(known => filled.Contains(known.CellId));
        var isFinal = completesBoard && _state.LevelIndex == LevelCount - 1;
        if (completesBoard && !pending.ContainsKey(BoardRewardId(level)))
            earned.Add((BoardRewardId(level), level.BoardRewards));

        var before = (_state.LevelIndex, _state.Shapshot, _state.IsCompleted, _state.MilestoneEnergySpent, Filled: filledCells.ToArray());
        _submitting = true;
        filledCells.Add(cellId);
        earned.ForEach(reward => pending.Add(reward.Id, reward.Rewards));
        if (completesBoard)
            AdvanceLevel(isFinal);
        if (!TryConsume(item.id.Id))
        {
            (_state.LevelIndex, _state.Shapshot, _state.IsCompleted, _state.MilestoneEnergySpent, _) = before;
            filledCells.Clear();
            filledCells.AddRange(before.Filled);
            earned.ForEach(reward => pending.Remove(reward.Id));
            _submitting = false;
            Changed?.Invoke();
            return false;
        }

        List<string[]> completed = patterns.ConvertAll(pattern => pattern.CellIds);
        if (completesBoard)
            completed.Add([.. level.Cells.OrderBy(known => known.Index).Select(known => known.CellId)]);
        try
        {
            SubmissionSucceeded?.Invoke(new(
                level, cell, itemId, patterns.ConvertAll(pattern => (pattern.Suffix, pattern.Rewards)), completesBoard, isFinal, filled, before.LevelIndex, before.MilestoneEnergySpent));
            CellSubmitted?.Invoke(cellId);
            if (completesBoard)
                BoardCompleted?.Invoke(level.LevelId, isFinal);
            _submitting = false;
            SubmissionVisualsReady?.Invoke(new(level, cellId, completed, position, shown));
        }
        finally
        {
            // It is done and stored, whatever a listener made of it.
            _submitting = false;
            Changed?.Invoke();
        }

        return true;
    }

    /// <summary>Submits the item if there is just one cell for it.</summary>
    public bool TrySubmitUniqueItem(MergeGameEntity? item) =>
        item != null && !_submitting && !_state.IsCompleted && OpenCells.Where(cell => GetMatchingItem(cell, item) != null).Take(2).ToList() is [var only] && TrySubmit(only.CellId, item);

    private static GenericRewardsData CopyAll(IEnumerable<GenericRewardsData?> bundles) => new([.. RewardsUtil.ExtractGenericRewardData(bundles).Select(reward => reward.DeepCopy())]);

    /// <summary>The last card stays as it is, full.</summary>
    private void AdvanceLevel(bool finalBoard)
    {
        if (finalBoard)
        {
            _state.IsCompleted = true;
            return;
        }

        _state.LevelIndex++;
        _state.FilledCellIds!.Clear();
        _state.MilestoneEnergySpent = 0;
    }

    private List<BingoPattern> GetNewPatterns(BingoBoardLevelConfigData level, BingoCellConfigData submitted, List<string> filled) =>
    [
        .. GetPatterns(level, submitted).Where(pattern =>
            Array.TrueForAll(pattern.CellIds, filled.Contains) && !_state.PendingRewards.ContainsKey(BingoRewardIds.ForPattern(_eventId, level, pattern.Suffix))),
    ];

    private bool TryConsume(int entityId)
    {
        try
        {
            return _engine!.TryConsumeItem(entityId, _save!);
        }
        catch (Exception)
        {
            // The save has told what is wrong; the caller undoes it all.
            return false;
        }
    }
}
