using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.Rules.Blockers;

/// <summary>Uncovers what lay under an overlay, a moment after the overlay is gone: so long it is seen to break.</summary>
public sealed class OverlayRevealSystem(BoardClock clock, VedevIvuveConfiguration configuration) : IVedevIvuveService
{
    private readonly List<int> _cellsToReveal = [];
    private VedevIvuveWorld _world = null!;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _world = state.World;
        SignalBus.Get<VedevIvuveBulletHitSignal>().Subscribe(OnBulletHit);
        SignalBus.Get<VedevIvuveCupcakeTrayDestroyedSignal>().Subscribe(OnCupcakeTrayDestroyed);
        SignalBus.Get<VedevIvuveGroupUnlockedSignal>().Subscribe(RevealSoon);
    }

    public void DeinitializeLevel()
    {
        SignalBus.Get<VedevIvuveBulletHitSignal>().Unsubscribe(OnBulletHit);
        SignalBus.Get<VedevIvuveCupcakeTrayDestroyedSignal>().Unsubscribe(OnCupcakeTrayDestroyed);
        SignalBus.Get<VedevIvuveGroupUnlockedSignal>().Unsubscribe(RevealSoon);
        _world = null!;
    }

    private void OnBulletHit(VedevIvuveBulletHitPayload hit)
    {
        if (hit.GroupDestroyed)
            RevealSoon(hit.GroupId);
    }

    private void OnCupcakeTrayDestroyed(ISignal signal, object?[]? arguments) => RevealSoon((int)arguments![0]!);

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
