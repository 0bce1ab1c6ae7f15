namespace Oravine.Game.Play.Boosters.PreBoosters;

/// <summary>What the backend sets about jokers.</summary>
public sealed class VedevIvuveJokerPreBoosterConfigData
{
    /// <summary>The bullets of one.</summary>
    public int JokerCapacity { get; init; }
}

/// <summary>The size of a bomb that lies on the board; both 0 when the backend sets none.</summary>
public sealed class VedevIvuveBombPreBoosterConfigData
{
    public int BombGroupWidth { get; init; }

    public int BombGroupHeight { get; init; }
}

/// <summary>Where fireworks wait in the queue, and how much they hit. Rows count from a column's head.</summary>
public sealed record VedevIvuveFireworkPreBoosterConfigData
{
    public int InitialQueueRow { get; init; } = 1;

    /// <summary>The side of the square, in cells.</summary>
    public int ExplosionAreaSize { get; init; } = 3;

    /// <summary>From the third firework of a streak on.</summary>
    public int BubbleStreakDeepRowMin { get; init; } = 3;

    public int BubbleStreakDeepRowMax { get; init; } = 5;
}
