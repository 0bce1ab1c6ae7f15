namespace Oravine.Game.Base.Common;

/// <summary>A step of a tutorial failed, so the tutorial must stop: the reason.</summary>
public sealed class TutorialExceptionSignal : Signal<string>;

/// <summary>The id of the lobby tutorial that was shown.</summary>
public sealed class LobbyTutorialDisplayedSignal : Signal<string>;

/// <summary>The id of the lobby tutorial that was completed.</summary>
public sealed class LobbyTutorialCompletedSignal : Signal<string>;

/// <summary>The id of the lobby tutorial of which a step was completed. Nobody raises it; <see cref="TutorialStepCompletedAnalyticSignal"/> tells more.</summary>
public sealed class LobbyTutorialStepCompletedSignal : Signal<string>;

/// <summary>For analytics: tutorial id, what the step is, source.</summary>
public sealed class TutorialStepStartedAnalyticSignal : Signal<string, string, string>;

/// <summary>For analytics: tutorial id, what the step is, source.</summary>
public sealed class TutorialStepCompletedAnalyticSignal : Signal<string, string, string>;

public sealed class FtueStepCompletedAnalyticSignal : Signal<FtueEventData>;
