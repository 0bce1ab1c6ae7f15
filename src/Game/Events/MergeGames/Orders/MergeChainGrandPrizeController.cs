/*
 * Prepares the data of the grand prize popup and shows it on request. Initialize builds that data
 * from the game's configuration and the orders controller, and ShowGrandPrizePopup hands it to the
 * asset controller. If the popup can't be shown, the signal that ends the completion flow is sent
 * from here instead.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.MergeGames.Assets;
using Oravine.Game.Events.MergeGames.Data;
using Oravine.Game.Events.MiniGames;

namespace Oravine.Game.Events.MergeGames.Orders;

/// <summary>Shows the grand prize when the last order is completed. The board waits for the player to take it.</summary>
public sealed class MergeChainGrandPrizeController(
    string eventId, ILogger logger, MergeChainPreloadedAssetsProvider preloadedAssetsProvider, IMiniGameLiveOpAssetController assetController,
    IMergeChainOrdersController ordersController)
{
    private MergeChainGameConfigData? _configData;
    private GrandPrizePopupViewData? _viewData;

    public void Initialize(MergeChainGameConfigData configData)
    {
        _configData = configData;
        // Rewards and asset key are read once, now, so the orders must be loaded before;
        // _configData is set first because GetItemAssetKey needs it.
        _viewData = new(eventId, GetGrandPrizeRewards(), MergeChainLiveOpConst.Reason.IterationCompleted, GetItemAssetKey(), preloadedAssetsProvider);
    }

    public void Deinitialize() { }

    public async Task ShowGrandPrizePopup()
    {
        // Neither case sends the end signal: an open popup is simply not shown twice.
        if (_viewData == null || assetController.IsPopupOpen(MergeChainLiveOpConst.BundleKeys.GrandPrizePopup))
            return;
        try
        {
            // A null from ShowPopup counts as a failure, like an exception or missing rewards, and
            // leads on to the end signal.
            if (_viewData.GrandPrizeRewards != null && await assetController.ShowPopup(MergeChainLiveOpConst.BundleKeys.GrandPrizePopup, _viewData) != null)
                return;
        }
        catch (Exception e)
        {
            logger.Error($"Failed to show popup, error {e}", MergeChainLiveOpConst.Tag);
        }

        // Nothing is there to be pressed, and the board would wait for ever. It may not have heard of the start yet.
        await Wait.NextFrame();
        SignalBus.Get<MergeEventCompletedFlowEndedSignal>().Invoke(eventId);
    }

    public GenericRewardsData? GetGrandPrizeRewards() => ordersController.GrandPrizeOrder?.Rewards;

    public string? GetItemAssetKey()
    {
        if (ordersController.GrandPrizeOrder is not { } order)
            return Complain("Failed to get grad prize order.");
        // The icon is that of the first item the order asks for, so the order needs at least one.
        // An item without an asset key gives null, unlogged.
        return _configData == null
            ? Complain("Failed to get grand prize item asset key.")
            : _configData.Items.Find(item => item.AssetCapability?.AssetKey != null && item.ItemIdCapability?.Id == order.Items[0])?.AssetCapability?.AssetKey;
    }

    private string? Complain(string text)
    {
        logger.Error(text, MergeChainLiveOpConst.Tag);
        return null;
    }
}
