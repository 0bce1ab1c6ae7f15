/*
 * Answers whether a booster is open by comparing its configured level with the player's progress.
 */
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

public sealed class LockedBoosterConfigData : ConfigurationData<LockedBoosterConfigDataModel, LockedBoosterConfigData>
{
    public static bool IsShuffleOpen() => IsOpen(Model.shuffleOpen);

    public static bool IsSuperUndoOpen() => IsOpen(Model.superUndoOpen);

    public static bool IsUndoOpen() => IsOpen(Model.undoOpen);

    /// <summary>
    /// Opens once progress reaches level - 1: with shuffleOpen at 5, progress 3 fails (3 &lt; 3)
    /// and 4 passes (3 &lt; 4). Without isEnabled, all stay closed.
    /// </summary>
    private static bool IsOpen(int level) => Model.isEnabled && level - 2 < PlayerData.Progress;
}
