using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.LevelEnd;

/// <summary>Asks for the streak's helpers to be shown arriving in the level.</summary>
public sealed class StartLevelWinStreakAnimationSignal : Signal;

/// <summary>The level need not wait for the streak's helpers any longer.</summary>
public sealed class LevelWinStreakAnimationCompleteSignal : Signal;

/// <summary>The streak's helpers stand on the board.</summary>
public sealed class LevelWinStreakItemsCreatedSignal : Signal;

/// <summary>The streak's helpers set off for their places.</summary>
public sealed class LevelWinStreakStartTweenSignal : Signal;
