using Oravine.Game.Puzzle.Model;

namespace Oravine.Game.Puzzle.Rules.Replays;

/// <summary>One number for all that stands on a board, in its queue, on the treadmill and in the holders.</summary>
public static class BoardFigure
{
    // The constants of the FNV hash.
    private const uint Start = 2166136261;
    private const uint Prime = 16777619;

    /// <summary>The same in every run of the program; it makes no garbage.</summary>
    public static int Of(VedevIvuveLevelState state)
    {
        var figure = Start;
        Add(ref figure, state.RemainingCells.Value);
        Add(ref figure, state.UsableHolderCapacity);
        Add(ref figure, state.TreadmillMachineCount.Value);
        foreach (var column in state.MachineQueue)
            AddAll(ref figure, column);
        AddAll(ref figure, state.MachineHolder);
        AddAll(ref figure, state.ExtraHolder);
        AddAll(ref figure, state.TreadmillMachines);
        foreach (var entity in state.World.Entities)
            if (entity != null)
                AddEntity(ref figure, entity);
        return (int)figure;
    }

    private static void AddEntity(ref uint figure, Entity entity)
    {
        Add(ref figure, entity.Id);
        if (entity.TryGetComponent<ColorComponent>(out var color))
            Add(ref figure, color.ColorIndex);
        if (entity.TryGetComponent<HealthComponent>(out var health))
            Add(ref figure, health.Health);
        if (entity.TryGetComponent<ShooterComponent>(out var shooter))
            Add(ref figure, shooter.Amount.Value);
        if (entity.TryGetComponent<TreadmillProgressComponent>(out var progress))
            Add(ref figure, BitConverter.SingleToInt32Bits(progress.PathProgress.Value));
        if (entity.HasComponent<LockedComponent>())
            Add(ref figure, 1);
    }

    private static void AddAll(ref uint figure, List<int> ids)
    {
        Add(ref figure, ids.Count);
        foreach (var id in ids)
            Add(ref figure, id);
    }

    private static void Add(ref uint figure, int value) => figure = (figure ^ (uint)value) * Prime;
}
