using Oravine.Game.Base.Common;

namespace Oravine.Game.Puzzle.Model.Signals;

/// <summary>A shooter has left its place and counts as on the treadmill.</summary>
public sealed class VedevIvuveMachineBeforePlaceOnTreadmillSignal : Signal<VedevIvuveMachineClickedSignal.Source, int>;

/// <summary>A shooter goes onto the treadmill. Toggles answer in the late phase, deadlocks and pairs in the one after it.</summary>
public sealed class VedevIvuveMachinePlacedOnTreadmillSignal : PhaseSignal<VedevIvuveMachineClickedSignal.Source, int>;

/// <summary>The claw comes down to a shooter that the player picked from the queue, and then lets it go to the treadmill.</summary>
public sealed class VedevIvuveClawLiftsSignal : Signal<int>;

/// <summary>A shooter begins another lap of the fast loop.</summary>
public sealed class VedevIvuveMachineLoopingSignal : Signal<int>;

/// <summary>A shooter with bullets left has finished its lap and asks for a place in the holder.</summary>
public sealed class VedevIvuveMachineAboutToReturnToHolderSignal : Signal<int>;

/// <summary>A shooter has joined the holder.</summary>
public sealed class VedevIvuveMachineReturnedToHolderSignal : Signal<int>;

/// <summary>A shooter that has jumped to the treadmill goes down onto it, in this many seconds of board time.</summary>
public sealed class VedevIvuveMachineDescendsSignal : Signal<int, float>;

/// <summary>A shooter has landed on the treadmill: now it rides and fires.</summary>
public sealed class VedevIvuveMachineLandedSignal : Signal<int>;
