using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Store;

namespace Oravine.Game.Base.PlayerData;

/// <summary>What the coin store sells, what the player has bought there, and its sales.</summary>
public sealed partial class StoreData : CloudSavedData<StoreDataModel, StoreData>
{
    public const string StarterBundleId = "qiro.starterbundle";

    private const string NoAdsId = "qiro.noads";

    public static PlayerActivityTrackRecord PlayerActivityTrackRecord
    {
        get => Model.playerActivityTrackRecord;
        set => Model.playerActivityTrackRecord = value;
    }

    public static Dictionary<string, InAppModel> NewInAppModels { get => Model.newInAppModels; set => Set(ref Model.newInAppModels, value); }

    public static int SaleStartsNDaysLater { get => Model.saleStartsNDaysLater; set => Set(ref Model.saleStartsNDaysLater, value); }

    public static int SaleDurationAsHours { get => Model.saleDurationAsHours; set => Set(ref Model.saleDurationAsHours, value); }

    public static bool NoAdsOffer { get => Model.noAdsOffer; set => Set(ref Model.noAdsOffer, value); }

    public static float SaleMultiplier => PlayerActivityTrackRecord.saleMultiplier;

    protected override string ConfigurationName => "NewInAppModels";

    /// <summary>-1 before the sale's start and after its end.</summary>
    public static int GetRemainingSaleDurationInSeconds()
    {
        var elapsed = Instants.SecondsBetween(PlayerActivityTrackRecord.saleStartTime, Stage.Clock.UtcNow);
        var left = SaleDurationAsHours * 3600.0 - elapsed;
        return elapsed < 0 || left < 0 ? -1 : (int)left;
    }

    /// <summary>Remembers the purchase of a product; one that is not for sale is ignored.</summary>
    public static void AddInAppToBuyHistory(string productId)
    {
        if (NewInAppModels.TryGetValue(productId, out var product))
            Remember(BuyHistoryItem.Of(product.id, product, Stage.Clock.LocalNow));
    }

    /// <summary>Remembers the purchase of a pack of the dynamic store.</summary>
    public static void AddDynamicInAppToBuyHistory(InAppModel inAppModel) => Remember(BuyHistoryItem.Of(
        inAppModel.packId, inAppModel, ServiceLocator.Get<ITimeProvider>()?.ServerTimeDate ?? Stage.Clock.LocalNow.Date));

    /// <summary>For designers: puts the first products on the clipboard.</summary>
    public static void GenerateInAppModels() => Clipboard.Text = GetInitialModel();

    protected override void Configure(string json) => model.newInAppModels = BaseData.Parse<Dictionary<string, InAppModel>>(json);

    // Whether ads are gone is asked of the shop, which also knows of refunds.
    protected override void OnRemoteDataMerged() => PlayerActivityTrackRecord.buyHistory.RemoveAll(item => item.inAppModel.Id == NoAdsId);

    private static void Remember(BuyHistoryItem item)
    {
        PlayerActivityTrackRecord.buyHistory.Add(item);
        SaveData();
    }
}
