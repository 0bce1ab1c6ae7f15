using Oravine.Game.Events.Merge.Model;
using static Oravine.Game.Events.Merge.Model.MergeGameMatcher;

namespace Oravine.Game.Events.Merge.Rules.Systems;

/// <summary>Free spawners release their contents around them. Where there is no room, a tap on a selected one brings one item further off.</summary>
public sealed class SpawnSystem(
    MergeGameContext context, IMergeGameEngineActions actions, IPositionProvider positionProvider, IMergeGameQuery query,
    MergeGameBoardElementFactory elements) : MergeGameSystem
{
    private readonly MergeGameGroup _spawners = context.GetGroup(Spawn.NoneOf(Destroyed));
    private readonly MergeGameGroup _clicked = context.GetGroup(AllOf(Spawn, Clicked).NoneOf(Destroyed));

    public override void Execute()
    {
        if (_spawners.Count == 0)
            return;

        SpawnAround();
        SpawnOnTap();
        foreach (var spawner in _spawners.GetEntitiesList(spawner => spawner.spawn.Type == SpawnerType.Spawner && !HasElements(spawner)))
            spawner.isDestroyed = true;
    }

    private static bool HasElements(MergeGameEntity spawner) => spawner.spawn.Items.Exists(item => item.NumItemsInCycles > 0);

    private static bool CanSpawn(MergeGameEntity spawner) =>
        HasElements(spawner) && spawner is { isUnavailable: false, hasLock: true, @lock.Type: CellType.Free };

    private void SpawnAround()
    {
        foreach (var spawner in _spawners.GetEntitiesList(CanSpawn))
        {
            var strategy = spawner.spawn.Type == SpawnerType.MergeItem ? PositionProviderStrategyType.Radial : PositionProviderStrategyType.Adjacent;
            SpawnInto(spawner, positionProvider.GetPositions(spawner.position.Position, strategy, query.IsEmptyCell));
        }
    }

    private void SpawnOnTap()
    {
        foreach (var spawner in _clicked.GetEntitiesList(CanSpawn))
        {
            // The first tap only selects: its selection comes later in the pass.
            if (spawner.clicked.Source != ClickSource.Player || query.GetCellEntityByPosition(spawner.position.Position) is not { isSelected: true })
                continue;

            if (!positionProvider.TryGetFirstPosition(spawner.position.Position, PositionProviderStrategyType.Radial, out var place, query.IsEmptyCell))
            {
                actions.BoardFullAlert?.Invoke(spawner);
                return;
            }
            SpawnInto(spawner, [place]);
        }
    }

    private void SpawnInto(MergeGameEntity spawner, List<BoardElementPosition> places)
    {
        var spawned = new List<MergeGameEntity>();
        foreach (var place in places)
        {
            if (!HasElements(spawner))
                break;

            var drawn = WeightedDraw.Pick(spawner.spawn.Items, item => item.NumItemsInCycles);
            spawned.Add(elements.CreateItem(drawn.ItemId!, CellType.Free, place, spawner.id.Id));
            drawn.NumItemsInCycles--;
        }

        if (spawned.Count > 0)
            actions.EntitiesSpawned?.Invoke(new SpawnData(spawner, spawned, spawner.isCreatedByProducerInCurrentSimulation));
    }
}
