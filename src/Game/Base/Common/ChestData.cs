/*
 * Pairs a chest's type with its gifts, keeping the caller's list itself, so later changes to it
 * show here too.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace Oravine.Game.Base.Common;

/// <summary>A chest to be opened, and what is in it.</summary>
public sealed class ChestData(List<GiftData> giftList, ChestType chestType)
{
    public readonly List<GiftData> giftList = giftList;
    public readonly ChestType chestType = chestType;
}

/// <summary>
/// Written to JSON by name, so renaming a member breaks reading of older data.
/// </summary>
[JsonConverter(typeof(StringEnumConverter))]
public enum ChestType
{
    ContentChest = 0,
    CoinChest = 1,
    ChestGold = 2,
    ChestSilver = 3,
    ChestCopper = 4,
    WinStreakChest = 5,
    RoomRewardChest = 6,
    CoinChestRed = 7,
    CoinChestPurple = 8,
    CoinChestBlue = 9,
}
