/*
 * Runs the daily level from its board to its win. GetBoard saves the selected day and announces
 * the start; Settle marks that day as complete, queues its gifts, sends the signals and returns
 * the win screen with its arguments. What a win brings beyond the day's own gift depends on how
 * the count of completed days changes within Settle.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>The level of a day: it has a board of its own, and a win counts for the calendar.</summary>
public sealed class QuestLevelMode(IDailyPuzzleController calendar, LevelBoards boards, IGiftManager gifts) : ILevelMode
{
    public GameState GameState => GameState.DAILYQUEST;

    public VedevIvuveLevelLayout GetBoard()
    {
        BlueHeartsSystemData.SaveLastDay(calendar.CurrentSelectedDay);
        // DailyPuzzleMetricsService counts this text as the status of a level flow, so each call
        // of GetBoard counts as a start. Settle sends "completed".
        SignalBus.Get<DailyPuzzleLevelFlowSignal>().Invoke("start");
        return boards.GetCurrent(GameState);
    }

    public (string Screen, ScreenArguments Arguments) Settle()
    {
        var day = calendar.CurrentSelectedDay;
        var quest = calendar.GetQuest(day);
        // The count has to be read before the day is marked as complete, as the missions are
        // judged by the difference.
        var before = calendar.GetCompletedDays(day);
        QuestData.CompleteDailyChallenge(day);
        var done = calendar.GetCompletedDays(day);
        var missions = calendar.GetMissions(day);
        // With 4 days before and 5 after, a target of 5 is reached now, but one of 4 was reached
        // earlier. If the count stays the same the list is empty, so no mission pays twice.
        var reached = missions.Where(mission => before < mission.TargetPoint && mission.TargetPoint <= done).ToList();

        gifts.QueueGiftData(quest.giftData!, InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.Dailyquest));
        foreach (var gift in reached.SelectMany(mission => mission.Gifts))
        {
            var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.DailyQuestMissionComplete);
            payload.AddExtraInfoStreaming("game_state", nameof(GameState.DAILYQUEST));
            gifts.QueueGiftData(gift, payload);
        }

        LevelHistoryData.SetLevelStateOfLastLevelHistory(LevelState.LevelWon);
        LevelHistoryData.OnLevelWin();
        SignalBus.Get<DailyPuzzleLevelFlowSignal>().Invoke("completed");
        foreach (var mission in reached)
            SignalBus.Get<DailyPuzzleMissionCompleteSignal>().Invoke(mission);
        // Without the comparison, winning a day again in a full month would announce the month
        // once more.
        if (before < done && calendar.IsMonthCompleted(day))
            SignalBus.Get<DailyPuzzleMonthCompletedSignal>().Invoke();
        SignalBus.Get<LevelAttemptOverSignal>().Invoke();

        // The milestone that this day has reached, or the one that it came closer to.
        var shown = reached.LastOrDefault() ?? missions.FirstOrDefault(mission => mission.TargetPoint > done) ?? missions[^1];
        return (DailyQuestWinScreen.Name, new DailyQuestScreenArguments(quest)
        {
            Mission = shown, CompletedDays = done, Gifts = [.. reached.SelectMany(mission => mission.Gifts)], Win = true,
        });
    }
}
