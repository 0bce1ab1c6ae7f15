using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Store.Platform;
using Oravine.Game.Economy.Store.Purchases;

namespace Oravine.Game.Economy.Store.RefillBundle;

/// <summary>Sells full lives together with other goods to who has none left, for a time that begins when it is first offered.</summary>
public interface IRefillBundlePackService
{
    /// <summary>Asking may begin the offer's time.</summary>
    bool CanBeShown(DateTime currentDate, int playerProgress);

    void ShowRefillBundlePack(DateTime currentDate);

    bool TryGetInAppModel(out InAppModel model);

    /// <summary>Empty while the configuration names no product.</summary>
    string GetInAppId();
}

public sealed class RefillBundlePackService(RefillBundlePackConfigRepository config, RefillBundlePackRepository window) : IRefillBundlePackService, IProductSource
{
    public IEnumerable<InAppModel> Products => [Product];

    private InAppModel Product => config.GetRefillPackConfigDataModel().InAppModel;

    /// <summary>Full lives come in place of the time without limits that other products hold.</summary>
    public static List<GiftData> GoodsOf(InAppModel bundle) =>
        [new(LifeSystemData.MaxLifeCount, 0, GiftType.Life), .. StoreData.GoodsOf(bundle).Where(gift => gift.giftType != GiftType.LimitlessLife)];

    public static void Grant(InAppModel bundle)
    {
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.IAP);
        foreach (var gift in GoodsOf(bundle).Where(gift => gift.giftType != GiftType.Life))
            GiftManager.ClaimGiftData(gift, payload, bundle.id);
        LifeSystemData.RefillLife();
    }

    public bool CanBeShown(DateTime currentDate, int playerProgress)
    {
        if (!config.IsRefillBundlePackAvailable())
            return false;
        if (window.IsActive(currentDate))
            return true;
        if (!config.CanRefillBundlePackBeShown(playerProgress, window.GetLastShowDate(), currentDate))
            return false;

        window.SetActivenessToTrueAndEndDate(currentDate.AddSeconds(config.GetRefillPackConfigDataModel().packDurationInSeconds));
        return true;
    }

    public void ShowRefillBundlePack(DateTime currentDate) => window.SetLastShowDate(currentDate);

    public bool TryGetInAppModel(out InAppModel model) => (model = Product).id is { Length: > 0 };

    public string GetInAppId() => Product.id ?? "";

    public void Restore(InAppModel product, PlatformPurchase purchase) => Grant(product);
}
