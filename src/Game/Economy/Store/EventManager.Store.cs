namespace Oravine.Game.Base.Common;

public static partial class EventManager
{
    /// <summary>A purchase from before the last end of the program was granted: its product.</summary>
    public static event Action<string>? RestoredInAppPurchase;

    public static void InvokeRestoredInAppPurchase(string productId) => RestoredInAppPurchase?.Invoke(productId);
}
