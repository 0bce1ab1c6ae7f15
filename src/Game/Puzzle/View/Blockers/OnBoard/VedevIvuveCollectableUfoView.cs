using Oravine.Game.Puzzle.View.Board;
using Oravine.Game.Puzzle.View.Holder;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Blockers.OnBoard;

/// <summary>A flying saucer that waits among the blocks. When its way is free, it fetches a cow from the holder and is off.</summary>
public sealed class VedevIvuveCollectableUfoView : VedevIvuveAreaBlockerViewBase, ICollectableView, ICarriesHolderElement
{
    private const float LeaveSeconds = 0.7f;

    // Behind the cow, so that both are seen from above.
    private static readonly Vector3 HoverPlace = new(0, 2.4f, 1.3f);
    private static readonly Vector3 BeyondTheScreen = new(5, 10, 18);

    private static readonly Mesh Beam = Meshes.Lathe([new(1, -2.4f), new(0.34f, 0.1f)]);
    private static readonly Material Light = new("Beam", Palette.Yellow.WithAlpha(0.4f), Shading.Flat) { IsTransparent = true };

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
        _ship = new("Ship") { Scale = new(MathF.Min(Area.Width, Area.Height) / 2f), Content = [BoardToys.Ufo.ShowOutlined(), _beam] };
        Body.Add(_ship);
        _ship.MoveTo(new(0, 0.35f, 0), 1.1f).Ease(Ease.InOutSine).Loops(-1, LoopKind.Yoyo);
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
