namespace Oravine.Game.Interface.Screens.Curtains;

/// <summary>Which curtain the game uses. The numbers are those of the configuration.</summary>
public sealed class CurtainConfigDataModel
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

public static class CurtainConfigData
{
    public static CurtainConfigDataModel Model { get; set; } = new();

    public static int CurtainType => Model.curtainType;
}
