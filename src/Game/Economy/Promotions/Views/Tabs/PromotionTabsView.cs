using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Economy.Promotions.Views.Tabs;

/// <summary>The tab buttons of one pop-up, of which one is selected.</summary>
public sealed class PromotionTabsView
{
    private readonly Dictionary<int, PromotionTabMissionView> _tabViews = [];
    private readonly PromotionViewData _data;
    private readonly ILogger _logger;
    private PromotionTabMissionView? _selectedTab;

    public PromotionTabsView(PromotionViewData data, OfferViewProvider viewProvider, Action<PromotionOfferClickedData> purchaseClickedCallback, ILogger logger)
    {
        (_data, _logger) = (data, logger);
        DisplayTabsOffers(viewProvider, purchaseClickedCallback);
    }

    public void SelectTab(int tabIndex)
    {
        UnselectLastTab();
        _selectedTab = _tabViews.GetValueOrDefault(tabIndex) ?? throw new InvalidOperationException(NotFound(tabIndex));
        _selectedTab.ExecuteSelected();
    }

    public void UnselectLastTab() => _selectedTab?.ExecuteUnselected();

    public void TryPurchaseTab(int tabIndex)
    {
        if (_tabViews.TryGetValue(tabIndex, out var tab))
            tab.TryPurchaseTab();
        else
            _logger.Error(NotFound(tabIndex), "Promotions");
    }

    /// <param name="selectTab">Only for an immediate one; the other always ends by opening its tab.</param>
    public void PlayUnlockAnimation(int tabIndex, bool immediate, bool selectTab)
    {
        var tab = _tabViews.GetValueOrDefault(tabIndex);
        if (immediate)
            tab?.PlayImmediateUnlockAnimation(selectTab);
        else
            tab?.PlayUnlockAnimation().Forget(PromotionUtilities.LogTag);
    }

    public Vector3 GetTabUnlockAnimationItemHolderPosition(int tabIndex) => _tabViews.GetValueOrDefault(tabIndex)?.UnlockAnimationItemHolderPosition ?? Vector3.Zero;

    private string NotFound(int tabIndex) => $"Tab view index {tabIndex} not found on promotion view {_data.Id}";

    private void DisplayTabsOffers(OfferViewProvider viewProvider, Action<PromotionOfferClickedData> purchaseClickedCallback)
    {
        foreach (var offer in _data.OffersData.Where(offer => offer.IsTab))
        {
            var tabIndex = offer.MissionData!.TabIndex;
            if (_tabViews.ContainsKey(tabIndex))
            {
                _logger.Error($"Tab {tabIndex} is already exist on promotion view {_data.Id}", PromotionUtilities.LogTag);
                continue;
            }

            var view = _tabViews[tabIndex] = viewProvider.GetView(offer.DisplayType) as PromotionTabMissionView ?? throw new InvalidOperationException(
                $"Offer {offer.OfferId} is a tab offer, with display type {offer.DisplayType}. but the view is not a PromotionTabMissionView or not tab prefab.");
            view.SetPurchaseButtonClickedCallback(purchaseClickedCallback);
            view.SetData(offer);
            view.InitializeView();
        }
    }
}
