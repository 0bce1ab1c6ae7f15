/*
 * Starts a staggered flight for each spawned item and animates the spawner as each one leaves.
 * SpawnEntitiesCommand builds and registers one SpawnEntityCommand per item, starts them all at
 * once with growing delays, and completes when all have ended. Just before its flight, each calls
 * back into PlaySpawnerAnimation, which plays either the ordinary spawn animation or, for the last
 * item of a destroyed spawner, the one that removes it. Both animations find their view through
 * TryGetSpawnView, which refuses a cell that now holds something else.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.View.Items;

namespace Oravine.Game.Events.Merge.View.Commands;

/// <summary>Lets the items of all spawners fly out, one after the other.</summary>
public sealed class SpawnEntitiesCommand(
    ILogger logger, ICommandsRegistry commandsRegistry, CancellationToken cancellationToken,
    IReadOnlyList<SpawnData> spawnDataList, MergeGameBoardViewController boardController, MergeGameVisualsConfig visualsConfig, string atoBAssetKey)
    : MergeGameBaseCommand(logger, commandsRegistry, cancellationToken)
{
    public override Task Execute()
    {
        List<Task> spawns = [];
        foreach (var (spawner, spawnedEntities, isNew) in spawnDataList)
        {
            // A spawner that was produced just now has to arrive first.
            var start = isNew ? visualsConfig.ProducerVisualsConfig.AToBConfig.MoveAnimationData.Duration : 0;
            // The index restarts for each spawner, so different spawners run side by side. With a
            // move duration of 0.5, a step of 0.1 and a new spawner, its third item waits 0.5 +
            // 0.1 * 2 = 0.7 seconds.
            for (var i = 0; i < spawnedEntities.Count; i++)
            {
                var isLast = i == spawnedEntities.Count - 1;
                var spawn = new SpawnEntityCommand(
                    Logger, CommandsRegistry, CancellationToken, spawner, spawnedEntities[i], boardController,
                    start + visualsConfig.SpawnerVisualsConfig.DelaySpawningItems * i, () => PlaySpawnerAnimation(spawner, isLast), atoBAssetKey,
                    visualsConfig.SpawnerVisualsConfig, visualsConfig.SortingOrderVisualsConfig);
                // Registered before Execute starts, so that another command can already complete
                // the item while it waits out its delay.
                CommandsRegistry.RegisterCommand(spawnedEntities[i].id.Id, spawn);
                // Its cell counts as free already: whoever comes there has to hurry up the rest.
                if (spawner.isDestroyed)
                    CommandsRegistry.RegisterCommand(spawner.position.Position, spawn);
                spawns.Add(spawn.Execute());
            }
        }

        return Task.WhenAll(spawns);
    }

    /// <summary>
    /// A destroyed spawner with three items plays the spawn animation for the first two and the
    /// destroy animation for the third; one that is not destroyed plays the spawn animation each
    /// time. The animations are not awaited, so the flight does not wait for them.
    /// </summary>
    private void PlaySpawnerAnimation(MergeGameEntity spawner, bool isLastSpawn)
    {
        if (!isLastSpawn || !spawner.isDestroyed)
        {
            new PlaySpawnAnimationCommand(Logger, CommandsRegistry, CancellationToken, spawner, boardController).Execute().Forget();
            return;
        }

        // One from the queue may still be flying in. Its view has to stand before it can go.
        CommandsRegistry.ForceCompleteCommands(spawner.id.Id);
        new PlayDestroySpawnerAnimationCommand(Logger, CommandsRegistry, CancellationToken, spawner, boardController).Execute().Forget();
    }
}

/// <summary>A spawner lets an item out.</summary>
public sealed class PlaySpawnAnimationCommand(
    ILogger logger, ICommandsRegistry commandsRegistry, CancellationToken cancellationToken,
    MergeGameEntity spawnerEntity, MergeGameBoardViewController boardController) : MergeGameBaseCommand(logger, commandsRegistry, cancellationToken)
{
    public override async Task Execute()
    {
        // Without a matching view there is neither sound nor animation, and the item's flight goes
        // on regardless.
        if (!boardController.TryGetSpawnView(spawnerEntity, out var spawnView))
            return;
        // An item that held others is no machine, and makes no noise.
        if (spawnerEntity is { hasSpawn: true, spawn.Type: SpawnerType.Spawner })
            boardController.SfxComponent?.PlaySpawnerSpawnSfxScenario().Forget();
        await spawnView!.Spawn();
    }
}

/// <summary>A spawner ends with its last item.</summary>
public sealed class PlayDestroySpawnerAnimationCommand : MergeGameBaseCommand, IForceCompletableCommand
{
    private readonly MergeGameEntity _spawnerEntity;
    private readonly MergeGameBoardViewController _boardController;
    private bool _isCompleted;

    public PlayDestroySpawnerAnimationCommand(
        ILogger logger, ICommandsRegistry commandsRegistry, CancellationToken cancellationToken,
        MergeGameEntity spawnerEntity, MergeGameBoardViewController boardController) : base(logger, commandsRegistry, cancellationToken)
    {
        (_spawnerEntity, _boardController) = (spawnerEntity, boardController);
        // Registering in the constructor makes the removal known before Execute runs, so whoever
        // completes this cell's commands also gets the old spawner taken away.
        commandsRegistry.RegisterCommand(spawnerEntity.position.Position, this);
    }

    public override async Task Execute()
    {
        if (_boardController.TryGetSpawnView(_spawnerEntity, out var spawnView))
        {
            _boardController.SfxComponent?.PlayRemoveSfxScenario().Forget();
            await spawnView!.PlayDestroyScenario();
        }

        // Runs even when no view was found, so the board element is deleted with or without an
        // animation. If the command was completed from outside during the animation, this call
        // does nothing.
        ForceComplete();
    }

    public void ForceComplete()
    {
        if (_isCompleted)
            return;
        _isCompleted = true;
        _boardController.DeleteBoardElement(_spawnerEntity);
    }
}

internal static class SpawnerViews
{
    /// <summary>
    /// The cell alone is not enough, since another item may stand there by now; the element must
    /// belong to this spawner. Callers use spawnView without a null check once this returns true.
    /// </summary>
    public static bool TryGetSpawnView(this MergeGameBoardViewController board, MergeGameEntity spawner, out SpawnComponentView? spawnView)
    {
        spawnView = null;
        return board.TryGetBoardElement(spawner.position.Position, out var element) && element.Entity == spawner &&
               element.ItemView.TryGetComponentView(out spawnView);
    }
}
