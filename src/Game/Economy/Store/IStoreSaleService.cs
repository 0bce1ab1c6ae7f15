using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Store;

/// <summary>Whether the store sells its coins for less just now.</summary>
public interface IStoreSaleService
{
    /// <summary>The end of the present sale; none while there is no sale.</summary>
    DateTime? GetActiveSaleEndTimeUtc();

    /// <summary>Whether a present sale is to be seen outside of the store too.</summary>
    bool IsActiveSaleBadgeEnabled();
}

/// <summary>The store has opened (true) or closed.</summary>
public sealed class StorePopUpStatusSignal : Signal<bool>;
