using System.Globalization;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Promotions.Offers;
using Oravine.Game.Economy.Promotions.Reports;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Economy.Promotions;

// Keeps the view data of the offers current.
public sealed partial class PromotionLiveOp
{
    public const string DefaultMissionIcon = "default";
    public const string NoInterstitialAdsSubType = "no_interstitial_ads";
    public const string NoInterstitialAdsDynamicCurrency = "no_interstitial_ads";

    private readonly MultiLaneUnlockTracker _multiLaneUnlockTracker = new();
    private IPromotionOffersHandlingStrategy _offersHandlingStrategy = null!;
    private PromotionTabsManagement? _promotionTabsManagement;
    private PromotionGroupsManagement? _promotionGroupsManagement;

    private bool IsMultiLane => Data.OfferTypeStrategy == OfferTypeStrategy.MultiLane;

    private bool OwnsNoAds =>
        dynamicCurrencies.IsCurrencyRegistered(NoInterstitialAdsDynamicCurrency) && dynamicCurrencies.GetCurrencyAmount(NoInterstitialAdsDynamicCurrency) > 0;

    private static bool IsMissionCompleted(PromotionLiveOpOffersData offer) => offer.Mission is not { IsComplete: false };

    private bool IsPaidLaneHeader(PromotionLiveOpOffersData offer) => IsMultiLane && offer is { Mission.IsTab: true, Payment.Type: OfferPaymentKind.Real };

    private int PurchasesOf(PromotionLiveOpOffersData offer) => modelDataProvider.GetPurchaseCounter(Id, offer.Id, offer.Index);

    private bool IsOfferConsumed(PromotionLiveOpOffersData offer) => (SubType == NoInterstitialAdsSubType && OwnsNoAds) || PurchasesOf(offer) >= offer.Limit.Max;

    private void UpdateOffers()
    {
        var known = _promotionViewData.OffersData;
        _promotionViewData.OffersData = [.. Data.Offers.Select((offer, index) => Describe(offer, index, known.ElementAtOrDefault(index) ?? new()))];
        UpdateViewData(refreshIcon: true);
    }

    private PromotionOfferViewData Describe(PromotionLiveOpOffersData offer, int index, PromotionOfferViewData view)
    {
        (view.PromotionName, view.PromotionId) = (Data.Name, Id);
        (view.OfferId, view.OfferIndex, view.DisplayType) = (offer.Id, index, offer.DisplayType);
        (view.Rewards, view.MilestonePoints) = (offer.Rewards ?? offer.LegacyRewards, offer.MilestonePoints);
        (view.PromotionalSaleKey, view.PromotionalSaleValue) = (offer.PromotionalSaleKey, offer.PromotionalSaleValue);
        (view.IsBlockLinear, view.IsBlockedByAllPrevious) = (offer.IsBlockLinear, offer.IsBlockedByAllPrevious);
        view.PushDownAfterClaim = Data.Config?.PushDownAfterClaim ?? false;
        (view.PaymentData.PaymentKind, view.PaymentData.CurrencyKind) = (offer.Payment.Type, offer.Payment.Currency);
        (view.PaymentData.HardCurrencyProductId, view.PaymentData.Sku) = (offer.Payment.HardCurrencyConfigId, offer.Sku);
        if (offer.Mission is { } mission)
            Describe(mission, view.MissionData ??= CreateMissionViewData(mission));
        return view;
    }

    private static void Describe(MissionData mission, MissionViewData view)
    {
        (view.MissionTextKey, view.MissionTextParams, view.MissionTooltip) = (mission.MissionTextKey, mission.MissionTextParams, mission.MissionTooltip);
        (view.MissionType, view.Progress, view.TargetProgress) = (mission.MissionType, mission.Progress, mission.TargetProgress);
        (view.AnalyticsMissionIndex, view.TabIndex, view.IsTab) = (mission.AnalyticsMissionIndex, mission.TabIndex, mission.IsTab);
        view.IconSpriteName = mission.SpriteName;
    }

    private MissionViewData CreateMissionViewData(MissionData mission)
    {
        if (!mission.IsTab)
            return new();
        if (_promotionTabsManagement != null)
            return _promotionTabsManagement.CreateTabMissionViewData(mission);

        Logger.Error(
            "Mission is tab but PromotionTabsManagement is null. This should not happen. PromotionTabsManagement should be initialized in the constructor.",
            "Promotions");
        return new();
    }

