/*
 * Opens card packs one after another. For each, OpenPacks has HandlePackClaim draw the cards,
 * signal them to the album and signal the pack's removal; then InitializeContentRewards turns
 * _cardsList into what the pop-up shows. AnnounceTapToClaim runs as that pop-up closes and reads
 * the same _cardsList, _packUuid and payload, so these must keep their values until then.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Economy.Rewards.Claiming;

// Opening card packs. Cards go to the album, not through the gift manager.
public partial class BaseChestClaimStrategy<TChest>
{
    private const float SecondsBeforeLoader = 0.5f;

    private readonly ResourceAsset _defaultLoaderAsset = new("UI/Loaders/DefaultLoader_UI");
    private List<GenericRewardCardData> _cardsList = [];
    private string? _packUuid;

    private string PackId => ChestData.Name ?? "";

    private async Task OpenPacks(int count)
    {
        // Ends at the first pack that cannot be claimed or shown: with a count of 3 and a failure
        // on the second, the third is not tried. StartClaimProcess goes on to ProcessClaimChests
        // either way.
        for (var i = 0; i < count && await HandlePackClaim(); i++)
        {
            InitializeContentRewards();
            if (!await ProcessChestPopupAsync(RewardItems))
                return;
        }
    }

    private async Task<bool> HandlePackClaim()
    {
        var cards = await GetCardsFromPack();

        // Between two albums it waits for the next one, and an album that has just begun may have opened it unseen.
        if (!_packContentProvider.IsWaiting(PackId))
            return false;

        // Stored before the check for cards, because the failure pop-up reports it too.
        _packUuid = _packContentProvider.GetCurrentGenerationUuid();
        // Must be read while the pack is still queued, since the provider gives null for a pack it
        // no longer has.
        InventoryUpdatePayload = _packContentProvider.GetInventoryUpdatePayload(PackId);
        if (cards is not { Count: > 0 })
        {
            _logger.Error("Failed to get packs for chest pack", "cards");
            await HandleFailedPackClaim();
            return false;
        }

        _cardsList = cards;
        SignalBus.Get<AddCardsToInventorySignal>().Invoke(
            _packContentProvider.ActiveEventId, new([.. cards.Select(card => card.Name!)], PackId, _packUuid ?? "", InventoryUpdatePayload, IsSilentClaim: false));
        // An empty draw returns before this, so only a pack that yielded cards is signalled for
        // removal.
        SignalBus.Get<DequeuePackSignal>().Invoke(PackId);
        return true;
    }

    private async Task<List<GenericRewardCardData>?> GetCardsFromPack()
    {
        var patience = Tween.Call(SecondsBeforeLoader);
        SceneObject? loader = null;
        try
        {
            var cards = _packContentProvider.GetCardsOrNullAsync(PackId);
            // A draw that takes 0.3 seconds shows no loader; one that outlasts 0.5 blocks input
            // and shows the loader until the cards come or the draw throws.
            if (await Task.WhenAny(cards, patience.Finished()) != cards)
            {
                _uiContainerService.BlockInputSafe();
                loader = (await _assetManager.InstantiateAsync(_defaultLoaderAsset, new("BaseChestClaimStrategy"), _popupService.PopupsContainer)).Result;
            }

            return await cards;
        }
        finally
        {
            patience.Kill();
            if (loader != null)
                _assetManager.Release(loader);
            _uiContainerService.DontBlockInput();
        }
    }

    private Task HandleFailedPackClaim()
    {
        // Completes when the pop-up calls back, which holds the flow until then; TrySetResult
        // tolerates a second call.
        var dismissed = new TaskCompletionSource();
        SignalBus.Get<ClaimQueuedRewardFaildSignal>().Invoke(FailedClaimReward.Pack, PackId);
        _rewardsHelpers.OpenFailedPopup(() => dismissed.TrySetResult(), new() { ["pack_uuid"] = _packUuid, ["pack_id"] = PackId, ["reason"] = "open_pack_failed" });
        return dismissed.Task;
    }

    private void AnnounceTapToClaim()
    {
        var extraData = new Dictionary<string, object?> { ["pack_uuid"] = _packUuid, ["amount"] = _cardsList.Count };
        if (InventoryUpdatePayload is { } payload)
            extraData.Merge(payload.ExtraInfoStreaming).Merge(payload.ExtraInfo);
        SignalBus.Get<TapToClaimClickedSignal>().Invoke(new(PackId, extraData));
    }
}
