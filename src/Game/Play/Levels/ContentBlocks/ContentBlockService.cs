using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Play.Levels.ContentBlocks;

/// <summary>Follows the player through the packs, and keeps the status of each.</summary>
public sealed partial class ContentBlockService(
    IOfflineService offlineService, Lazy<IAdditionalConfigurationResolver> additionalConfiguration, Lazy<ILevelRecoveryModeStateProvider> levelRecovery,
    IContentPacksDataController packs, IConfigDefaultsService toggles, IContentBlocksModel names, RemoteSpriteConfigContentPacks stickers,
    IPlayerState player, ILogger logger, ContentBlocksDataModel dataModel) : IContentBlockService, IListener
{
    public bool IsEndOfContent => player.Progress >= packs.MaxContentPackLevel;

    public bool IsEligibleToEnterEGT => player.Round < 0 && IsEndOfContent;

    public bool IsAlreadyEnteredEGT => player.Round >= 0 && IsEndOfContent;

    public bool CollectionRewardsEnabled => toggles.GetToggle("collection_rewards", false);

    public int LevelsRemainingUntilEGT => Math.Max(0, packs.MaxContentPackLevel - player.Progress);

    public CollectionScreenContentPackData? CurrentBlock => ReachedPack ?? packs.AvailableBlocks.LastOrDefault();

    private CollectionScreenContentPackData? ReachedPack => packs.AvailableBlocks.FindLast(pack => pack.FromLevel <= player.Progress);

    public void Listen(Subscriptions signals) => signals
        .On<AppLoadedSignal>(TryQuitEGT)
        .On<EGTPackUpdateSignal>(InitContentBlockData)
        .On<QiroMasterBlockUpdatedSignal>(InitContentBlockData)
        .On<OnAuthenticationFinishedSignal>(InitContentBlockData)
        .On<AdditionalConfigReceivedSignal>(OnAdditionalConfigReceived)
        .On(SignalBus.Get<ContentPackRewardClaimedSignal>(), OnCollectionRewardClaimed);

    public void EnterEGT()
    {
        if (offlineService is { IsEnable: true, IsOffline: true })
        {
            SignalBus.Get<ShowOfflineFloatingMessageSignal>().Invoke(FloatingMessageType.EnteringToEGT);
            return;
        }

        player.Round = 0;
        SignalBus.Get<UpdateLiveOpsSignal>().Invoke();
        SignalBus.Get<EnterEGTSignal>().Invoke();
    }

    public void TryQuitEGT()
    {
        // A round that is being recovered is played to its end.
        if (player.Round < 0 || (IsEndOfContent && (packs.ThereIsFutureContent || levelRecovery.Value.IsSnapshotLoaded)))
            return;
        player.Round = -1;
        SignalBus.Get<QuitEGTSignal>().Invoke();
    }

    public void UpdatePack() => SignalBus.Get<EGTPackUpdateSignal>().Invoke();

    public int GetUnclaimedCollectionRewardsCount() =>
        CollectionRewardsEnabled ? dataModel.GetAllBlocksProgress().Keys.Count(id => dataModel.HasStatus(id, ContentBlockState.Claimable)) : 0;

    public bool GetCollectionRewardIndicatorStatus() => CollectionRewardsEnabled && dataModel.GetNotificationStatus();
}
