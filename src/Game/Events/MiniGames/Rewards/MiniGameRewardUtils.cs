/*
 * Splits a reward bundle by the type of each reward, ignoring case. Both public methods look one
 * level into chests: FilterDynamicRewards rebuilds a chest without its currencies, while
 * GetDynamicRewards lifts the currencies out into a flat list.
 */
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.MiniGames.Rewards;

/// <summary>Parts the events' own currencies from all other rewards, in chests too.</summary>
public static class MiniGameRewardUtils
{
    /// <summary>All but the currencies; null when nothing is left.</summary>
    public static GenericRewardsData? FilterDynamicRewards(GenericRewardsData? rewardsData) => ToBundle(rewardsData?.Rewards?.Select(WithoutCurrencies));

    /// <summary>Only the currencies; null when there are none.</summary>
    public static GenericRewardsData? GetDynamicRewards(GenericRewardsData? rewardsData) => ToBundle(
        rewardsData?.Rewards?.SelectMany(reward => IsChest(reward, out var chest) ? (chest.RewardItems ?? []).Where(IsCurrency) : IsCurrency(reward) ? [reward] : []));

    private static IGenericRewardData? WithoutCurrencies(IGenericRewardData reward)
    {
        if (IsCurrency(reward))
            return null;
        if (!IsChest(reward, out var chest))
            return reward;
        var items = chest.RewardItems?.FindAll(item => !IsCurrency(item)) ?? [];
        // A new chest is built so that the given one keeps its items. Of three items with one
        // currency, two remain; a chest with nothing left is dropped.
        return items.Count == 0 ? null : new GenericRewardChestData(chest.Type, chest.Name, items) { Amount = chest.Amount };
    }

    /// <summary>
    /// OfType skips the nulls that stand for removed rewards; a null source stays null.
    /// </summary>
    private static GenericRewardsData? ToBundle(IEnumerable<IGenericRewardData?>? rewards) =>
        rewards?.OfType<IGenericRewardData>().ToList() is { Count: > 0 } kept ? new(kept) : null;

    private static bool IsCurrency(IGenericRewardData reward) => string.Equals(reward.Type, RewardTypes.Dynamic, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// Both the class and the type must match. Callers may read the chest only after true, as it is
    /// null when the cast fails.
    /// </summary>
    private static bool IsChest(IGenericRewardData reward, out GenericRewardChestData chest)
    {
        chest = (reward as GenericRewardChestData)!;
        return chest != null && string.Equals(reward.Type, RewardTypes.Chest, StringComparison.OrdinalIgnoreCase);
    }
}
