using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.MergeGames.Data;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.MiniGames.Reports;

namespace Oravine.Game.Events.MergeGames.LiveOp;

/// <summary>Counts what only the merge games have.</summary>
public sealed class MergeGameMetricsService(IMetricsReporter metricsReporter, ILogger logger) : MiniGameMetrics(metricsReporter, logger)
{
    protected override void Listen()
    {
        Count<MergeChainRewardClaimSignal, OrderData>("OnMergeGameRewardClaimed", order => new(
            "claim_reward", new("amount", Text(order.Rewards?.Rewards.Count ?? 0)), new("reward_type", order.Type ?? "")));
        Count<OnEnergyGainedSignal, EnergyGainedSignalPayload>("OnMergeGameEnergyGained", gained => new("energy_gained", new("amount", Text(gained.Amount)), new("reason", gained.Reason)));
        Count<OnEnergySpendSignal>("OnMergeGameEnergySpend", () => new("energy_spend", new MetricDimension("amount", MiniGameConst.MergeChainGameSpendEnergy)));
    }
}
