using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.League;

/// <summary>Where a gem lies on the player's way.</summary>
public enum CellType
{
    Completed = 0,
    Current = 1,
    Next = 2,
    QiroMasters = 3,
    Mocked = 4,
    Empty = 5,
}

/// <summary>How far the player is on the way to a block's gem. Levels count from 1.</summary>
public sealed record CollectableProgressData
{
    public int Id { get; init; }

    public CellType Type { get; init; }

    public int collectableId { get; init; }

    public int startLevel { get; init; }

    public int endLevel { get; init; }

    // What is left of the league.
    public int restingDays { get; init; }

    public int restingHours { get; init; }

    public int restingMinutes { get; init; }

    public int currentProgress { get; init; }

    public int totalProgress { get; init; }

    /// <inheritdoc cref="QiroBlock.isSolid"/>
    public bool isSolid { get; init; }

    public int indexInAllBlocks { get; init; }

    public ChestInfo? chestInfo { get; init; }

    public string GetInfo() => $"Id:{collectableId}, Ratio:{currentProgress}/{totalProgress}";
}
