/*
 * Fills the bar by the share of steps between the first and the last order, at once on Initialize
 * and gradually on each completion.
 */
namespace Oravine.Game.Events.MergeGames.Views.Orders;

/// <summary>The line along the row of orders: it begins at the first and ends at the last.</summary>
public sealed class MergeChainOrdersProgressBarController(ProgressBar? bar) : Component
{
    public float ProgressBarFillDuration { get; init; } = 0.3f;

    public Curve ProgressBarFillCurve { get; init; } = Curve.EaseInOut();

    public void Initialize(int completedCount, int totalCount)
    {
        if (totalCount > 1)
            bar?.Value = PartOf(completedCount, totalCount);
    }

    public Task OnOrderCompleted(int completedCount, int totalCount, CancellationToken cancellationToken) => bar == null || totalCount < 2
        ? Task.CompletedTask
        : MergeChainViewUtils.LerpAsync(
            bar.Value, PartOf(completedCount, totalCount), ProgressBarFillDuration, value => bar.Value = value, cancellationToken, ProgressBarFillCurve);

    /// <summary>
    /// Of 5 orders, 1 completed gives 0, 3 give 0.5 and 5 give 1; none would give -0.25 and is
    /// clamped to 0. Callers rule out a total of 1, which would divide by zero.
    /// </summary>
    private static float PartOf(int completedCount, int totalCount) => Math.Clamp((completedCount - 1f) / (totalCount - 1), 0, 1);
}
