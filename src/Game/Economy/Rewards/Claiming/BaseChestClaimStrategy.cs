using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Economy.Rewards.Claiming;

/// <summary>
/// Shows a chest's contents, lets them be claimed when the pop-up closes, and goes on with the nested chests and packs, layer by
/// layer. As it stands it opens card packs; a strategy for chests supplies the contents and the closing step.
/// </summary>
public partial class BaseChestClaimStrategy<TChest> : IChestClaimStrategy where TChest : class, IGenericRewardData
{
    private ILogger _logger = null!;
    private IGenericRewardAssetsService _genericRewardAssets = null!;
    private IAssetManager _assetManager = null!;
    private IPopupService _popupService = null!;
    private IChestClaimStrategyFactory _chestClaimStrategyFactory = null!;
    private IRewardsHelpers _rewardsHelpers = null!;
    private IPackContentProvider _packContentProvider = null!;
    private IUIContainerService _uiContainerService = null!;

    public event Action? OnCompleteFlow;

    /// <summary>The chest that is being opened.</summary>
    public TChest ChestData { get; protected set; } = null!;

    protected IGiftManager GiftManager { get; private set; } = null!;

    protected int IndexLayer { get; private set; }

    /// <summary>For each layer, the nested chests and packs that are still to be opened.</summary>
    protected Dictionary<int, Queue<IGenericRewardData>> SortedGenericChests { get; } = [];

    /// <summary>What the pop-up shows.</summary>
    protected GenericRewardsData RewardItems { get; set; } = new([]);

    /// <summary>What is claimed as gifts when it closes.</summary>
    protected List<GenericRewardData> BasicRewards { get; } = [];

    protected InventoryUpdatePayload? InventoryUpdatePayload { get; set; }

    protected bool ClaimChestSilently { get; private set; }

    [Inject]
    public void Inject(
        IGenericRewardAssetsService genericRewardAssets, IChestClaimStrategyFactory chestClaimStrategyFactory, ILogger logger,
        IRewardsHelpers rewardsHelpers, IAssetManager assetManager, IGiftManager giftManager, IPackContentProvider packContentProvider,
        IPopupService popupService, IUIContainerService uiContainerService)
    {
        (_genericRewardAssets, _chestClaimStrategyFactory, _logger) = (genericRewardAssets, chestClaimStrategyFactory, logger);
        (_rewardsHelpers, _assetManager, GiftManager) = (rewardsHelpers, assetManager, giftManager);
        (_packContentProvider, _popupService, _uiContainerService) = (packContentProvider, popupService, uiContainerService);
    }

    public void InitializeClaimChestFlow(IGenericRewardData? chest, int indexLayer, bool claimChestSilently)
    {
        ClaimChestSilently = claimChestSilently;
        if (chest is not TChest own)
        {
            _logger.Error($"Cannot initialize claim chest, chest of type {typeof(TChest).Name} is null");
            InvokeOnCompleteFlow();
            return;
        }

        (ChestData, IndexLayer) = (own, indexLayer);
        ClaimOrGiveUp().Forget(ErrorTags.Rewards);
    }

    protected virtual void PreClaimHook() => SortedGenericChests.TryAdd(IndexLayer, []);

    protected virtual async Task StartClaimProcess()
    {
        if (ChestData is GenericRewardPackData pack)
        {
            await OpenPacks(pack.Amount);
            ProcessClaimChests();
            return;
        }

        InitializeContentRewards();
        if (!await ProcessChestPopupAsync(RewardItems))
            InvokeOnCompleteFlow();
    }

    /// <summary>Fills <see cref="RewardItems"/> and <see cref="BasicRewards"/>, and queues what is nested under this layer.</summary>
    protected virtual void InitializeContentRewards() => RewardItems = new([.. _cardsList]);

