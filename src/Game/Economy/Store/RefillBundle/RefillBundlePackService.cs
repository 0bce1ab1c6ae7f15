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

public sealed class RefillBundlePackService(ISaveLoadData<RefillBundlePackConfigDataModel> config, ISaveLoadData<RefillBundlePackDataModel> data)
    : IRefillBundlePackService, IProductSource
{
    public IEnumerable<InAppModel> Products => [config.Load().InAppModel];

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
        var (rules, window) = (config.Load(), data.Load());
        if (!rules.isRefillBundlePackEnable)
            return false;
        if (window.isActive && window.endDateTime >= currentDate)
            return true;

        window.isActive = rules.firstLevelToShow < playerProgress && HasEnoughTimePassed(rules.minDurationBetweenBannersInHours, window.lastShowDateTime, currentDate);
        if (window.isActive)
            window.endDateTime = currentDate.AddSeconds(rules.packDurationInSeconds);
        data.Save(window);
        return window.isActive;
    }

    public void ShowRefillBundlePack(DateTime currentDate)
    {
        var window = data.Load();
        window.lastShowDateTime = currentDate;
        data.Save(window);
    }

    public bool TryGetInAppModel(out InAppModel model) => (model = config.Load().InAppModel).id is { Length: > 0 };

    public string GetInAppId() => config.Load().InAppModel.id ?? "";

    public void Restore(InAppModel product, PlatformPurchase purchase) => Grant(product);

    private static bool HasEnoughTimePassed(int hours, DateTime lastShowDate, DateTime currentDate) => (currentDate - lastShowDate).TotalHours >= Math.Max(0, hours);
}
