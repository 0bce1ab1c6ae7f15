using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.Rules.Treadmill;

/// <summary>
/// Brings shooters from where they stood onto the start of the treadmill: a jump, then a descent. They land in the
/// order of their taps and never closer together than one descent takes.
/// </summary>
public sealed class TreadmillLandings(BoardClock clock, VedevIvuveConfiguration configuration) : IVedevIvuveService
{
    // After a landing the treadmill stays busy for a moment, so that it doesn't speed up under the shooter.
    private const float SettlingSeconds = 0.05f;

    private readonly HashSet<TreadmillProgressComponent> _inFlight = [];
    private VedevIvuveLevelState _state = null!;
    private float _nextLanding;
    private float _settled;

    public bool HasMachinesInFlight => _inFlight.Count > 0 || clock.Movement.Time < _settled;

    /// <summary>Seconds from the tap's signal until the shooter is over the treadmill's start.</summary>
    public float JumpSeconds => Jump.PrepareDelay + Jump.Duration;

    private Flight Jump => configuration.ShootersAnimationsConfiguration.JumpToConveyor;

    // Shorter in a faster loop, like everything on the treadmill.
    private float DescentSeconds => configuration.ShootersAnimationsConfiguration.QueueIntermediateToTreadmill.Duration
        * _state.CurrentLoopDuration / configuration.TreadmillLoopDuration;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _state = state;
        Clear();
        SignalBus.Get<VedevIvuveMachinePlacedOnTreadmillSignal>().Subscribe(OnMachinePlaced);
    }

    public void DeinitializeLevel()
    {
        SignalBus.Get<VedevIvuveMachinePlacedOnTreadmillSignal>().Unsubscribe(OnMachinePlaced);
        Clear();
        _state = null!;
    }

    /// <summary>Gives up every flight; its shooter never lands.</summary>
    public void Clear()
    {
        _inFlight.Clear();
        _nextLanding = 0;
        _settled = 0;
    }

    private void OnMachinePlaced(VedevIvuveMachineClickedSignal.Source source, int machineId)
    {
        if (_state.World.GetEntity(machineId) is not { } machine || !machine.TryGetComponent<TreadmillProgressComponent>(out var progress))
            return;
        _inFlight.Add(progress);
        clock.Movement.After(JumpSeconds, () => Descend(machineId, progress));
    }

    // All jumps take the same time, so whoever was tapped first is first here.
    private void Descend(int machineId, TreadmillProgressComponent progress)
    {
        if (!IsStillExpected(machineId, progress))
            return;

        var wait = Math.Max(0, _nextLanding - clock.Movement.Time);
        if (_state.IsInFastLoopAnimation.Value)
            wait = WaitForGap(wait);
        else if (wait > 0)
            wait = Math.Max(wait, DescentSeconds / 2);
        _nextLanding = clock.Movement.Time + wait + DescentSeconds;

        if (wait <= 0)
        {
            Land(machineId, progress);
            return;
        }
        SignalBus.Get<VedevIvuveMachineDescendsSignal>().Invoke(machineId, wait);
        clock.Movement.After(wait, () => Land(machineId, progress));
    }

    private void Land(int machineId, TreadmillProgressComponent progress)
    {
        if (!IsStillExpected(machineId, progress))
            return;
        _inFlight.Remove(progress);
        _settled = clock.Movement.Time + SettlingSeconds;
        progress.PathProgress.Value = 0;
        progress.IsViewReady = true;
        SignalBus.Get<VedevIvuveMachineLandedSignal>().Invoke(machineId);
    }

    private bool IsStillExpected(int machineId, TreadmillProgressComponent progress)
    {
        if (!_inFlight.Contains(progress))
            return false;
        if (_state.World.GetEntity(machineId) is { } machine
            && machine.TryGetComponent<TreadmillProgressComponent>(out var current)
            && current == progress)
            return true;
        _inFlight.Remove(progress);
        return false;
    }

    // In the fast loop shooters pass the start again and again: lands between two of them.
    private float WaitForGap(float wait)
    {
        var lap = _state.CurrentLoopDuration;
        var descent = DescentSeconds;
        for (var pass = 0; pass < _state.TreadmillMachines.Count; pass++)
            foreach (var id in _state.TreadmillMachines)
            {
                if (_state.World.GetEntity(id) is not { } machine
                    || !machine.TryGetComponent<TreadmillProgressComponent>(out var progress)
                    || !progress.IsViewReady)
                    continue;
                var passed = lap * progress.PathProgress.Value;
                var untilStart = lap - passed;
                if (untilStart - descent <= wait)
                    wait = Math.Max(wait, untilStart + descent);
                else if (passed < descent)
                    wait = Math.Max(wait, descent - passed);
            }
        return wait;
    }
}
