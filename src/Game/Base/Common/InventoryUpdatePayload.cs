namespace Oravine.Game.Base.Common;

/// <summary>Why the player's inventory changed, with what analytics should know about it.</summary>
public sealed class InventoryUpdatePayload
{
    public InventoryUpdateReason Reason { get; set; }

    public Dictionary<string, object?> ExtraInfo { get; set; } = null!;

    public Dictionary<string, object?> ExtraInfoStreaming { get; set; } = null!;

    /// <summary>The report takes the level values kept from before the level, not the current ones.</summary>
    public bool IsWithCachedDefaults { get; set; }

    public string? DynamicCurrencyName { get; set; }

    public static InventoryUpdatePayload CreateInventoryUpdate(InventoryUpdateReason reason, bool isWithCachedDefaults = false) => new()
    {
        Reason = reason,
        ExtraInfo = [],
        ExtraInfoStreaming = [],
        IsWithCachedDefaults = isWithCachedDefaults,
    };

    public static InventoryUpdatePayload CreateInventoryUpdateForDynamicCurrency(
        InventoryUpdateReason reason, string dynamicCurrencyName, bool isWithCachedDefaults = false)
    {
        var payload = CreateInventoryUpdate(reason, isWithCachedDefaults);
        payload.DynamicCurrencyName = dynamicCurrencyName;
        return payload;
    }

    public void AddExtraInfo(string key, object? value) => ExtraInfo[key] = value;

    public void RemoveExtraInfo(string key) => ExtraInfo.Remove(key);

    public void AddExtraInfoStreaming(string key, object? value) => ExtraInfoStreaming[key] = value;
}
