using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.Levels;

/// <summary>Knows which boards the player's next attempt needs, and whether they can be played.</summary>
public interface ILevelService
{
    /// <summary>Empty when the backend has named none.</summary>
    List<int> GetBoardIdsForCurrentAttempt(GameState gameState, IQiroMasterProgressService? league);

    /// <summary>The first board that fails decides. The second flag says that it is there but can't be played.</summary>
    (bool Valid, bool CompatibilityPopupOpened, int BoardId, string Cause) AreBoardsValidForNextAttempt(GameState gameState, IQiroMasterProgressService? league);

    /// <summary>Gets the boards of the present level and so many more ready. False when one of them can't be played.</summary>
    Task<bool> DownloadLevelsForFutureAttemptsAsync(int normalAttempts, int qiroMastersAttempts);
}

/// <summary>The level that is about to start keeps its boards, whatever list the backend sends meanwhile.</summary>
public sealed class LevelProgressSaveCurrentLevelSignal : Signal;

/// <summary>The present level follows the backend's list again.</summary>
public sealed class LevelProgressClearCurrentLevelSignal : Signal;
