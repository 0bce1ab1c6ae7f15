namespace Oravine.Game.Events.SeasonPass.Balance;

/// <summary>
/// What the player has of each pass. Its id keys what belongs to the purchase; the id of its group keys the perks, which
/// end with the pass. The questions answer false for an id that is not known.
/// </summary>
public interface IQiroPassBalanceDataProvider
{
    bool TryGetPurchased(string eventId, out bool purchased);

    bool TryGetPerks(string eventId, out IReadOnlyList<string> perks);

    /// <param name="ttl">When the record is forgotten, in milliseconds of the server's clock.</param>
    bool TryGetTtl(string eventId, out long ttl);

    /// <summary>Whether the player has taken what the purchase brought at once.</summary>
    bool TryGetFirstRewardsClaimed(string eventId, out bool claimed);

    /// <summary>Whether the pass's pop-up has still to show how the paid track opens.</summary>
    bool TryGetEligibleForPurchaseAnimation(string eventId, out bool eligible);

    void SetPurchased(string eventId, bool purchased);

    void SetTtl(string eventId, long ttl);

    void SetFirstRewardsClaimed(string eventId, bool claimed);

    void SetEligibleForPurchaseAnimation(string eventId, bool eligible);

    /// <summary>Adds those that it does not have yet.</summary>
    void SetPerks(string eventId, IReadOnlyList<string> perks);

    void RemoveEvent(string eventId);
}
