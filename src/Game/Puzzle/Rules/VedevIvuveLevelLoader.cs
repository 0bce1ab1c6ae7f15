using Oravine.Game.Base.Foundation;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Creation;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Rules;

/// <summary>Fills a level's world from its layout and lines its queue up.</summary>
public sealed class VedevIvuveLevelLoader(IEntityCreatorRegistry creators, ILogger logger)
{
    public void LoadLevel(VedevIvuveLevelLayout layout, VedevIvuveWorld world, VedevIvuveLevelState state)
    {
        foreach (var element in layout.Entities)
            creators.CreateEntity(element, world, state);
        state.RememberGroups();

        state.MachineQueue.Clear();
        for (var column = 0; column < layout.ShootersQueueColumns; column++)
            state.MachineQueue.Add([]);

        var items = new List<(int Id, PositionComponent Position)>();
        foreach (var item in world.GetEntitiesWithComponent<QueueItemComponent>())
            if (item.TryGetComponent<PositionComponent>(out var position))
                items.Add((item.Id, position));

        // The greatest y is the head.
        foreach (var column in items.GroupBy(item => item.Position.X).OrderBy(column => column.Key))
            if ((uint)column.Key < (uint)state.MachineQueue.Count)
                state.MachineQueue[column.Key].AddRange(column.OrderByDescending(item => item.Position.Y).Select(item => item.Id));
            else
                logger.Warning($"Machine entity has invalid column index: {column.Key}");
        state.UpdateTotalMachineCount();
    }
}
