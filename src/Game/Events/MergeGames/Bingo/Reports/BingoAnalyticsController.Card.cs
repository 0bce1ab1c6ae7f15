using System.Globalization;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.MergeGames.Bingo.Data;
using Oravine.Game.Events.MergeGames.Bingo.Rules;
using Oravine.Game.Events.MiniGames;
using static Oravine.Game.Events.MergeGames.Reports.MergeBoardReport;

namespace Oravine.Game.Events.MergeGames.Bingo.Reports;

/// <content>Reports the submissions, and describes the card.</content>
public sealed partial class BingoAnalyticsController
{
    private const string RowPatternType = "row";
    private const string ColumnPatternType = "column";
    private const string DiagonalPatternType = "diagonal";
    private const string PatternsCompleted = "patterns_completed_count";
    private const string CellIndex = "cell_index";

    private string? _reportEvent;
    private IReadOnlyDictionary<string, object?>? _reportData;

    /// <summary>Adds what all reports of this game say.</summary>
    public void AddMiniGameAnalytics(Dictionary<string, object?>? data, string eventName)
    {
        if (data == null)
            return;
        data["event_id"] = _eventId;
        if (eventName is not (MiniGameConst.SpentEventName or MiniGameConst.EarnedEventName))
            data["type"] = MiniGameConst.BingoMergeAnalyticsType;
        data["sub_type"] = MiniGameConst.BingoMergeAnalyticsSubtype;
        data["liveops_event_name"] = LiveOpsEventName;
        data["iteration"] = MiniGameUtils.GetIteration(_eventId);
        data["mini_game_inventory"] = _currency.CurrencyAmount;
        data["mini_game_inventory_type"] = _currency.DynamicCurrencyName;

        var board = CreatePayload(Figures);
        data.TryAdd("free_tiles", board.FreeCells);
        data.TryAdd("board_size", board.BoardSize);
        data.TryAdd("locked_tiles", board.LockedCells);
        data.TryAdd("locked_items_tiles", board.LockedElements);
        data.TryAdd("occupied_tiles", board.FreeElements);
        data.TryAdd("producers_amount", board.ProducerAmount);
        data.TryAdd("spawners_amount", board.SpawnersAmount);
        data.TryAdd("reward_items_on_board", GetRewardsOnBoard(Figures));
        AddAnalyticsSnapshot(data, _board.CurrentLevel, _state.FilledCellIds, _state.LevelIndex, _state.MilestoneEnergySpent);
        if (eventName != _reportEvent || _reportData == null)
            return;
        foreach (var (key, value) in _reportData)
            data[key] = value;
    }

    public void WithEventData(string eventName, IReadOnlyDictionary<string, object?>? data, Action report)
    {
        var before = (_reportEvent, _reportData);
        (_reportEvent, _reportData) = (eventName, data);
        try
        {
            report();
        }
        finally
        {
            (_reportEvent, _reportData) = before;
        }
    }

    public void Report(string eventName, Dictionary<string, object?>? additional = null, GenericRewardsData? rewards = null)
    {
        if (!MiniGameUtils.IsEmpty(rewards))
            (additional ??= [])["reward_items"] = Json.Write(RewardsUtil.GetCalculatedRewards(RewardsUtil.GetAggregatedGiftsFromGenericRewards(rewards!)));
        WithEventData(eventName, additional, () => SignalBus.Get<MiniGameReportEventSignal>().Invoke(_eventId, new() { Event = eventName }));
    }

    private static (string Type, int Index) Describe(string suffix)
    {
        if (suffix is BingoBoardController.MainDiagonal or BingoBoardController.AntiDiagonal)
            return (DiagonalPatternType, suffix == BingoBoardController.MainDiagonal ? 1 : 2);
        var number = int.Parse(suffix.AsSpan(suffix.LastIndexOf('_') + 1), CultureInfo.InvariantCulture);
        return (suffix.StartsWith(BingoBoardController.RowPrefix, StringComparison.Ordinal) ? RowPatternType : ColumnPatternType, number);
    }

