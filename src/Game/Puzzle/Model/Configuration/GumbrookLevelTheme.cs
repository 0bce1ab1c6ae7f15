using Oravine.Game.Base.Common;

namespace Oravine.Game.Puzzle.Model.Configuration;

/// <summary>The colours around the board on levels of one difficulty.</summary>
public sealed class GumbrookLevelTheme
{
    public required LevelDifficulty Difficulty { get; init; }

    /// <summary>The theme's name, by which analytics know it.</summary>
    public required string Background { get; init; }

    public required Color SkyTop { get; init; }

    public required Color SkyBottom { get; init; }

    public required Color ConveyorArrows { get; init; }

    /// <summary>The trough in which free boards lie.</summary>
    public required Color SkateboardHolder { get; init; }

    public required Color HolderSlot { get; init; }

    /// <summary>The place that the super booster brings.</summary>
    public required Color SuperBoosterHolderSlot { get; init; }
}
