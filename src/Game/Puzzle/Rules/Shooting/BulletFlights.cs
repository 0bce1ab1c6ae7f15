using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules.Treadmill;

namespace Oravine.Game.Puzzle.Rules.Shooting;

/// <summary>Lets every fired bullet fly for its time and tells when it lands.</summary>
public sealed class BulletFlights(
    BoardClock clock, VedevIvuveConfiguration configuration, TreadmillFiring treadmill, IActivePropellerProvider propeller) : IVedevIvuveService
{
    private VedevIvuveLevelState _state = null!;
    private TaskCompletionSource? _allLanded;
    private int _inFlight;

    public bool HasBulletsInFlight => _inFlight > 0;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _state = state;
        SignalBus.Get<VedevIvuveBulletFiredSignal>().Subscribe(OnBulletFired);
    }

    public void DeinitializeLevel()
    {
        SignalBus.Get<VedevIvuveBulletFiredSignal>().Unsubscribe(OnBulletFired);
        _inFlight = 0;
        EndWait();
        _state = null!;
    }

    /// <summary>The seconds that a bullet is under way. It ends at the near side of its cell.</summary>
    public float FlightSeconds(VedevIvuveBulletFiredSignalPayload bullet)
    {
        var track = treadmill.Track;
        // The propeller stands over the middle of the board.
        var start = propeller.ActivePropellerEntityId == bullet.MachineId ? Vector3.Zero : track.Path.EvaluatePosition(bullet.PathProgress);
        var distance = Vector3.Distance(start, track.CellPosition(bullet.TargetCell.X, bullet.TargetCell.Y));
        var speed = configuration.BulletFlySpeed * configuration.TreadmillLoopDuration / _state.CurrentLoopDuration;
        return Math.Max(0f, distance - track.CellSize) / speed;
    }

    public Task WaitForAllBulletsToCompleteAsync()
        => HasBulletsInFlight ? (_allLanded ??= new TaskCompletionSource()).Task : Task.CompletedTask;

    private void OnBulletFired(VedevIvuveBulletFiredSignalPayload bullet)
    {
        _inFlight++;
        clock.Bullets.After(FlightSeconds(bullet), () => Land(bullet));
    }

    private void Land(VedevIvuveBulletFiredSignalPayload bullet)
    {
        SignalBus.Get<VedevIvuveBulletHitSignal>().Invoke(new VedevIvuveBulletHitPayload(
            bullet.TargetCell,
            bullet.RemainingHealth,
            bullet.Destroyed,
            bullet.GroupId,
            bullet.GroupDestroyed,
            bullet.GroupCellsDestroyed));
        if (--_inFlight == 0)
            EndWait();
    }

    private void EndWait()
    {
        var landed = _allLanded;
        _allLanded = null;
        landed?.TrySetResult();
    }
}
