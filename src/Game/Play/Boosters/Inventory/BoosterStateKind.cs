namespace Oravine.Game.Play.Boosters.Inventory;

/// <summary>How a booster stands with the player.</summary>
public enum BoosterStateKind
{
    None = 0,
    Locked = 1,
    Amount = 2,
    TimeLimited = 3,
    FreeForTutorial = 4,
    WithPrice = 5,
}
