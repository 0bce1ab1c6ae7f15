using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>Pays for a won day, and for the milestones of the calendar that it reaches.</summary>
public sealed class DailyWinRewards(IDailyPuzzleController calendar, IGiftManager gifts)
{
    public DailyQuestScreenArguments Settle()
    {
        var day = calendar.CurrentSelectedDay;
        var quest = calendar.GetQuest(day);
        var before = calendar.GetCompletedDays(day);
        QuestData.CompleteDailyChallenge(day);
        var done = calendar.GetCompletedDays(day);
        var missions = calendar.GetMissions(day);
        var reached = missions.Where(mission => before < mission.TargetPoint && mission.TargetPoint <= done).ToList();

        gifts.QueueGiftData(quest.giftData!, InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.Dailyquest));
        foreach (var gift in reached.SelectMany(mission => mission.Gifts))
        {
            var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.DailyQuestMissionComplete);
            payload.AddExtraInfoStreaming("game_state", nameof(GameState.DAILYQUEST));
            gifts.QueueGiftData(gift, payload);
        }

        SignalBus.Get<DailyPuzzleLevelFlowSignal>().Invoke("completed");
        foreach (var mission in reached)
            SignalBus.Get<DailyPuzzleMissionCompleteSignal>().Invoke(mission);
        if (before < done && calendar.IsMonthCompleted(day))
            SignalBus.Get<DailyPuzzleMonthCompletedSignal>().Invoke();

        // The milestone that this day has reached, or the one that it came closer to.
        var shown = reached.LastOrDefault() ?? missions.FirstOrDefault(mission => mission.TargetPoint > done) ?? missions[^1];
        return new(quest)
        {
            Mission = shown, CompletedDays = done, Gifts = [.. reached.SelectMany(mission => mission.Gifts)], Win = true,
        };
    }
}
