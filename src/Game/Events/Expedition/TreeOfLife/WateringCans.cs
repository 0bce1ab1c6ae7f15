/*
 * Works out where an amount of watering cans leads a tree, without changing the tree itself.
 * ComputeOverflow gives the final stage and progress together with the steps on the way, and
 * Append joins those steps to the ones still waiting to be shown.
 */
namespace Oravine.Game.Events.Expedition.TreeOfLife;

/// <summary>Where watering cans lead a tree.</summary>
internal sealed record WateringCanOverflowResult(List<TreeOfLifeAccumulationStep> Steps, int FinalStage, int FinalProgress);

internal static class WateringCans
{
    /// <summary>Fills stage after stage. In the last one nothing is left to reach, so it makes no step.</summary>
    public static WateringCanOverflowResult ComputeOverflow(IReadOnlyList<TreeOfLifeStageConfig> stages, int stage, int progress, int amount)
    {
        var steps = new List<TreeOfLifeAccumulationStep>();
        // Take 25 cans at 4 points in stage 1, where stages 1 and 2 need 10 and 15 and stage 3 is
        // the last. The steps are 4 to 10 and 0 to 15, the second a max-level upgrade, and 4 cans
        // remain for stage 3.
        while (amount > 0)
        {
            // A stage that is missing or needs no points can't be completed, so the cans only pile
            // up as progress.
            if (stages.Find(stage) is not { PointsPerStage: > 0 and var points })
                return new(steps, stage, Sum(progress, amount));
            // The last stage has no successor, so its progress stops at its own points.
            if (stages.Find(stage + 1) == null)
                return new(steps, stage, Math.Min(Sum(progress, amount), points));

            // Stored progress above the points makes this negative, and the surplus moves on: 12
            // of 10 points plus 3 cans carries 5.
            var needed = points - progress;
            var isUpgrade = amount >= needed;
            steps.Add(new()
            {
                FromProgress = progress, ToProgress = progress + Math.Min(amount, needed), PointsPerStage = points, FromStage = stage, ToStage = stage + 1,
                IsStageUpgrade = isUpgrade, IsMaxLevelUpgrade = isUpgrade && stages.Find(stage + 2) == null,
            });
            if (!isUpgrade)
                return new(steps, stage, progress + amount);
            (amount, stage, progress) = (amount - needed, stage + 1, 0);
        }

        // Reached when there were no cans, or when an upgrade used up the last one.
        return new(steps, stage, progress);
    }

    /// <summary>Small waterings of one stage read as one.</summary>
    public static void Append(List<TreeOfLifeAccumulationStep> shown, IEnumerable<TreeOfLifeAccumulationStep> steps)
    {
        foreach (var step in steps)
        {
            // A step is extended only if it did not upgrade and the new one continues it: 2 to 5
            // and 5 to 8 become 2 to 8. The listed step itself is changed.
            if (shown.LastOrDefault() is { IsStageUpgrade: false } last && last.FromStage == step.FromStage && last.ToProgress == step.FromProgress)
                (last.ToProgress, last.IsStageUpgrade, last.ToStage, last.IsMaxLevelUpgrade) = (step.ToProgress, step.IsStageUpgrade, step.ToStage, step.IsMaxLevelUpgrade);
            else
                shown.Add(step);
        }
    }

    /// <summary>
    /// Adding as long keeps a large sum from wrapping to a negative number before it is limited.
    /// </summary>
    private static int Sum(int progress, int amount) => (int)Math.Min((long)progress + amount, int.MaxValue);
}
