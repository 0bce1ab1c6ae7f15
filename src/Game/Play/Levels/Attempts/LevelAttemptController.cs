using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.DailyPuzzle;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Levels.Attempts;

/// <summary>A feature's share of what the backend hears of a win.</summary>
public interface ILevelWinPayloadGenerator
{
    string Source { get; }

    /// <summary>None when this win means nothing to the feature.</summary>
    JToken? GeneratePayload();
}

/// <summary>Times an attempt, and hands its beginning and its end to the tracking.</summary>
public interface ILevelAttemptController
{
    /// <summary>The level stands: opens its attempt.</summary>
    void StartAttempt();

    void SaveAttemptStartedTime();

    void SendAttemptSucceedLevel(int score);

    /// <summary>Does nothing for a level that never came to stand.</summary>
    void SendAttemptGivenUp();
}

public sealed class LevelAttemptController(
    ILevelAttemptTrackingService tracking,
    ITimeProvider time,
    ILevelUpdateRunner clock,
    IGameStateManager gameState,
    IPlayerState player,
    IConfigDefaultsService configDefaults,
    IReadOnlyList<ILevelWinPayloadGenerator> features,
    Lazy<IDailyPuzzleController> dailyPuzzle) : ILevelAttemptController
{
    private long _attemptStartTime;
    private bool _isRunning;

    // The level's clock runs only in normal levels.
    private float DurationSeconds => gameState.GameState == GameState.NORMALSEQUENCE
        ? clock.TimeSinceLevelStart
        : (time.ServerTimeInMilliseconds - _attemptStartTime) / 1000f;

    public void SaveAttemptStartedTime() => _attemptStartTime = time.ServerTimeInMilliseconds;

    public void StartAttempt()
    {
        _isRunning = true;
        if (gameState.GameState == GameState.DAILYQUEST)
            tracking.CurrentDailyPuzzleDay = dailyPuzzle.Value.PlayedDay.Day;
        tracking.AttemptStarted(ProgressionLevelStrategy.Of(gameState.GameState, player));
    }

    public void SendAttemptSucceedLevel(int score)
    {
        _isRunning = false;
        var metadata = new JObject
        {
            ["attemptStart"] = _attemptStartTime,
            ["attemptEnd"] = time.ServerTimeInMilliseconds,
            ["attemptDurationSec"] = DurationSeconds,
            ["features"] = CollectFeatures(),
        };
        if (gameState.GameState == GameState.NORMALSEQUENCE)
            tracking.AttemptSucceedLevel(metadata, score);
        else if (gameState.GameState == GameState.DAILYQUEST && configDefaults.GetToggle("new_daily_puzzle", false))
            tracking.AttemptDailyPuzzleSucceedLevel(metadata, tracking.CurrentDailyPuzzleDay);
    }

    public void SendAttemptGivenUp()
    {
        if (!_isRunning)
            return;
        _isRunning = false;
        tracking.AttemptFailedOrCancelLevel(null);
    }

    private JObject CollectFeatures()
    {
        var all = new JObject();
        foreach (var feature in features)
            if (feature.GeneratePayload() is { } payload)
                all[feature.Source] = payload;
        return all;
    }
}
