using Newtonsoft.Json;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Economy.Rewards.Pending;

/// <summary>The record of the domain "rewardsV2".</summary>
public sealed class PendingRewardsServerStateData : ServerStateData
{
    [JsonProperty("rewards"), JsonConverter(typeof(CollectedGenericRewardsJsonConverter))]
    public List<GenericRewardsPayloadData>? PendingRewards;
}

/// <summary>Passes on each newer list of the rewards that the backend holds.</summary>
public sealed class PendingRewardsServerState(ILogger logger, IMetricsReporter metrics)
    : ServerStateServiceBase<PendingRewardsServerStateData>(logger, metrics)
{
    public override string Domain => "rewardsV2";

    protected override void DeserializeState(PendingRewardsServerStateData record) => SignalBus.Get<OnGetRewardsStateSignal>().Invoke(record.PendingRewards);
}
