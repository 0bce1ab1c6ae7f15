using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Boosters;

/// <summary>The magnet of older inventories: in the puzzle it adds a slot to the holder.</summary>
public sealed class UseMagnetBoosterCommand(IVedevIvuveBoosterController boosters)
{
    public bool Execute() => boosters.TryUseBooster(BoosterType.AddSlot);
}
