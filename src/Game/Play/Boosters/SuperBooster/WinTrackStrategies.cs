using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.Boosters.SuperBooster;

/// <summary>How a level's result changes the count of wins.</summary>
public interface IWinTrackStrategy
{
    /// <summary>The new count, which the caller stores.</summary>
    int GetAccumulationValue(LevelResultKind levelResultKind);
}

/// <summary>Wins need not be in a row, but a loss empties a charged booster.</summary>
public sealed class NonConsecutiveWinTrackStrategy(Func<SuperBooster> getter) : IWinTrackStrategy
{
    public int GetAccumulationValue(LevelResultKind levelResultKind)
    {
        var booster = getter();
        return levelResultKind switch
        {
            LevelResultKind.Win => Math.Min(booster.LevelWinStreak + 1, booster.LevelsToActivate),
            LevelResultKind.Lose when booster.LevelWinStreak >= booster.LevelsToActivate => 0,
            _ => booster.LevelWinStreak,
        };
    }
}

/// <summary>Only wins in a row count.</summary>
public sealed class ConsecutiveWinTrackStrategy(Func<SuperBooster> getter) : IWinTrackStrategy
{
    public int GetAccumulationValue(LevelResultKind levelResultKind) => levelResultKind switch
    {
        LevelResultKind.Win => getter().LevelWinStreak + 1,
        LevelResultKind.Lose => 0,
        _ => getter().LevelWinStreak,
    };
}
