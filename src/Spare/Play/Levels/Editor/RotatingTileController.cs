namespace Oravine.Game.Play.Levels.Editor;

/// <summary>A tile that flips over like a coin on its way to its place, and shows what it is.</summary>
public sealed class RotatingTileController : Component
{
    private const string Empty = "Empty";
    private const string Flip = "TileRotateAnimation";
    private const float ShortestSeconds = 3;
    private const float FlipSpeed = 2;

    private readonly SceneObject _typeContainer;
    private readonly Animator _tileRotator;
    private Sequence? _rotationSequence;

    /// <param name="tile">What flips.</param>
    /// <param name="type">What the tile shows once it has flipped.</param>
    public RotatingTileController(SceneObject tile, SceneObject type)
    {
        _typeContainer = type;
        _tileRotator = new Animator()
            .Add(new Clip(Empty, 0).Track("", Curve.Linear(), Turn))
            .Add(new Clip(Flip, 1).Track("", Curve.EaseInOut(0, 0, 1, 360), Turn));
        tile.Add(_tileRotator);

        static void Turn(SceneObject turned, float degrees) => turned.EulerAngles = new(degrees, 0, 0);
    }

    /// <summary>Seconds in which the type turns into sight.</summary>
    public float RotationTime { get; init; } = 0.4f;

    public Ease RotationCurve { get; init; } = Ease.OutBack;

    /// <summary>Seconds until the type shows.</summary>
    public float TileTypeActivationTime { get; init; } = 0.35f;

    public Vector3 TargetPosition { get; init; }

    /// <summary>The tile's size on its way, which counts from 0 to 1.</summary>
    public Curve ScaleCurve { get; init; } = new(new(0, 1), new(0.5f, 1.3f), new(1, 1));

    public void RotateCoin()
    {
        ResetAll();
        var seconds = RotationTime + TileTypeActivationTime;
        _tileRotator.Speed = FlipSpeed;
        _tileRotator.Play(Flip);
        _rotationSequence = new Sequence()
            .Insert(0, Tween.To(0f, 1f, seconds, way => Owner.Scale = new(ScaleCurve.Evaluate(way))).Ease(Ease.Linear))
            .Insert(0, Owner.MoveTo(TargetPosition, seconds).Ease(Ease.Linear))
            .Insert(TileTypeActivationTime, _typeContainer.RotateTo(Quaternion.Identity, RotationTime).Ease(RotationCurve))
            .InsertCallback(TileTypeActivationTime, () => _typeContainer.Active = true)
            .InsertCallback(ShortestSeconds, static () => { })
            .LinkTo(this);
    }

    public void ResetAll()
    {
        _rotationSequence?.Kill();
        Owner.Position = default;
        // On its edge, which cannot be seen.
        _typeContainer.WorldRotation = Rotations.FromEuler(270, 0, 0);
        _typeContainer.Active = false;
        _tileRotator.Play(Empty);
    }
}

/// <summary>Flips all tiles below it, one after the other.</summary>
public sealed class RotatingTileTester : Component
{
    private const float SecondsBetweenTiles = 1.3f;

    public void ActivateTest()
    {
        foreach (var (index, tile) in GetAllBelow<RotatingTileController>().Index())
        {
            tile.ResetAll();
            Tween.Call(index * SecondsBetweenTiles, tile.RotateCoin).Unscaled().LinkTo(tile);
        }
    }

    public void ResetALl()
    {
        foreach (var tile in GetAllBelow<RotatingTileController>())
            tile.ResetAll();
    }
}
