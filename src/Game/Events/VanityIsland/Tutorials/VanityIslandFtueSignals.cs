using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.VanityIsland.Tutorials;

/// <summary>The island asks for a step of its tutorial: its event id, and 1 or 2.</summary>
public sealed class ShowVanityIslandFtueSignal : Signal<string, int>;

/// <summary>A step of the island's tutorial, as reports name it.</summary>
public sealed record StepFtuePayload(string EventId, string StepName, int StepIndex);

public sealed class VanityIslandStepFtueStartedSignal : Signal<StepFtuePayload>;

public sealed class VanityIslandStepFtueCompletedSignal : Signal<StepFtuePayload>;
