using Oravine.Game.Base.Common;
using Oravine.Game.Events.DailyPuzzle.Months;

namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>The backend has counted won days.</summary>
public sealed class DailyPuzzleStateUpdateSignal : Signal<DailyPuzzleServerStatesData?>;

/// <summary>A month was activated: its event's id.</summary>
public sealed class DailyPuzzleActivatedSignal : Signal<string>;

public sealed class DailyPuzzleActivatedFailedSignal : Signal<string>;

/// <summary>A month is over for good: its event's id.</summary>
public sealed class DailyPuzzleDeactivatedSignal : Signal<string>;

/// <summary>There is no calendar to show, or not all of it: "missing_events" or "missing_month".</summary>
public sealed class DailyPuzzleFaultyDataSignal : Signal<string>;

/// <summary>The steps of a daily level: "start", "fail" or "completed".</summary>
public sealed class DailyPuzzleLevelFlowSignal : Signal<string>;

/// <summary>A milestone is reached. Its rewards are the player's already.</summary>
public sealed class DailyPuzzleMissionCompleteSignal : Signal;

/// <summary>Every day of a month is won.</summary>
public sealed class DailyPuzzleMonthCompletedSignal : Signal;

/// <summary>An attempt at a daily puzzle has cost its ticket.</summary>
public sealed class DailyPuzzleSpentSignal : Signal;

/// <summary>The player has come back to the lobby: the page that is shown.</summary>
public sealed class ReturnToLobbyScreenSignal : Signal<int>;

/// <summary>The player is back from a day that was won: its tick may fly to the milestones.</summary>
public sealed class PlayCompleteLevelScenarioSignal : Signal;

/// <summary>The tick of a won day has arrived.</summary>
public sealed class UpdateDailyPuzzleProgressViewSignal : Signal;

/// <summary>The player sees the page: whether because of a return to the lobby.</summary>
public sealed class OnDailyPuzzleScreenSelectedSignal : Signal<bool>;

/// <summary>The player has left the page.</summary>
public sealed class OnDailyPuzzleScreenDeselectedSignal : Signal;

/// <summary>The page shows a calendar, or another month of it.</summary>
public sealed class DailyPuzzleScreenViewOpenedSignal : Signal;

/// <summary>Another day has begun while the game was open, by the backend's clock or the player's.</summary>
public sealed class DailyPuzzleDayChangedSignal : Signal;

/// <summary>An error of the daily puzzle was shown.</summary>
public sealed class ErrorPopUpViewSignal : Signal;

/// <summary>The pop-up before another try at a day has opened.</summary>
public sealed class DailyPuzzleRetryScreenOpenedSignal : Signal;

/// <summary>Something was pressed on the pop-up before a level.</summary>
public sealed class DailyPuzzleRetryScreenClickSignal : Signal<DailyScreenClickPayload>;

/// <summary>Something was pressed on the page of daily puzzles.</summary>
public sealed class DailyPuzzleScreenClickSignal : Signal<DailyScreenClickPayload>;

/// <summary>What can be pressed around daily puzzles. Analytics knows the names.</summary>
public enum DailyPuzzleViewClickType
{
    Play = 0,
    Chest_1 = 1,
    Chest_2 = 2,
    Chest_3 = 3,
    Chest_4 = 4,
    Chest_5 = 5,
    Skip_cooldown = 6,
    Reduce_cooldown = 7,
    Info = 8,
    Prev_month = 9,
    Next_month = 10,
    Day_clicked = 11,
    Coins = 12,
    X = 13,
}

/// <param name="Date">The day or month that it was about; none for a press that has no date.</param>
public sealed record DailyScreenClickPayload(DailyPuzzleViewClickType ClickType, DateTime Date);

internal static class DailyPuzzleClicks
{
    public static void Report(DailyPuzzleViewClickType type, DateTime date = default) => SignalBus.Get<DailyPuzzleScreenClickSignal>().Invoke(new(type, date));
}
