using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace Oravine.Game.Economy.Rewards.Legacy;

/// <summary>The look of a chest in a reward. The chest screen and the streak quest have enumerations of their own with this name.</summary>
[JsonConverter(typeof(StringEnumConverter))]
public enum ChestType
{
    None = 0,
    Red = 1,
    Purple = 2,
    Blue = 3,
    Stpatricks = 4,
    Easter = 5,
    Blackfriday = 6,
    ChristmasHat = 7,
    ChristmasGift = 8,
    Newyears = 9,
    Special = 10,
    Snowman = 11,
    Love = 12,
    Valentine = 13,
    Magnet = 14,
    Halloween = 1000,
    Thanksgiving = 1001,
}
