using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.View.Blockers.OnBoard;
using Oravine.Game.Puzzle.View.Queue;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Blockers.InQueue;

/// <summary>A key in the queue. At the head it flies to the chain of its colour, turns in the lock, and both are gone.</summary>
public class VedevIvuveBlockerKeyView(SceneObject body, MeshRenderer key) : VedevIvuveQueueItemView
{
    private const float Size = 1.25f;

    // Of the flight; the rest is for the lock.
    private const float WayPart = 0.8f;

    private readonly Subscriptions _subscriptions = new();
    private Tween? _flight;

    /// <summary>From its take-off on the key no longer belongs to its column.</summary>
    protected bool IsFlying { get; private set; }

    [Template("Puzzle/Key")]
    public static SceneObject BuildView() => Build("Key", static (body, key) => new VedevIvuveBlockerKeyView(body, key));

    protected static SceneObject Build(string name, Func<SceneObject, MeshRenderer, VedevIvuveBlockerKeyView> makeView)
    {
        var key = QueueToys.Key.Show();
        var body = new SceneObject("Body") { Scale = new(Size), Content = [key] };
        return new(name) { GroundShadow.Build(1.3f), body, new HitBox(new(1.5f, 0.6f, 1.6f), new Vector3(0, 0.3f, 0)), makeView(body, key) };
    }

    public override void MarkItem(bool shouldMark)
    {
        base.MarkItem(shouldMark);
        body.Scale = new(shouldMark ? Size * 1.15f : Size);
    }

    public override Task PlayDestroyAnimation() => body.ScaleTo(0, 0.2f).Ease(Ease.InBack).Finished(CleanupToken);

    /// <summary>From its place in the queue to what it opens.</summary>
    protected virtual Tween FlyTo(VedevIvuveBlockerChainView target, float seconds)
    {
        var flight = Level.Configuration.ChainBlockerAnimationsConfiguration.KeyToChain;
        var way = seconds * WayPart - flight.PrepareDelay;
        return new Sequence()
            .Append(Owner.FlyTo(target.KeyTarget, flight, way))
            .Join(body.TurnBy(new(0, 360, 0), way).Delay(flight.PrepareDelay).Ease(Ease.InOutSine))
            .Join(body.ScaleTo(Size * 1.5f, way * 0.5f).Delay(flight.PrepareDelay).Ease(Ease.OutQuad))
            .Append(body.TurnBy(new(0, 90, 0), seconds - way - flight.PrepareDelay).Ease(Ease.OutBack))
            .Of(Owner);
    }

    protected override void ApplyColorMaterial() => key.SetMaterial(0, TargetColor is { } color
        ? Level.Configuration.ColorConfiguration.GetPixelColorDefinition(Level.ColorIdOf(color)).Material
        : ToyMaterials.Of(Palette.Yellow));

    protected override void OnInitialize()
    {
        IsFlying = false;
        (body.Position, body.Rotation, body.Scale) = (Vector3.Zero, Quaternion.Identity, new(Size));
    }

    protected override void OnCleanup()
    {
        _flight?.Kill();
        Tweens.Kill(body);
    }

    protected override void OnBecameHead() => body.Bump(0.2f);

    protected override void PlayProgressInQueue(Vector3 place)
    {
        if (!IsFlying)
            base.PlayProgressInQueue(place);
    }

    protected override void SubscribeToSignals()
    {
        base.SubscribeToSignals();
        _subscriptions
            .On(SignalBus.Get<VedevIvuveKeyFliesSignal>(), OnKeyFlies)
            .On(SignalBus.Get<VedevIvuveMachineClickDeniedSignal>(), OnClickDenied);
    }

    protected override void UnsubscribeFromSignals()
    {
        base.UnsubscribeFromSignals();
        _subscriptions.Clear();
    }

    private int TargetGroup => Entity!.TryGetComponent<UnlockComponent>(out var unlock) ? unlock.TargetGroupId : -1;

    // A key without a colour of its own has that of its chain.
    private int? TargetColor => Entity!.TryGetComponent<ColorComponent>(out var own) ? own.ColorIndex
        : Level.World.GetEntitiesInGroup(TargetGroup) is [var first, ..] && first.TryGetComponent<ColorComponent>(out var chain) ? chain.ColorIndex
        : null;

    private void OnKeyFlies(int keyId, float seconds)
    {
        if (keyId != EntityId)
            return;
        CleanTween();
        IsFlying = true;
        Breaking.Sound("shineButtonPlay", 0.7f);
        if (GetAbove<VedevIvuveLevelView>()?.GridView.GetGridGroupView(TargetGroup) is VedevIvuveBlockerChainView target)
            // It arrives by the board's time, with which every tween on the board stands still that nobody schedules.
            _flight = FlyTo(target, seconds);
    }

    private void OnClickDenied(int machineId, MachineClickDeniedReason reason)
    {
        if (machineId == EntityId && !IsFlying)
            body.Rattle(14);
    }
}
