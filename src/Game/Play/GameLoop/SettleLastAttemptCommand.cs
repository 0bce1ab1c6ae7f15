using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Recovery;
using Oravine.Game.Play.Lives;

namespace Oravine.Game.Play.GameLoop;

/// <summary>At the start: settles lives and tickets, and closes an attempt that the program's end cut off and that is not restored.</summary>
public sealed class SettleLastAttemptCommand(
    LifeSystemManager lives, BlueHeartsSystemManager blueHearts, ILevelRecoveryModeStateProvider recovery, AttemptExpenses expenses) : ICommand
{
    public void Execute()
    {
        var last = LevelHistoryData.GetLastLevelHistory();
        lives.CheckIsLastLevelTracked(last);
        blueHearts.UpdatePerkState();
        blueHearts.CheckIsLastLevelTracked(last);
        if (last.levelState != LevelState.InLevel || recovery.IsSnapshotLoaded)
            return;
        LevelHistoryData.SetLevelStateOfLastLevelHistory(LevelState.LevelCancelled);
        if (recovery.LevelRecoveryModeIsActive && last.gameState == GameState.NORMALSEQUENCE)
            expenses.GiveBack();
    }
}
