using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Analytics;

/// <summary>The next levels were fetched ahead: whether with success, and in what time.</summary>
public sealed class FinishedLevelsPreloadingSignal : Signal<bool, int>;

/// <summary>A content pack's background could not be loaded, and the built-in one is shown.</summary>
public sealed class BackgroundFallbackSignal : Signal;

/// <summary>The platform's game services have answered, with or without success.</summary>
public sealed class GameCenterAuthenticatedSignal : Signal<bool>;
