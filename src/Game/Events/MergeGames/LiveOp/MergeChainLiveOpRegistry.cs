using Oravine.Game.Base.Analytics;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.MiniGames.LiveOp;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.MergeGames.LiveOp;

/// <summary>Makes an event of each merge game that the backend lists.</summary>
public sealed class MergeChainLiveOpRegistry(ILiveOpsService liveOpsService, ILiveOpDataConverter converter, IMetricsReporter metricsReporter)
    : MiniGameLiveOpRegistry(liveOpsService, converter, metricsReporter)
{
    public const int MergeGamePriorityMin = 1301;
    public const int MergeGamePriorityMax = 1310;

    protected override int MinPriority => MergeGamePriorityMin;

    protected override int MaxPriority => MergeGamePriorityMax;

    protected override bool Takes(string? eventType) => eventType is MergeChainLiveOpConst.MergeGameType or MiniGameConst.BingoMergeGameType;
}
