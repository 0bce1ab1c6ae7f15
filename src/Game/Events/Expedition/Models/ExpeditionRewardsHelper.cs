using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.Expedition.Models;

public static class ExpeditionRewardsHelper
{
    /// <summary>By name, in place.</summary>
    public static void SortRewardsInsideExpedition(List<IGenericRewardData>? rewards) =>
        rewards?.Sort((one, other) => string.CompareOrdinal(one.Name, other.Name));
}
