using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Economy.Promotions.Offers;

/// <summary>Keeps the headers of a promotion's tabs current, and reports when one is completed or unlocked.</summary>
public sealed class PromotionTabsManagement(ILogger logger)
{
    private const int HoursPerDay = 24;

    private PromotionViewData _promotionViewData = null!;
    private PromotionLiveOpConfig _config = null!;

    public IEnumerable<PromotionOfferViewData> TabsViewData => _promotionViewData.OffersData.Where(offer => offer.IsTab);

    public IEnumerable<PromotionLiveOpOffersData> TabsData => _config.Offers.Where(offer => offer.Mission is { IsTab: true });

    private bool IsUnlockedByTime => _config.Config?.UnlockTabsType == UnlockTabsType.TimeInterval;

    public void UpdateData(PromotionLiveOpConfig config) => _config = config;

    public TabViewData CreateTabMissionViewData(MissionData mission)
    {
        if (!IsUnlockedByTime)
            return new() { TabTitleType = TabTitleType.Other, TabNumber = $"{mission.TabIndex}" };

        var hours = _config.Config!.TimeIntervalHours;
        var (unit, step) = hours >= HoursPerDay ? (TabTitleType.Day, MathF.Round(hours / HoursPerDay)) : (TabTitleType.Hour, hours);
        return new() { TabTitleType = unit, TabNumber = $"{step * mission.TabIndex:0.#}" };
    }

    public void UpdateViewData(PromotionViewData promotionViewData)
    {
        _promotionViewData = promotionViewData;
        UpdateTabs();
        UpdateLastAvailableTab();
    }

    public bool IsTabCompleted(int tabIndex) => _promotionViewData.MissionsOf(tabIndex).All(offer => offer.IsConsumed);

    public int GetLastUnlockedTab() => _promotionViewData.LastAvailableTab;

    public int GetTotalTabs() => TabsData.Count();

    public void OnPurchaseCompleted(PromotionPurchaseCompletedPayload payload)
    {
        if (payload.OfferData.Mission is not { TabIndex: var tab } || !IsTabCompleted(tab))
            return;

        if (FindHeader(tab)?.MissionData is TabViewData header)
            header.AllTabOffersConsumed.Value = true;
        else
            logger.Error($"Can't find tab view data of index {tab}", PromotionUtilities.LogTag);
    }

    public void OnPurchaseClaimed(PromotionLiveOpOffersData offerData)
    {
        _promotionViewData.FindOffer(offerData.Id)?.IsConsumed = true;
        if (offerData.Mission is not { TabIndex: var tab })
            return;

        if (IsTabCompleted(tab))
            Report("stage_completed", tab);
        if (!IsUnlockedByTime && IsAboutToUnlock(tab + 1))
            Report("stage_unlocked", tab + 1);
    }

    private bool IsAboutToUnlock(int tab) =>
        TabsData.FirstOrDefault(offer => offer.Mission!.TabIndex == tab) is { } header && FindHeader(tab) is { IsOfferLocked.Value: true }
        && !_promotionViewData.OffersHandlingStrategy.IsOfferLocked(header, [.. _promotionViewData.OffersData.Take(header.Index)]);

    private PromotionOfferViewData? FindHeader(int tab) => TabsViewData.FirstOrDefault(header => header.MissionData!.TabIndex == tab);

    private void UpdateTabs()
    {
        foreach (var tab in TabsViewData.Select(header => header.MissionData).OfType<TabViewData>())
        {
            tab.AllTabOffersConsumed.Value = IsTabCompleted(tab.TabIndex);
            tab.ClaimableOffersCount.Value = _promotionViewData.MissionsOf(tab.TabIndex).Count(offer => offer.PaymentData.CanPurchase);
        }
    }

    private void UpdateLastAvailableTab() =>
        _promotionViewData.LastAvailableTab = TabsViewData.LastOrDefault(header => header.IsConsumed || header.PaymentData.CanPurchase)?.MissionData!.TabIndex ?? 1;

    private void Report(string eventName, int tab) =>
        SignalBus.Get<StageAnalyticSignal>().Invoke(new(eventName, _promotionViewData.Id, tab, _config, _promotionViewData));
}
