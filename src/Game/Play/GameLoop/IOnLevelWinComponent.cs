using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Play.GameLoop;

/// <summary>How a win moves the player on.</summary>
public interface IOnLevelWinComponent
{
    string GetNameOfWinScreen();

    void IncreaseProgress();

    int GetCrownToGive(bool afterIncrement);
}

/// <summary>To the next level, or to the next round.</summary>
public class DefaultOnLevelWinComponent(ILevelRecoveryModeStateProvider recovery, ILeagueLevelWins league) : IOnLevelWinComponent
{
    public virtual string GetNameOfWinScreen() => WinScreen.Name;

    public void IncreaseProgress()
    {
        // A restored round of a league that the player has left since is no level of the road.
        if (!recovery.IsSnapshotFromExpiredEgt)
        {
            league.NoteGemReward();
            if (PlayerData.Round < 0)
                PlayerData.Progress++;
            else
                PlayerData.Round++;
        }

        SignalBus.Get<ProgressIncreasedSignal>().Invoke();
        league.TryAddNewBlockToPreviousAndCurrentBlocks();
    }

    public int GetCrownToGive(bool afterIncrement) => 0;
}
