using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.Boosters;

/// <summary>The progress at which each booster opens. The names are from older boosters.</summary>
public sealed class LockedBoosterConfigDataModel : DataModel
{
    public bool isEnabled = true;
    public int shuffleOpen = 5;
    public int superUndoOpen = 10;
    public int undoOpen = 15;
}

public sealed class LockedBoosterConfigData : ConfigurationData<LockedBoosterConfigDataModel, LockedBoosterConfigData>;
