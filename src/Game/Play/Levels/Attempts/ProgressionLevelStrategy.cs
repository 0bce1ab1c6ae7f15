using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Levels.Attempts;

/// <summary>Says which run of levels an attempt belongs to, and the player's place in it.</summary>
public interface IProgressionLevelStrategy
{
    GameState GameState { get; }

    string GetProgressionType();

    int GetProgressionLevel();
}

/// <summary>The regular levels, the league or the daily puzzles, at the place where the attempt began.</summary>
public sealed record ProgressionLevelStrategy(GameState GameState, string Type, int Level) : IProgressionLevelStrategy
{
    public static ProgressionLevelStrategy Of(GameState gameState, IPlayerState player) => gameState switch
    {
        GameState.DAILYQUEST => new(gameState, "dailypuzzle", player.Progress),
        _ when player.IsInEgt => new(gameState, "qiromaster", player.Round),
        _ => new(gameState, "regular", player.Progress),
    };

    public string GetProgressionType() => Type;

    public int GetProgressionLevel() => Level;
}
