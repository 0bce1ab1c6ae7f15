using Oravine.Game.Puzzle.View.Board;
using Oravine.Game.Puzzle.View.Holder;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Blockers.OnBoard;

/// <summary>A flying saucer that waits among the blocks. When its way is free, it fetches a cow from the holder and is off.</summary>
public sealed class VedevIvuveCollectableUfoView : VedevIvuveAreaBlockerViewBase, ICollectableView, ICarriesHolderElement
{
    private const float LeaveSeconds = 0.7f;

    // It hovers over the blocks, and overlaps them a little.
    private const float Width = 1.3f;
    private const float Height = 0.8f;

    // Behind the cow, so that both are seen from above.
    private static readonly Vector3 HoverPlace = new(0, 2.4f, 1.3f);
    private static readonly Vector3 BeyondTheScreen = new(5, 10, 18);

    private static readonly Mesh Beam = Meshes.Lathe([new(1, -2.4f), new(0.34f, 0.1f)]);
    private static readonly Material Light = new("Beam", Palette.Yellow.WithAlpha(0.4f), Shading.Flat) { IsTransparent = true };
    private static readonly Material Halo = MakeHalo();

    private VedevIvuveHolderElementView? _carried;
    private Func<Task>? _releaseCarried;
    private SceneObject _ship = null!;
    private SceneObject _beam = null!;

    [Template("Puzzle/CollectableUfoView")]
    public static SceneObject BuildView() => new("Ufo") { new VedevIvuveCollectableUfoView() };

    public void PrepareCarry(VedevIvuveHolderElementView? element, Func<Task> releaseCarried) => (_carried, _releaseCarried) = (element, releaseCarried);

    public Task PlayCollectAnimation() => PlayDestroyAnimation();

    protected override bool IsOutlined => false;

    protected override void Build()
    {
        _beam = new("Beam") { Active = false, Content = [new MeshRenderer(Beam, Light)] };
        var halo = new SceneObject("Halo") { Scale = new(3.6f), Content = [new MeshRenderer(ToyMeshes.Ground, Halo)] };
        _ship = new("Ship")
        {
            Position = new(0, Height, 0), Scale = new(MathF.Min(Area.Width, Area.Height) / 2f * Width), Content = [halo, BoardToys.Ufo.ShowOutlined(), _beam],
        };
        Body.Add(_ship);
        // It is small on a large board, and has to be found.
        halo.ScaleTo(5.4f, 0.8f).Ease(Ease.InOutSine).Loops(-1, LoopKind.Yoyo);
        _ship.MoveTo(new(0, Height + 0.35f, 0), 1.1f).Ease(Ease.InOutSine).Loops(-1, LoopKind.Yoyo);
    }

    protected override void OnCleanup() => (_carried, _releaseCarried) = (null, null);

    protected override Tween PlayUnlockAnimation()
    {
        Tweens.Kill(_ship);
        Breaking.Sound("planeActivation", 0.8f);
        var flight = new Sequence();
        if (_carried is { } cow && cow.Exists())
            Fetch(flight, cow);
        return flight
            .Append(_ship.MoveToWorld(BeyondTheScreen, LeaveSeconds).Ease(Ease.InQuad))
            .Join(_ship.ScaleTo(0, LeaveSeconds).Ease(Ease.InCubic))
            .Callback(() => _releaseCarried?.Invoke().Forget())
            .Of(_ship);
    }

    private static Material MakeHalo()
    {
        var halo = new Material("Halo", Palette.Cream, Shading.Flat) { IsTransparent = true };
        halo.Properties.Set("_MainTex", Texture.Spot);
        return halo;
    }

    private void Fetch(Sequence flight, VedevIvuveHolderElementView cow)
    {
        var settings = Level.Configuration.BlockedHolderSlotAnimationsConfiguration;
        var seconds = settings.UfoMoveToCow.Duration;
        cow.SetInteractable(false);
        var place = cow.Owner.WorldPosition;
        flight.Append(_ship.FlyTo(place + HoverPlace, settings.UfoMoveToCow))
            .Join(Tween.To(() => _ship.WorldScale, settings.UfoScaleAtCow, seconds, scale => _ship.WorldScale = scale).Ease(settings.UfoScaleCurve))
            // Others close up to its slot at once.
            .Join(cow.Owner.MoveToWorld(place + new Vector3(0, 1.2f, 0.5f), seconds).Ease(Ease.OutQuad))
            .Callback(() => _beam.Active = true)
            .Append(cow.Owner.MoveToWorld(place + HoverPlace, settings.UfoArrivalDelay).Ease(Ease.InQuad))
            .Join(cow.Owner.ScaleTo(cow.Owner.Scale * 0.4f, settings.UfoArrivalDelay).Ease(Ease.InQuad))
            .Callback(() =>
            {
                _beam.Active = false;
                cow.Owner.SetParent(_ship);
            });
    }
}
