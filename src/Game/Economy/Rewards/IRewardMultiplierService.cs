namespace Oravine.Game.Economy.Rewards;

/// <summary>Doubles what levels pay, for a time that the player has won.</summary>
public interface IRewardMultiplierService
{
    /// <returns>Whether it runs now.</returns>
    bool TryGetRemainingSeconds(out TimeSpan remaining);
}
