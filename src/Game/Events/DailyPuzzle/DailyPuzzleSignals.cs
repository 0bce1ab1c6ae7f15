using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>A new day has begun while the game was open: the day that it is now.</summary>
public sealed class DailyPuzzleDayChangedSignal : Signal<DateTime>;

/// <summary>The steps of a daily level: "start", "fail" or "completed".</summary>
public sealed class DailyPuzzleLevelFlowSignal : Signal<string>;

/// <summary>The player has come back to the lobby: the page that is shown.</summary>
public sealed class ReturnToLobbyScreenSignal : Signal<int>;

/// <summary>The player is back from a day that was won, and its page may show it: the day.</summary>
public sealed class PlayCompleteLevelScenarioSignal : Signal<DateTime>;

/// <summary>A won day reached a milestone. Its gifts are the player's already.</summary>
public sealed class DailyPuzzleMissionCompleteSignal : Signal<Mission>;

/// <summary>Every day of a month is won.</summary>
public sealed class DailyPuzzleMonthCompletedSignal : Signal;

/// <summary>An attempt at a daily puzzle has cost its ticket.</summary>
public sealed class DailyPuzzleSpentSignal : Signal;

/// <summary>The player has left the daily puzzle's page.</summary>
public sealed class OnDailyPuzzleScreenDeselectedSignal : Signal;
