using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Events.DailyPuzzle;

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

/// <param name="Date">The day or month that it was about.</param>
public sealed record DailyScreenClickPayload(DailyPuzzleViewClickType ClickType, DateTime Date);

/// <summary>Something was pressed on the page of daily puzzles.</summary>
public sealed class DailyPuzzleScreenClickSignal : Signal<DailyScreenClickPayload>;

internal static class DailyPuzzleClicks
{
    /// <param name="date">If it is not about the chosen day.</param>
    public static void Report(DailyPuzzleViewClickType type, DateTime? date = null) =>
        SignalBus.Get<DailyPuzzleScreenClickSignal>().Invoke(new(type, date ?? ServiceLocator.Get<IDailyPuzzleController>()!.CurrentSelectedDay));
}

/// <summary>The pop-up before another try at a day has opened.</summary>
public sealed class DailyPuzzleRetryScreenOpenedSignal : Signal;

/// <summary>Something was pressed on the pop-up before a level.</summary>
public sealed class DailyPuzzleRetryScreenClickSignal : Signal<DailyScreenClickPayload>;
