using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Store;

/// <summary>A product that is sold for real money, and what is in it.</summary>
public sealed class InAppModel
{
    public InAppModel()
    {
    }

    /// <summary>Of all but the pack's id. The gifts are shared.</summary>
    public InAppModel(InAppModel other)
    {
        (id, name, price, isoCurrencyCode, localizedPrice) = (other.id, other.name, other.price, other.isoCurrencyCode, other.localizedPrice);
        (coin, hint, undo, shuffle, magnet, life) = (other.coin, other.hint, other.undo, other.shuffle, other.magnet, other.life);
        (coinSprite, backgroundSprite, order, productType) = (other.coinSprite, other.backgroundSprite, other.order, other.productType);
        (availableToPurchase, inAppType, isSpecialOffer) = (other.availableToPurchase, other.inAppType, other.isSpecialOffer);
        (freeTicketAsHours, freeTickets, giftData) = (other.freeTicketAsHours, other.freeTickets, other.giftData);
        (limitedSuperUndo, limitedShuffle, limitedUndo, limitedMagnet) = (other.limitedSuperUndo, other.limitedShuffle, other.limitedUndo, other.limitedMagnet);
    }

    /// <summary>The product's id at the store.</summary>
    public string? id;

    public string? name;

    /// <summary>The price as the player reads it.</summary>
    public string? price;

    public string? packId;
    public string? isoCurrencyCode;
    public decimal localizedPrice;
    public int coin;
    public int hint;
    public int undo;
    public int shuffle;
    public int magnet;

    /// <summary>Hours of limitless lives.</summary>
    public int life;

    public int coinSprite;
    public int backgroundSprite;
    public int order;
    public ProductType productType;

    /// <summary>The store offers it now.</summary>
    public bool availableToPurchase = true;

    public InAppType inAppType;
    public bool isSpecialOffer;
    public int freeTicketAsHours;
    public int freeTickets;
    public int limitedSuperUndo;
    public int limitedShuffle;
    public int limitedUndo;
    public int limitedMagnet;

    /// <summary>The goods of a product that the fields above do not describe: a pack of the dynamic store, the piggy bank.</summary>
    public List<GiftData>? giftData;

    /// <summary>The key under which the texts hold a product's name: "STARTER_BUNDLE".</summary>
    public static string GetNameLocalizationId(string? name) => (name ?? "").ToUpperInvariant().Replace(' ', '_');

    /// <summary>In the units of gifts: lives are seconds.</summary>
    public List<GiftData> ConvertInAppModelToGiftDataList() => StoreData.GoodsOf(this);

    public Dictionary<GiftDataKey, GiftData> ConvertInAppModelToGiftDataDictionary() => ConvertInAppModelToGiftDataList().ToDictionary(gift => gift.GetGiftDataKey());

    public override string ToString() => $"{{id : {id}, price : {price}, availableToPurchase : {availableToPurchase}}}";
}

/// <summary>What happens to a product when it is bought.</summary>
public enum ProductType
{
    Consumable = 0,
    NonConsumable = 1,
    Subscription = 2,
}

/// <summary>What sort of thing is sold. Stored by number.</summary>
public enum InAppType
{
    Bundle = 0,
    CoinPack = 1,
    NoAds = 2,
    PiggyBank = 3,
    OneResource = 5,
    QiroPass = 7,
    SpecialOffer = 8,
    PremiumPass = 9,
    UpgradePremiumPass = 10,
    RefillBundlePack = 11,
}
