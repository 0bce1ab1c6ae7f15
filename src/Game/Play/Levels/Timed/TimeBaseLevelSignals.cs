using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Levels.Timed;

/// <summary>The player has touched the level, so its clock may start.</summary>
public sealed class TimeBaseLevelInputDetectedSignal : Signal;

/// <summary>The clock began to run, and why.</summary>
public sealed class TimeBaseLevelTimeStartedSignal : Signal<string>;

/// <summary>The clock stands still, and why.</summary>
public sealed class TimeBaseLevelTimeStoppedSignal : Signal<string>;

/// <summary>There is no time left. Told again only when some was added and has run out too.</summary>
public sealed class TimeBaseLevelTimeIsUpSignal : Signal;

/// <summary>Playing on has brought so many seconds.</summary>
public sealed class TimeBaseLevelOutOfTimeReviveSignal : Signal<int>;

/// <summary>The clock has counted up the seconds that were added.</summary>
public sealed class TimeAddedEffectFinishedSignal : Signal<float>;

/// <summary>The settings have opened to hold the level up.</summary>
public sealed class TimeBaseLevelPausePopUpOpenedSignal : Signal;

public sealed class TimeBaseLevelPausePopUpClosedSignal : Signal;

/// <summary>The player goes on from the pause pop-up.</summary>
public sealed class TimeBaseLevelContinueClickedSignal : Signal;

/// <summary>The lesson of this id has begun.</summary>
public sealed class TimeBaseLevelTutorialStartedSignal : Signal<string>;

public sealed class TimeBaseLevelTutorialCompletedSignal : Signal<string>;
