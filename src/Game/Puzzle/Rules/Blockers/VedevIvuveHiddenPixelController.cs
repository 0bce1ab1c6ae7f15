using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Model.Treadmill;

namespace Oravine.Game.Puzzle.Rules.Blockers;

/// <summary>
/// Reveals hidden cells when something beside them leaves the board, or when they become the first that is seen from an edge there.
/// What a bullet reveals is shown when it lands.
/// </summary>
public sealed class VedevIvuveHiddenPixelController : IVedevIvuveService
{
    private static readonly GridPoint[] Neighbours = [new(0, 1), new(0, -1), new(1, 0), new(-1, 0)];

    private readonly Subscriptions _subscriptions = new() { IsGuarded = false };
    private readonly Dictionary<GridPoint, List<int>> _revealedPixelsWaitingList = [];
    private readonly List<Entity> _cells = new(8);

    // A hit, a key or a collected item takes several cells at once. All are gone before the signal that tells of it.
    private readonly List<GridPoint> _freed = [];
    private Func<int, int, bool> _hasCell = null!;
    private VedevIvuveWorld _world = null!;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _world = state.World;
        _world.PlaceFreed += _freed.Add;
        _hasCell = (x, y) => _world.GetCellAt(x, y, GridLayer.Layer1) != null;
        _subscriptions
            .On(SignalBus.Get<VedevIvuveCellDamagedSignal>(), OnCellDamaged)
            .On(SignalBus.Get<VedevIvuveBulletHitSignal>(), OnBulletHit)
            .On(SignalBus.Get<VedevIvuveTailCellDestroyedSignal>(), (_, _) => RevealAroundFreed(null))
            .On(SignalBus.Get<VedevIvuveCollectableCollectedSignal>(), _ => RevealAroundFreed(null))
            .OnAny(SignalBus.Get<VedevIvuveCupcakeTrayDestroyedSignal>(), _ => RevealAroundFreed(null));
    }

    public void DeinitializeLevel()
    {
        _subscriptions.Clear();
        _revealedPixelsWaitingList.Clear();
        _world.PlaceFreed -= _freed.Add;
        _freed.Clear();
        _world = null!;
    }

    private void OnCellDamaged(VedevIvuveCellDamagedPayload damage) => RevealAroundFreed(new GridPoint(damage.X, damage.Y));

    // The same signal tells that a blocker has opened.
    private void OnBulletHit(VedevIvuveBulletHitPayload hit)
    {
        RevealAroundFreed(null);
        if (!_revealedPixelsWaitingList.Remove(new GridPoint(hit.Target.X, hit.Target.Y), out var pixels))
            return;
        foreach (var id in pixels)
            SignalBus.Get<VedevIvuveHiddenPixelRevealedSignal>().Invoke(id);
    }

    private void RevealAroundFreed(GridPoint? bulletTarget)
    {
        foreach (var place in _freed)
            RevealAround(place, bulletTarget);
        _freed.Clear();
    }

    // With a bullet's target the reveal is shown on landing there, without one at once.
    private void RevealAround(GridPoint destroyed, GridPoint? bulletTarget)
    {
        if (_world.CountEntitiesWithComponent<HiddenPixelComponent>() == 0)
            return;

        _cells.Clear();
        foreach (var step in Neighbours)
            _world.GetAllCellsAt(destroyed.X + step.X, destroyed.Y + step.Y, _cells);
        AddFirstSeen(TreadmillEdge.Bottom, destroyed.X);
        AddFirstSeen(TreadmillEdge.Top, destroyed.X);
        AddFirstSeen(TreadmillEdge.Left, destroyed.Y);
        AddFirstSeen(TreadmillEdge.Right, destroyed.Y);
        foreach (var cell in _cells)
            Reveal(cell, bulletTarget);
    }

    private void AddFirstSeen(TreadmillEdge edge, int line)
    {
        if (TreadmillFiringOrder.GetFirstCellOnEdge(edge, line, _world.GridWidth, _world.GridHeight, _hasCell) is { } cell)
            _cells.Add(_world.GetCellAt(cell.X, cell.Y, GridLayer.Layer1)!);
    }

    private void Reveal(Entity pixel, GridPoint? bulletTarget)
    {
        if (!pixel.HasComponent<HiddenPixelComponent>())
            return;

        // The rest of its group shows with it.
        _world.RemoveComponentFromEntity<HiddenPixelComponent>(pixel.Id);
        if (pixel.TryGetComponent<GroupComponent>(out var group))
            foreach (var member in _world.GetEntitiesInGroup(group.GroupId) ?? [])
                _world.RemoveComponentFromEntity<HiddenPixelComponent>(member.Id);

        if (bulletTarget is not { } target)
        {
            SignalBus.Get<VedevIvuveHiddenPixelRevealedSignal>().Invoke(pixel.Id);
            return;
        }
        if (!_revealedPixelsWaitingList.TryGetValue(target, out var waiting))
            _revealedPixelsWaitingList[target] = waiting = [];
        waiting.Add(pixel.Id);
    }
}
