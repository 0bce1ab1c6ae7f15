using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Analytics.GameStats;

/// <summary>The places in a stat at which features add values of their own.</summary>
public enum GameStatsGroup
{
    /// <summary>"winStreak".</summary>
    WinStreak,

    /// <summary>"LastQiroBlockId".</summary>
    LeagueUser,

    /// <summary>The league's present block, which only the record of a purchase tells.</summary>
    LeagueBlock,

    /// <summary>"Round_Progress".</summary>
    RoundProgress,

    /// <summary>How often boosters were used in the running level.</summary>
    BoosterUsage,
}

/// <summary>A feature's share of the game stats. It is asked for every group.</summary>
public interface IGameStatsSource
{
    void AddStat(GameStatsGroup group, Dictionary<string, object?> dictionary);
}

/// <summary>Names the boards of one kind of level.</summary>
public interface IBoardIdsSource
{
    GameState GameState { get; }

    /// <summary>The boards of the level that runs or is next, joined by "-".</summary>
    string? GetBoardIds();
}

/// <summary>The golden tiles of the running level.</summary>
public interface IGoldenTileCounts
{
    bool IsGoldenTileQuestActive { get; }

    int CollectedGoldenTileCount { get; }

    int InLevelGoldenTileCount { get; }
}
