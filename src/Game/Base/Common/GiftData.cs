using Newtonsoft.Json;

namespace Oravine.Game.Base.Common;

/// <summary>Goods to grant: how much of what.</summary>
public class GiftData
{
    public int amount;

    /// <summary>The sort inside the gift type, where it has sorts; else 0.</summary>
    public int type;

    public GiftType giftType;

    public GiftData()
    {
    }

    public GiftData(GiftData other) : this(other.amount, other.type, other.giftType)
    {
    }

    public GiftData(int amount, int type, GiftType giftType)
    {
        this.amount = amount;
        this.type = type;
        this.giftType = giftType;
    }

    public GiftDataKey GetGiftDataKey() => new(giftType, type);

    /// <summary>A sample: always three claws.</summary>
    public static GiftData GetRandomGiftData() => new(3, (int)BoosterType.Claw, GiftType.Booster);

    public void MultiplyGiftAmount(int multiplierRatio) => amount *= multiplierRatio;

    /// <summary>Whether the actual rewards begin with the expected ones.</summary>
    public static bool CompareGifts(IReadOnlyList<GiftData> actualReward, IReadOnlyList<GiftData> expectedReward)
    {
        for (var i = 0; i < expectedReward.Count; i++)
        {
            if (actualReward[i].amount != expectedReward[i].amount || actualReward[i].GetGiftDataKey() != expectedReward[i].GetGiftDataKey())
                return false;
        }

        return true;
    }

    public override string ToString() => $"{{amount : {amount}, type : {type}, giftType : {giftType}}})";
}

/// <summary>A gift of an event's own currency. Every gift of type <see cref="GiftType.DynamicCurrency"/> is one.</summary>
public sealed class DynamicCurrencyGiftData : GiftData
{
    public string currencyName;

    [JsonConstructor]
    public DynamicCurrencyGiftData(int amount, int type, GiftType giftType, string currencyName) : base(amount, type, giftType) =>
        this.currencyName = currencyName;

    public DynamicCurrencyGiftData(GiftData gift, string currencyName) : base(gift) => this.currencyName = currencyName;
}

/// <summary>What gifts of one sort have in common: they merge, count and look alike.</summary>
public sealed record GiftDataKey(GiftType giftType, int type);
