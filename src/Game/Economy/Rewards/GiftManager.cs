using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Play.Boosters;

namespace Oravine.Game.Economy.Rewards;

/// <summary>What was earned, why, and with which purchase.</summary>
public sealed record GiftEarnedPayload(GiftData Gift, InventoryUpdatePayload Payload, string? ProductId);

/// <summary>The player earned something.</summary>
public sealed class GiftEarnedSignal : Signal<GiftEarnedPayload>;

/// <summary>A booster is there to be used at once.</summary>
public sealed class GiftBoosterClaimedSignal : Signal<BoosterType>;

/// <summary>
/// Puts each gift where it belongs. What is queued belongs to the player too, but shows, and limitless lives begin, only
/// when it is claimed. A gift never depends on its report.
/// </summary>
public sealed class GiftManager(ILogger logger, IBoosterInventoryService boosters, IPreboosterInventoryService preBoosters) : IGiftManager
{
    public void ClaimGiftData(GiftData giftData, InventoryUpdatePayload payload, string? productID = null)
    {
        Grant(giftData, useQueue: false, payload, productID);
        if (giftData is DynamicCurrencyGiftData { currencyName: var currency })
            SignalBus.Get<DynamicCurrencyClaimedSignal>().Invoke(new(currency, giftData.amount));
    }

    public void QueueGiftData(GiftData giftData, InventoryUpdatePayload payload, string? productID = null, bool addToCollectibles = true) =>
        Grant(giftData, useQueue: true, payload, productID);

    public void ProcessInventoryUpdatePayload(GiftData giftData, InventoryUpdatePayload payload, string? currencyName = null) =>
        Report(giftData, payload, productId: null);

    public Task ClaimPendingGifts()
    {
        PlayerData.ClaimCoinQue();
        LifeSystemData.ClaimLifeQueue();
        EventManager.InvokeCoinArrived();
        EventManager.InvokeHeartArrived();
        return Task.CompletedTask;
    }

    public Task ClaimPendingGifts(IEnumerable<GiftData> gifts)
    {
        ClaimPendingGiftsSilently(gifts);
        return Task.CompletedTask;
    }

    public void ClaimPendingGiftsSilently(IEnumerable<GiftData> gifts)
    {
        foreach (var gift in gifts)
        {
            switch (gift)
            {
                case { giftType: GiftType.LimitlessLife }:
                    LifeSystemData.GetFromLifeQueue(gift.amount);
                    EventManager.InvokeHeartArrived();
                    break;
                case { giftType: GiftType.Coin }:
                    PlayerData.GetFromCoinQueue(gift.amount);
                    EventManager.InvokeCoinArrived();
                    break;
                case DynamicCurrencyGiftData { currencyName: var currency }:
                    SignalBus.Get<DynamicCurrencyCollectedSignal>().Invoke(new(currency, gift.amount));
                    break;
            }
        }
    }

    public void ClaimLifeGift(int amount, InventoryUpdatePayload payload)
    {
        LifeSystemData.IncreaseLife(amount);
        Report(new GiftData(amount, 0, GiftType.Life), payload, productId: null);
    }

    private void Grant(GiftData gift, bool useQueue, InventoryUpdatePayload payload, string? productId)
    {
        Report(gift, payload, productId);
        switch (gift)
        {
            case { giftType: GiftType.Coin } when useQueue:
                PlayerData.AddToCoinQueue(gift.amount);
                break;
            case { giftType: GiftType.Coin }:
                PlayerData.AddToCoin(gift.amount);
                break;
            case { giftType: GiftType.LimitlessLife } when useQueue:
                LifeSystemData.AddToLifeQueue(gift.amount);
                break;
            case { giftType: GiftType.LimitlessLife }:
                LifeSystemData.AddToLimitlessLifeAsSeconds(gift.amount);
                break;
            case { giftType: GiftType.MultiplierBy2 }:
                ServiceLocator.Get<IRewardMultiplierService>()?.ApplyMultiplier(TimeSpan.FromSeconds(gift.amount));
                break;
            case { giftType: GiftType.Booster or GiftType.LimitedBooster } when !Enum.IsDefined((BoosterType)gift.type):
                logger.Error("Invalid Gift Type", ErrorTags.Global);
                break;
            case { giftType: GiftType.Booster }:
                boosters.GetBoosterHandler((BoosterType)gift.type).Add(gift.amount);
                if (!useQueue)
                    SignalBus.Get<GiftBoosterClaimedSignal>().Invoke((BoosterType)gift.type);
                break;
            case { giftType: GiftType.LimitedBooster }:
                boosters.GetBoosterHandler((BoosterType)gift.type).AddTimeLimited(TimeSpan.FromMinutes(gift.amount));
                break;
            case { giftType: GiftType.NewPrebooster }:
                preBoosters.GetPreboosterInventoryHandler((PreBoosterKind)gift.type)?.AddAmount(gift.amount);
                break;
            case { giftType: GiftType.NewLimitedPrebooster }:
                preBoosters.GetPreboosterInventoryHandler((PreBoosterKind)gift.type)?.AddTimeLimited(TimeSpan.FromMinutes(gift.amount));
                break;
            case DynamicCurrencyGiftData { currencyName: var currency }:
                SignalBus.Get<DynamicCurrencyGiftSignal>().Invoke(
                    new(currency, gift.amount, payload.Reason, useQueue, shouldReportAnalytics: false, payload));
                break;
            default:
                logger.Error($"Nothing takes the gift {gift}", ErrorTags.Rewards);
                break;
        }
    }

    private void Report(GiftData gift, InventoryUpdatePayload payload, string? productId)
    {
        try
        {
            SignalBus.Get<GiftEarnedSignal>().Invoke(new(gift, payload, productId));
        }
        catch (Exception e)
        {
            logger.Exception(e, ErrorTags.Rewards);
        }
    }
}