    /// <summary>Each cell is 1 when it is filled, 2 when the board holds its item, and else 0.</summary>
    private void AddAnalyticsSnapshot(Dictionary<string, object?> target, BingoBoardLevelConfigData level, IReadOnlyCollection<string>? filledCells, int levelIndex, int energySpent)
    {
        HashSet<string> filled = [.. filledCells ?? []];
        HashSet<string> ready = [.. _board.GetReadyItemIds()];
        var statuses = level.Cells.ToDictionary(cell => cell.Index, cell => filled.Contains(cell.CellId) ? 1 : ready.Contains(cell.ItemId) ? 2 : 0);
        var missing = level.Cells.SelectMany(cell => _board.GetPatterns(level, cell)).DistinctBy(pattern => pattern.Suffix)
            .Select(pattern => pattern.CellIds.Count(id => !filled.Contains(id))).ToList();
        target["current_milestone"] = target["bingo_level"] = levelIndex + 1;
        target["total_milestones"] = _board.LevelCount;
        target["bingo_board_size"] = level.Size * level.Size;
        target["bingo_filled_cells"] = statuses.Values.Count(status => status == 1);
        target["bingo_ready_cells"] = statuses.Values.Count(status => status == 2);
        target["bingo_board_status"] = Json.Write(statuses);
        target["cells_to_next_bingo"] = missing.Where(count => count > 0).DefaultIfEmpty().Min();
        target["bingo_patterns_completed"] = missing.Count(count => count == 0);
        target["milestone_energy_spent"] = energySpent;
    }

    private void OnSubmissionSucceeded(SubmissionResult result)
    {
        try
        {
            ReportSubmission(result);
        }
        catch (Exception e)
        {
            _logger.Error($"Failed to report Bingo submission: {e}", MergeChainLiveOpConst.Tag);
        }
    }

    private void ReportSubmission(SubmissionResult result)
    {
        Dictionary<string, object?> snapshot = [];
        AddAnalyticsSnapshot(snapshot, result.Level, result.FilledCellIds, result.LevelIndex, result.EnergySpent);
        if (result.CompletesBoard)
            LastCompletedBoardAnalytics = snapshot;

        Dictionary<string, object?> click = new(snapshot)
        {
            [CellIndex] = result.Cell.Index, ["item_name"] = result.ItemId, ["chain_id"] = Figures.GetChainId(result.ItemId), ["item_level"] = Figures.GetItemLevel(result.ItemId),
            [PatternsCompleted] = result.PatternRewards.Count,
        };
        WithEventData(MiniGameConst.ClickedPopupEventName, click, () => TellClicked(BingoCellSubmitButton));
        foreach (var (suffix, rewards) in result.PatternRewards)
        {
            var (type, index) = Describe(suffix);
            Report(BingoPatternCompletedEvent, new(snapshot)
            {
                ["pattern_type"] = type, ["pattern_index"] = index, [CellIndex] = result.Cell.Index, [PatternsCompleted] = result.PatternRewards.Count,
            }, rewards);
        }

        if (!result.CompletesBoard)
            return;
        Report(MiniGameConst.SpecialEventMilestoneCompleted, new(snapshot), result.Level.BoardRewards);
        if (!result.IsFinal)
            Report(MiniGameConst.SpecialEventMilestoneStarted, rewards: _board.CurrentLevel.BoardRewards);
    }

    private void OnInitialMilestoneStarted()
    {
        if (_strategy.TryMarkInitialMilestoneStarted())
            Report(MiniGameConst.SpecialEventMilestoneStarted, rewards: _board.CurrentLevel.BoardRewards);
    }

    private void OnTutorialStep(string eventName, int step) => Report(eventName, new() { ["step"] = step, ["name"] = $"BingoMergeStep{step}" });
}
