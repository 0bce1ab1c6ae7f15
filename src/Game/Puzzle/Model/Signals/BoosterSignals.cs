using Oravine.Game.Base.Common;

namespace Oravine.Game.Puzzle.Model.Signals;

/// <summary>A booster works: "increase_holder", "magnet" (merge), "freeze" (claw) or "propeller".</summary>
public sealed class VedevIvuveBoosterActivatedSignal : Signal<string>;

/// <summary>The player wants to use a booster.</summary>
public sealed class VedevIvuveBoosterRequestedSignal : Signal<BoosterType>;

/// <summary>A booster can do nothing at the moment.</summary>
public sealed class VedevIvuveBoosterCannotUseSignal : Signal<BoosterType>;

/// <summary>A booster did its work and is to be paid for.</summary>
public sealed class VedevIvuveBoosterUsedSuccessfullySignal : Signal<BoosterType>;

/// <summary>The holder has one more slot.</summary>
public sealed class VedevIvuveAddSlotBoosterActivatedSignal : Signal;

/// <summary>The holder's shooters were merged.</summary>
public sealed class VedevIvuveMergeBoosterActivatedSignal : Signal<IReadOnlyList<MergeInfo>>;

/// <summary>The claw's button was pressed.</summary>
public sealed class VedevIvuveClawBoosterClickedSignal : Signal;

/// <summary>The claw was used or put away.</summary>
public sealed class VedevIvuveClawBoosterFinishedSignal : Signal;

/// <summary>The propeller's button was pressed.</summary>
public sealed class VedevIvuvePropellerBoosterClickedSignal : Signal;

/// <summary>The player may pick a shooter for the propeller.</summary>
public sealed class VedevIvuvePropellerBoosterStartedSignal : Signal;

/// <summary>The propeller takes a shooter.</summary>
public sealed class VedevIvuveMachinePickedByPropellerSignal : PhaseSignal<int>;

/// <summary>The propeller lifts its shooter over the board, from where it fires, at this cell first.</summary>
public sealed class VedevIvuvePropellerLiftsSignal : Signal<int, VedevIvuveCellData?>;

/// <summary>The propeller brings a shooter that is still needed back within these seconds.</summary>
public sealed class VedevIvuvePropellerReturnsSignal : Signal<int, float>;

/// <summary>The propeller was used or put away.</summary>
public sealed class VedevIvuvePropellerBoosterFinishedSignal : Signal;

/// <summary>The propeller has flown or was put away; the board plays on.</summary>
public sealed class VedevIvuvePropellerBoosterEndedSignal : Signal;

/// <summary>The player may pick any free shooter of the queue.</summary>
public sealed class VedevIvuveShooterPickerBoosterStartedSignal : Signal;

/// <summary>The picking of a shooter is over.</summary>
public sealed class VedevIvuveShooterPickerBoosterEndedSignal : Signal;

/// <summary>Disables the booster buttons (true) or gives them back (false).</summary>
public sealed class VedevIvuveDisableBoosterUISignal : Signal<bool>;

/// <summary>Offers to put an open booster away.</summary>
public sealed class VedevIvuveShowBoosterRegretContainerSignal : Signal;

/// <summary>Withdraws that offer, at once (true) or gently (false).</summary>
public sealed class VedevIvuveHideBoosterRegretContainerSignal : Signal<bool>;

/// <summary>The player puts an open booster away.</summary>
public sealed class VedevIvuveBoosterRegretClickedSignal : Signal;

/// <summary>A pre-booster was used.</summary>
public sealed class VedevIvuvePreBoosterUsedSignal : Signal<VedevIvuvePreBoosterUsedSignal.Data>
{
    /// <summary>One use for analytics: "ExtraSkateboard", "Bomb" or "Joker", and what is known of it.</summary>
    public sealed class Data
    {
        public string Type { get; init; } = "";
        public int? RemovedPixelsCount { get; init; }
        public string? ActivationMethod { get; init; }
        public int? QueueIndex { get; init; }
        public int? RowIndex { get; init; }
        public PreBoosterSource? Source { get; init; }
    }
}

/// <summary>A pre-booster has put jokers into the queue.</summary>
public sealed class VedevIvuveJokerActivatedSignal : Signal<VedevIvuveJokerActivatedSignalPayload>;

/// <summary>The treadmill carries more shooters in this level: so many by the player's own skateboards, so many by won ones.</summary>
public sealed class VedevIvuveExtraSkateboardsSignal : Signal<int, int>;

/// <summary>The firework that is the key takes off, for the square of cells around this one.</summary>
public sealed class VedevIvuveFireworkLaunchedSignal : IdentitySignal<int, GridPoint>;
