using Oravine.Game.Base.Common;

namespace Oravine.Game.Puzzle.Model.Signals;

/// <summary>The shooter that is the key brought a crate closer to opening.</summary>
public sealed class VedevIvuveBlockerDamagedSignal : IdentitySignal<int, VedevIvuveBlockerDamagedPayload>;

/// <summary>A crate (its group) was taken off a shooter.</summary>
public sealed class VedevIvuveCrateRemovedSignal : Signal<int, int>;

/// <summary>A cupcake left the tray whose group is the key.</summary>
public sealed class VedevIvuveCupcakeUnitRemovedSignal : IdentitySignal<int, VedevIvuveCupcakeRemovedPayload>;

/// <summary>The shooter that is the key took a cupcake; follows the tray's own signal.</summary>
public sealed class VedevIvuveCupcakeRemovedSignal : IdentitySignal<int>;

/// <summary>The tray whose group is the key is empty and gone.</summary>
public sealed class VedevIvuveCupcakeTrayDestroyedSignal : IdentitySignal<int>;

/// <summary>A colour-changing group took its next colour.</summary>
public sealed class VedevIvuveColorPhaseChangedSignal : Signal<VedevIvuveColorPhaseChangedPayload>;

/// <summary>A hidden cell shows its colour.</summary>
public sealed class VedevIvuveHiddenPixelRevealedSignal : Signal<int>;

/// <summary>The cells under an overlay (its group) are revealed.</summary>
public sealed class VedevIvuveOverlayCellsRevealedSignal : Signal<int>;

/// <summary>A collectable was collected.</summary>
public sealed class VedevIvuveCollectableCollectedSignal : Signal<VedevIvuveCollectableCollectedPayload>;

/// <summary>A locked group was unlocked and its cells are gone.</summary>
public sealed class VedevIvuveGroupUnlockedSignal : Signal<int>;

/// <summary>The jelly that is the key flipped; the flag tells whether it is locked now.</summary>
public sealed class VedevIvuveFlippingJellyToggledSignal : IdentitySignal<int, bool>;

/// <summary>Both halves of a pair are gone; the half that moved is the key.</summary>
public sealed class VedevIvuvePairedBlockerDestroyedSignal : IdentitySignal<int>;