    /// <summary>A chest claims its gifts here, calls <see cref="ProcessClaimChests"/> and then sets the result.</summary>
    protected virtual Task OnPopupClose(IPopupView popupView, TaskCompletionSource<bool> tcs)
    {
        if (ChestData is GenericRewardPackData)
            AnnounceTapToClaim();
        else
            ProcessClaimChests();
        tcs.SetResult(true);
        return Task.CompletedTask;
    }

    /// <summary>Opens what waits in this layer, else in the nearest one below that has any; with nothing left the flow ends.</summary>
    protected virtual void ProcessClaimChests()
    {
        var targetLayer = IndexLayer + 1;
        IGenericRewardData? next;
        while (!SortedGenericChests.TryGetValue(IndexLayer, out var waiting) || !waiting.TryDequeue(out next))
        {
            SortedGenericChests.Remove(IndexLayer);
            if (SortedGenericChests.Count == 0)
            {
                InvokeOnCompleteFlow();
                return;
            }

            targetLayer = IndexLayer = SortedGenericChests.Keys.Max();
        }

        GetClaimStrategy(next).InitializeClaimChestFlow(next, targetLayer, claimChestSilently: false);
    }

    /// <summary>False when the pop-up did not open; else ends after <see cref="OnPopupClose"/>.</summary>
    protected async Task<bool> ProcessChestPopupAsync(GenericRewardsData rewards)
    {
        // A game that ends in the middle has nobody to open it for, and has granted everything.
        if (!UIContainer.Instance.Exists())
            return false;

        IPopupView? view;
        _uiContainerService.BlockInput();
        try
        {
            view = await _popupService.ShowAsync(GetChestAsset(), rewards);
        }
        finally
        {
            _uiContainerService.DontBlockInput();
        }

        if (view == null)
        {
            _logger.Error("Something went wrong, the claim chest popup didn't open", "chest-claim-popup");
            return false;
        }

        var closed = new TaskCompletionSource<bool>();
        if (view.IsClosed)
            OnClosed();
        else
            view.OnClosed += OnClosed;
        return await closed.Task;

        void OnClosed()
        {
            view.OnClosed -= OnClosed;
            Claim().Forget(ErrorTags.Rewards);
        }

        async Task Claim()
        {
            try
            {
                await OnPopupClose(view, closed);
            }
            catch (Exception e)
            {
                closed.TrySetException(e);
            }
        }
    }

    /// <summary>Shows the arrival of <see cref="BasicRewards"/>, which must have been queued.</summary>
    protected Task ClaimGifts(bool claimSilently)
    {
        var gifts = RewardsUtil.CreateGiftDataListFromGenericRewardsList(BasicRewards);
        if (!claimSilently)
            return GiftManager.ClaimPendingGifts(gifts);

        GiftManager.ClaimPendingGiftsSilently(gifts);
        return Task.CompletedTask;
    }

    protected void InvokeOnCompleteFlow() => OnCompleteFlow?.Invoke();

    // Whoever waits for the flow holds the lobby up, so it ends also when it fails.
    private async Task ClaimOrGiveUp()
    {
        try
        {
            PreClaimHook();
            await StartClaimProcess();
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            _logger.Exception(e, ErrorTags.Rewards);
            SortedGenericChests.Clear();
            InvokeOnCompleteFlow();
        }
    }

    private IChestClaimStrategy GetClaimStrategy(IGenericRewardData? reward) => reward is GenericRewardPackData and not TChest ? CreatePackStrategy() : this;

    private IChestClaimStrategy CreatePackStrategy()
    {
        var strategy = _chestClaimStrategyFactory.Create("pack");
        strategy.OnCompleteFlow += Resume;
        return strategy;

        void Resume()
        {
            strategy.OnCompleteFlow -= Resume;
            ProcessClaimChests();
        }
    }

    private IAsset GetChestAsset() => _genericRewardAssets.GetAsset(ChestData.Name, "opening") is { } asset && _assetManager.IsCached(asset)
        ? asset
        : _genericRewardAssets.GetFallbackClaimAsset();
}
