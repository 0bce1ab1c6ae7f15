using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Blockers.OnBoard;

/// <summary>
/// A tube along a line, from its foot to a nozzle that comes back as the tube is emptied. Rings mark where it will take
/// another colour.
/// </summary>
public sealed class VedevIvuveBlockerColorChangingVisuals : Component, IUpdate
{
    // Facets over the tube's back, from the ground on one side to the ground on the other.
    private const int Facets = 8;
    private const float Flatness = 0.85f;

    // The dark bands along its sides lie just above the blocks.
    private const float OutlineHeight = 0.74f;

    private readonly VedevIvuveColorChangingBlockerConfiguration _configuration;
    private readonly Material _body = new("Tube", Shading.Ribbon);
    private readonly Material _outline = new("Tube outline", Palette.Night, Shading.Ribbon);
    private readonly Material _color = new("Tube end");
    private readonly SceneObject _nozzle;
    private readonly List<(SceneObject Ring, float Threshold)> _rings = [];
    private readonly Vector3[] _path;
    private readonly float[] _lengths;
    private readonly float _radius;
    private readonly float _usableLength;
    private readonly bool _reverseDirection;
    private float _progress;
    private Tween? _shake;
    private float _flow;
    private Tween? _progressTween;
    private Tween? _colorTween;

    /// <param name="line">At least two points on the ground.</param>
    /// <param name="progress">The part that is still full, from 0 to 1.</param>
    public VedevIvuveBlockerColorChangingVisuals(
        VedevIvuveColorChangingBlockerConfiguration configuration, SceneObject parent, IReadOnlyList<Vector3> line, float radius, Color color, float progress)
    {
        (_configuration, _radius, _reverseDirection) = (configuration, radius, configuration.ReverseDirection);
        _path = [.. Chamfer(line)];
        _lengths = new float[_path.Length];
        for (var i = 1; i < _path.Length; i++)
            _lengths[i] = _lengths[i - 1] + Vector3.Distance(_path[i - 1], _path[i]);

        _usableLength = MathF.Max(_lengths[^1] - configuration.HeadOffset, 0.01f);

        var nozzle = BoardToys.Nozzle.Show();
        nozzle.SetMaterial(1, _color);
        _nozzle = new("Nozzle") { Scale = new(2 * radius), Content = [nozzle] };
        var (foot, afterFoot) = _reverseDirection ? (_path[^1], _path[^2]) : (_path[0], _path[1]);
        _body.Properties.Set("_MainTex", Pictures.Get("toys/paint-flow", 128).Texture);
        _body.Properties.Set("_TotalLength", MathF.Round(_lengths[^1]));
        foreach (var surface in (ReadOnlySpan<Material>)[_body, _outline])
            surface.Properties.Set("_ReverseDirection", _reverseDirection ? 1 : 0);
        parent.Position = new(0, configuration.BodyPositionY, 0);
        parent.Content =
        [
            new SceneObject("Tube") { new MeshRenderer(MakeTube(), _body) },
            new SceneObject("Outline") { new MeshRenderer(MakeOutline(), _outline) },
            new SceneObject("Foot")
            {
                Position = foot, Rotation = Rotations.Look(afterFoot - foot), Scale = new(2 * radius),
                Content = [new MeshRenderer(Meshes.RoundedBox(new(1.04f, 0.58f, 0.34f), 0.15f, withBottom: false), ToyMaterials.Of(Palette.Plum))],
            },
            _nozzle,
        ];
        SetColor(color);
        Show(progress);
        parent.Add(this);
    }

    /// <summary>Puts a ring of a later colour where it will begin: the progress at which the tube takes it.</summary>
    public void AddRing(Color color, float threshold)
    {
        var offset = _configuration.RingOffset / _usableLength;
        var (place, direction) = Sample(Math.Clamp(threshold + (_reverseDirection ? -offset : offset), 0, 1));
        var ring = BoardToys.TubeRing.Show();
        ring.SetMaterial(0, ToyMaterials.Of(color));
        var placed = new SceneObject("Ring") { Position = place, Rotation = Rotations.Look(direction), Scale = new(2 * _radius), Content = [ring] };
        _rings.Add((placed, threshold));
        Owner.Add(placed);
    }

    /// <summary>Takes away the ring that the nozzle reaches next.</summary>
    public void RemoveNextRing()
    {
        if (_rings.Count == 0)
            return;
        var next = _rings.MaxBy(ring => ring.Threshold);
        _rings.Remove(next);
        next.Ring.ScaleTo(next.Ring.Scale * 1.5f, 0.12f).OnComplete(() => next.Ring.ScaleTo(0, 0.15f).OnComplete(next.Ring.Destroy));
    }

    public void ClearRings()
    {
        _rings.ForEach(static ring => ring.Ring.Destroy());
        _rings.Clear();
    }

    /// <param name="phasePart">How much of the present colour is spent; the nozzle's speed depends on it.</param>
    public Tween SetProgress(float progress, float phasePart)
    {
        var speed = MathF.Max(_configuration.ProgressDurationCurve.Evaluate(phasePart), 0.001f);
        _progressTween?.Kill();
        return _progressTween = Tween.To(_progress, Math.Clamp(progress, 0, 1), _usableLength * MathF.Abs(progress - _progress) / speed, Show)
            .Ease(Ease.Linear).Of(Owner);
    }

    /// <summary>The nozzle gives way under a hit.</summary>
    public void TakeHit()
    {
        if (_shake is not { IsActive: true })
            _shake = _nozzle.Bump(0.16f);
    }

