using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.ClientConfiguration;

namespace Oravine.Game.Play.Levels;

/// <summary>A level as content names it: its boards and how long it may take.</summary>
public sealed class LevelModel
{
    public BoardModel[] boardModels = [];

    /// <summary>Seconds.</summary>
    public int duration;

    public static LevelModel Of(DailyLevelModel daily) => new() { boardModels = [.. daily.BoardModels.Select(BoardModel.Of)], duration = daily.Duration };
}

public sealed class BoardModel
{
    public int id;

    /// <summary>The difficulty.</summary>
    public int dif;

    public string? assetRef;

    public static BoardModel Of(DailyBoardModel daily) => new() { id = LevelIdParser.Parse(daily.Id), dif = daily.Difficulty, assetRef = daily.AssetPath };
}

/// <summary>A level as it is about to be played.</summary>
public sealed class LevelProperty
{
    public const int MinUniqTile = 4;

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

    public LevelProperty(UniqTileCountLevelModel level, bool isDailyQuiz, int tryCount)
        : this([.. level.UniqTileBoardModels.Select(board => new BoardProperty { id = board.Id, uniqTileCount = board.UniqTileCount })], tryCount, level.Duration, isDailyQuiz) =>
        IsBonusLevel = level.IsBonusLevel;

    public bool UniqTileAdjusted { get; private set; }

    /// <summary>Names the level in analytics: "12-7-30".</summary>
    public string GetLevelId() => string.Join('-', boardProperties.Select(board => board.id));

    public int GetMaxUniqTileOnLevel() => boardProperties.Select(board => board.uniqTileCount).DefaultIfEmpty().Max();

    public override string ToString() => string.Concat(boardProperties.Select(board =>
        $"boardLayoutId : {board.id}   difficulty : {board.difficulty}      uniqTileCount : {board.uniqTileCount}   "));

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

        Log.Info($"Dlb adjust uniq tile {string.Join('-', splits)}", LogTag);
        UniqTileAdjusted = true;
        foreach (var (board, count) in boardProperties.Zip(splits))
        {
            if (count >= MinUniqTile)
                board.uniqTileCount = count;
            else
                CoreLogger.LogError($"UniqTileCount cannot be less than {MinUniqTile}", LogTag);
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

    public override string ToString() => $"id {id} , difficulty {difficulty} , uniqTileCount {uniqTileCount} , seed {seed}";
}
