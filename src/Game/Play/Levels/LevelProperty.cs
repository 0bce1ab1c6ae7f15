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
