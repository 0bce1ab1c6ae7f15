using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.GameLoop;

/// <summary>The difficulty that events tell of: a level keeps its own to its end, though a win has moved the progress on.</summary>
public interface ILevelDifficultyAnalyticService
{
    LevelDifficulty GetLevelDifficultyForAnalytic();
}

public sealed class LevelDifficultyAnalyticService(ILevelDifficultyService difficulty, IGameStateManager gameState) : ILevelDifficultyAnalyticService, IListener
{
    private LevelDifficulty _cachedLevelDifficulty;

    // Events are sent while the level is built, before it starts.
    public void Listen(Subscriptions signals) =>
        signals.On<GameStateChangedSignal>(Remember).On<LevelPreAttemptSignal>(Remember).On<LevelStartSignal>(Remember);

    public LevelDifficulty GetLevelDifficultyForAnalytic() =>
        gameState.GameState == GameState.NORMALSEQUENCE ? _cachedLevelDifficulty : difficulty.GetLevelDifficultyForProgress();

    private void Remember() => _cachedLevelDifficulty = difficulty.GetLevelDifficultyForProgress();
}

/// <summary>Names difficulties as the level events do.</summary>
public static class LevelDifficultyAnalyticsHelper
{
    public static string ToAnalyticsTag(this LevelDifficulty difficulty) => difficulty switch
    {
        LevelDifficulty.Hard => "hard",
        LevelDifficulty.SuperHard => "superhard",
        LevelDifficulty.EGT => "egt",
        LevelDifficulty.Expert => "expert",
        _ => "regular",
    };
}
