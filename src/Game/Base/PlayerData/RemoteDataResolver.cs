/*
 * Turns each listed area into a string under its fixed key, uploads them together with the
 * player's progress, and merges a downloaded set back area by area. Uploads run one after another,
 * since SaveDataToRemote hangs each on the task in _upload. It does not compare progress itself: a
 * caller that must not overwrite a copy further ahead asks ShouldUploadProgress first.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.Login;

namespace Oravine.Game.Base.PlayerData;

/// <summary>Packs the player's data into one document for the backend, and takes a fetched one apart again.</summary>
public sealed class RemoteDataResolver(PlayerBulkDataService backend, ILogger logger)
{
    // Documents are stored under these names for good, wherever the areas live by now.
    private static readonly (string Area, string Key)[] Areas =
    [
        ("BoosterData", "Data.DataBaseNS.BoosterModel"),
        ("DailyLoginRewardData", "Data.DataBaseNS.DailyLoginRewardDataModel"),
        ("LifeSystemData", "Data.DataBaseNS.LifeSystemModel"),
        ("QuestData", "Data.DataBaseNS.QuestDataModel"),
        ("PlayerData", "Data.DataBaseNS.PlayerModel"),
        ("StoreData", "Data.DataBaseNS.StoreDataModel"),
        ("TimedRewardedButtonsData", "Data.DataBaseNS.TimedRewardedButtonsDataModel"),
        ("VibrationData", "Data.DataBaseNS.VibrationModel"),
        ("PiggyBankData", "Data.DataBaseNS.PiggyBankDataModel"),
        ("GoldenTileQuestData", "Modules.GoldenTileQuest.Scripts.GoldenTileQuestDataModel"),
        ("CalendricGoldenTileData", "Modules.GoldenTileQuest.Scripts.CalendricGoldenTileDataModel"),
        ("WinStreakData", "Modules.UI.WinStreak.Scripts.WinStreakDataModel"),
        ("LevelHistoryData", "Data.DataBaseNS.LevelHistoryDataModel"),
        ("InAppWithRewardedData", "Modules.InApp.Scripts.InAppWithRewardedDataModel"),
        ("LiveEventCredentialsData", "Modules.LiveEvent.Scripts.LiveEventCredentialsDataModel"),
        ("QiroPassData", "Modules.QiroPass.Scripts.Logic.Data.QiroPassDataModel"),
        ("RefillBundlePackData", "Modules.RefillBundlePack.Scripts.Data.RefillBundlePackDataModel"),
        ("QiroMasterPlayersBlocksData", "Modules.QiroMaster.Scripts.Data.QiroMasterPlayersBlocksModel"),
        ("PremiumPassData", "Modules.QiroPassPremium.Scripts.Logic.Data.PremiumPassDataModel"),
        ("RewardMultiplierData", "Modules.RewardMultiplier.RewardMultiplierDataModel"),
        ("WelcomeBackData", "Modules.WelcomeBack.Scripts.Data.WelcomeBackDataModel"),
        ("NotifyRewardSystemData", "Modules.NotifyRewardSystem.Scripts.NotifyRewardSystemDataModel"),
        ("CommunityData", "Modules.FBCommunity.Scripts.Data.CommunityDataModel"),
        ("DailyRewardData", "Modules.DailyReward.Scripts.DailyRewardDataModel"),
        ("StickyConfigurationData", "Velmora.Oravine.StickyConfiguration.StickyConfigurationDataModel"),
        ("CalendricWinStreakData", "Modules.UI.WinStreak.Scripts.CalendricWinStreak.CalendricWinStreakDataModel"),
        ("ImprovedCalendricGoldenTileData", "Modules.GoldenTileQuest.Scripts.ImprovedCalendricGoldenTileDataModel"),
        ("ImprovedLevelChestData", "Modules.LevelChest.Scripts.ImprovedLevelChest.Data.ImprovedLevelChestDataModel"),
        ("StatesVersionData", "Velmora.Oravine.States.StatesVersionDataModel"),
        ("PendingAcknowledgmentRewardsData", "Velmora.Oravine.PendingRewards.Data.PendingAcknowledgmentRewardsDataModel"),
        ("NewPreboosterData", "Modules.Prebooster.PreboosterModel"),
        ("SuperBoosterData", "Modules.SuperBooster.SuperBoosterModel"),
    ];

    /// <summary>
    /// The latest upload in the chain, which the next one waits for. It begins as a finished task,
    /// so the first upload starts without a wait.
    /// </summary>
    private Task<bool> _upload = Task.FromResult(true);

    /// <summary>
    /// Looks the areas up again on each enumeration. What an entry of Areas names must implement
    /// RemoteDataParser, or the cast throws.
    /// </summary>
    private static IEnumerable<(RemoteDataParser Area, string Key)> Parsers =>
        Areas.Select(known => ((RemoteDataParser)BaseData.Find(known.Area), known.Key));

    /// <summary>The backend's copy must not be overwritten by a player who is behind it.</summary>
    public async Task<bool> ShouldUploadProgress() =>
        await backend.GetProgressInfo() is not { } stored || stored.Progress <= PlayerData.Progress;

    /// <summary>Uploads what the player has when its turn comes: an older copy never follows a newer one.</summary>
    public Task<bool> SaveDataToRemote() => _upload = UploadAfter(_upload);

    public async Task<ProgressResult> FetchRemoteData()
    {
        var result = await backend.GetProgress();
        // A failed answer, or one without data, leaves the local areas untouched; the caller gets
        // the result in either case.
        if (result is { IsSuccess: true, Data: not null })
            SaveRemoteDataToLocal(result.Data);
        return result;
    }

    /// <summary>
    /// The settings leave out members marked RemoteDataIgnore. The keys in Areas must differ from
    /// each other, or ToDictionary throws.
    /// </summary>
    public Dictionary<string, string> GetLocalDictionary() =>
        Parsers.ToDictionary(parser => parser.Key, parser => parser.Area.ConvertModelToString(RemoteDataContractResolver.Settings));

    /// <summary>Merges all that the document holds. What cannot be read leaves its area as it is.</summary>
    public void SaveRemoteDataToLocal(IReadOnlyDictionary<string, string> remoteData)
    {
        foreach (var (area, key) in Parsers)
        {
            if (!remoteData.TryGetValue(key, out var document))
                continue;

            // Caught inside the loop, so one bad document does not keep the areas after it from
            // merging.
            try
            {
                // CloudSavedData parses the whole string before it writes the first field, so a
                // parse that throws leaves the model as it was.
                area.SaveRemoteData(document, RemoteDataContractResolver.Settings);
            }
            catch (Exception e)
            {
                logger.Exception(e, ErrorTags.Storage);
            }
        }

        // Claimed after the loop because PlayerData is itself one of the merged areas: what a
        // claim added earlier could be overwritten by the merge.
        PlayerData.ClaimCoinQue();
        PlayerData.ClaimLotusQue();
    }

    /// <summary>
    /// Returns before the backend has answered, so the caller does not learn the outcome. The local
    /// data stays.
    /// </summary>
    public void RemoveData() => backend.DeleteProgress().Forget(ErrorTags.Storage);

    private async Task<bool> UploadAfter(Task former)
    {
        // WhenAny does not throw when the former upload failed. Awaiting that task directly would,
        // and one failure would then fail each later upload in the chain.
        await Task.WhenAny(former);
        // Progress and areas are read after the wait, so an upload that was queued behind another
        // carries what the player has once that one has ended.
        return await backend.UploadProgress(PlayerData.Progress, GetLocalDictionary());
    }
}
