using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.DailyPuzzle;
using Oravine.Game.Play.Levels.Recovery;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Play.Levels.Attempts;

/// <summary>Times an attempt, and hands its beginning and its end to the tracking.</summary>
public interface ILevelAttemptController
{
    /// <summary>The level stands: opens its attempt.</summary>
    void StartAttempt();

    void SendAttemptSucceedLevel(int score);

    /// <summary>Does nothing for a level that never came to stand.</summary>
    void SendAttemptGivenUp();
}

public sealed class LevelAttemptController(
    ILevelAttemptTrackingService tracking,
    ITimeProvider time,
    BoardClock board,
    IGameStateManager gameState,
    IPlayerState player,
    IConfigDefaultsService configDefaults,
    ILevelRecoveryModeStateProvider recovery,
    Lazy<IDailyPuzzleController> dailyPuzzle) : ILevelAttemptController, ILevelRecoveryStateCustomData, ITickable
{
    private long _attemptStartTime;
    private float _timeSinceLevelStart;
    private bool _isRunning;

    public string LevelRecoveryDomain => "LevelUpdate";

    public JToken? Serialize() => JObject.FromObject(new PlayedTime(_timeSinceLevelStart));

    public void StartAttempt()
    {
        var played = recovery.TryLoadGameStateData<PlayedTime>(LevelRecoveryDomain, out var saved) ? saved.TimeSinceLevelStart : 0;
        (_attemptStartTime, _timeSinceLevelStart, _isRunning) = (time.ServerTimeInMilliseconds, played, true);
        if (gameState.GameState == GameState.DAILYQUEST)
            tracking.CurrentDailyPuzzleDay = dailyPuzzle.Value.CurrentSelectedDay.Day;
        tracking.AttemptStarted(ProgressionLevelStrategy.Of(gameState.GameState, player));
    }

    public void SendAttemptSucceedLevel(int score)
    {
        _isRunning = false;
        var metadata = new JObject
        {
            ["attemptStart"] = _attemptStartTime,
            ["attemptEnd"] = time.ServerTimeInMilliseconds,
            ["attemptDurationSec"] = _timeSinceLevelStart,
            ["features"] = new JObject(),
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

    // Time under a pop-up or in a lesson is not play.
    public void Tick()
    {
        if (_isRunning && !board.Movement.IsPaused)
            _timeSinceLevelStart += Stage.Clock.Delta;
    }

    private sealed record PlayedTime(float TimeSinceLevelStart);
}
