using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.Levels;

/// <summary>Holds the boards that the player is about to play, and knows whether the next attempt has all that it needs.</summary>
public interface ILevelService
{
    /// <summary>A load has produced a board, sound or not.</summary>
    event Action<IBoardLayoutData>? OnLevelDownloaded;

    /// <summary>The zero date until a day is chosen.</summary>
    DateTime CurrentlySelectedDailyDate { get; }

    /// <summary>How many of the coming boards are on the device, without a gap.</summary>
    int ConsecutiveAvailableLevelsCount { get; }

    /// <summary>A loaded board; its absence is logged. Every caller gets the same one, so nobody may change it.</summary>
    IBoardLayoutData? GetBoard(int id);

    bool TryGetBoard(int id, out IBoardLayoutData? boardLayoutData);

    /// <summary>Gets the boards of the present level and so many more ready. False when one of them can't be played.</summary>
    Task<bool> DownloadLevelsForFutureAttemptsAsync(int normalAttempts, int qiroMastersAttempts);

    bool HasLevelsForNextAttempt(GameState gameState, IQiroMasterProgressService league);

    /// <summary>Empty when the backend has named none.</summary>
    List<int> GetBoardIdsForCurrentAttempt(GameState gameState, IQiroMasterProgressService league);

    /// <summary>The first board that fails decides. The second flag says that it is there but can't be played.</summary>
    (bool Valid, bool CompatibilityPopupOpened, int BoardId, string Cause) AreBoardsValidForNextAttempt(GameState gameState, IQiroMasterProgressService league);

    /// <summary>Ends all fetching ahead of play.</summary>
    void Deinitialize();
}

/// <summary>Reads the text of a board, such as one that was saved with a running level.</summary>
public interface IRecoveryLevelService
{
    /// <summary>Null for a text that is no board at all; a board that can't be played comes back marked.</summary>
    Task<IBoardLayoutData?> GetBoardLayoutData(int levelId, string? levelJsonString, ILogger? logger);
}
