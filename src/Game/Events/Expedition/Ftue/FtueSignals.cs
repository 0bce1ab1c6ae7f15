using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.Expedition.Ftue;

/// <summary>The player has done what a step's pop-up asks for: the step, and others that it may stand for.</summary>
public sealed class ExpeditionFtueStepCompletedSignal : Signal<FtueStep, IReadOnlyList<FtueStep>?>;

/// <summary>The introduction on the map is over.</summary>
public sealed class ExpeditionIntroStepCompletedSignal : Signal;

/// <summary>The player needs no more lessons.</summary>
public sealed class ExpeditionFtueCompletedSignal : Signal;

public sealed class ExpeditionFtueStepCompletedAnalyticSignal : Signal<ExpeditionFtueStepCompletedAnalyticPayload>;

public sealed record ExpeditionFtueStepCompletedAnalyticPayload(string StepName, string? InteractionId);
