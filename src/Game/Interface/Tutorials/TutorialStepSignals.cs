using Oravine.Game.Base.Common;

namespace Oravine.Game.Interface.Tutorials;

/// <summary>A tutorial in steps is on the screen and about to begin.</summary>
public sealed class TutorialStartedSignal : Signal;

public sealed class TutorialStepStartedSignal : Signal<TutorialStepData>;

public sealed class TutorialStepCompletedSignal : Signal<TutorialStepData>;

public sealed class TutorialCompletedSignal : Signal;

/// <summary>The step's place among those of its tutorial, from 0 on.</summary>
public readonly record struct TutorialStepData(int Index);
