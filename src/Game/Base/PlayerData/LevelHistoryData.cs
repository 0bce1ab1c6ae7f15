using Oravine.Game.Base.Common;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Base.PlayerData;

public sealed class LevelHistoryDataModel : DataModel
{
    /// <summary>The newest first.</summary>
    public List<LevelHistory> levelHistories = [];

    /// <summary>The seconds that won attempts took, all together.</summary>
    public int totalDurationsOfTheLevelsThatPlayerWin;
}

/// <summary>One attempt at a level.</summary>
public sealed class LevelHistory
{
    public LevelState levelState = LevelState.InLevel;
    public GameState gameState;
    public DateTime startDateTime;

    /// <summary>The player's progress when it began.</summary>
    public int progress;
}

/// <summary>Somebody took their time over the first levels and stayed.</summary>
public sealed class PlayerLikesHardcoreSignal : Signal;

/// <summary>
/// The latest attempts. What the newest one says decides whether a level that was left, lost or cut off by the
/// program's end has still to cost a life.
/// </summary>
public sealed class LevelHistoryData : CloudSavedData<LevelHistoryDataModel, LevelHistoryData>
{
    private const int Kept = 11;
    private const int HardcoreProgress = 9;
    private const int HardcoreSeconds = 650;

    public static void AddToLevelHistory(LevelEntranceDetails levelEntranceDetails)
    {
        var histories = Model.levelHistories;
        if (histories.Count >= Kept)
            histories.RemoveRange(Kept - 1, histories.Count - Kept + 1);
        histories.Insert(0, new LevelHistory
        {
            gameState = levelEntranceDetails.gameState,
            startDateTime = Stage.Clock.LocalNow,
            progress = PlayerData.Progress,
        });
        SaveData();
    }

    /// <summary>Adds the time of the attempt that was just won.</summary>
    public static void OnLevelWin()
    {
        if (Model.levelHistories is not [var attempt, ..])
            return;

        var seconds = Instants.WholeSecondsSince(attempt.startDateTime);
        if (seconds <= 0)
            return;

        Model.totalDurationsOfTheLevelsThatPlayerWin = (int)Math.Min(int.MaxValue, (long)Model.totalDurationsOfTheLevelsThatPlayerWin + seconds);
        SaveData();
        if (attempt is { progress: HardcoreProgress, gameState: GameState.NORMALSEQUENCE } && Model.totalDurationsOfTheLevelsThatPlayerWin > HardcoreSeconds)
            SignalBus.Get<PlayerLikesHardcoreSignal>().Invoke();
    }

    public static void SetLevelStateOfLastLevelHistory(LevelState levelState)
    {
        GetLastLevelHistory().levelState = levelState;
        SaveData();
    }

    /// <summary>The newest attempt. With no attempts it reads as a win, so that no life is taken.</summary>
    public static LevelHistory GetLastLevelHistory() => Model.levelHistories is [var newest, ..]
        ? newest
        : new LevelHistory { levelState = LevelState.LevelWon, gameState = GameState.NORMALSEQUENCE, startDateTime = Stage.Clock.LocalNow };
}
