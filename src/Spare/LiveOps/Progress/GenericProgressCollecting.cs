using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.LiveOps.Progress;

// For a backend that pays the prizes of several missions in one answer.

public sealed record GenericProgressContainerRewardsRequestData(string EventId, List<int> Missions);

public sealed record GenericProgressContainerRewardsData(string EventId, List<int> Missions);

public sealed record MissionsRewardsData([property: JsonProperty("missionsRewards")] List<RewardsPayloadData> RewardsPayloadData);

public sealed class GenericProgressOnGetCollectResponseSignal : Signal<MissionsRewardsData>;
