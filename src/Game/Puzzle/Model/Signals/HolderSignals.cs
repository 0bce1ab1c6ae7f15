using Oravine.Game.Base.Common;

namespace Oravine.Game.Puzzle.Model.Signals;

// A shooter that joins the holder raises, in this order: merge available (if so), machine added, machine returned.

/// <summary>The holder's shooters can be merged. The payload is always null.</summary>
public sealed class VedevIvuveHolderMergeAvailableSignal : Signal<object?>;

/// <summary>The holder has grown to this many shooters.</summary>
public sealed class VedevIvuveHolderMachineAddedSignal : Signal<int>;

/// <summary>The holder had no place for this shooter.</summary>
public sealed class VedevIvuveHolderFullSignal : Signal<int>;

/// <summary>Shooters in the holder or the extra holder change places.</summary>
public sealed class VedevIvuveHolderReorderedSignal : Signal;

/// <summary>A revive moved these shooters to the extra holder.</summary>
public sealed class VedevIvuveMachinesMovedToExtraHolderSignal : Signal<IReadOnlyList<int>>;

/// <summary>A scenario shows or hides the holder's warning.</summary>
public sealed class VedevIvuveSetActiveHolderWarningSignal : Signal<bool>;

/// <summary>A locked holder slot came free.</summary>
public sealed class VedevIvuveHolderLockReleasedSignal : Signal<VedevIvuveHolderLockReleasedPayload>;
