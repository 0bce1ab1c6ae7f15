using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Treadmill;

namespace Oravine.Game.Puzzle.Rules.Treadmill;

/// <summary>A shooter on its way round: its components at hand, and what it has passed in this lap.</summary>
internal sealed class TreadmillMachine(Entity entity, TreadmillProgressComponent progress)
{
    public int Id => entity.Id;
    public ShooterComponent Shooter { get; } = entity.GetComponent<ShooterComponent>();
    public ColorComponent? Color { get; } = entity.TryGetComponent<ColorComponent>(out var color) ? color : null;
    public TreadmillProgressComponent Progress => progress;
    public bool IsJoker { get; } = entity.HasComponent<JokerComponent>();
    public bool IsPaired { get; } = entity.HasComponent<PairComponent>();
    public bool HasBullets => Shooter.Amount.Value > 0;

    /// <summary>Stands still: its other half is on the way to it.</summary>
    public bool IsFrozen { get; set; }

    /// <summary>The part of the lap, and the place, of its last look at the board.</summary>
    public float LastProgress { get; set; }

    public Vector3? LastPosition { get; set; }

    /// <summary>The columns and rows that it has fired at, by edge: one bullet for each in a lap.</summary>
    public HashSet<(TreadmillEdge Edge, int Line)> FiredAt { get; } = [];

    public void BeginLap()
    {
        LastProgress = 0;
        LastPosition = null;
        FiredAt.Clear();
    }
}
