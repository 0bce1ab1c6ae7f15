using Oravine.Game.Base.Kits.GameItems;

namespace Oravine.Game.Base.Foundation.Sounds;

/// <summary>A piece of music, by the place in the game where it is heard.</summary>
public sealed record MusicDataContainer : GameItem
{
    public const int None = -1;
    public const int Lobby = 0;
    public const int Level = 1;
    public const int DailyPuzzle = 2;

    private const string Table = "Musics";

    /// <summary>The name of the recording.</summary>
    public required string AudioClip { get; init; }

    public static MusicDataContainer? GetMusicDataContainer(int id) => GameItemManager.GetGameItem<MusicDataContainer>(Table, id);
}
