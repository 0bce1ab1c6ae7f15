using Oravine.Game.Puzzle.Model.Difficulty;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Model;

/// <summary>The board as it was when the level started, in the numbers that analytics reports, and the same numbers for the board now.</summary>
public sealed class VedevIvuveCachedAnalyticsData(
    VedevIvuveLevelState state,
    VedevIvuveLevelLayout layout,
    VedevIvuveLevelDifficultyAnalyticsData? levelDifficultyAnalytics,
    string? initialBlockerDetails)
{
    /// <summary>The coloured cells, those of chains and walls among them.</summary>
    public int InitialCellCount { get; } = ColoredCells(state).Count();

    /// <summary>The colours that the level declares, whether or not a cell has them.</summary>
    public int UniqueColorCount { get; } = layout.AvailableColors.Count;

    public int InitialShooterCount { get; } = GetRemainingShooters(state);
    public int HiddenShooterCount { get; } = GetRemainingHiddenShooters(state);
    public int LockedQueueCount { get; } = GetRemainingLockedQueues(state);
    public int NumberOfQueues { get; } = state.MachineQueue.Count;
    public string ShooterChainDistribution { get; } = GetRemainingShooterChainDistribution(state);
    public string ShooterBulletDistribution { get; } = GetRemainingShooterBulletDistribution(state);
    public string? InitialBlockerDetails { get; } = initialBlockerDetails;
    public VedevIvuveLevelDifficultyAnalyticsData? LevelDifficultyAnalytics { get; } = levelDifficultyAnalytics;

    /// <summary>The column and the row of every firework.</summary>
    public IReadOnlyList<GridPoint> FireworkPlacements { get; private set; } = [];

    /// <summary>To be called once the player's own lie among the others.</summary>
    public void FindFireworks(VedevIvuveLevelState level) => FireworkPlacements = level.World.GetEntitiesWithComponent<FireworkComponent>()
        .Select(firework => firework.GetComponent<PositionComponent>())
        .Select(position => new GridPoint(position.X, position.Y))
        .ToList();

    public static int GetRemainingUniqueColors(VedevIvuveLevelState state)
        => ColoredCells(state).Select(cell => cell.GetComponent<ColorComponent>().ColorIndex).Distinct().Count();

    public static int GetRemainingLockedQueues(VedevIvuveLevelState state)
        => state.World.GetEntitiesWithComponent<QueueItemComponent>().Count(item => item.HasComponent<LockedComponent>());

    public static int GetRemainingShooters(VedevIvuveLevelState state) => state.World.CountEntitiesWithComponent<ShooterComponent>();

    public static int GetRemainingHiddenShooters(VedevIvuveLevelState state)
        => state.World.GetEntitiesWithComponent<ShooterComponent>().Count(shooter => shooter.HasComponent<HiddenShooterComponent>());

    /// <summary>How many shooters stand alone and how many groups there are of each size, as JSON.</summary>
    public static string GetRemainingShooterChainDistribution(VedevIvuveLevelState state) => Distribution(
        "shooter_chain_size",
        state.World.GetEntitiesWithComponent<ShooterComponent>()
            .GroupBy(shooter => shooter.TryGetComponent<GroupComponent>(out var group) ? (group.GroupId, 0) : (0, shooter.Id))
            .Select(chain => chain.Count()));

    /// <summary>How many shooters have each number of bullets, as JSON.</summary>
    public static string GetRemainingShooterBulletDistribution(VedevIvuveLevelState state) => Distribution(
        "shooter_bullets",
        state.World.GetEntitiesWithComponent<ShooterComponent>().Select(shooter => shooter.GetComponent<ShooterComponent>().Amount.Value));

    private static IEnumerable<Entity> ColoredCells(VedevIvuveLevelState state)
        => state.World.GetEntitiesWithComponent<ColorComponent>().Where(entity => !entity.HasComponent<ShooterComponent>());

    private static string Distribution(string name, IEnumerable<int> values)
    {
        var cases = values.CountBy(value => value).OrderBy(pair => pair.Key).Select(pair => $$"""{"{{name}}":{{pair.Key}},"cases":{{pair.Value}}}""");
        return $"[{string.Join(',', cases)}]";
    }
}
