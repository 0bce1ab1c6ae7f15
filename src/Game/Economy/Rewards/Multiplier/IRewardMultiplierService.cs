namespace Oravine.Game.Economy.Rewards.Multiplier;

/// <summary>
/// Doubles what levels pay, for a time that the player has won. An attempt that begins in that time pays double to its end,
/// however long it takes.
/// </summary>
public interface IRewardMultiplierService
{
    /// <summary>Grants the time; what is left of an earlier grant stays.</summary>
    void ApplyMultiplier(TimeSpan duration);

    /// <summary>How many times over the running attempt pays.</summary>
    int GetMultiplier();

    /// <summary>The same for an event's currency, which is doubled only if the backend says so.</summary>
    int GetDynamicCurrencyMultiplier(string? currencyName);

    void StartLevel();

    void EndLevel();

    /// <returns>Whether it runs now.</returns>
    bool TryGetRemainingSeconds(out TimeSpan remaining);

    /// <summary>In place of the start of an attempt that had begun before the program ended.</summary>
    void ContinueLevel(bool isMultiplied);
}
