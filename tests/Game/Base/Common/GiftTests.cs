using Newtonsoft.Json;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Tests.Base.Common;

public sealed class GiftTests
{
    [Fact]
    public void Gifts_keep_their_stored_form()
    {
        GiftData gift = new DynamicCurrencyGiftData(5, 0, GiftType.DynamicCurrency, "keys");
        Assert.Equal("""{"currencyName":"keys","amount":5,"type":0,"giftType":19}""", JsonConvert.SerializeObject(gift));
        Assert.Equal("keys", JsonConvert.DeserializeObject<DynamicCurrencyGiftData>(JsonConvert.SerializeObject(gift))!.currencyName);
        Assert.Equal("\"CoinChest\"", JsonConvert.SerializeObject(ChestType.CoinChest));
        Assert.Equal("{amount : 3, type : 1, giftType : 5})", new GiftData(3, 1, (GiftType)5).ToString());
    }

    [Fact]
    public void Rewards_are_compared_as_far_as_they_are_expected()
    {
        GiftData[] expected = [new(5, 0, GiftType.Coin)];
        Assert.True(GiftData.CompareGifts([new(5, 0, GiftType.Coin), new(1, 0, GiftType.Life)], expected));
        Assert.False(GiftData.CompareGifts([new(5, 1, GiftType.Coin)], expected));
        Assert.False(GiftData.CompareGifts([new(6, 0, GiftType.Coin)], expected));
    }

    [Fact]
    public void Payloads_store_the_reason_by_number_and_report_it_by_text()
    {
        var payload = InventoryUpdatePayload.CreateInventoryUpdateForDynamicCurrency(InventoryUpdateReason.QiroPassV2, "keys");
        payload.AddExtraInfo("pack_id", 3);

        Assert.Equal(
            """{"Reason":41,"ExtraInfo":{"pack_id":3},"ExtraInfoStreaming":{},"IsWithCachedDefaults":false,"DynamicCurrencyName":"keys"}""",
            JsonConvert.SerializeObject(payload));
        Assert.Equal("pass&seasonal_pass", payload.Reason.GetEnumMemberValue());
        Assert.Equal("Rewarded", InventoryUpdateReason.Rewarded.GetEnumMemberValue());
        Assert.Equal("", GameState.LOBBY.GetEnumMemberValue());
    }
}
