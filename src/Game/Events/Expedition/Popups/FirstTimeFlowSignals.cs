using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.Expedition.Popups;

public sealed record ExpeditionFtueStepCompletedAnalyticPayload(string StepName, string? InteractionId);

public sealed class ExpeditionFtueStepCompletedAnalyticSignal : Signal<ExpeditionFtueStepCompletedAnalyticPayload>;

public sealed class ExpeditionFtueCompletedSignal : Signal;
