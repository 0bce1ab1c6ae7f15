using Oravine.Game.Events.Expedition.LiveOp;

namespace Oravine.Game.Events.Expedition.Models;

/// <summary>Which currencies a run knows.</summary>
public interface IExpeditionInventoryModel
{
    long CurrencyAmount { get; }

    string GenericCurrencyId { get; }

    string FullGenericCurrencyName { get; }

    /// <summary>The currencies that open bonus gates.</summary>
    List<string> SupportedInventoryKeys { get; set; }

    /// <summary>Every currency of the current chapter.</summary>
    List<string> ExpeditionItemIds { get; set; }

    void UpdateCurrencyAmount(long currencyAmount);

    void UpdateGenericCurrencyId(string genericCurrencyId);
}

public interface INonLinearExpeditionInventoryModel : IExpeditionInventoryModel
{
    List<InventoryItemData> InventoryItems { get; }

    void UpdateInventory(IInventory inventory);

    long GetCurrencyAmount(string? currencyId);

    /// <summary>None before there is an inventory.</summary>
    List<string>? GetSupportedInventoryKeysByFilter(string filterKey);
}

public abstract class ExpeditionInventoryModel : IExpeditionInventoryModel, IUpdatableFromEnterProxy
{
    public long CurrencyAmount { get; private set; }

    public string GenericCurrencyId { get; private set; } = "";

    public string FullGenericCurrencyName => GenericCurrencyId;

    public List<string> SupportedInventoryKeys { get; set; } = [];

    public List<string> ExpeditionItemIds { get; set; } = [];

    public void UpdateCurrencyAmount(long currencyAmount) => CurrencyAmount = currencyAmount;

    public void UpdateGenericCurrencyId(string genericCurrencyId) => GenericCurrencyId = genericCurrencyId;

    public void UpdateWithEnterProxy(ExpeditionStartData expeditionStartData) =>
        (GenericCurrencyId, SupportedInventoryKeys) = (expeditionStartData.EventData.GenericCurrencyId, expeditionStartData.EventData.SupportedBonusKeysIds);
}

public sealed class NonLinearExpeditionInventoryModel : ExpeditionInventoryModel, INonLinearExpeditionInventoryModel
{
    private IInventory? _inventory;

    public List<InventoryItemData> InventoryItems { get; private set; } = [];

    public void UpdateInventory(IInventory inventory)
    {
        _inventory = inventory;
        InventoryItems = [.. inventory.Items];
    }

    public long GetCurrencyAmount(string? currencyId)
    {
        if (string.IsNullOrEmpty(currencyId) || _inventory == null)
            return 0;
        return _inventory.TryGetItemById(currencyId.Replace("generic_currency_", ""), out var item) ? item.Amount : 0;
    }

    public List<string>? GetSupportedInventoryKeysByFilter(string filterKey)
    {
        if (_inventory == null)
            return null;

        var option = ExpeditionToggles.InventoryClientOptions.CUSTOM_BAG_FILTER.Replace("{0}", filterKey);
        return _inventory.TryGetClientOption(option, out var keys) && !string.IsNullOrWhiteSpace(keys) ? [.. keys.Split(',')] : [];
    }
}
