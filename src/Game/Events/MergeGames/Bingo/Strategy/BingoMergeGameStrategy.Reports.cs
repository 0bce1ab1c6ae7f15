/*
 * Fills the payloads of analytics events and keeps the progress those events depend on. Both Add
 * methods lay the common fields under what the caller has already written and do nothing before
 * the game has started. The two milestone methods change the state in memory first and then call
 * TryStore, which takes the change back if the write throws.
 */
using Oravine.Game.Events.MergeGames.Bingo.Reports;
using Oravine.Game.Events.MiniGames;

namespace Oravine.Game.Events.MergeGames.Bingo.Strategy;

/// <content>What the reports of the event say of this game.</content>
public sealed partial class BingoMergeGameStrategy
{
    private List<MiniGameStageConfig>? Stages => _liveOpData.Config?.GeneralSettings?.Stages;

    public void AddMiniGameAnalytics(Dictionary<string, object?> miniGameData, string eventName)
    {
        if (!_isInitialized)
            return;
        if (eventName != MiniGameConst.EarnedEventName)
        {
            _analyticsController!.AddMiniGameAnalytics(miniGameData, eventName);
            return;
        }

        var common = GetCommonAnalytics(eventName);
        // Taken out so that the earned event does not get them from here; if the caller has set
        // them, its values stay.
        common.Remove("type");
        common.Remove("group_type");
        AddMissing(miniGameData, common);
    }

    /// <summary>For the pop-up that pays what is owed.</summary>
    public void AddUnclaimedPopupAnalytics(Dictionary<string, object?>? payload)
    {
        if (payload == null || !_isInitialized)
            return;
        // Common fields only fill gaps, whereas the three below replace whatever stands under
        // their keys, so they come last.
        AddMissing(payload, GetCommonAnalytics(""));
        payload["type"] = MiniGameConst.BingoMergeAnalyticsType;
        payload["sub_type"] = MiniGameConst.BingoMergeAnalyticsSubtype;
        payload["liveops_event_name"] = BingoAnalyticsController.LiveOpsEventName;
    }

    /// <summary>True once for each event, when its first card begins.</summary>
    internal bool TryMarkInitialMilestoneStarted()
    {
        // True only while the first card is untouched. If storing fails the flag is cleared again,
        // and a later call can try once more.
        if (_stateData is not { InitialMilestoneReported: false, LevelIndex: 0, IsCompleted: false, FilledCellIds: null or { Count: 0 } } state)
            return false;
        state.InitialMilestoneReported = true;
        return TryStore("milestone start", () => state.InitialMilestoneReported = false);
    }

    internal void RecordAcceptedEnergySpend(int amount)
    {
        var state = _stateData!;
        var before = state.MilestoneEnergySpent;
        state.MilestoneEnergySpent += amount;
        TryStore("milestone energy", () => state.MilestoneEnergySpent = before);
    }

    private static void AddMissing(Dictionary<string, object?> target, Dictionary<string, object?> fields)
    {
        foreach (var (key, value) in fields)
            target.TryAdd(key, value);
    }

    private bool TryStore(string what, Action undo)
    {
        try
        {
            // Writes the state with the snapshot it last held and asks the engine for no new one.
            _balanceData.SetMiniGameState(_eventId, Json.Write(_stateData));
            return true;
        }
        catch (Exception e)
        {
            undo();
            return Fail($"Failed to save Bingo {what}: {e}");
        }
    }

    private Dictionary<string, object?> GetCommonAnalytics(string eventName)
    {
        var fields = MiniGameUtils.GetLiveOpsAnalytics(_liveOpData, _timeProvider.ServerTimeInMilliseconds);
        fields["total_missions_count"] = Stages?.Count;
        fields["current_points_in_mission"] = _balanceData.GetState(_eventId)?.Points;
        // The index is held at the last stage and then counted from 1: with 3 stages, index 3
        // becomes 2 and is reported as 3. Without a list of stages the result is 1 for any index
        // from 0 up.
        fields["current_mission_index"] = Math.Min(_progressionController.StageIndex, (Stages?.Count ?? 1) - 1) + 1;
        fields["unclaimed_mission_count"] = _progressionController.UnclaimedRewards;
        fields["unclaimed_mission_items"] = string.Join('_', _progressionController.UnclaimedStageIndexes);
        _analyticsController!.AddMiniGameAnalytics(fields, eventName);
        return fields;
    }
}
