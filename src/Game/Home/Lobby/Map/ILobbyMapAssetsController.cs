namespace Oravine.Game.Home.Lobby.Map;

/// <summary>Why a level has no picture.</summary>
public enum LevelPreviewErrorReason
{
    None = 0,
    DownloadError = 1,
    FileMissing = 2,
    NullResult = 3,
    Exception = 4,
}

/// <summary>Holds the pictures of the coming levels, by their indexes.</summary>
public interface ILobbyMapAssetsController
{
    /// <summary>None while it is not loaded.</summary>
    Sprite? GetSprite(int levelIndex);

    /// <summary>The callback gets the level's picture, or none when it fails. A level has one callback, the latest.</summary>
    void Subscribe(int levelIndex, Action<Sprite?> callback);

    bool IsSpriteLoaded(int levelIndex);

    bool IsLoadingSpriteInProgress(int levelIndex);

    LevelPreviewErrorReason GetErrorReason(int levelIndex);
}
