using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Interface.Screens.Curtains;

public sealed class CurtainConfigDataModel : DataModel
{
    /// <summary>The place in the curtain's list of looks.</summary>
    public int curtainType = 2;

    /// <summary>Which sign stands in the middle; a negative number shows none.</summary>
    public int centerImageType;

    /// <summary>Odd for straight rows, even for slanting ones.</summary>
    public int movingBackgroundType = 1;

    public bool isBackGroundMovementOn = true;

    public bool isOutroMovement = true;
}

/// <summary>Which curtain the game uses, as the configuration last said.</summary>
public sealed class CurtainConfigData : ConfigurationData<CurtainConfigDataModel, CurtainConfigData>
{
    internal static CurtainConfigDataModel Current => Model;
}