    private void UpdateViewData(bool refreshIcon)
    {
        var viewData = _promotionViewData;
        var sprites = Presentation.GetSprites();
        if (sprites is { Count: > 0 })
            viewData.Sprites = [.. sprites.Values];

        List<PromotionOfferViewData> previousOffers = [];
        foreach (var (offer, view) in Data.Offers.Zip(viewData.OffersData))
        {
            UpdateStanding(offer, view, previousOffers);
            UpdatePrice(offer, view.PaymentData);
            if (sprites != null && view.MissionData is { } mission)
                mission.Icon = FindIcon(sprites, mission);
            previousOffers.Add(view);
        }

        viewData.ClosePopupOnCollectedAllRewards = !IsMultiLane && EndWhenCollectedAllRewards;
        if (Data.HasMission)
        {
            var counted = PromotionUtilities.RemovePlaceHolderOffers(viewData.OffersData).ToList();
            viewData.Progress.Value = counted.Count(offer => offer.MissionData is { IsComplete: true });
            viewData.TargetProgress.Value = counted.Count;
        }

        _promotionTabsManagement?.UpdateViewData(viewData);
        _promotionGroupsManagement?.UpdateViewData(viewData);
        MultiLaneAnalyticUtilities.EnrichViewAnalyticsPayload(viewData.AnalyticsPayload, Data, viewData, iapService);
        _multiLaneUnlockTracker.Update(viewData);

        var claimable = CalculateClaimableRewardsAmount();
        (viewData.BadgeIndicatorEnabled.Value, viewData.BadgeCounter.Value) = (claimable > 0, claimable);
        if (State == LiveOpEventState.Started && refreshIcon)
            ShowPromotionIcon().Forget(ErrorTags.PromotionLiveOp);
        SignalBus.Get<PromotionOfferViewUpdatedSignal>().Invoke(Id);
    }

    private void UpdateStanding(PromotionLiveOpOffersData offer, PromotionOfferViewData view, List<PromotionOfferViewData> previousOffers)
    {
        var isLocked = _offersHandlingStrategy.IsOfferLocked(offer, previousOffers);
        view.IsConsumed = IsOfferConsumed(offer);
        if (view.IsConsumed && IsPaidLaneHeader(offer))
            modelDataProvider.MarkAsPaidLane(Id, offer.Id, offer.Index);
        (view.PurchaseLimit, view.PurchasesLeft) = (offer.Limit.Max, offer.Limit.Max - PurchasesOf(offer));
        view.PaymentData.CanPurchase = !isLocked && !view.IsConsumed && (IsPaidLaneHeader(offer) || IsMissionCompleted(offer));

        // Last, for a tab that hears of its unlocking looks at the rest.
        view.IsOfferLocked.Value = isLocked;
    }

    private void UpdatePrice(PromotionLiveOpOffersData offer, OfferPaymentViewData payment)
    {
        if (payment.PaymentKind != OfferPaymentKind.Real)
        {
            payment.Price = offer.Payment.Price.ToString(CultureInfo.InvariantCulture);
            return;
        }

        var product = iapService.GetInAppModel(offer.Sku ?? "");
        if (product == null)
            Logger.Error($"While updating {offer.Id} the client couldn't find SKU {offer.Sku}. The user experience is an offer that's not purchase-able");
        payment.Price = product is { availableToPurchase: true } ? product.price : null;
        payment.CanPurchase &= product is { availableToPurchase: true };
    }

    private static IAsset? FindIcon(IReadOnlyDictionary<string, IAsset> sprites, MissionViewData mission) =>
        sprites.GetValueOrDefault((string.IsNullOrEmpty(mission.IconSpriteName) ? mission.MissionType : mission.IconSpriteName) ?? "")
        ?? sprites.GetValueOrDefault(DefaultMissionIcon);

    private int CalculateClaimableRewardsAmount()
    {
        var offers = _promotionGroupsManagement?.GetActiveGroupsClaimableRewards()
            ?? PromotionUtilities.RemovePlaceHolderOffers(_promotionViewData.OffersData).Count(offer => offer.HasRewardWaiting && !(IsMultiLane && offer.IsTab));
        var amount = offers + (_promotionProgressBarController?.GetClaimableUnclaimedRewards().Count ?? 0);
        SignalBus.Get<PromotionClaimableRewardsAmountSignal>().Invoke(Id, amount);
        return amount;
    }
}
