/*
 * Adds the advert settings to the game's configuration object, as nullable properties that stay
 * null until something fills them, so readers must cope with null.
 */
using Newtonsoft.Json;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads;
using Oravine.Game.Economy.Ads.Interstitials;
using Oravine.Game.Economy.Ads.Network;
using Oravine.Game.Economy.Ads.Rewarded;

namespace Oravine.Game.Base.Configuration;

public sealed partial class GameConfig
{
    [RemoteDocument]
    public BannerConfigDataModel? BannerConfigDataModel { get; set; }

    [RemoteDocument]
    public InterstitialDataModelConfig? InterstitialDataModelConfig { get; set; }

    /// <summary>
    /// Same model type as UserAdsInfoConfigData, but without the RemoteDocument mark, so the two
    /// are separate values.
    /// </summary>
    public UserAdsInfoConfigDataModel? NewShouldRequestAds { get; set; }

    [RemoteDocument]
    public TimedRewardedButtonsDataConfig? TimedRewardedButtonsDataConfig { get; set; }

    [RemoteDocument]
    public UserAdsInfoConfigDataModel? UserAdsInfoConfigData { get; set; }

    [JsonProperty("rewardedAdsV2")]
    public RewardedAdsConfigData? RewardedAdsConfigData { get; set; }

    /// <summary>
    /// May be handed on as null: IInterstitialAdsService.InitializeConfig then takes an empty
    /// configuration, whose Enabled is false.
    /// </summary>
    [JsonProperty("interstitialAds")]
    public InterstitialAdsConfig? InterstitialAdsConfig { get; set; }

    [JsonProperty("rewardedAdUnits")]
    public AdUnitsGroup? RewardedAdUnits { get; set; }

    [JsonProperty("interstitialAdUnits")]
    public AdUnitsGroup? InterstitialAdUnits { get; set; }
}
