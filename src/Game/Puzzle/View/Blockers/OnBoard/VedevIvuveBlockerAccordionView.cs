/*
 * Shows a line of cells as a bellows whose length follows the group's health. Build lays out the
 * ends and folds and sets the length for the health left; from then on each hit signal for this
 * group starts a tween from the current length to the new one, with Show placing the folds at
 * every step. MoveSeconds times that tween by how many hits came in the last two seconds. The
 * tween belongs to the last end, so killing that object's tweens stops the whole movement.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Blockers.OnBoard;

/// <summary>A bellows over a line of cells, which closes as the line is shot away. It hurries when hits come close together.</summary>
public sealed class VedevIvuveBlockerAccordionView : VedevIvuveAreaBlockerViewBase
{
    private const float FoldLength = 0.3f;
    private const float EndLength = 0.36f;
    private const float DensityWindowSeconds = 2;

    private readonly Subscriptions _subscriptions = new();
    private readonly Queue<double> _hitTimestamps = [];
    private readonly List<SceneObject> _folds = [];
    private SceneObject _lastEnd = null!;
    private Tween? _shake;
    private float _fullLength;
    private float _currentLength;

    [Template("Puzzle/AccordionBlockerView")]
    public static SceneObject BuildView() => new("Accordion") { new VedevIvuveBlockerAccordionView() };

    protected override bool IsOutlined => false;

    protected override void Build()
    {
        var line = GroupLine.Of(AtStart.Cells, Area);
        var tones = Level.Configuration.GetToneMapColors(GroupColorId);
        // Must be set before Padding and LengthAt are called below, since both measure against it.
        _fullLength = line.Length;
        _hitTimestamps.Clear();

        // Along x, from the end that stays to the one that comes closer.
        var bellows = new SceneObject("Bellows")
        {
            Rotation = Rotations.FromEuler(0, line.Turn - 90, 0), Scale = new(1, 1, line.Width),
        };
        bellows.Add(new SceneObject("First end")
        {
            Position = new(EndLength / 2 + Padding(line.Length) - line.Length / 2f, 0, 0), Content = [BoardToys.BellowsEnd.ShowOutlined()],
        });
        // A line of 5 cells gives (5 - 0.72) / 0.3 = 14.27, so 14 folds. The minimum of 2 also
        // keeps Show from dividing by zero.
        var count = Math.Max(2, (int)((line.Length - 2 * EndLength) / FoldLength));
        for (var i = 0; i < count; i++)
        {
            var fold = BoardToys.Fold.ShowOutlined();
            fold.SetMaterial(0, ToyMaterials.Of(i % 2 == 0 ? tones.ParticlesColor : tones.Color1));
            _folds.Add(new("Fold") { fold });
            bellows.Add(_folds[^1]);
        }

        bellows.Add(_lastEnd = new("Last end") { BoardToys.BellowsEnd.ShowOutlined() });
        Body.Add(bellows);
        // Some of the group may already be gone, so the bellows starts at the health left, not
        // always at full length.
        Show(LengthAt(HealthPart));
        _subscriptions.On(SignalBus.Get<VedevIvuveBulletHitSignal>(), OnBulletHit);
    }

    // The folds and ends fly, not the closed bellows in one lump.
    protected override Tween PlayUnlockAnimation()
    {
        Breaking.Sound("boxRemoval");
        // A running tween would go on calling Show and pull the flying folds back into line.
        Tweens.Kill(_lastEnd);
        // The bellows is the body's only child, as no outline is added, so its own children are
        // the parts that fly.
        return Body.Children[0].BreakApart();
    }

    protected override void OnCleanup()
    {
        _subscriptions.Clear();
        // The next Build adds folds to this same list, and the old ones go with the body.
        _folds.Clear();
    }

    private void OnBulletHit(VedevIvuveBulletHitPayload hit)
    {
        if (hit.GroupId != GroupId || IsReturnedToPool)
            return;
        // Goes in before MoveSeconds runs, which peeks at the queue and so needs at least this one
        // entry.
        _hitTimestamps.Enqueue(Stage.Clock.Time);
        Tweens.Kill(_lastEnd);
        // Starts from the length now shown, not from the last goal, so a hit in the middle of a
        // move causes no jump.
        Tween.To(_currentLength, LengthAt(hit.RemainingHealth / (float)Math.Max(1, AtStart.Health)), MoveSeconds(), Show).Of(_lastEnd);
        // Hits during a bump don't start another, so quick fire doesn't pile them up.
        if (_shake is not { IsActive: true })
            _shake = Body.Bump(0.03f);
    }

    /// <summary>
    /// Full health gives the whole line and none gives MinVisualLength: with a minimum of 1, half
    /// health on 5 cells gives 3.
    /// </summary>
    private float LengthAt(float healthPart) => float.Lerp(Level.Configuration.AccordionBlockerConfiguration.MinVisualLength, _fullLength, healthPart);

    /// <summary>The time of the next move: the more hits in the last moments, the shorter.</summary>
    private float MoveSeconds()
    {
        while (Stage.Clock.Time - _hitTimestamps.Peek() > DensityWindowSeconds)
            _hitTimestamps.Dequeue();
        var timing = Level.Configuration.AccordionBlockerConfiguration;
        var density = _hitTimestamps.Count / DensityWindowSeconds;
        var range = timing.MaxDensityReference - timing.MinDensityReference;
        // Six hits in the window make a density of 3 per second; between references of 1 and 5
        // that is part 0.5. Equal references would divide by zero, so they count as 0.
        var part = range == 0 ? 0 : Math.Clamp((density - timing.MinDensityReference) / range, 0, 1);
        var speed = Math.Clamp(timing.DensityToSpeedCurve.Evaluate(part), 0, 1);
        return timing.MinAnimationDuration + speed * (timing.MaxAnimationDuration - timing.MinAnimationDuration);
    }

    private void Show(float length)
    {
        _currentLength = length;
        var padding = Padding(length);
        var start = EndLength + padding - _fullLength / 2;
        // What the ends and padding leave is shared evenly among the folds, and never falls below
        // 0. Without padding, a length of 2 leaves 1.28, or about 0.09 for each of 14 folds.
        var distance = MathF.Max(length - 2 * (EndLength + padding), 0) / _folds.Count;
        for (var i = 0; i < _folds.Count; i++)
        {
            _folds[i].Position = new(start + distance * (i + 0.5f), 0, 0);
            // Every other fold lies deeper, and all rise a little as the bellows closes.
            var (height, depth) = i % 2 == 0 ? (1f, 1f) : (0.86f, 0.94f);
            // A fold is squeezed along x to fit its share, but not below 0.2 of its width, so
            // closed folds overlap rather than vanish. The height factor is 1 at full length and
            // nears 1.1 as the length goes to 0.
            _folds[i].Scale = new(MathF.Max(distance / FoldLength, 0.2f), height * (1.1f - 0.1f * length / _fullLength), depth);
        }

        _lastEnd.Position = new(start + distance * _folds.Count + EndLength / 2, 0, 0);
    }

    /// <summary>The free room at both ends, which goes as the bellows closes.</summary>
    private float Padding(float length)
    {
        var settings = Level.Configuration.AccordionBlockerConfiguration;
        // With an EndPadding of 0.2 and a PaddingRemovalLength of 1, closing by 1 leaves 0.1 and
        // closing by 2 leaves none. If either setting is 0 or less there is no padding, which also
        // avoids a division by zero.
        return settings is { EndPadding: > 0, PaddingRemovalLength: > 0 }
            ? settings.EndPadding * MathF.Max(0, 1 - (_fullLength - length) / (2 * settings.PaddingRemovalLength))
            : 0;
    }
}
