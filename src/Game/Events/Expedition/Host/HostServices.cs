using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Interface.Tutorials;

namespace Oravine.Game.Events.Expedition.Host;

/// <summary>Tells the host where the player is.</summary>
public interface IAreaManagementService
{
    Task<bool> UpdateCurrentArea(string targetAreaName);
}

/// <summary>This game has no areas, and any will do.</summary>
public sealed class AreaManagementService : IAreaManagementService
{
    public Task<bool> UpdateCurrentArea(string targetAreaName) => Task.FromResult(true);
}

/// <summary>Currencies that the host keeps for its events.</summary>
public interface IGenericCurrencyService
{
    /// <summary>The value is the currency's id.</summary>
    event Action<string>? CurrencyCollected;

    void UpdateAmount(string genericCurrencyId, long amount);

    void UpdateAmount(IReadOnlyDictionary<string, long> data);

    long GetGenericCurrencyAmount(string key);
}

/// <summary>This game keeps them as dynamic currencies and has none of these.</summary>
public sealed class GenericCurrencyService : IGenericCurrencyService
{
    public event Action<string>? CurrencyCollected
    {
        add { }
        remove { }
    }

    public void UpdateAmount(string genericCurrencyId, long amount)
    {
    }

    public void UpdateAmount(IReadOnlyDictionary<string, long> data)
    {
    }

    public long GetGenericCurrencyAmount(string key) => 0;
}

/// <summary>Inventories that the host keeps for its events.</summary>
public interface IInventoryService
{
    bool TryGetInventoryById(string inventoryId, [NotNullWhen(true)] out IInventory? inventory);
}

/// <summary>This game has none.</summary>
public sealed class InventoryService : IInventoryService
{
    public bool TryGetInventoryById(string inventoryId, [NotNullWhen(true)] out IInventory? inventory)
    {
        CoreLogger.Log($"{nameof(InventoryService)} This should be implemented, returning false");
        inventory = null;
        return false;
    }
}

/// <summary>Rules by which the host reacts to something, such as the player's lack of currency.</summary>
public interface IActionManager
{
    void EvaluateNestedRules(string eventName, Action onComplete);

    Task EvaluateNestedRulesAsync(string eventName, IReadOnlyDictionary<string, object?>? context);
}

/// <summary>This game has no such rules, and is done at once.</summary>
public sealed class ActionManager : IActionManager
{
    public void EvaluateNestedRules(string eventName, Action onComplete)
    {
        EvaluateNestedRulesAsync(eventName, null).Forget();
        onComplete();
    }

    public Task EvaluateNestedRulesAsync(string eventName, IReadOnlyDictionary<string, object?>? context) => Task.CompletedTask;
}

/// <summary>Nothing has to be fetched: the player's goods are on this device.</summary>
public sealed class BalanceManager : IBalanceManager
{
    public Task<bool> GetAndUpdateBalanceAsync(BalanceUpdateMode mode) => Task.FromResult(false);
}

/// <summary>Remembers which of the first lessons on the map an event has shown.</summary>
public interface IExpeditionTutorialService
{
    void SetProgressFtueShown(string eventId, bool value);

    bool GetProgressFtueShown(string eventId, bool defaultValue);

    void SetToolTipFtueShown(string eventId, bool value);

    bool GetToolTipFtueShown(string eventId, bool defaultValue);
}

public sealed class ExpeditionTutorialService(TutorialsDataModel tutorialService) : IExpeditionTutorialService
{
    private const string ProgressFtueShown = "ExpeditionProgressFtueShown";
    private const string ToolTipFtueShown = "ExpeditionToolTipFtueShown";

    public void SetProgressFtueShown(string eventId, bool value) => tutorialService.SetMetaData(eventId, ProgressFtueShown, value);

    public bool GetProgressFtueShown(string eventId, bool defaultValue) => tutorialService.GetMetaData(eventId, ProgressFtueShown, defaultValue);

    public void SetToolTipFtueShown(string eventId, bool value) => tutorialService.SetMetaData(eventId, ToolTipFtueShown, value);

    public bool GetToolTipFtueShown(string eventId, bool defaultValue) => tutorialService.GetMetaData(eventId, ToolTipFtueShown, defaultValue);
}
