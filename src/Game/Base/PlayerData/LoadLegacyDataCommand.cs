/*
 * Brings the named areas of the player's data into memory at one point, in the fixed order of the
 * list. ExecuteAsync first decides from a single old key whether values of older builds must be
 * converted, then hands that same answer to Load for each name. While the loop runs, a static flag
 * on BaseData is raised; it is lowered before the single flush at the end. Load finds an area by
 * its name and logs a failure instead of passing it on, so the order and the flush hold even when
 * an area is broken.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Commands;

namespace Oravine.Game.Base.PlayerData;

/// <summary>Loads the areas of the player's data, one after another, and writes them to the disk once.</summary>
public sealed class LoadLegacyDataCommand : ICommand
{
    // Builds that kept each value by itself left this one behind; it says that there is something to take over.
    private const string OldProgressKey = "Progress";

    // An area that is not named here loads when it is first used.
    private static readonly string[] Order =
    [
        "EloData", "GameSettingsData", "LevelOptionsData", "LifeSystemData", "BlueHeartsSystemData", "DailyPuzzleAdsData", "PlayerData",
        "TestOptionsData", "VibrationData", "VirtueData", "LevelWinStreakData", "GeneralLevelWinStreakData", "RewardedAdsV2Data",
        "RewardedAdsV2InLevelData", "InterstitialAdsState", "QuestData", "StoreData", "TimedRewardedButtonsData", "BackToLobbyData",
        "DailyLoginRewardData", "InterstitialData", "SessionDurationTrackerData", "TutorialData", "PiggyBankData", "GoldenTileQuestConfigData",
        "GoldenTileQuestData", "CoinChestConfigData", "ContentChestConfigData", "ContentChestData", "LockedBoosterConfigData", "RateUsConfigData",
        "StoreReturnConfigData", "StoreReturnData", "SocialLoginData", "SocialLoginConfigData", "LiveEventCredentialsData", "WinStreakConfigData",
        "WinStreakData", "LevelHistoryData", "InAppWithRewardedData", "InAppWithRewardedConfigData", "LobbyNotificationsConfigData",
        "CurtainConfigData", "QiroPassConfigData", "QiroPassData", "LevelBasedEconomyData", "QiroMasterLevelOrderGroupsData",
        "ImprovedLevelChestData", "ImprovedLevelChestConfigData", "LifeLossBugWhenRestartAndPlayOnConfigData", "QiroMasterPlayersBlocksData", "QiroMasterPendingGemData",
        "QiroMasterConfigData", "QiroMasterRewardConfigData", "NewStoreConfigData", "RefillBundlePackConfigData", "RefillBundlePackData",
        "PremiumPassConfigData", "PremiumPassData", "QiroMasterEconomyData", "InAppConfigData", "BannerConfigData", "RewardMultiplierData",
        "InboxData", "NotifyRewardSystemConfigData", "NotifyRewardSystemData", "WelcomeBackConfigData", "WelcomeBackData",
        "InGameExperienceConfigData", "LevelDifficultyConfigData", "UserAdsInfoConfigData", "RewardedBoostersConfigData", "LobbyAnimationConfigData",
        "TermsAndConditionsData", "ErrorReporterData", "RemoteLocalizationConfigData", "CommunityConfigData", "CommunityData",
        "LiveOpsFeatureFlagConfigData", "CalendricGoldenTileConfigData", "OnlineOnlyConfigData", "FirstLaunchNotificationData",
        "CalendricGoldenTileData", "StoreSaleConfigData", "ImprovedCalendricGoldenTileData", "ImprovedCalendricGoldenTileConfigData",
        "StickyConfigurationData", "DailyRewardData", "DailyRewardConfigData", "GlobalRoundingConfigData", "QiroMasterIntroductionPopupData",
        "QiroMasterIntroductionConfigData", "CalendricWinStreakData", "CalendricWinStreakConfigData", "StatesVersionData",
        "PendingAcknowledgmentRewardsData", "VanityIslandsData", "PromotionsLiveOpData", "ClaimableClientRewardsData", "AuthStateData",
        "BoosterData", "NewPreboosterData", "SuperBoosterData", "DailyPuzzleFtueData", "InboxConfigData", "DeeplinkRewardConfigData",
    ];

    /// <summary>
    /// Runs to its end on the caller's thread before it returns; the task is already complete, so
    /// code that follows an await finds the loads done.
    /// </summary>
    public Task ExecuteAsync()
    {
        var preferences = Preferences.Current;
        // Read once, before the loop, so that all areas get the same answer. A stored 12 means
        // conversion, a stored 0 means none.
        var hasOldData = preferences.GetInt(OldProgressKey) > 0;
        // The flag is shared by all areas, so it must be raised before the first load and lowered
        // after the last. Load catches what an area throws, so one bad area does not keep the loop
        // from getting there.
        BaseData.PreventObscuredSave = true;
        foreach (var name in Order)
            Load(name, hasOldData);
        // Removed only after the loop: a run cut off halfway leaves the key in place, and the next
        // start converts again.
        if (hasOldData)
            preferences.Delete(OldProgressKey);
        BaseData.PreventObscuredSave = false;
        preferences.Flush();
        return Task.CompletedTask;
    }

    // Whatever is wrong with one area, the game starts with the others.
    private static void Load(string name, bool convertOldData)
    {
        try
        {
            // The lookup is inside the try as well, so a name that leads to no area costs a log
            // entry and not the start of the game.
            BaseData.Find(name).Load(convertOldData);
        }
        catch (Exception e)
        {
            CoreLogger.LogException(e, ErrorTags.Storage);
        }
    }
}
