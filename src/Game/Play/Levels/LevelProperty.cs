using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Play.Levels;

/// <summary>A level as content names it: its boards and how long it may take.</summary>
public sealed class LevelModel
{
    public BoardModel[] boardModels = [];

    /// <summary>Seconds.</summary>
    public int duration;
}

public sealed class BoardModel
{
    public int id;

    /// <summary>The difficulty.</summary>
    public int dif;

    public string? assetRef;
}

/// <summary>A level as it is about to be played.</summary>
public sealed class LevelProperty
{
    private const int LeastUniqTiles = 4;
    private const string LogTag = "DLB";

    public BoardProperty[] boardProperties;
    public int tryCount;
    public int duration;
    public bool isDailyQuiz;
    public bool IsBonusLevel;

    public LevelProperty(BoardProperty[] boards, int tryCount, int duration, bool isDailyQuiz)
    {
        boardProperties = boards;
        this.tryCount = tryCount;
        this.duration = duration;
        this.isDailyQuiz = isDailyQuiz;
    }

    public LevelProperty(LevelModel level, bool isDailyQuiz, int tryCount)
        : this([.. level.boardModels.Select(board => new BoardProperty { id = board.id, difficulty = board.dif })], tryCount, level.duration, isDailyQuiz)
    {
    }

    public bool UniqTileAdjusted { get; private set; }

    /// <summary>Takes one count for each board, or none at all.</summary>
    public void AdjustUniqTileCounts(IReadOnlyList<int>? splits)
    {
        if (splits is not { Count: > 0 })
            return;
        if (splits.Count != boardProperties.Length)
        {
            CoreLogger.LogError("DLB splits length different from level splits length", LogTag);
            return;
        }

        UniqTileAdjusted = true;
        foreach (var (board, count) in boardProperties.Zip(splits))
        {
            if (count >= LeastUniqTiles)
                board.uniqTileCount = count;
            else
                CoreLogger.LogError($"UniqTileCount cannot be less than {LeastUniqTiles}", LogTag);
        }
    }

    /// <summary>Boards beyond the last seed keep theirs.</summary>
    public void AdjustSeeds(IReadOnlyList<(string? SeedGroup, int Seed)>? seeds)
    {
        foreach (var (board, chosen) in boardProperties.Zip(seeds ?? []))
            board.dlbSeed = chosen.Seed;
    }
}

/// <summary>One board of a level that is about to be played.</summary>
public sealed class BoardProperty
{
    public int id;
    public int difficulty;
    public int uniqTileCount = 3;
    public int seed;
    public int dlbSeed;
}
