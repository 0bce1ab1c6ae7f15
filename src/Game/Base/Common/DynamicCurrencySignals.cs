namespace Oravine.Game.Base.Common;

// One grant of an event's own currency raises these in the order in which they stand here.

/// <summary>A gift of the currency was claimed; the currency's service adds it.</summary>
public sealed class DynamicCurrencyGiftSignal : Signal<DynamicCurrencyGiftPayload>;

/// <summary>Asks whether somebody else takes the reward over, as cosmetics do; if so, the grant ends here.</summary>
public sealed class DynamicRewardProcessingSignal : Signal<DynamicRewardProcessingPayload>;

/// <summary>The balance grew by the amount.</summary>
public sealed class DynamicCurrencyInventoryUpdatedSignal : Signal<DynamicInventoryUpdatedPayload>;

/// <summary>The claim returned; the event's views update at once.</summary>
public sealed class DynamicCurrencyClaimedSignal : Signal<DynamicCurrencyCollectedPayload>;

/// <summary>Currency of the queue was shown arriving, so the queue shrinks by the amount.</summary>
public sealed class DynamicCurrencyCollectedSignal : Signal<DynamicCurrencyCollectedPayload>;

/// <summary>A piece of the currency starts to fly in the lobby; counters wait for it.</summary>
public sealed class DynamicCurrencyLobbyAnimationStartedSignal : Signal;

/// <summary>The flying piece arrived: currency name and amount.</summary>
public sealed class DynamicCurrencyLobbyAnimationFinished : Signal<string, int>;

/// <param name="UseQueue">The amount also waits to be shown arriving in the lobby.</param>
/// <param name="shouldReportAnalytics">The grant is reported as earned.</param>
public sealed record DynamicCurrencyGiftPayload(
    string Name, int Amount, InventoryUpdateReason Reason, bool UseQueue, bool shouldReportAnalytics, InventoryUpdatePayload? InventoryPayload);

public sealed record DynamicCurrencyCollectedPayload(string CurrencyName, int Amount);

/// <param name="Amount">What was added, not the new balance.</param>
/// <param name="Reason">The member text of an <see cref="InventoryUpdateReason"/>.</param>
public sealed record DynamicInventoryUpdatedPayload(string CurrencyName, int Amount, string Reason, bool UseQueue);

/// <summary>A reward that a listener may take over by marking it handled.</summary>
public sealed class DynamicRewardProcessingPayload(
    string name, int amount, InventoryUpdateReason reason, InventoryUpdatePayload? inventoryPayload, IReadOnlyDictionary<string, object?>? extraInfo)
{
    public string Name { get; } = name;

    public int Amount { get; } = amount;

    public InventoryUpdateReason Reason { get; } = reason;

    public InventoryUpdatePayload? InventoryPayload { get; } = inventoryPayload;

    public IReadOnlyDictionary<string, object?>? ExtraInfo { get; } = extraInfo;

    public bool IsHandled { get; private set; }

    public void MarkHandled() => IsHandled = true;
}
