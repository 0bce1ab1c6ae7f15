using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.Chapters;

namespace Oravine.Game.Events.Expedition.Currencies;

public interface IExpeditionInventoryManager
{
    /// <summary>True for what is free or unknown.</summary>
    bool IsEnoughCurrencyForInteraction(string interactionId);
}

/// <summary>The player's purse in the expedition: its main currency, and the keys of bonus gates.</summary>
public interface INonLinearExpeditionInventoryManager : IExpeditionInventoryManager
{
    event Action? ExpeditionCurrencyInventoryUpdated;

    event Action? BonusKeysInventoryUpdated;

    string ExpeditionCurrencyId { get; }

    List<string> BonusKeysCurrencyIds { get; }

    bool IsEnoughCurrencyForAnyAvailableInteraction { get; }

    /// <summary>Free ones don't count. True when nothing is open at all.</summary>
    bool IsEnoughCurrencyForAnyAvailableInteractionWithCost { get; }

    bool IsEnoughKeysForBonusGate { get; }

    int GetCurrencyAmount(string currencyName);

    bool IsEnoughCurrencyByCostData(NonLinearInteractionCostData cost);

    /// <summary>Makes the currencies of a chapter known.</summary>
    void InitInventory(long remainingSeconds, List<string> currencyIds);

    bool TryUseExpeditionCurrency(int amount);

    /// <summary>Takes all that the interaction costs, or nothing.</summary>
    bool TryUseInteractionCost(string interactionId);

    long GetInteractionEcCost(string interactionId);

    int GetCurrencyAmountForLevel(int level, LevelDifficulty levelDifficulty);

    int GetCurrencyMultiplierForLevel();

    void RegisterCurrency(string currencyName, long remainingSeconds);

    void AddExpeditionCurrency(int amount, Dictionary<string, object?>? extraInfo);

    void ClearExpeditionCurrency();
}
