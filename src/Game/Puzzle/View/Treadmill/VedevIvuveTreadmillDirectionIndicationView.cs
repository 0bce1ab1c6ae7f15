/*
 * Spreads pooled arrows evenly along the track and moves them by one shared progress from 0 to 1.
 * Initialize samples the path into a table once, and each frame places the arrows by blending
 * neighbouring samples instead of evaluating the path. Cleanup has to come before another
 * Initialize, which only adds arrows to the list.
 */
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Treadmill;

/// <summary>The marks on the belt. They glide with it, so they show which way and how fast it runs.</summary>
public sealed class VedevIvuveTreadmillDirectionIndicationView : Component, IUpdate
{
    private const int LookupTableSize = 100;
    private const float Spacing = 1.25f;

    private static readonly Color OwnColor = Color.Hex("#A99BEA");
    private static readonly Mesh Body = MakeArrow();

    private readonly List<SceneObject> _arrows = [];
    private readonly (Vector3 Position, Quaternion Rotation)[] _samples = new (Vector3, Quaternion)[LookupTableSize];
    private LevelContext? _level;
    private float _progress;

    [Template("Puzzle/ArrowIndicator")]
    public static SceneObject Arrow() => new("Arrow") { new MeshRenderer(Body, ToyMaterials.Of(OwnColor)) };

    public void Initialize(LevelContext level)
    {
        _level = level;
        for (var i = 0; i < LookupTableSize; i++)
        {
            // Dividing by 99 puts the last sample at progress 1, so the table covers the whole
            // path.
            var pose = level.Track.Path.EvaluateProgress(i / (LookupTableSize - 1f));
            _samples[i] = (pose.Position, pose.Rotation);
        }

        var count = Math.Max(1, (int)(level.Track.Path.TotalLength / Spacing));
        for (var i = 0; i < count; i++)
        {
            if (level.Pool.Take("ArrowIndicator") is not { } arrow)
                continue;
            arrow.SetParent(Owner, keepWorld: false);
            // Set on each take, as a pooled arrow may still wear another level's colour.
            arrow.Get<MeshRenderer>()!.Material = ToyMaterials.Of(level.Theme?.ConveyorArrows ?? OwnColor);
            _arrows.Add(arrow);
        }

        PlaceArrows();
    }

    public void Cleanup()
    {
        foreach (var arrow in _arrows)
            _level!.Pool.GiveBack(arrow);
        _arrows.Clear();
        // Cleared last, since the pool is reached through it; from then on Update does nothing.
        _level = null;
    }

    public void Update()
    {
        if (_level is not { Animations.IsPaused: false })
            return;
        // One lap takes the current loop duration, so a change of speed shows at once without a
        // jump.
        _progress += Stage.Clock.Delta / _level.State.CurrentLoopDuration;
        _progress -= MathF.Floor(_progress);
        PlaceArrows();
    }

    private void PlaceArrows()
    {
        for (var i = 0; i < _arrows.Count; i++)
        {
            // Divides by the arrows actually taken, so gaps stay even if the pool gave fewer. With
            // 4 arrows and progress 0.9, arrow 1 is at 0.15 of the lap, place 14.85: 85% of the
            // way from sample 14 to 15.
            var part = _progress + (float)i / _arrows.Count;
            var place = (part - MathF.Floor(part)) * (LookupTableSize - 1);
            var index = Math.Min((int)place, LookupTableSize - 2);
            var (from, to) = (_samples[index], _samples[index + 1]);
            _arrows[i].Position = Vector3.Lerp(from.Position, to.Position, place - index);
            _arrows[i].Rotation = Quaternion.Slerp(from.Rotation, to.Rotation, place - index);
        }
    }

    /// <summary>Two strokes that meet at the front.</summary>
    private static Mesh MakeArrow()
    {
        var stroke = Meshes.Plate(new(0.11f, 0.02f, 0.4f), 0.055f, 0);
        return new MeshBuilder()
            .Add(stroke, Matrix4x4.CreateRotationY(-0.85f) * Matrix4x4.CreateTranslation(0.12f, 0, 0))
            .Add(stroke, Matrix4x4.CreateRotationY(0.85f) * Matrix4x4.CreateTranslation(-0.12f, 0, 0))
            .Build("Arrow");
    }
}
