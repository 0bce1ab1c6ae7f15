/*
 * Reads an element's type string and configuration list to sort it into blocker kinds. The group
 * and view lookups do the reading, and the blocker tests combine them with a type or a marker
 * configuration. Nothing is cached, so a changed element gives a new answer on the next call.
 */
using System.Diagnostics.CodeAnalysis;

namespace Oravine.Game.Puzzle.Model.Layout;

/// <summary>Tells what a board element is without building it. Of several configurations of one name the first counts.</summary>
public static class EntityLayoutDataExtensions
{
    public static bool HasComponent(this EntityLayoutData element, string name)
        => element.Components.Exists(component => component.Name == name);

    public static int GetGroupId(this EntityLayoutData element)
        => element.Components.Find(component => component.Name == ConfigurationNames.BlockerGroup)?.GetProperty("group_id", -1) ?? -1;

    /// <summary>
    /// The presence test matters for -1: an element without a group also reads as -1 and would
    /// otherwise match.
    /// </summary>
    public static bool HasGroupId(this EntityLayoutData element, int groupId)
        => element.HasComponent(ConfigurationNames.BlockerGroup) && element.GetGroupId() == groupId;

    public static bool TryGetBlockerViewType(this EntityLayoutData element, [NotNullWhen(true)] out string? viewType)
    {
        // One search covers both names, so list order decides: an extra layer view listed ahead of
        // a blocker view supplies the type.
        viewType = element.Components
            .Find(component => component.Name is ConfigurationNames.BlockerView or ConfigurationNames.ExtraLayerView)
            ?.GetProperty("view_type", "");
        // Null means that neither configuration exists. One without a view_type gives an empty
        // string and still returns true.
        return viewType != null;
    }

    /// <summary>
    /// Looks at no element type, so a caller that wants only shooters has to test that itself.
    /// </summary>
    public static bool IsIceBlocker(this EntityLayoutData element)
        => element.HasComponent(ConfigurationNames.Locked) && element.IsDrawnAs(ViewTypeIds.Ice);

    public static bool IsCrateBlocker(this EntityLayoutData element)
        => element.HasComponent(ConfigurationNames.Locked)
            && (element.ElementType == ElementTypes.Shooter || element.IsPairShooter())
            && element.IsDrawnAs(ViewTypeIds.Crate);

    public static bool IsWeightBlocker(this EntityLayoutData element)
        => element.ElementType == ElementTypes.QueueLock && element.IsDrawnAs(ViewTypeIds.Weight);

    public static bool IsLockedJellyBlocker(this EntityLayoutData element)
        => element.ElementType == ElementTypes.Shooter && element.HasComponent(ConfigurationNames.Toggled);

    internal static bool IsPairShooter(this EntityLayoutData element)
        => element.ElementType == ElementTypes.PairShooter && element.HasComponent(ConfigurationNames.Pair);

    private static bool IsDrawnAs(this EntityLayoutData element, string viewType)
        => element.TryGetBlockerViewType(out var own) && own == viewType;
}
