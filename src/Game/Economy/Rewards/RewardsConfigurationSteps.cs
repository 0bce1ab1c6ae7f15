using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.ContentChest;

namespace Oravine.Game.Economy.Rewards;

internal sealed class RewardsConfigurationSteps : IConfigurationSteps
{
    public void AddKeys(KeySteps keys)
    {
        keys.Document(22, "DailyLoginRewardDataModelConfig", DailyLoginRewardData.GetInitialModel, DailyLoginRewardData.InitializeConfig);
        keys.Document(26, "DeeplinkRewardConfigData", DeeplinkRewardConfigData.GetInitialModel, DeeplinkRewardConfigData.InitializeConfig);
        keys.Document(44, "CoinChestConfigDataModel", CoinChestConfigData.GetInitialModel, CoinChestConfigData.InitializeConfig);
        keys.Document(45, "ContentChestConfigDataModel", ContentChestConfigData.GetInitialModel, ContentChestConfigData.InitializeConfig);
        keys.Document(69, "RewardedBoostersConfigDataModel", RewardedBoostersConfigData.GetInitialModel, RewardedBoostersConfigData.InitializeConfig);
        keys.Document(77, "DailyRewardWelcomeBack", DailyRewardConfigData.GetInitialModel, DailyRewardConfigData.InitializeConfig);
    }

    public void AddResolved(SectionSteps sections) =>
        sections.Whole<ContentChestConfigDataModel>(12, "ContentChestConfigDataModel", ContentChestConfigData.InitializeConfig);
}
