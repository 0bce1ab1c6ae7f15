/*
 * Copies the purchase history, the starter bundle flag and the granted payments between the models
 * and a record. The flag lives in PlayerModel and the rest in StoreDataModel. Raise joins a
 * guest's record with the account's and restores the order by time that NewStoreService relies on
 * when it looks for the last special offer.
 */
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Store.States;

/// <summary>The record of the domain "storeHistory".</summary>
public sealed class StoreHistoryStateData : State
{
    public bool StarterBundlePurchased;
    public List<PurchaseHistoryData>? PurchaseHistory;

    /// <summary>The payments whose goods are in this state.</summary>
    public string[]? GrantedTransactions;
}

/// <param name="PurchaseTime">Milliseconds since 1970.</param>
public sealed record PurchaseHistoryData(string? InAppId, bool IsSpecialOffer, int Order, long PurchaseTime);

/// <summary>Carries what the player has bought. A fetched record replaces the history.</summary>
public sealed class StoreHistoryState(ILogger logger) : StateServiceBase<StoreHistoryStateData>(logger, typeof(StoreDataModel), typeof(PlayerModel))
{
    // It travels as a flag of the user's information.
    private const string NoAdsProduct = "qiro.noads";

    public override string Domain => "storeHistory";

    public override bool IsMigratedFromLegacy => true;

    protected override StoreHistoryStateData SerializeInternal(IDataModelProvider provider) => new()
    {
        StarterBundlePurchased = provider.Get<PlayerModel>().starterBundlePurchased,
        PurchaseHistory = [.. provider.Get<StoreDataModel>().playerActivityTrackRecord.buyHistory
            .Where(item => item.inAppModel.Id != NoAdsProduct)
            .Select(item => new PurchaseHistoryData(
                item.inAppModel.Id, item.inAppModel.IsSpecialOffer, item.inAppModel.Order, StateTimeUtility.ToUnixTimeMillisecondsSafe(item.dateTime)))],
        GrantedTransactions = [.. provider.Get<StoreDataModel>().grantedTransactions],
    };

    protected override void Deserialize(StoreHistoryStateData record, IDataModelProvider provider)
    {
        provider.Get<PlayerModel>().starterBundlePurchased = record.StarterBundlePurchased;
        // Only the id, the special offer flag and the order come back; other fields of the product
        // model keep their defaults.
        provider.Get<StoreDataModel>().playerActivityTrackRecord.buyHistory = Required(record.PurchaseHistory).ConvertAll(purchase => new BuyHistoryItem
        {
            inAppModel = new() { Id = purchase.InAppId, IsSpecialOffer = purchase.IsSpecialOffer, Order = purchase.Order },
            dateTime = StateTimeUtility.ToLocalTime(purchase.PurchaseTime),
        });
        // A record without this list leaves the known payments as they are, whereas the history
        // above is replaced.
        if (record.GrantedTransactions != null)
            provider.Get<StoreDataModel>().grantedTransactions = [.. record.GrantedTransactions];
    }

    protected override void Raise(StoreHistoryStateData account, StoreHistoryStateData guest)
    {
        account.StarterBundlePurchased |= guest.StarterBundlePurchased;
        // Union drops duplicates, so a payment known to both sides is listed once.
        account.GrantedTransactions = [.. (account.GrantedTransactions ?? []).Union(guest.GrantedTransactions ?? [])];
        // The purchases are records and compare by value, so an entry is dropped only when all
        // four fields agree; the same product bought a millisecond apart stays twice. OrderBy is
        // stable, so at equal times the account's entries come first.
        account.PurchaseHistory = [.. (account.PurchaseHistory ?? []).Union(guest.PurchaseHistory ?? []).OrderBy(purchase => purchase.PurchaseTime)];
    }
}
