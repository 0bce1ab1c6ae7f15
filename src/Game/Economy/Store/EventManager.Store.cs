using Oravine.Game.Economy.Store;

namespace Oravine.Game.Base.Common;

public static partial class EventManager
{
    /// <summary>A purchase from before the last end of the program was granted: its product.</summary>
    public static event Action<string>? RestoredInAppPurchase;

    /// <summary>The products and their prices are known, from the platform or from the last start: all of them by their ids.</summary>
    public static event Action<IReadOnlyDictionary<string, InAppModel>>? StoreControllerInitialized;

    public static void InvokeStoreControllerInitialized(IReadOnlyDictionary<string, InAppModel> products) => StoreControllerInitialized?.Invoke(products);

    public static void InvokeRestoredInAppPurchase(string productId) => RestoredInAppPurchase?.Invoke(productId);
}
