using Newtonsoft.Json;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Rounding;

namespace Oravine.Game.Base.PlayerData;

public sealed class StoreDataModel : DataModel
{
    /// <summary>The products for sale by their ids.</summary>
    [RemoteDataIgnore] public Dictionary<string, InAppModel> newInAppModels = [];

    public PlayerActivityTrackRecord playerActivityTrackRecord = new();

    /// <summary>Days until the first sale begins.</summary>
    [RemoteDataIgnore] public int saleStartsNDaysLater = 3;

    [RemoteDataIgnore] public int saleDurationAsHours = 8;
    [RemoteDataIgnore] public bool noAdsOffer = true;

    /// <summary>The last payments whose goods the player has got.</summary>
    [RemoteDataIgnore] public List<string> grantedTransactions = [];

    /// <summary>The rounding that held when the sale began.</summary>
    public GlobalRoundingConfigDataModel globalRoundingConfigDataModel = new();
}

/// <summary>What the player has bought, and the store's present or last sale.</summary>
public sealed class PlayerActivityTrackRecord
{
    /// <summary>The oldest first.</summary>
    public List<BuyHistoryItem> buyHistory = [];

    public DateTime saleStartTime;
    public DateTime saleEndTime;
    public bool inSale;
    public bool saleInitialized;
    public bool isCalendricSale;

    /// <summary>How many times the coins of a product one gets in a sale.</summary>
    public float saleMultiplier = 1.5f;
}

public sealed class BuyHistoryItem
{
    public BuyHistoryInAppModel inAppModel = new();
    public DateTime dateTime;

    public static BuyHistoryItem Of(string? id, InAppModel product, DateTime when) => new()
    {
        inAppModel = new() { Id = id, IsSpecialOffer = product.isSpecialOffer, Order = product.order },
        dateTime = when,
    };
}

/// <summary>What is kept of a product once it was bought.</summary>
public sealed class BuyHistoryInAppModel
{
    [JsonProperty("id")] public string? Id;
    [JsonProperty("isSpecialOffer")] public bool IsSpecialOffer;
    [JsonProperty("order")] public int Order;
}
