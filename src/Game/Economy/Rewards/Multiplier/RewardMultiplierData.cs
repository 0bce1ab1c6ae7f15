using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Rewards.Multiplier;

public sealed class RewardMultiplierDataModel : DataModel
{
    /// <summary>When the player last won time; before it nothing is doubled, so that a clock set back gains nothing.</summary>
    public DateTime lastUsedDateTime;

    public DateTime endDateTime;
}

/// <summary>How long the player's levels pay double, by the server's clock.</summary>
public sealed class RewardMultiplierData : CloudSavedData<RewardMultiplierDataModel, RewardMultiplierData>;
