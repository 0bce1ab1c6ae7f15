using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.Rules.Blockers;

/// <summary>Collects an item from the board as soon as its rule lets it go.</summary>
public sealed class CollectableSystem : IVedevIvuveService
{
    private readonly Subscriptions _subscriptions = new() { IsGuarded = false };
    private readonly Dictionary<CollectionMethod, ICollectionRule> _rulesByMethod = [];
    private readonly List<Entity> _pending = [];
    private readonly ILogger _logger;
    private VedevIvuveWorld _world = null!;

    public CollectableSystem(ILogger logger)
    {
        _logger = logger;
        AddRule(new ClearLineToEdgeCollectionRule());
    }

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _world = state.World;
        foreach (var item in _world.GetEntitiesWithComponent<CollectableComponent>())
            if (_rulesByMethod.ContainsKey(item.GetComponent<CollectableComponent>().Method))
                _pending.Add(item);
            else
                _logger.Error($"No collection rule for entity {item.Id}; it will never be collected.", "CollectableSystem");

        _subscriptions
            .On(SignalBus.Get<VedevIvuveBulletHitSignal>(), _ => CollectReady())
            .On(SignalBus.Get<VedevIvuveTailCellDestroyedSignal>(), (_, _) => CollectReady())
            .OnAny(SignalBus.Get<VedevIvuveCupcakeTrayDestroyedSignal>(), _ => CollectReady())
            .On(SignalBus.Get<VedevIvuveGroupUnlockedSignal>(), _ => CollectReady())
            .On(SignalBus.Get<VedevIvuveOverlayCellsRevealedSignal>(), _ => CollectReady());
    }

    public void DeinitializeLevel()
    {
        _subscriptions.Clear();
        _pending.Clear();
        _world = null!;
    }

    public void AddRule(ICollectionRule rule) => _rulesByMethod[rule.Method] = rule;

    private void CollectReady()
    {
        for (var i = _pending.Count - 1; i >= 0; i--)
        {
            // Collecting one may have collected more.
            if (i >= _pending.Count)
                continue;
            var item = _pending[i];
            var isGone = _world.GetEntity(item.Id) == null;
            if (!isGone && !_rulesByMethod[item.GetComponent<CollectableComponent>().Method].IsSatisfied(item, _world))
                continue;
            _pending.RemoveAt(i);
            if (!isGone)
                Collect(item);
        }
    }

    private void Collect(Entity item)
    {
        var groupId = item.GetComponent<GroupComponent>().GroupId;
        var clearedCells = new List<GridPoint>();
        foreach (var member in _world.GetEntitiesInGroup(groupId)?.ToArray() ?? [])
        {
            if (member.TryGetComponent<PositionComponent>(out var position))
                clearedCells.Add(new GridPoint(position.X, position.Y));
            _world.DestroyGridEntity(member);
        }
        _world.UnregisterGroup(groupId);
        SignalBus.Get<VedevIvuveCollectableCollectedSignal>()
            .Invoke(new VedevIvuveCollectableCollectedPayload(item.Id, groupId, clearedCells));
    }
}
