/*
 * Wins days of the daily puzzle, or opens them again, without any play. DailyPuzzleCheats fills
 * the panel from the controller's current live op, hears its taps, edits the days in that live
 * op's state and has the controller show the result. A day won this way is also reported as an
 * attempt, for which CheatProgressionStrategy plays the part of the level.
 * DailyPuzzleCheatRegistry puts the month of the asset in the place of the backend's list.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Events.DailyPuzzle.Months;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Fetching;
using Oravine.Game.Play.Levels.Attempts;

namespace Oravine.Game.Events.DailyPuzzle.Cheats;

// For those who work on the daily puzzle. The game itself makes none of this.

public sealed class DailyPuzzleCheatsConfig
{
    public bool UseLocalDataOnly { get; set; }
}

/// <summary>An attempt that never was.</summary>
public sealed class CheatProgressionStrategy : IProgressionLevelStrategy
{
    private const int Levels = 1000;

    public GameState GameState => GameState.NORMALSEQUENCE;

    public string GetProgressionType() => "regular";

    /// <summary>
    /// Rolled anew with each call, so two reads for the same attempt can differ.
    /// </summary>
    public int GetProgressionLevel() => Dice.Int(0, Levels);
}

/// <summary>Whatever the backend lists, there is one month: that of the asset.</summary>
public sealed class DailyPuzzleCheatRegistry(
    ILiveOpsService liveOpsService, ILiveOpDataConverter converter, IMetricsReporter metricsReporter, DailyPuzzleDataAsset asset)
    : DailyPuzzleLiveOpRegistry(liveOpsService, converter, metricsReporter)
{
    /// <summary>
    /// The response is not looked at: even an empty one leads to this single entry.
    /// </summary>
    protected override List<DailyPuzzleResponse> ParseResponse(LiveOpsResponse liveOpsResponse) =>
        [new("daily_puzzle_cheat_event_id", "dailyPuzzle", asset.DailyPuzzleLiveOpData)];
}

/// <summary>Wins days without playing them, or opens them again.</summary>
public sealed class DailyPuzzleCheats
{
    private readonly DailyPuzzleController _controller;
    private readonly CheatCalendarView _panel;
    private readonly DailyPuzzleCheatsConfig _config;
    private readonly ILevelAttemptTrackingService _attempts;

    public DailyPuzzleCheats(DailyPuzzleController controller, CheatCalendarView panel, DailyPuzzleCheatsConfig config, ILevelAttemptTrackingService attempts)
    {
        (_controller, _panel, _config, _attempts) = (controller, panel, config, attempts);
        panel.Close();
        panel.CheatDayCompleted += OnDayCompleted;
    }

    public bool UseLocalDataOnly { get => _config.UseLocalDataOnly; set => _config.UseLocalDataOnly = value; }

    public void ShowCalendarCheat()
    {
        if (_controller.CurrentLiveOp is not { } month)
            return;
        // Filled before it is shown, so that the days of an earlier month don't appear.
        _panel.Init(month.StartingMonth, month.Data);
        _panel.Active = true;
    }

    public void UnlockAllDays()
    {
        _controller.OpenAllDays();
        _panel.ResetAllButtons();
    }

    private void OnDayCompleted(int day, bool completed)
    {
        // Without a live op or its state, the tap changes only the button.
        if (_controller.CurrentLiveOp?.Data.State is not { DynamicDataPerEvent: var days })
            return;
        if (!completed)
        {
            days.Remove(day);
        }
        else if (!days.Contains(day))
        {
            // Reached only for a day not yet in the list, so that no day is stored or reported
            // twice.
            days.Add(day);
            // The success below belongs to an attempt, so one is started first. Its times are made
            // up: from 0 to 600, hence 600 seconds.
            _attempts.AttemptStarted(new CheatProgressionStrategy());
            _attempts.AttemptDailyPuzzleSucceedLevel(new JObject { ["attemptStart"] = 0, ["attemptEnd"] = 600, ["attemptDurationSec"] = 600, ["features"] = new JObject() }, day);
        }

        _controller.ShowProgressNow();
    }
}
