using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.GameItems;

namespace Oravine.Game.Interface.Widgets.Items;

/// <summary>How a gift looks on the progress bar of the golden tiles.</summary>
public sealed record GoldTileProgressRewardTypeItem : GameItem
{
    private const string Table = "GoldTileProgressRewardTypeItems";

    /// <summary>The name of its drawing.</summary>
    public required string RewardSprite { get; init; }

    public static GoldTileProgressRewardTypeItem? GetGoldTileProgressRewardTypeItemWithGiftData(GiftData giftData) =>
        GameItemManager.GetGameItem<GoldTileProgressRewardTypeItem>(Table, GetId(giftData));

    /// <summary>The item's number for one of the two kinds of pre-booster gifts.</summary>
    public static int GetPreBoosterGoldTileProgressRewardTypeItem(GiftType giftType, int preBoosterSubType) => (giftType, preBoosterSubType) switch
    {
        (GiftType.NewPrebooster, 1) => 8,
        (GiftType.NewPrebooster, 2) => 9,
        (GiftType.NewPrebooster, _) => 7,
        (GiftType.NewLimitedPrebooster, 1) => 17,
        (GiftType.NewLimitedPrebooster, 2) => 18,
        (GiftType.NewLimitedPrebooster, _) => 16,
        _ => throw new ArgumentOutOfRangeException(nameof(giftType), giftType, "This is no pre-booster"),
    };

    private static int GetId(GiftData gift) => gift.giftType switch
    {
        GiftType.Booster => gift.type switch
        {
            0 => 4,
            1 => 5,
            2 => 6,
            3 => 15,
            _ => throw new ArgumentOutOfRangeException(nameof(gift), gift, "No such booster"),
        },
        GiftType.LimitlessLife => 3,
        GiftType.Life => 1,
        GiftType.MultiplierBy2 => 10,
        GiftType.LimitedBooster when gift.type is >= 0 and <= 3 => gift.type + 11,
        GiftType.LimitedBooster => throw new ArgumentOutOfRangeException(nameof(gift), gift, "No such booster"),
        GiftType.NewPrebooster or GiftType.NewLimitedPrebooster => GetPreBoosterGoldTileProgressRewardTypeItem(gift.giftType, gift.type),
        GiftType.VanityTokenCurrency => 19,
        _ => 0,
    };
}
