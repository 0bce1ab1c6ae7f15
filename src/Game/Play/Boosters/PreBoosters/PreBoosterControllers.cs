using Oravine.Game.Puzzle.Model;

namespace Oravine.Game.Play.Boosters.PreBoosters;

/// <summary>Puts jokers at the heads of columns.</summary>
public interface IVedevIvuveJokerPreBoosterController
{
    /// <param name="sources">One for each joker; a missing one counts as the inventory.</param>
    void Activate(VedevIvuveLevelState levelState, int[] jokerBullets, PreBoosterSource[] sources);
}

/// <summary>Puts fireworks into the queue.</summary>
public interface IVedevIvuveFireworkPreBoosterController
{
    void Initialize(VedevIvuveFireworkPreBoosterConfigData data);

    void Activate(VedevIvuveLevelState levelState, int count, PreBoosterSource source);
}

/// <summary>Adds skateboards to the treadmill of the level that has been started.</summary>
public interface IVedevIvuveExtraTrayPreBoosterController
{
    void Activate(int inventoryCount, int winStreakCount);

    /// <summary>Won ones count as used when the level stands; the player's own when they have been shown.</summary>
    void ReportUses(int count, PreBoosterSource source);
}
