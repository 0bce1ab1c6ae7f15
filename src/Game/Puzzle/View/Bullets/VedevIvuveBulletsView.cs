using System.Numerics;
using Oravine.Engine.Graphics;
using Oravine.Engine.Injection;
using Oravine.Engine.Maths;
using Oravine.Engine.Scenes;
using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules.Shooting;
using Oravine.Game.Puzzle.View.Board;
using Oravine.Game.Puzzle.View.Queue;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Bullets;

/// <summary>Shows the bullets on their way. When they land, and what they do there, is the rules' business.</summary>
public sealed class VedevIvuveBulletsView(VedevIvuveMachinesView machines, VedevIvuveGridView grid) : Component, IUpdate
{
    private readonly List<Shot> _shots = new(32);
    private LevelContext? _level;
    private BulletFlights _flights = null!;

    private struct Shot
    {
        public SceneObject Bullet;
        public Vector3 From;
        public Vector3 To;
        public float Seconds;
        public float Passed;
    }

    /// <summary>A bullet, stretched along its way.</summary>
    [Template("Puzzle/BulletView")]
    public static SceneObject Build() => new("Bullet") { new MeshRenderer(ToyMeshes.Bullet, ToyMaterials.Paper) };

    [Inject]
    public void Construct(BulletFlights flights) => _flights = flights;

    public void Initialize(LevelContext level)
    {
        _level = level;
        SignalBus.Get<VedevIvuveBulletFiredSignal>().Subscribe(OnBulletFired);
    }

    public void Cleanup()
    {
        SignalBus.Get<VedevIvuveBulletFiredSignal>().Unsubscribe(OnBulletFired);
        foreach (var shot in _shots)
            _level!.Pool.GiveBack(shot.Bullet);
        _shots.Clear();
        _level = null;
    }

    public void Update()
    {
        // Boosters hold the shooters, not their bullets.
        if (_shots.Count == 0 || _level!.Animations.IsPausedExcludingBoosters)
            return;
        for (var i = _shots.Count - 1; i >= 0; i--)
        {
            var shot = _shots[i];
            shot.Passed += Stage.Clock.Delta;
            if (shot.Passed >= shot.Seconds)
            {
                _level.Pool.GiveBack(shot.Bullet);
                _shots.RemoveAt(i);
                continue;
            }

            shot.Bullet.Position = Vector3.Lerp(shot.From, shot.To, shot.Passed / shot.Seconds);
            _shots[i] = shot;
        }
    }

    private void OnBulletFired(VedevIvuveBulletFiredSignalPayload bullet)
    {
        if (machines.GetMachine(bullet.MachineId) is not { } machine || _level!.Pool.Take("BulletView") is not { } pooled)
            return;

        var from = machine.BulletFireAnchor;
        var cell = grid.GetCellWorldPosition(bullet.TargetCell.X, bullet.TargetCell.Y) + new Vector3(0, 0.35f * grid.CalculatedCellSize, 0);
        var way = cell - from;

        // It ends at the near side of its block.
        var to = way.Length() > 0.00001f ? cell - Vector3.Normalize(way) * grid.CalculatedCellSize / 2 : cell;
        pooled.SetParent(Owner, keepWorld: false);
        pooled.Position = from;
        pooled.Rotation = Rotations.Look(way);
        pooled.Scale = new(1, 1, 2.2f);
        pooled.Get<MeshRenderer>()!.Material = _level.Configuration.ColorConfiguration.GetBulletMaterial(_level.ColorIdOf(bullet.ColorId));
        _shots.Add(new() { Bullet = pooled, From = from, To = to, Seconds = _flights.FlightSeconds(bullet) });
    }
}
