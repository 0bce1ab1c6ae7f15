namespace Oravine.Game.Puzzle.Rules;

/// <summary>A booster that, while it is active, takes the player's taps on shooters for itself.</summary>
public interface IShooterPickingBooster
{
    bool IsActive { get; }
}
