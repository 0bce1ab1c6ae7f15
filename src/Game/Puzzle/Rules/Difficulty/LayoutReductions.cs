using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Rules.Difficulty;

/// <summary>What several strategies do to a layout.</summary>
internal static class LayoutReductions
{
    public static void RemoveComponents(this EntityLayoutData element, params string[] names) =>
        element.Components.RemoveAll(component => names.Contains(component.Name));

    /// <summary>Frees the shooters of a locked group from what they wear, and forgets how it would have opened.</summary>
    public static void FreeShootersOfGroup(this VedevIvuveLevelLayout layout, int groupId)
    {
        foreach (var element in layout.Entities)
            if ((element.ElementType == ElementTypes.Shooter || element.IsPairShooter()) && element.HasGroupId(groupId))
                element.RemoveComponents(ConfigurationNames.Locked, ConfigurationNames.ExtraLayerView, ConfigurationNames.BlockerGroup);
        layout.UnlockConditions.RemoveAll(condition => condition.Id == groupId);
    }
}
