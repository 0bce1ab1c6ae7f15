/*
 * Pays the reward of a completed set or album and, if the season still runs, shows the pop-up and
 * then plays the claim. RunTask checks the claimed key, grants, records the key and only then
 * waits for the player, so the record is in place before control can come back to it. After the
 * season's end it grants at once and shows nothing. AlbumCompletionFlowAction runs the same task
 * as a lobby action, so errors thrown here are logged and the action still completes.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Teams.CardAlbums.Actions;

/// <summary>Pays for a complete set or album once, and celebrates it while the season lasts.</summary>
public sealed class AlbumMilestoneCompletionFlowTask(
    IAsset popupAsset, AlbumCompletePopupData data, IPopupService popupService, IGenericRewardsDataFlowHandler rewardsFlow,
    IPostRewardsClaimDataFlowHandler postClaimFlow, IClaimableClientRewardsService claimedRewards, IConfigDefaultsService configDefaultsService,
    IGameShutdownCancellationTokenProvider shutdown, ITimeProvider timeProvider, ILogger logger)
{
    public string RewardKey => data.RewardKey;

    /// <summary>
    /// Tells that the task was entered, not that it paid: it is also true when the reward had been
    /// claimed before.
    /// </summary>
    public bool HasRun { get; private set; }

    private bool IsAlbum => data.Type == CompletionPopupType.AlbumCompleted;

    /// <summary>
    /// A completion without a reward gives an empty list, so the flow goes on and its key is still
    /// recorded.
    /// </summary>
    private List<IGenericRewardData> Rewards => data.Reward?.Rewards ?? [];

    /// <summary>It is entered again while its own reward is shown; only the claimed key keeps it from paying twice.</summary>
    public async Task RunTask()
    {
        HasRun = true;
        if (claimedRewards.IsRewardAlreadyClaimed(RewardKey))
            return;

        SignalBus.Get<CardMilestoneFinishedSignal>().Invoke(data.Type, data.id);
        // The end date itself counts as over: with an end of 1000, a server time of 999 celebrates
        // and 1000 claims without a pop-up.
        if (timeProvider.ServerTimeInMilliseconds >= data.LiveOpData.EndDate)
        {
            rewardsFlow.ProcessClaimImmediateRewards(Rewards, CreateInventoryUpdatePayload());
            AddRewardToInventory();
            return;
        }

        rewardsFlow.QueueRewards(Rewards, CreateInventoryUpdatePayload());
        // Recorded before the first await. A second entry during the pop-up then stops at the
        // claimed check, and a pop-up that fails leaves the reward queued and the key claimed.
        AddRewardToInventory();
        if (await popupService.ShowAsync(popupAsset, data, shutdown.Token) is not { } popup)
        {
            logger.Error($"Error while trying to show {data.Type} popup", CardsLiveOpConst.CardsLogsTag);
            return;
        }

        await popup.WhenClosed();

        // Past the claim queue: this task may itself be a part of the claim that holds it.
        await postClaimFlow.PlayRewardsClaimImmediately(Rewards);
        if (IsAlbum)
            SignalBus.Get<AlbumCompletedPopupClickedSignal>().Invoke();
    }

    /// <summary>
    /// The record gets a lifetime derived from the album's end date, so it is tied to the season
    /// and not kept without limit.
    /// </summary>
    private void AddRewardToInventory() => claimedRewards.AddClaimedReward(RewardKey, configDefaultsService.SeasonTtl(data.LiveOpData.EndDate), data.LiveOpData.EventId);

    private InventoryUpdatePayload CreateInventoryUpdatePayload()
    {
        var album = data.LiveOpData;
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(
            IsAlbum ? InventoryUpdateReason.SeasonalAlbumAlbumCompleted : InventoryUpdateReason.SeasonalAlbumSetCompleted);
        RewardsUtil.AddRewardsAnalytics(payload.ExtraInfo, data.Reward, allRewards: true);
        payload.ExtraInfo.Merge(CardsDataUtility.GetBaseAnalyticsParams(album));
        payload.AddExtraInfo("source", CardsLiveOpConst.CardsEventType);
        payload.AddExtraInfo("theme_id", album.Theme?.Id);
        // A new id for each payload; a run takes only one of the two branches and so builds one
        // payload.
        payload.AddExtraInfo("request_id", Guid.NewGuid().ToString());
        payload.AddExtraInfo("reward_id", RewardKey);
        payload.AddExtraInfo("configuration_name", album.Analytics.ConfigurationName);
        if (data.SetViewData is { } set)
            payload.ExtraInfo.Merge(CardsDataUtility.GetBaseSetParams(set));
        // For an album this is its id, or empty text when it has none. For a set the two ids are
        // joined: album "a1" and set "s3" give "a1_s3".
        payload.AddExtraInfo("source_type", IsAlbum ? album.Analytics.AlbumId ?? "" : $"{album.Analytics.AlbumId}_{data.id}");
        return payload;
    }
}

/// <summary>Gives a completion task its turn in the lobby.</summary>
public sealed class AlbumCompletionFlowAction(AlbumMilestoneCompletionFlowTask albumMilestoneCompletionFlowTask, int priority) : AlbumAction(priority)
{
    protected override Task RunAsync() => albumMilestoneCompletionFlowTask.RunTask();
}
