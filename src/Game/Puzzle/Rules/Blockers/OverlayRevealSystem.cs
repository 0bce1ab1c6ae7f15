using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.Rules.Blockers;

/// <summary>Uncovers what lay under an overlay, a moment after the overlay is gone: so long it is seen to break.</summary>
public sealed class OverlayRevealSystem(BoardClock clock, VedevIvuveConfiguration configuration) : IVedevIvuveService
{
    private readonly Subscriptions _subscriptions = new() { IsGuarded = false };
    private readonly List<int> _cellsToReveal = [];
    private VedevIvuveWorld _world = null!;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _world = state.World;
        _subscriptions
            .On(SignalBus.Get<VedevIvuveBulletHitSignal>(), OnBulletHit)
            .OnAny(SignalBus.Get<VedevIvuveCupcakeTrayDestroyedSignal>(), RevealSoon)
            .On(SignalBus.Get<VedevIvuveGroupUnlockedSignal>(), RevealSoon);
    }

    public void DeinitializeLevel()
    {
        _subscriptions.Clear();
        _world = null!;
    }

    private void OnBulletHit(VedevIvuveBulletHitPayload hit)
    {
        if (hit.GroupDestroyed)
            RevealSoon(hit.GroupId);
    }

    private void RevealSoon(int groupId)
    {
        if (_world.CountEntitiesWithComponent<OverlayRevealPendingComponent>() > 0)
            clock.Board.After(configuration.OverlayRevealDelay, () => Reveal(groupId));
    }

    private void Reveal(int groupId)
    {
        _cellsToReveal.Clear();
        foreach (var cell in _world.GetEntitiesWithComponent<OverlayRevealPendingComponent>())
            if (cell.GetComponent<OverlayRevealPendingComponent>().OverlayGroupId == groupId)
                _cellsToReveal.Add(cell.Id);
        if (_cellsToReveal.Count == 0)
            return;
        foreach (var id in _cellsToReveal)
            _world.RemoveComponentFromEntity<OverlayRevealPendingComponent>(id);
        SignalBus.Get<VedevIvuveOverlayCellsRevealedSignal>().Invoke(groupId);
    }
}
