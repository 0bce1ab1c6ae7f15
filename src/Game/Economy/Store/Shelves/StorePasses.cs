using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Events.SeasonPass;
using Oravine.Game.Events.WeeklyPass;

namespace Oravine.Game.Economy.Store.Shelves;

/// <summary>The season passes that the store can show. While the newer one is for sale, it stands in place of the older.</summary>
public sealed class StorePasses(
    IIapService products, PremiumPassRepository premium, IConfigDefaultsService toggles, IQiroPassEventsManager newer, IQiroPassOffer older)
    : IDisposable
{
    private readonly Subscriptions _purchase = new();

    public QiroPassLiveOpData? Newer => newer.GetMostPriorityPurchasableEventData();

    public QiroPassBannerAssets? NewerAssets => newer.GetAssetsForPurchasableMostPriorityEvent();

    public InAppModel? NewerProduct => Newer?.Settings?.PassOfferSKU is { } sku ? products.GetInAppModel(sku) : null;

    /// <summary>Whether it is for sale or not.</summary>
    public static InAppModel? OlderProduct => QiroPassConfigData.Instance.model.inAppModel is { id.Length: > 0 } product ? product : null;

    public bool IsOlderForSale => older.IsEligibleForPurchase();

    public bool IsOlderFree => older.IsAvailableToUseForFreePremium();

    public bool IsOnlyPremium => toggles.GetToggle("only_premium_qiro_pass", false);

    /// <summary>Whether what the store sells of the older pass is its premium tier.</summary>
    public bool SellsPremium => IsOnlyPremium || (premium.IsQiroPassPurchased() && premium.IsPremiumPassEnable());

    public int PremiumLifeCount => premium.GetPremiumLifeCount();

    /// <summary>What the store's card of the older pass costs, as the player reads it.</summary>
    public Text OlderPrice
    {
        get
        {
            var product = IsOnlyPremium ? premium.GetPremiumPassConfigDataModel().premiumInAppModel : SellsPremium ? premium.GetPremiumPassConfigDataModel().upgradeInAppModel : OlderProduct;
            return IsOlderFree ? Text.Of("FREE") : products.GetInAppModel(product?.id ?? "")?.price ?? "";
        }
    }

    /// <summary>The pass that can be bought now, as a product of the kind <see cref="InAppType.QiroPass"/>.</summary>
    public InAppModel? ForSale => (NewerProduct ?? (IsOlderForSale ? older.InAppModel : null)) is { } product ? new(product) { inAppType = InAppType.QiroPass } : null;

    /// <summary>Leads from the store to the newer pass's path once it is bought. The card that has sold it is gone by then.</summary>
    public void LeadToPathWhenBought(string eventId)
    {
        _purchase.Clear();
        _purchase.On(SignalBus.Get<QiroPassOfferRewardsClaimedSignal>(), eventId, () =>
        {
            _purchase.Clear();
            new CloseStoreCommand(CloseStoreReason.Purchase).Execute();
            SignalBus.Get<QiroPassLobbyReturnSignal>().Invoke();
        });
    }

    public void Dispose() => _purchase.Clear();

    public static bool IsPassProduct(string sku) => sku.Contains("qiropass", StringComparison.Ordinal);

    public void OpenOlderPurchasePopUp(Action? onComplete, QiroPassPurchasePopUpOpenReason reason, OpenStoreReason? openStoreReason) =>
        older?.OpenPurchasePopUp(onComplete, reason, openStoreReason);
}
