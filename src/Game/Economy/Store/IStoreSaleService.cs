using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Store;

/// <summary>Whether the store sells its coins for less just now.</summary>
public interface IStoreSaleService
{
    /// <summary>Takes over the sale of this moment, or its end. True when another one has begun since the last time.</summary>
    bool TryStartSale();

    /// <summary>The end of the present sale; none while there is no sale.</summary>
    DateTime? GetActiveSaleEndTimeUtc();

    /// <summary>Whether a present sale is to be seen outside of the store too.</summary>
    bool IsActiveSaleBadgeEnabled();
}

/// <summary>The store has opened (true) or closed.</summary>
public sealed class StorePopUpStatusSignal : Signal<bool>;
