namespace Oravine.Game.Base.Common;

/// <summary>The play button went down.</summary>
public sealed class LevelStartHomeClickedSignal : Signal;

public sealed class OnLevelShownSignal : Signal;

/// <summary>An attempt is settled, whatever its outcome, and no other has begun: the moment to drop what was kept for it.</summary>
public sealed class LevelAttemptClosedSignal : Signal;

/// <summary>An attempt has ended and the player has seen it. After a restart the next attempt runs already.</summary>
public sealed class LevelAttemptOverSignal : Signal;

/// <summary>A level is about to count as won: the progress now, the progress to come, and the level's difficulty.</summary>
public sealed class PreLevelWinSignal : Signal<int, int, LevelDifficulty>;

public sealed class LevelWonSignal : Signal;

/// <summary>Asks for the running timed level to be won at once.</summary>
public sealed class TriggerLevelWinSignal : Signal;

/// <summary>How far the win has come: the step's number and name.</summary>
public sealed class LevelWinStepSignal : Signal<int, string>;

/// <summary>The player's progress grew after a win.</summary>
public sealed class ProgressIncreasedSignal : Signal;

public sealed class LevelDestroySignal : Signal;

/// <summary>Asks for the effects of a match to be taken away.</summary>
public sealed class RemoveMatchEffectsSignal : Signal;

/// <summary>The move to a board of the level is complete.</summary>
public sealed class SplitChangeAnimationCompletedSignal : Signal;

/// <summary>The date of the daily puzzle or quest that is about to start.</summary>
public sealed class OnDailyDateTimeChangedSignal : Signal<DateTime>;

/// <summary>The amount of coins that were spent.</summary>
public sealed class SpentCoinSignal : Signal<int>;

public sealed class BoosterUsedSignal : Signal;

/// <summary>A tutorial keeps the boosters from being used.</summary>
public sealed class PreventUseBoosterSignal : Signal;

/// <summary>The booster that a tutorial shows was tapped.</summary>
public sealed class BoosterTutorialClickedSignal : Signal<BoosterType>;

// Of levels with a stack of tiles, which this version doesn't have. Nobody raises them.

public sealed class OnStackAlertStartedSignal : Signal;

public sealed class OnStackAlertStoppedSignal : Signal;

public sealed class OnStackSizeChangedSignal : Signal<int>;

public sealed class OnStackSizeChangedAfterHolderCalculationSignal : Signal<int>;

public sealed class TileClickFailSignal : Signal;

public sealed class ExtendedMatchSignal : Signal;

/// <summary>A failed level plays on.</summary>
public sealed class LevelReviveSignal : Signal;
