/*
 * Hands gifts to the static GiftManager and takes care of what follows the grant. The awaited path
 * queues a flight for each gift it lets through, plays the claim animation and then announces the
 * dynamic currencies. The silent path plays nothing and instead raises the arrival events and
 * signals itself, taking coins and limitless lives out of their queues.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Economy.Rewards.Collectibles;
using Oravine.Game.Events.VanityIsland;

namespace Oravine.Game.Economy.Rewards;

/// <summary>Leads the features to <see cref="GiftManager"/> and to the flights.</summary>
public sealed class GiftManagerWrapper : IGiftManager
{
    public void ClaimGiftData(GiftData giftData, InventoryUpdatePayload payload, string? productID = null)
    {
        GiftManager.ClaimGiftData(giftData, payload, productID);
        AnnounceCurrencies([giftData]);
    }

    public void QueueGiftData(GiftData giftData, InventoryUpdatePayload payload, string? productID = null, bool addToCollectibles = true) =>
        GiftManager.QueueGiftData(giftData, payload, productID, addToCollectibles);

    public void ProcessInventoryUpdatePayload(GiftData giftData, InventoryUpdatePayload payload, string? currencyName = null) =>
        GiftManager.Report(giftData, payload);

    public Task ClaimPendingGifts() => CollectibleAnimationManager.Instance.PlayClaimAnimation();

    public async Task ClaimPendingGifts(IEnumerable<GiftData> gifts)
    {
        // A gift of kind DynamicCurrency passes only as a DynamicCurrencyGiftData, the type that
        // carries the currency's name. ToList fixes the choice, so the gifts announced below are
        // the ones that were queued here.
        var flying = gifts.Where(gift => gift is DynamicCurrencyGiftData || gift.giftType != GiftType.DynamicCurrency).ToList();
        flying.ForEach(GiftManager.QueueGiftAnimation);
        // The announcement waits for the animation; if its task fails, the exception leaves this
        // method and no currency is announced.
        await ClaimPendingGifts();
        AnnounceCurrencies(flying);
    }

    public void ClaimPendingGiftsSilently(IEnumerable<GiftData> gifts)
    {
        foreach (var gift in gifts)
        {
            // The first matching case wins. A gift that fits none, such as a Booster, passes
            // through without effect.
            switch (gift)
            {
                case { giftType: GiftType.LimitlessLife }:
                    EventManager.InvokeHeartArrived();
                    LifeSystemData.GetFromLifeQueue(gift.amount);
                    break;
                case { giftType: GiftType.Coin }:
                    PlayerData.GetFromCoinQueue(gift.amount);
                    EventManager.InvokeCoinArrived();
                    break;
                case { giftType: GiftType.VanityTokenCurrency }:
                    SignalBus.Get<VanityIslandStartTokensCollectionSignal>().Invoke(gift.amount);
                    break;
                case DynamicCurrencyGiftData { currencyName: var currency }:
                    SignalBus.Get<DynamicCurrencyCollectionSignal>().Invoke(new(currency, gift.amount));
                    break;
            }
        }
    }

    public void ClaimLifeGift(int amount, InventoryUpdatePayload payload)
    {
        LifeSystemData.IncreaseLife(amount);
        // The life was added directly, so this GiftData exists only to describe the gain to the
        // report.
        GiftManager.Report(new GiftData(amount, 0, GiftType.Life), payload);
    }

    private static void AnnounceCurrencies(IEnumerable<GiftData> gifts)
    {
        foreach (var gift in gifts.OfType<DynamicCurrencyGiftData>())
            SignalBus.Get<DynamicCurrencyClaimedSignal>().Invoke(new(gift.currencyName, gift.amount));
    }
}
