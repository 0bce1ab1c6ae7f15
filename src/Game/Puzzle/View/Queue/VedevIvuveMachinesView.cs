/*
 * Keeps one view per entity id, taken from the level's pool when GetView is first asked for it.
 * Presses are turned into rays, and the item that is hit passes the tap on through OnSelected;
 * Update does the same search for the mouse to lift a shooter that can be sent. When a destroy
 * signal comes, ShowEnd stops the view's listening, waits for its exit and hands it to Release,
 * which is also how Cleanup empties the table.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.View.Holder;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Queue;

/// <summary>
/// Has the views of all queue items, wherever they are: all stand below this view's object and are placed in the
/// world. It brings the player's taps to them, and shows their ends.
/// </summary>
public sealed class VedevIvuveMachinesView(Camera levelCamera) : Component, IUpdate
{
    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// By entity id. A view stays in here while its end is shown, until Release takes it out.
    /// </summary>
    private readonly Dictionary<int, VedevIvuveQueueItemView> _views = [];
    private LevelContext? _level;
    private VedevIvuveQueueItemView? _hovered;

    /// <summary>
    /// Needs a Cleanup before it is called again, or each press would be heard twice.
    /// </summary>
    public void Initialize(LevelContext level)
    {
        _level = level;
        Pointer.Pressed += OnPressed;
        _subscriptions.On(SignalBus.Get<VedevIvuveDestroyMachineSignal>(), OnMachineDestroyed);
    }

    public void Cleanup()
    {
        Pointer.Pressed -= OnPressed;
        _subscriptions.Clear();
        // Release removes entries from _views, so the loop runs over a copy of the keys. The level
        // is cleared only afterwards, because Release needs its pool.
        foreach (var id in _views.Keys.ToArray())
            Release(id);
        _level = null;
    }

    /// <summary>The view of an entity, made when first asked for; none when the entity is gone.</summary>
    public VedevIvuveQueueItemView? GetView(int id)
    {
        if (_views.TryGetValue(id, out var known))
            return known;
        if (_level?.World.GetEntity(id) is not { } entity)
            return null;
        // The one failure that throws; a missing entity, an empty pool or a wrong pool entry give
        // null.
        if (!entity.TryGetComponent<ViewComponent>(out var type))
            throw new NotImplementedException("View component is missing for machine view");
        if (_level.Pool.Take(type.ViewTypeId) is not { } pooled)
            return null;
        if (pooled.Get<VedevIvuveQueueItemView>() is not { } view)
        {
            _level.Container.Resolve<ILogger>().Error($"Pool entry returned non-VedevIvuveQueueItemView component for type {type.ViewTypeId}", "VedevIvuve");
            _level.Pool.GiveBack(pooled);
            return null;
        }

        pooled.SetParent(Owner, keepWorld: false);
        // Entered before Initialize, so that a request for the same id during it finds this view
        // and doesn't take a second one.
        _views[id] = view;
        view.Initialize(entity, _level);
        return view;
    }

    /// <summary>
    /// Also null for an item that is no shooter, though its view is made all the same.
    /// </summary>
    public VedevIvuveMachineView? GetMachine(int id) => GetView(id) as VedevIvuveMachineView;

    /// <summary>A shooter that can be sent answers the mouse.</summary>
    public void Update()
    {
        // Only the nearest object counts, so anything else in front of a shooter keeps it from
        // answering.
        var under = Hover.OverWorld is { } point ? Picking.Nearest(levelCamera.ScreenToRay(point), ToyKit.Sight) : null;
        var hovered = under?.Get<VedevIvuveMachineView>() is { CanBeSent: true } machine ? machine : null;
        if (hovered != null)
            Hover.ShowHand();
        // The lift is started only when the shooter under the mouse changes, not in each frame.
        if (hovered == _hovered)
            return;
        if (_hovered.Exists())
            _hovered.GetBelow<HoverLift>()?.Show(false);
        (_hovered = hovered)?.GetBelow<HoverLift>()?.Show(true);
    }

    /// <summary>
    /// For an end without Cleanup; removing the handler twice does no harm.
    /// </summary>
    protected override void OnDestroy() => Pointer.Pressed -= OnPressed;

    private static bool CanBeTapped(SceneObject target) => target.Get<VedevIvuveHolderElementView>() != null || target.Get<VedevIvuveQueueItemView>() != null;

    private void OnPressed(PointerEvent press)
    {
        if (Pointer.IsOverInterface(press.Id))
            return;
        press.IsMove = true;
        // Sent for each press outside the interface, even when it hits no item.
        SignalBus.Get<VedevIvuveBoardClickedSignal>().Invoke(new Vector3(press.Position, 0));

        // The nearest one alone is meant, and of several in the same place the last.
        var hits = Picking.RaycastAll(levelCamera.ScreenToRay(press.Position), ToyKit.Sight).Where(hit => CanBeTapped(hit.Target)).ToList();
        // Counts on the hits being ordered by distance: with 4, 4 and 7 the second is taken. With
        // no hits the condition is never run, so hits[0] isn't read and there is no target.
        var target = hits.FindLast(hit => hit.Distance == hits[0].Distance).Target;
        if (target?.Get<VedevIvuveHolderElementView>() is { } element)
            element.PlayWiggle().Forget();
        else
            target?.Get<VedevIvuveQueueItemView>()?.OnSelected();
    }

    private void OnMachineDestroyed(VedevIvuveDestroyMachineSignalPayload destroyed) => ShowEnd(destroyed).Forget();

    private async Task ShowEnd(VedevIvuveDestroyMachineSignalPayload destroyed)
    {
        if (!_views.TryGetValue(destroyed.EntityId, out var view))
            return;
        view.CleanupPreAnimations();
        // A merger only waits out its duration here. Kinds not named wait for nothing, and their
        // view is released at once.
        switch (destroyed.AnimationType)
        {
            case VedevIvuveMachineDestroyAnimationType.Normal or VedevIvuveMachineDestroyAnimationType.Propeller:
                await view.PlayDestroyAnimation();
                break;
            case VedevIvuveMachineDestroyAnimationType.Merger:
                await Wait.Seconds(_level!.Timing.MergeInHolder.Duration, view.CleanupToken);
                break;
        }

        Release(destroyed.EntityId);
    }

    private void Release(int id)
    {
        // The level may have ended while the item's end was shown.
        if (!_views.Remove(id, out var view) || !view.Exists())
            return;
        // The view must let go of its entity before the pool can hand it out again.
        view.Cleanup();
        _level?.Pool.GiveBack(view.Owner);
    }
}
