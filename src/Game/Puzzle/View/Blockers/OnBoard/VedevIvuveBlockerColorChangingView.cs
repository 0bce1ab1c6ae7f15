using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.View.Blockers.OnBoard;

/// <summary>A tube of paint that winds over the board and has to be emptied colour after colour.</summary>
public sealed class VedevIvuveBlockerColorChangingView : VedevIvuveAreaBlockerViewBase
{
    private readonly Subscriptions _subscriptions = new();
    private VedevIvuveBlockerColorChangingVisuals? _visual;
    private List<ColorPhase> _phases = [];

    [Template("Puzzle/ColorChangingBlockerView")]
    public static SceneObject BuildView() => new("Colour tube") { new VedevIvuveBlockerColorChangingView() };

    /// <summary>How much of its present colour a group has spent at a part of its health.</summary>
    public static float PhasePart(IReadOnlyList<ColorPhase> phases, float health)
    {
        var total = (float)phases.Sum(phase => phase.HitsCount);
        if (total <= 0)
            return phases.Count == 0 ? 1 - health : 0;
        var start = 1f;
        foreach (var phase in phases)
        {
            var end = start - phase.HitsCount / total;
            if (health >= end - 1e-5f)
                return start - end <= 0 ? 0 : (start - health) / (start - end);
            start = end;
        }

        return 1;
    }

    protected override bool IsOutlined => false;

    protected override void Build()
    {
        // It is shot away from its end, so its first cell stands as long as it does.
        var first = Level.World.GetEntitiesInGroup(GroupId)!.MinBy(cell => cell.GetComponent<GroupComponent>().SequenceIndex)!;
        var width = first.TryGetComponent<WidthComponent>(out var own) ? own.Width : 2;
        _phases = first.TryGetComponent<ColorPhasesComponent>(out var phases) ? phases.Phases : [];

        var line = SnakeCenterLine.Through(AtStart.Cells, width);
        if (line.Count < 2)
            line = StubOf(AtStart.Cells, line, width);
        // The line begins in the middle of a block; the tube's foot stands further out, and its nozzle fills the last one.
        var (foot, next) = Level.Configuration.ColorChangingBlockerConfiguration.ReverseDirection ? (line.Count - 1, line.Count - 2) : (0, 1);
        line[foot] += Vector2.Normalize(line[foot] - line[next]) * (width * 0.25f);
        var middle = new Vector2(Area.Left + (Area.Width - 1) / 2f, Area.Bottom + (Area.Height - 1) / 2f);
        var ground = line.ConvertAll(point => new Vector3(point.X - middle.X, 0, point.Y - middle.Y));
        _visual = new(Level.Configuration.ColorChangingBlockerConfiguration, Body, ground, width / 2f,
            ColorOf(_phases.Count > 0 && first.TryGetComponent<ColorComponent>(out var color) ? color.ColorIndex : 0), HealthPart);
        AddRings(_visual, AtStart.Health - VedevIvuveWorldUtilities.GetGroupHealth(Level.World, GroupId));
        _subscriptions
            .On(SignalBus.Get<VedevIvuveBulletHitSignal>(), OnBulletHit)
            .On(SignalBus.Get<VedevIvuveColorPhaseChangedSignal>(), OnColorPhaseChanged);
    }

    protected override void OnCleanup()
    {
        _subscriptions.Clear();
        _visual = null;
    }

    protected override Tween PlayUnlockAnimation()
    {
        Breaking.Sound("boxRemoval");
        _visual?.ClearRings();
        _visual?.SetProgress(0, 1);
        return Body.ScaleTo(0, 0.25f).Delay(0.2f).Ease(Ease.InBack);
    }

    /// <summary>A ring for each colour to come.</summary>
    private void AddRings(VedevIvuveBlockerColorChangingVisuals visual, int hits)
    {
        var total = (float)_phases.Sum(phase => phase.HitsCount);
        var spent = 0;
        for (var i = 0; i + 1 < _phases.Count && total > 0; i++)
        {
            spent += _phases[i].HitsCount;
            if (spent > hits)
                visual.AddRing(ColorOf(_phases[i + 1].ColorIndex), 1 - spent / total);
        }
    }

    /// <summary>A tube of a single block has no way to run, so it lies in the direction of its cells.</summary>
    private static List<Vector2> StubOf(IReadOnlyList<GridPoint> cells, List<Vector2> middle, int width)
    {
        var (first, last) = (new Vector2(cells[0].X, cells[0].Y), new Vector2(cells[^1].X, cells[^1].Y));
        var start = middle.Count > 0 ? middle[0] : first;
        var direction = MathF.Abs(last.X - first.X) > MathF.Abs(last.Y - first.Y) ? Vector2.UnitX : Vector2.UnitY;
        return [start, start + direction * (width * 0.25f)];
    }

    private Color ColorOf(int colorIndex)
    {
        if (colorIndex >= 0 && colorIndex < Level.Layout.AvailableColors.Count)
            return Level.Configuration.ColorChangingBlockerConfiguration.GetColor(Level.ColorIdOf(colorIndex));
        Log.Error($"Color index {colorIndex} out of range for group {GroupId}", "VedevIvuve");
        return Level.Configuration.ColorChangingBlockerConfiguration.DefaultColor;
    }

    private void OnBulletHit(VedevIvuveBulletHitPayload hit)
    {
        if (hit.GroupId != GroupId || IsReturnedToPool || hit is { RemainingHealth: 0, GroupDestroyed: true })
            return;
        var health = hit.RemainingHealth / (float)AtStart.Health;
        _visual?.SetProgress(health, PhasePart(_phases, health));
        _visual?.TakeHit();
    }

    private void OnColorPhaseChanged(VedevIvuveColorPhaseChangedPayload changed)
    {
        if (changed.GroupId != GroupId)
            return;
        _visual?.RemoveNextRing();
        _visual?.BlendTo(ColorOf(changed.NewColorIndex));
    }
}
