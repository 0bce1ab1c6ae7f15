using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Expedition.Chapters;

namespace Oravine.Game.Events.Expedition.LiveOp;

public static class ExpeditionUtil
{
    /// <summary>The currencies that these interactions pay and take, each once.</summary>
    public static List<string> GetChapterDynamicCurrencies(IReadOnlyCollection<NonLinearInteractionData> interactions)
    {
        var paid = interactions.SelectMany(interaction => interaction.Rewards?.Rewards ?? []).Where(RewardsUtil.IsDynamicCurrencyReward).Select(reward => reward.Name);
        var taken = interactions.SelectMany(interaction => interaction.Cost ?? []).Select(cost => cost.Name);
        return [.. paid.Concat(taken).OfType<string>().Distinct()];
    }
}
