using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.GameItems;

namespace Oravine.Game.Interface.Widgets.Items;

/// <summary>How a kind of gift looks.</summary>
public sealed record SimpleGiftDataViewerData : GameItem
{
    private const string Table = "SimpleGiftDataViewerData";

    /// <summary>The name of the gift's drawing, which is sharp at any size.</summary>
    public required string GiftSprite { get; init; }

    public static SimpleGiftDataViewerData? GetGSimpleGiftDataViewerDataWithGiftData(GiftData giftData) =>
        GameItemManager.GetGameItem<SimpleGiftDataViewerData>(Table, GetId(giftData));

    /// <summary>Drawings are sharp at any size, so small gifts need no table of their own.</summary>
    public static SimpleGiftDataViewerData? GetSmallSimpleGiftDataViewerDataWithGiftData(GiftData giftData) =>
        GetGSimpleGiftDataViewerDataWithGiftData(giftData);

    private static int GetId(GiftData gift) => gift.giftType switch
    {
        GiftType.Booster => gift.type switch
        {
            0 => 4,
            1 => 5,
            2 => 6,
            3 => 19,
            _ => throw new ArgumentOutOfRangeException(nameof(gift), gift, "No such booster"),
        },
        GiftType.LimitlessLife => 3,
        GiftType.Life => 1,
        GiftType.GiftBox => 7,
        GiftType.MultiplierBy2 => 14,
        GiftType.LimitedBooster when gift.type is >= 0 and <= 3 => gift.type + 15,
        GiftType.LimitedBooster => throw new ArgumentOutOfRangeException(nameof(gift), gift, "No such booster"),
        GiftType.NewPrebooster or GiftType.NewLimitedPrebooster => gift.type + 19,
        GiftType.Coin => 0,
        GiftType.Ticket => 23,
        GiftType.Pack or GiftType.Card => 24,
        GiftType.VanityTokenCurrency => 25,
        GiftType.Hammer => 26,
        _ => 7,
    };
}
