using Oravine.Game.Base.Common;
using Oravine.Game.Events.StreakQuest;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Play.GameLoop.GoldenTile;

/// <summary>What a won level brings for the golden tile quest: points for the streak, and the tiles that were collected.</summary>
public sealed class GoldenTileWins(
    GoldenTileServiceProxy quest, GoldenTileQuestController collected, ILevelDifficultyService difficulty, IPlayerState player)
{
    /// <summary>Counts the win before the progress moves on, and notes for the win screen what it has changed.</summary>
    public void RegisterStreakQuestWin(WinScreenArguments win)
    {
        if (!quest.IsStreakQuestActive())
            return;
        var previousIndex = quest.GetStreakQuestMultiplierIndex();
        if (!quest.RegisterStreakQuestWin(player.Progress + Math.Max(player.Round, 0), difficulty.GetLevelDifficultyForProgress(), out var earned))
            return;

        (win.HasStreakQuestProgress, win.StreakQuestEarned) = (earned > 0, earned);
        (win.StreakQuestPreviousIndex, win.StreakQuestNextIndex) = (previousIndex, quest.GetStreakQuestMultiplierIndex());
        (win.StreakQuestNextMultiplier, win.StreakQuestMultipliers) = (quest.GetStreakQuestMultiplier(), [.. quest.GetStreakQuestMultipliers()]);
        (win.StreakQuestEventId, win.StreakQuestWinStreak) = (quest.GenerateEventId(), quest.GetStreakQuestWinStreak());
        win.StreakQuestMissionIndex = quest.GetCurrentGoldenTileQuestStepIndex();
    }

    /// <summary>Pays the tiles collected so far. The last bullets may collect more, so a win asks again when they have landed.</summary>
    public void PayCollectedTiles(WinScreenArguments win)
    {
        var count = collected.CollectedGoldenTileCount;
        collected.ClearCollectedGoldenTiles();
        if (count == 0)
            return;
        win.CollectedGoldenTileCount += count;
        new GoldenTilePointsGrantedStatCommand(quest, count).Execute();
        new GoldenTournamentTileReward(count, win.Multiplier).Apply();
    }

    public void ResetStreakQuestMultiplier() => quest.ResetStreakQuestMultiplier();
}
