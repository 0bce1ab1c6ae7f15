using Oravine.Game.Base.Common;

namespace Oravine.Game.Puzzle.Model.Signals;

/// <summary>A shooter or another queue item is about to be destroyed; its entity still exists and its lists no longer hold it.</summary>
public sealed class VedevIvuveDestroyMachineSignal : PhaseSignal<VedevIvuveDestroyMachineSignalPayload>;

/// <summary>A whole glued group is gone.</summary>
public sealed class VedevIvuveConnectedGroupDestroyedSignal : Signal<int>;

/// <summary>A shooter left its glued group before being destroyed.</summary>
public sealed class VedevIvuveMachineDisconnectedFromGroupSignal : Signal<int, int>;

/// <summary>A nesting jelly split into shooters.</summary>
public sealed class VedevIvuveNestingJellySplitSignal : Signal<VedevIvuveNestingJellySplitSignalPayload>;

/// <summary>The shooter that is the key moved on to its next colour.</summary>
public sealed class VedevIvuveShooterColorLayerChangedSignal : IdentitySignal<int, VedevIvuveShooterColorLayerChangedPayload>;

/// <summary>Half of a pair (the first) sets off for its other half and is there after this many seconds.</summary>
public sealed class VedevIvuvePairTravelsSignal : Signal<int, int, float>;
