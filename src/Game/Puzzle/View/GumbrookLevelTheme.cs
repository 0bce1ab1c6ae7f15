using Oravine.Game.Base.Common;

namespace Oravine.Game.Puzzle.View;

/// <summary>The colours around the board on levels of one difficulty.</summary>
public sealed record GumbrookLevelTheme(LevelDifficulty Difficulty, string Background, Color SkyTop, Color SkyBottom)
{
    /// <summary>A sunset for hard levels, dusk for very hard ones, and a night for experts.</summary>
    public static readonly IReadOnlyList<GumbrookLevelTheme> All =
    [
        new(LevelDifficulty.Hard, "sunset", Color.Hex("#FFC58F"), Color.Hex("#F3A0C8")) { ConveyorArrows = Color.Hex("#FFB58F"), HolderSlot = Palette.Cream },
        new(LevelDifficulty.SuperHard, "dusk", Color.Hex("#7C6BD6"), Color.Hex("#F08FA8")) { ConveyorArrows = Color.Hex("#FF9DB0"), HolderSlot = Color.Hex("#FFE3EA") },
        new(LevelDifficulty.Expert, "night", Color.Hex("#2C3C86"), Color.Hex("#7B62C9")) { ConveyorArrows = Color.Hex("#8FD0FF"), HolderSlot = Palette.Mist },
    ];

    public required Color ConveyorArrows { get; init; }

    public required Color HolderSlot { get; init; }
}
