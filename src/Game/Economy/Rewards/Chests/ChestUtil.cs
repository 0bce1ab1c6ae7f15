using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Economy.Rewards.Chests;

/// <summary>The three coin chests of the win streak.</summary>
public enum ColorfulChestType
{
    CoinChestRed = 0,
    CoinChestPurple = 1,
    CoinChestBlue = 2,
}

/// <summary>Converts between the two kinds of chest type. What has no counterpart is logged, and becomes the red chest.</summary>
public static class ChestUtil
{
    public static ChestType ConvertColorfulChestTypeToChestType(ColorfulChestType type)
    {
        if (Enum.IsDefined(type))
            return ChestType.CoinChestRed + (int)type;

        CoreLogger.LogError($"ConvertColorfulChestTypeToChestType not converted {type}");
        return ChestType.CoinChestRed;
    }

    public static ColorfulChestType ConvertChestTypeToColorfulChestType(ChestType type)
    {
        if (type is >= ChestType.CoinChestRed and <= ChestType.CoinChestBlue)
            return (ColorfulChestType)(type - ChestType.CoinChestRed);

        CoreLogger.LogError($"ConvertChestTypeToColorfulChestType not converted {type}");
        return ColorfulChestType.CoinChestRed;
    }
}
