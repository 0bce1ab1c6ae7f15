using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.Collectibles;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.VanityIsland;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.Inventory;

namespace Oravine.Game.Economy.Rewards;

/// <summary>A booster is there to be used at once.</summary>
public sealed class GiftBoosterClaimedSignal : Signal<BoosterType>;

/// <summary>
/// Reports each gift and puts it where it belongs. What is queued belongs to the player too, but coins show, and limitless
/// lives begin, only when their collectible arrives. Services take <see cref="IGiftManager"/>, which leads here.
/// </summary>
public static partial class GiftManager
{
    private static Container Services => QiroApplication.RootContainer;

    public static void ClaimGiftData(GiftData giftData, InventoryUpdatePayload payload, string? productID = null) =>
        ClaimGiftData(giftData, useQueue: false, payload, productID);

    /// <param name="productID">The purchase that brought the gift, for the report.</param>
    public static void ClaimGiftData(GiftData giftData, bool useQueue, InventoryUpdatePayload payload, string? productID = null)
    {
        Report(giftData, payload, productID);
        Apply(giftData, useQueue, payload);
    }

    public static void QueueGiftData(GiftData giftData, InventoryUpdatePayload payload, string? productID = null, bool addToCollectibles = true)
    {
        ClaimGiftData(giftData, useQueue: true, payload, productID);
        if (addToCollectibles)
            QueueGiftAnimation(giftData);
    }

    /// <summary>Schedules the gift's flight and grants nothing.</summary>
    public static void QueueGiftAnimation(GiftData giftData) => CollectibleAnimationManager.Instance.AddToWillSpawnCollectibles(
        giftData is DynamicCurrencyGiftData currency
            ? new DynamicCurrencyCollectibleParams(currency.currencyName, giftData, showAmountText: true, useLocalSize: true)
            : new CollectibleParams(giftData, showAmountText: false, useLocalSize: false));

    /// <summary>Grants the gifts now, and lets the chest wait for its screen.</summary>
    public static void QueueChest(List<GiftData> giftDataList, ChestType chestType, InventoryUpdatePayload payload)
    {
        foreach (var gift in giftDataList)
            ClaimGiftData(gift, useQueue: true, payload);
        CollectibleAnimationManager.Instance.collectibleChestManager.AddToChestQueue(giftDataList, chestType, shouldCollectableAnimPlay: true);
    }

    /// <summary>A gift never depends on its report, so a failure is only logged.</summary>
    internal static void Report(GiftData gift, InventoryUpdatePayload payload, string? productId = null)
    {
        try
        {
            new InventoryUpdateCommand().Execute(InventoryUpdateRequest.Create(gift, payload), productId);
        }
        catch (Exception e)
        {
            LogError($"Unable to claim gift {gift}. Exception: {e}", ErrorTags.Rewards);
        }
    }

    private static void Apply(GiftData gift, bool useQueue, InventoryUpdatePayload payload)
    {
        switch (gift.giftType)
        {
            case GiftType.Coin when useQueue:
                PlayerData.AddToCoinQueue(gift.amount);
                break;
            case GiftType.Coin:
                PlayerData.AddToCoin(gift.amount);
                break;
            case GiftType.LimitlessLife when useQueue:
                LifeSystemData.AddToLifeQueue(gift.amount);
                break;
            case GiftType.LimitlessLife:
                LifeSystemData.AddToLimitlessLifeAsSeconds(gift.amount);
                break;
            case GiftType.MultiplierBy2:
                Services.Resolve<IRewardMultiplierService>().ApplyMultiplier(TimeSpan.FromSeconds(gift.amount));
                break;
            case GiftType.Booster:
                BoosterOf(gift)?.Add(gift.amount);
                if (!useQueue)
                    SignalBus.Get<GiftBoosterClaimedSignal>().Invoke((BoosterType)gift.type);
                break;
            case GiftType.LimitedBooster:
                BoosterOf(gift)?.AddTimeLimited(TimeSpan.FromMinutes(gift.amount));
                break;
            case GiftType.NewPrebooster or GiftType.NewLimitedPrebooster:
                AddPreBooster(gift);
                break;
            case GiftType.VanityTokenCurrency:
                SignalBus.Get<VanityIslandGiftTokensSignal>().Invoke(gift.amount, useQueue);
                break;
            case GiftType.Hammer:
                SignalBus.Get<MiniGameCurrencyGiftSignal>().Invoke(new("hammer", gift.amount, useQueue));
                break;
            case GiftType.DynamicCurrency when gift is DynamicCurrencyGiftData { currencyName: { } currency }:
                SignalBus.Get<DynamicCurrencyGiftSignal>().Invoke(
                    new(currency, gift.amount, payload.Reason, useQueue, shouldReportAnalytics: false, payload));
                break;
            case GiftType.DynamicCurrency:
                LogError($"The gift {gift} names no currency", ErrorTags.Rewards);
                break;
        }
    }

    private static BoosterInventoryHandler? BoosterOf(GiftData gift)
    {
        if (Enum.IsDefined((BoosterType)gift.type))
            return Services.Resolve<IBoosterInventoryService>().GetBoosterHandler((BoosterType)gift.type);
        LogError("Invalid Gift Type");
        return null;
    }

    private static void AddPreBooster(GiftData gift)
    {
        var isLimited = gift.giftType == GiftType.NewLimitedPrebooster;
        if (Services.Resolve<IPreboosterInventoryService>().GetPreboosterInventoryHandler((PreBoosterKind)gift.type) is not { } handler)
            LogError($"Invalid Gift Type for new {(isLimited ? "limited prebooster" : "prebooster")} {gift.type}");
        else if (isLimited)
            handler.AddTimeLimited(TimeSpan.FromMinutes(gift.amount));
        else
            handler.AddAmount(gift.amount);
    }

    private static void LogError(string message, string tag = ErrorTags.Global) => Services.Resolve<ILogger>().Error(message, tag);
}