    public void BlendTo(Color color)
    {
        _colorTween?.Kill();
        _colorTween = Tween.To(_color.Color, color, _configuration.ColorLerpDuration, SetColor).Ease(Ease.Linear).Of(Owner);
    }

    /// <summary>The paint flows to the nozzle.</summary>
    public void Update()
    {
        if (_configuration.TextureOffsetMultiplier == 0)
            return;
        _flow += Stage.Clock.Delta * _configuration.TextureOffsetMultiplier * (_reverseDirection ? -1 : 1);
        _flow -= MathF.Floor(_flow);
        _body.Properties.Set("_TextureOffset", _flow);
    }

    private void SetColor(Color color) => (_color.Color, _body.Color) = (color, color);

    private void Show(float progress)
    {
        _progress = progress;
        var shown = progress * _usableLength / _lengths[^1];
        _body.Properties.Set("_Progress", shown);
        _outline.Properties.Set("_Progress", shown);
        var (place, direction) = Sample(progress);
        (_nozzle.Position, _nozzle.Rotation) = (place + new Vector3(0, _configuration.NozzlePositionY, 0), Rotations.Look(direction));
    }

    private (Vector3 Place, Vector3 Direction) Sample(float progress)
    {
        var distance = _usableLength * (_reverseDirection ? 1 - progress : progress);
        var next = 1;
        while (next < _path.Length - 1 && _lengths[next] < distance)
            next++;
        var way = _path[next] - _path[next - 1];
        var length = _lengths[next] - _lengths[next - 1];
        return (_path[next - 1] + way * ((distance - _lengths[next - 1]) / length), way / (_reverseDirection ? -length : length));
    }

    /// <summary>Rounds the corners that are sharp enough.</summary>
    private List<Vector3> Chamfer(IReadOnlyList<Vector3> line)
    {
        var path = new List<Vector3> { line[0] };
        for (var i = 1; i < line.Count - 1; i++)
        {
            var (into, onwards) = (line[i] - line[i - 1], line[i + 1] - line[i]);
            var angle = MathF.Acos(Math.Clamp(Vector3.Dot(Vector3.Normalize(into), Vector3.Normalize(onwards)), -1, 1)) * 180 / MathF.PI;
            // A tube can't bend more tightly than it is thick.
            var size = MathF.Min(MathF.Max(_configuration.ChamferSize, _radius), MathF.Min(into.Length(), onwards.Length()) / 2);
            if (angle < _configuration.ChamferAngle || size <= 0)
            {
                path.Add(line[i]);
                continue;
            }

            var (start, end) = (line[i] - Vector3.Normalize(into) * size, line[i] + Vector3.Normalize(onwards) * size);
            for (var step = 0; step <= _configuration.ChamferSegments; step++)
            {
                var t = step / (float)_configuration.ChamferSegments;
                var point = Vector3.Lerp(Vector3.Lerp(start, line[i], t), Vector3.Lerp(line[i], end, t), t);
                if (Vector3.Distance(point, path[^1]) > 0.001f)
                    path.Add(point);
            }
        }

        if (Vector3.Distance(line[^1], path[^1]) > 0.001f)
            path.Add(line[^1]);
        return path;
    }

    /// <summary>The way across the tube at a point of its path. On a bend that cut is longer than the tube is thick.</summary>
    private (Vector3 Right, float Stretch) CutAt(int i)
    {
        var into = Vector3.Normalize(_path[Math.Max(i, 1)] - _path[Math.Max(i, 1) - 1]);
        var onwards = Vector3.Normalize(_path[Math.Min(i + 1, _path.Length - 1)] - _path[Math.Min(i, _path.Length - 2)]);
        var forward = Vector3.Normalize(into + onwards);
        return (new(forward.Z, 0, -forward.X), 1 / MathF.Max(Vector3.Dot(into, forward), 0.5f));
    }

    private Mesh MakeOutline()
    {
        var builder = new MeshBuilder();
        foreach (var side in (ReadOnlySpan<float>)[-_radius, _radius])
        {
            for (var i = 0; i < _path.Length; i++)
            {
                var (right, stretch) = CutAt(i);
                var (middle, along) = (_path[i] + new Vector3(0, OutlineHeight, 0), new Vector2(0, _lengths[i] / _lengths[^1]));
                var left = builder.Corner(middle + right * ((side - _configuration.OutlineWidth / 2) * stretch), Vector3.UnitY, along);
                builder.Corner(middle + right * ((side + _configuration.OutlineWidth / 2) * stretch), Vector3.UnitY, along);
                if (i > 0)
                    builder.Quad(left - 2, left, left + 1, left - 1);
            }
        }

        return builder.Build("Tube outline");
    }

    private Mesh MakeTube()
    {
        var builder = new MeshBuilder();
        var radius = _radius * (1 - _configuration.BodyInset);
        for (var i = 0; i < _path.Length; i++)
        {
            var (right, stretch) = CutAt(i);
            for (var facet = 0; facet <= Facets; facet++)
            {
                var (up, side) = MathF.SinCos(MathF.PI * facet / Facets);
                var normal = Vector3.Normalize(-right * side + Vector3.UnitY * up);
                var corner = builder.Corner(_path[i] + new Vector3(0, up * radius * Flatness, 0) - right * (side * radius * stretch), normal,
                    new(facet / (float)Facets, _lengths[i] / _lengths[^1]), 0.7f + 0.3f * up);
                if (i > 0 && facet > 0)
                    builder.Quad(corner - Facets - 2, corner - 1, corner, corner - Facets - 1);
            }
        }

        return builder.Build("Tube");
    }
}
