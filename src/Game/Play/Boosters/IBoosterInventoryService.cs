using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Boosters;

/// <summary>What the player owns of each booster.</summary>
public interface IBoosterInventoryService
{
    IBoosterInventoryHandler GetBoosterHandler(BoosterType type);
}

public interface IBoosterInventoryHandler
{
    BindableProperty<BoosterStateKind> State { get; }

    /// <summary>Whether the player could use one now without paying.</summary>
    bool CanUse();
}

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
