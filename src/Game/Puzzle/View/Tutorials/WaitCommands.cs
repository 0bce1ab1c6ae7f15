using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.View.Tutorials;

/// <summary>Holds the scenario until the player has done what it teaches. What was done before does not count.</summary>
public abstract class WaitForSignalCommand : BaseCommand
{
    private Action? _stopListening;

    protected WaitForSignalCommand() => WaitForComplete = true;

    /// <summary>None waits for ever.</summary>
    protected abstract ISignal? Signal { get; }

    public override async Task Execute()
    {
        var heard = new TaskCompletionSource();
        void Hear(ISignal _) => heard.TrySetResult();
        var signal = Signal;
        signal?.Subscribe(Hear);
        _stopListening = () => signal?.Unsubscribe(Hear);
        await heard.Task;
        _stopListening();
    }

    /// <summary>Stops listening when the lesson ends, since the signal may never come.</summary>
    public override void Dispose() => _stopListening?.Invoke();
}

public sealed class WaitForVedevIvuveShooterClickedCommand : WaitForSignalCommand
{
    protected override ISignal Signal => SignalBus.Get<VedevIvuveShooterClickedSignal>();
}

public sealed class WaitForVedevIvuveMachineReturnToHolderCommand : WaitForSignalCommand
{
    protected override ISignal Signal => SignalBus.Get<VedevIvuveMachineReturnedToHolderSignal>();
}

public sealed class WaitForVedevIvuveAddSlotBoosterUsedCommand : WaitForSignalCommand
{
    protected override ISignal Signal => SignalBus.Get<VedevIvuveAddSlotBoosterActivatedSignal>();
}

public sealed class WaitForVedevIvuveMergeBoosterUsedCommand : WaitForSignalCommand
{
    protected override ISignal Signal => SignalBus.Get<VedevIvuveMergeBoosterActivatedSignal>();
}

public sealed class WaitForVedevIvuveClawBoosterUsedCommand : WaitForSignalCommand
{
    /// <summary>0 for the press of the button, 1 for the end of the booster.</summary>
    [JsonProperty("type")]
    public int Type { get; set; }

    protected override ISignal? Signal => Type switch
    {
        0 => SignalBus.Get<VedevIvuveClawBoosterClickedSignal>(),
        1 => SignalBus.Get<VedevIvuveClawBoosterFinishedSignal>(),
        _ => null,
    };
}

public sealed class WaitForVedevIvuvePropellerBoosterUsedCommand : WaitForSignalCommand
{
    /// <summary>0 for the press of the button, 1 for the end of the booster.</summary>
    [JsonProperty("type")]
    public int Type { get; set; }

    protected override ISignal? Signal => Type switch
    {
        0 => SignalBus.Get<VedevIvuvePropellerBoosterClickedSignal>(),
        1 => SignalBus.Get<VedevIvuvePropellerBoosterFinishedSignal>(),
        _ => null,
    };
}

/// <summary>Waits for a shooter to go to the treadmill, from anywhere or from one place.</summary>
public sealed class WaitForVedevIvuveMachinePlacedCommand : BaseCommand
{
    public enum MachineSourceFilter { All, Holder, ExtraHolder, Queue, ShooterPicker }

    private Action? _stopListening;

    public WaitForVedevIvuveMachinePlacedCommand() => WaitForComplete = true;

    [JsonProperty("_sourceFilter")]
    public MachineSourceFilter SourceFilter { get; set; }

    public override async Task Execute()
    {
        var placed = new TaskCompletionSource();
        void Hear(VedevIvuveMachineClickedSignal.Source source, int machine)
        {
            // The filter counts from 1 what the sources count from 0.
            if (SourceFilter is <= MachineSourceFilter.All or > MachineSourceFilter.ShooterPicker || (int)source == (int)SourceFilter - 1)
                placed.TrySetResult();
        }

        var signal = SignalBus.Get<VedevIvuveMachinePlacedOnTreadmillSignal>();
        signal.Subscribe(Hear);
        _stopListening = () => signal.Unsubscribe(Hear);
        await placed.Task;
        _stopListening();
    }

    public override void Dispose() => _stopListening?.Invoke();
}
