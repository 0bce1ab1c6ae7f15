namespace Oravine.Game.Economy.Store.RefillBundle;

/// <summary>
/// Sells lives together with other goods to who has none left, for a time that begins when it is first offered. Nobody
/// answers while nothing of that kind is for sale.
/// </summary>
public interface IRefillBundlePackService
{
    /// <summary>The bundle that is to be shown now. Asking may begin its time.</summary>
    bool TryShow(out InAppModel bundle);

    double GetDollarEquivalent(InAppModel bundle);

    /// <summary>Calls back when the goods are the player's and the thanks were read.</summary>
    void Buy(InAppModel bundle, Action onBought);
}
