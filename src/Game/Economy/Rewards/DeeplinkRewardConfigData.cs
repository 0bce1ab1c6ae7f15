using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Rewards;

public sealed class DeeplinkRewardConfigDataModel : DataModel
{
    /// <summary>By the id of the gift in the link.</summary>
    public Dictionary<string, RewardModel> rewards = [];

    public bool isEnabled = true;
}

public sealed class RewardModel
{
    public List<GiftData> gifts = [];
}

/// <summary>What the welcome links give.</summary>
public sealed class DeeplinkRewardConfigData : ConfigurationData<DeeplinkRewardConfigDataModel, DeeplinkRewardConfigData>;
