using System.Text;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Economy.Store.Platform;

/// <summary>
/// Stands where a machine with a store of its own has one. It asks as such a store does, says that nothing is charged,
/// and takes no money. What was bought lies in its own file until the game has confirmed it.
/// </summary>
public sealed class StandInPlatformStore : IPlatformStore
{
    private readonly string _path = Path.Combine(Folders.Current.Persistent, "platform-store.json");
    private readonly List<PlatformPurchase> _pending;
    private IPlatformStoreListener? _listener;

    public StandInPlatformStore() => _pending = AtomicFile.Read(_path, static file => Json.Read<List<PlatformPurchase>>(Encoding.UTF8.GetString(file))!) ?? [];

    public void Initialize(IReadOnlyCollection<InAppModel> products, IPlatformStoreListener listener)
    {
        _listener = listener;
        listener.OnInitialized([.. products.Select(product =>
            new PlatformProduct(product.id!, product.name ?? "", product.price ?? "", product.localizedPrice, product.isoCurrencyCode ?? "USD"))]);
        foreach (var purchase in _pending.ToList())
            listener.ProcessPurchase(purchase);
    }

    public void InitiatePurchase(PlatformProduct product, int? promisedCoins) => UIContainer.Instance!.ScreenManager.OpenScreen(
        PlatformPurchasePopUp.Name, new PlatformPurchaseArguments(product, isAgreed => Finish(product, promisedCoins, isAgreed)));

    public void ConfirmPendingPurchase(string transactionId)
    {
        if (_pending.RemoveAll(purchase => purchase.TransactionId == transactionId) > 0)
            Save();
    }

    private void Finish(PlatformProduct product, int? promisedCoins, bool isAgreed)
    {
        if (!isAgreed)
        {
            _listener!.OnPurchaseFailed(product.Id, PurchaseFailReason.UserCancelled);
            return;
        }

        var id = Guid.NewGuid().ToString();
        var purchase = new PlatformPurchase(product, id, WriteReceipt(product.Id, id), promisedCoins);
        _pending.Add(purchase);
        try
        {
            Save();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // What can't be remembered must not be taken for paid.
            CoreLogger.LogException(e, ErrorTags.IAP);
            _pending.Remove(purchase);
            _listener!.OnPurchaseFailed(product.Id, PurchaseFailReason.PurchasingUnavailable);
            return;
        }

        _listener!.ProcessPurchase(purchase);
    }

    private static string WriteReceipt(string productId, string transactionId)
    {
        var bought = Json.Write(new
        {
            orderId = transactionId, productId, purchaseTime = new DateTimeOffset(Stage.Clock.UtcNow).ToUnixTimeMilliseconds(),
            purchaseToken = transactionId, quantity = 1,
        });
        return Json.Write(new { Store = "StandIn", TransactionID = transactionId, Payload = Json.Write(new { json = bought, signature = "" }) });
    }

    private void Save() => AtomicFile.Write(_path, Encoding.UTF8.GetBytes(Json.Write(_pending)));
}
