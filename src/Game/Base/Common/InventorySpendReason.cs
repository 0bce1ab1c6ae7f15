using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace Oravine.Game.Base.Common;

/// <summary>What the player spent something on.</summary>
[JsonConverter(typeof(StringEnumConverter))]
public enum InventorySpendReason
{
    None = 0,
    Merger = 1,
    Claw = 2,
    Propeller = 3,
    Revive = 4,
    PlayOn = 5,
    StackPreBooster = 6,
    RocketPreBooster = 7,
    ButterflyPreBooster = 8,
    RoomPaint = 10,
    Refill = 11,
    InAppPurchaseSoftCurrency = 12,
    LimitedMerger = 13,
    LimitedClaw = 14,
    LimitedPropeller = 15,
    AddSlot = 16,
    LimitedExtraSlot = 17,
    PreBooster = 18,
    LimitedTimePreBooster = 21,
    VanityItemBuild = 24,
    MoreTime = 25,
    BombUndo = 26,
    BlueLifeSkip = 27,
    TicketCooldownSkip = 28,
    DailyPuzzleLevelFail = 29,
    Hammer = 30,
    ExtraSkateboard = 31,
    Bomb = 32,
    Joker = 33,
    DynamicCurrency = 34,
    MergeItemProduced = 35,
}
