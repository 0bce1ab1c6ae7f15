/*
 * Shows a jelly that closes over its shooter while ToggledComponent.State is true and lies flat as
 * a puddle while it is false. Init takes the component, sets the look without animation and
 * subscribes; OnBecameHead stores the two callbacks; OnToggled animates a change. OnBecameHead and
 * OnToggled both end in TellShooter, which passes the state on as queued or visible. Once the
 * shooter is placed on the treadmill or picked by the propeller, the view lets go of its component
 * and shrinks away.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.View.Queue;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Blockers.InQueue;

/// <summary>
/// A jelly that closes over its shooter and opens again with every other shooter that leaves the queue. It has its shooter's
/// colour: any other would change what is seen through it.
/// </summary>
public sealed class FlippingJellyQueueItemBlockerView(MeshRenderer jelly, SceneObject snore) : QueueItemBlockerView
{
    private const float Paleness = 0.12f;
    private const float Density = 0.5f;

    private static readonly Vector3 Closed = Vector3.One;

    // A puddle around the shooter's foot.
    private static readonly Vector3 Open = new(1.14f, 0.16f, 1.14f);

    private readonly Subscriptions _subscriptions = new();
    private int _entityId;
    private Entity _entity = null!;
    private LevelContext _level = null!;
    private ToggledComponent? _toggledComponent;
    private Action? _onBecomeVisible;
    private Action? _onBecomeQueued;

    public override string ViewTypeId => ViewTypeIds.FlippingJellyMachine;

    /// <summary>
    /// A closed jelly counts as active from the moment OnBecameHead has stored the callbacks, not
    /// before.
    /// </summary>
    public override bool IsBlockerActive => _toggledComponent?.State == true && _onBecomeQueued != null;

    [Template("Puzzle/FlippingJellyMachine")]
    public static SceneObject BuildView()
    {
        var jelly = QueueToys.Jelly.Show();
        var snore = new SceneObject("Snore") { Position = new(0.5f, 1.05f, 0.5f), Rotation = Rotations.FromEuler(-14, 0, 0), Content = [QueueToys.Snore.ShowOutlined()] };
        return ShooterTemplates.Machine(new SceneObject("Jelly") { jelly, snore, new FlippingJellyQueueItemBlockerView(jelly, snore) });
    }

    public override void Init(Entity entity, LevelContext level)
    {
        // The jelly stays behind when its shooter leaves the queue.
        if (!level.State.IsMachineInQueue(entity.Id) || !entity.TryGetComponent(out _toggledComponent))
        {
            // Nothing is subscribed and _level is not set on this path, which is why OnBecameHead
            // checks _toggledComponent before it paints.
            Owner.Active = false;
            return;
        }

        (_entityId, _entity, _level) = (entity.Id, entity, level);
        Paint();
        Owner.Active = true;
        // Set at once, which also undoes the zero scale that OnPicked leaves on a reused view.
        Owner.Scale = _toggledComponent.State ? Closed : Open;
        snore.Active = _toggledComponent.State;
        _subscriptions
            .On(SignalBus.Get<VedevIvuveFlippingJellyToggledSignal>(), _entityId, OnToggled)
            .On(SignalBus.Get<VedevIvuveMachinePlacedOnTreadmillSignal>(), OnPlaced)
            .On(SignalBus.Get<VedevIvuveMachinePickedByPropellerSignal>(), OnPicked);
    }

    public override void Deinit()
    {
        _subscriptions.Clear();
        Tweens.Kill(Owner);
        (_toggledComponent, _onBecomeVisible, _onBecomeQueued) = (null, null, null);
    }

    public override void OnBecameHead(Action onBecomeVisible, Action onBecomeQueued)
    {
        (_onBecomeVisible, _onBecomeQueued) = (onBecomeVisible, onBecomeQueued);
        // A hidden shooter tells its colour now.
        if (_toggledComponent != null)
            Paint();
        TellShooter();
    }

    private void Paint()
    {
        var colors = _level.Configuration.ColorConfiguration;
        var color = _entity.HasComponent<HiddenShooterComponent>()
            ? colors.HiddenGlueArm
            : colors.GetMachineColorDefinition(_level.ColorIdOf(_entity.GetComponent<ColorComponent>().ColorIndex)).ReferenceColor;
        // Each channel moves 12 percent of the way to white, so 0.5 becomes 0.5 + 0.12 * 0.5 =
        // 0.56; the alpha is then set to 0.5.
        jelly.Properties.Set("_Color", Color.Lerp(color, Color.White, Paleness).WithAlpha(Density));
    }

    /// <summary>
    /// A missing component counts as open, so the shooter is reported visible. Before the callbacks
    /// are stored, nothing is called.
    /// </summary>
    private void TellShooter() => (_toggledComponent?.State == true ? _onBecomeQueued : _onBecomeVisible)?.Invoke();

    private void OnToggled(bool isLocked)
    {
        snore.Active = isLocked;
        // A second toggle may come within the 0.45 seconds; the old tween would pull the scale the
        // other way.
        Tweens.Kill(Owner);
        Owner.ScaleTo(isLocked ? Closed : Open, 0.45f).Ease(isLocked ? Ease.OutElastic : Ease.OutBack);
        // Reads State and not isLocked, so the component must already hold the new state when the
        // signal comes.
        TellShooter();
    }

    // The shooter leaves its jelly for good.
    private void OnPlaced(VedevIvuveMachineClickedSignal.Source source, int machineId) => OnPicked(machineId);

    private void OnPicked(int machineId)
    {
        if (machineId != _entityId)
            return;
        // A later toggle would blow the shrinking jelly up again, so the subscriptions go first.
        _subscriptions.Clear();
        _toggledComponent = null;
        Tweens.Kill(Owner);
        Owner.ScaleTo(0, 0.2f).Ease(Ease.InBack);
    }
}
