namespace Oravine.Game.Events.Expedition.World;

/// <summary>What decides which of several interactions comes first.</summary>
public interface ISortableInteraction
{
    int ExtraWeight { get; }

    int InteractionIndex { get; }

    int RoadIndex { get; }

    int StageIndex { get; }
}

/// <summary>The one rule by which the expedition picks among interactions.</summary>
public static class InteractionsSortingUtil
{
    /// <summary>Equal ones keep their order.</summary>
    /// <param name="currentStageIndex">-1 leaves the stages out.</param>
    public static List<T> SortInteractions<T>(List<T> sortableInteractions, int currentStageIndex) where T : ISortableInteraction
    {
        if (sortableInteractions.Count < 2)
            return sortableInteractions;

        var sorted = sortableInteractions.OrderByDescending(interaction => interaction.ExtraWeight);
        if (currentStageIndex != -1)
            sorted = sorted.ThenBy(interaction => (ISortableInteraction)interaction, new CompareByStage(currentStageIndex));
        return [.. sorted.ThenBy(interaction => interaction.RoadIndex).ThenBy(interaction => interaction.InteractionIndex)];
    }

    /// <summary>The present stage first, then the earlier ones backwards, then the later ones.</summary>
    public sealed class CompareByStage(int currentStageIndex) : IComparer<ISortableInteraction>
    {
        public int Compare(ISortableInteraction? x, ISortableInteraction? y) => Turn(x!).CompareTo(Turn(y!));

        private (bool IsLater, int Distance) Turn(ISortableInteraction interaction) =>
            (interaction.StageIndex > currentStageIndex, Math.Abs(interaction.StageIndex - currentStageIndex));
    }
}
