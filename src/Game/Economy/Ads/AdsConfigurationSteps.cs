/*
 * Says where each advert setting goes once it is read: single keys and some sections into static
 * data classes, the sections in AddAdminOnly into the two advert services. The methods only
 * register callbacks with the steps they are given and store nothing themselves.
 */
using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads.Interstitials;
using Oravine.Game.Economy.Ads.Rewarded;

namespace Oravine.Game.Economy.Ads;

internal sealed class AdsConfigurationSteps(IRewardedAdsService rewardedAds, IInterstitialAdsService interstitialAds) : IConfigurationSteps
{
    public void AddKeys(KeySteps keys)
    {
        // AdsManager.ShowInter takes this as a divisor: with 3, only requests 3, 6, 9 and so on
        // can show an advert, and 0 turns them off.
        keys.Number(2, "InterLevelInterval", value => GameSettingsData.InterLevelInterval = value);
        // A player whose progress equals this number already passes; only a lower one is held
        // back.
        keys.Number(3, "FirstInterLevel", value => GameSettingsData.FirstInterLevel = value);
        keys.Document(20, "TimedRewardedButtonsDataConfig", TimedRewardedButtonsData.GetInitialModel, TimedRewardedButtonsData.InitializeConfig);
        keys.Document(37, "InterstitialDataModelConfig", InterstitialData.GetInitialModel, InterstitialData.InitializeConfig);
        keys.Document(61, "BannerConfigDataModel", BannerConfigData.GetInitialModel, BannerConfigData.InitializeConfig);
        keys.Document(67, "UserAdsInfoConfigData", UserAdsInfoConfigData.GetInitialModel, UserAdsInfoConfigData.InitializeConfig);
        keys.Number(74, "interstitial_interval_seconds", value => GameSettingsData.InterstitialIntervalSeconds = value);
    }

    public void AddAdminOnly(SectionSteps sections)
    {
        sections.Optional<RewardedAdsConfigData>(12, "rewardedAdsV2", rewardedAds.InitializeConfig);
        sections.Optional<InterstitialAdsConfig>(13, "interstitialAds", interstitialAds.InitializeConfig);
    }

    public void AddResolved(SectionSteps sections)
    {
        sections.Whole<BannerConfigDataModel>(14, "BannerConfigDataModel", BannerConfigData.InitializeConfig);
        // Sets the config directly, while the key of the same name in AddKeys goes through
        // InitializeConfig.
        sections.Whole<TimedRewardedButtonsDataConfig>(39, "TimedRewardedButtonsDataConfig", config => TimedRewardedButtonsData.Config = config);
    }
}
