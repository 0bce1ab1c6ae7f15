/*
 * Searches a layout's elements with the tests for single elements and returns either the matching
 * elements or their group ids. The id searches share one private helper, which filters, reads and
 * deduplicates. Each call scans the layout anew and leaves it unchanged.
 */
namespace Oravine.Game.Puzzle.Model.Layout;

/// <summary>Finds the blockers of a layout, in document order; group ids come once each.</summary>
public static class VedevIvuveLevelLayoutExtensions
{
    /// <summary>
    /// Pair shooters are left out here, and so are locked shooters, which the crate and ice
    /// searches look for.
    /// </summary>
    public static List<int> FindConnectedShooterGroupIds(this VedevIvuveLevelLayout layout) => layout.FindGroupIds(element
        => element.ElementType == ElementTypes.Shooter && !element.HasComponent(ConfigurationNames.Locked));

    public static List<int> FindCrateGroupIds(this VedevIvuveLevelLayout layout)
        => layout.FindGroupIds(EntityLayoutDataExtensions.IsCrateBlocker);

    public static List<int> FindIceCubeGroupIds(this VedevIvuveLevelLayout layout) => layout.FindGroupIds(element
        => (element.ElementType == ElementTypes.Shooter || element.IsPairShooter()) && element.IsIceBlocker());

    public static List<int> FindWeightGroupIds(this VedevIvuveLevelLayout layout)
        => layout.FindGroupIds(EntityLayoutDataExtensions.IsWeightBlocker);

    /// <summary>
    /// The list is new, but its elements are the layout's own, so changing one changes the layout.
    /// </summary>
    public static List<EntityLayoutData> FindHiddenShooters(this VedevIvuveLevelLayout layout) => layout.Entities.FindAll(element
        => (element.ElementType == ElementTypes.Shooter || element.IsPairShooter()) && element.HasComponent(ConfigurationNames.Hidden));

    public static List<EntityLayoutData> FindLockedJellyEntities(this VedevIvuveLevelLayout layout)
        => layout.Entities.FindAll(EntityLayoutDataExtensions.IsLockedJellyBlocker);

    public static List<EntityLayoutData> FindPairShooterEntities(this VedevIvuveLevelLayout layout)
        => layout.Entities.FindAll(EntityLayoutDataExtensions.IsPairShooter);

    /// <summary>
    /// Dropping negative ids removes elements without a group, which read as -1. Group ids 3, -1,
    /// 3, 1 give 3, 1.
    /// </summary>
    private static List<int> FindGroupIds(this VedevIvuveLevelLayout layout, Func<EntityLayoutData, bool> isWanted)
        => layout.Entities.Where(isWanted).Select(element => element.GetGroupId()).Where(id => id >= 0).Distinct().ToList();
}
