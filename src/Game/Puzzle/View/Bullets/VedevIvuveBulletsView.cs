using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules.Shooting;
using Oravine.Game.Puzzle.View.Board;
using Oravine.Game.Puzzle.View.Queue;

namespace Oravine.Game.Puzzle.View.Bullets;

/// <summary>Shows the bullets on their way. When they land, and what they do there, is the rules' business.</summary>
public sealed class VedevIvuveBulletsView(VedevIvuveMachinesView machines, VedevIvuveGridView grid) : Component, IUpdate
{
    // What the player feels of each shot.
    private const float VibrationAmplitude = 0.2f;
    private const float VibrationFrequency = 0.01f;
    private const float VibrationSeconds = 0.05f;

    private readonly Subscriptions _subscriptions = new();
    private readonly List<VedevIvuveBulletView> _bullets = new(32);
    private LevelContext? _level;
    private BulletFlights _flights = null!;
    private IVibrationManager? _vibration;

    [Inject]
    public void Construct(BulletFlights flights, IVibrationManager vibration) => (_flights, _vibration) = (flights, vibration);

    public void Initialize(LevelContext level)
    {
        _level = level;
        foreach (var shooter in level.World.GetEntitiesWithComponent<ShooterComponent>())
        {
            if (shooter.TryGetComponent<ColorComponent>(out var color))
                VedevIvuveBulletView.TrailOf(level.Configuration.ColorConfiguration.GetBulletMaterial(level.ColorIdOf(color.ColorIndex)));
        }

        _subscriptions.On(SignalBus.Get<VedevIvuveBulletFiredSignal>(), OnBulletFired);
    }

    public void Cleanup()
    {
        _subscriptions.Clear();
        foreach (var bullet in _bullets)
            _level!.Pool.GiveBack(bullet.Owner);
        _bullets.Clear();
        _level = null;
    }

    public void Update()
    {
        // Boosters hold the shooters, not their bullets.
        if (_bullets.Count == 0 || _level!.Animations.IsPausedExcludingBoosters)
            return;
        for (var i = _bullets.Count - 1; i >= 0; i--)
        {
            if (_bullets[i].Fly(Stage.Clock.Delta))
                continue;
            _level.Pool.GiveBack(_bullets[i].Owner);
            _bullets.RemoveAt(i);
        }
    }

    private void OnBulletFired(VedevIvuveBulletFiredSignalPayload bullet)
    {
        if (machines.GetMachine(bullet.MachineId) is not { } machine || _level!.Pool.Take("BulletView") is not { } pooled)
            return;

        var from = machine.BulletFireAnchor;
        var cell = grid.GetCellWorldPosition(bullet.TargetCell.X, bullet.TargetCell.Y) + new Vector3(0, 0.35f * grid.CalculatedCellSize, 0);
        var way = cell - from;

        // It ends before its block.
        var to = way.Length() > 0.00001f ? cell - Vector3.Normalize(way) * grid.CalculatedCellSize : cell;
        pooled.SetParent(Owner, keepWorld: false);
        var view = pooled.Get<VedevIvuveBulletView>()!;
        view.Fire(from, to, _level.Configuration.ColorConfiguration.GetBulletMaterial(_level.ColorIdOf(bullet.ColorId)), _flights.FlightSeconds(bullet));
        _bullets.Add(view);
        if (_vibration?.SupportsDynamicHaptics() == true)
            _vibration.VibratePattern(VibrationAmplitude, VibrationFrequency, VibrationSeconds);
    }
}
