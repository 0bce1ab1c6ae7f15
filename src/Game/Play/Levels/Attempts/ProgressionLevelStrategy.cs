using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.Levels.Attempts;

/// <summary>Says which run of levels an attempt belongs to, and the player's place in it.</summary>
public interface IProgressionLevelStrategy
{
    GameState GameState { get; }

    string GetProgressionType();

    int GetProgressionLevel();
}

/// <summary>Chooses the strategy of an attempt.</summary>
public static class ProgressionLevelStrategy
{
    public static IProgressionLevelStrategy Of(GameState gameState, IPlayerState player) =>
        gameState == GameState.DAILYQUEST ? new DailyPuzzleProgressionStrategy()
        : player.IsInEgt ? new QiroMasterProgressionLevelStrategy()
        : new RegularProgressionLevelStrategy();
}

/// <summary>The levels of the road.</summary>
public sealed class RegularProgressionLevelStrategy : IProgressionLevelStrategy
{
    public GameState GameState => GameState.NORMALSEQUENCE;

    public string GetProgressionType() => "regular";

    public int GetProgressionLevel() => PlayerData.Progress;
}

/// <summary>The rounds of the league.</summary>
public sealed class QiroMasterProgressionLevelStrategy : IProgressionLevelStrategy
{
    public GameState GameState => GameState.NORMALSEQUENCE;

    public string GetProgressionType() => "qiromaster";

    public int GetProgressionLevel() => PlayerData.Round;
}

/// <summary>The daily puzzles, which tell the player's place on the road.</summary>
public sealed class DailyPuzzleProgressionStrategy : IProgressionLevelStrategy
{
    public GameState GameState => GameState.DAILYQUEST;

    public string GetProgressionType() => "dailypuzzle";

    public int GetProgressionLevel() => PlayerData.Progress;
}
