using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.View.Queue;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Blockers.InQueue;

/// <summary>A jelly that closes over its shooter and opens again with every other shooter that leaves the queue.</summary>
public sealed class FlippingJellyQueueItemBlockerView(SceneObject padlock) : QueueItemBlockerView
{
    private static readonly Vector3 Closed = Vector3.One;

    // A puddle around the shooter's foot.
    private static readonly Vector3 Open = new(1.14f, 0.16f, 1.14f);

    private int _entityId;
    private ToggledComponent? _toggledComponent;
    private Action? _onBecomeVisible;
    private Action? _onBecomeQueued;

    public override string ViewTypeId => ViewTypeIds.FlippingJellyMachine;

    public override bool IsBlockerActive => _toggledComponent?.State == true && _onBecomeQueued != null;

    [Template("Puzzle/FlippingJellyMachine")]
    public static SceneObject BuildView()
    {
        var padlock = new SceneObject("Lock")
        {
            Position = new(0.42f, 0.98f, -0.36f), Rotation = Rotations.FromEuler(-14, 0, 0), Scale = new(0.5f),
            Content = [QueueToys.Padlock.Show()],
        };
        return ShooterTemplates.Machine(new SceneObject("Jelly") { QueueToys.Jelly.Show(), padlock, new FlippingJellyQueueItemBlockerView(padlock) });
    }

    public override void Init(Entity entity, LevelContext level)
    {
        // The jelly stays behind when its shooter leaves the queue.
        if (!level.State.IsMachineInQueue(entity.Id) || !entity.TryGetComponent(out _toggledComponent))
        {
            Owner.Active = false;
            return;
        }

        _entityId = entity.Id;
        Owner.Active = true;
        Owner.Scale = _toggledComponent.State ? Closed : Open;
        padlock.Active = _toggledComponent.State;
        SignalBus.Get<VedevIvuveFlippingJellyToggledSignal>().Subscribe(_entityId, OnToggled);
        SignalBus.Get<VedevIvuveMachinePlacedOnTreadmillSignal>().Subscribe(OnPlaced);
        SignalBus.Get<VedevIvuveMachinePickedByPropellerSignal>().Subscribe(OnPicked);
    }

    public override void Deinit()
    {
        Unsubscribe();
        Tweens.Kill(Owner);
        (_toggledComponent, _onBecomeVisible, _onBecomeQueued) = (null, null, null);
    }

    public override void OnBecameHead(Action onBecomeVisible, Action onBecomeQueued)
    {
        (_onBecomeVisible, _onBecomeQueued) = (onBecomeVisible, onBecomeQueued);
        TellShooter();
    }

    private void TellShooter() => (_toggledComponent?.State == true ? _onBecomeQueued : _onBecomeVisible)?.Invoke();

    private void OnToggled(bool isLocked)
    {
        padlock.Active = isLocked;
        Tweens.Kill(Owner);
        Owner.ScaleTo(isLocked ? Closed : Open, 0.45f).Ease(isLocked ? Ease.OutElastic : Ease.OutBack);
        TellShooter();
    }

    // The shooter leaves its jelly for good.
    private void OnPlaced(VedevIvuveMachineClickedSignal.Source source, int machineId) => OnPicked(machineId);

    private void OnPicked(int machineId)
    {
        if (machineId != _entityId)
            return;
        Unsubscribe();
        _toggledComponent = null;
        Tweens.Kill(Owner);
        Owner.ScaleTo(0, 0.2f).Ease(Ease.InBack);
    }

    private void Unsubscribe()
    {
        SignalBus.Get<VedevIvuveFlippingJellyToggledSignal>().Unsubscribe(_entityId, OnToggled);
        SignalBus.Get<VedevIvuveMachinePlacedOnTreadmillSignal>().Unsubscribe(OnPlaced);
        SignalBus.Get<VedevIvuveMachinePickedByPropellerSignal>().Unsubscribe(OnPicked);
    }
}
