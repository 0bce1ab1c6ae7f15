using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.Utilities;

namespace Oravine.Game.Events.Expedition.LiveOp;

/// <summary>Finds and adds up what is in a chapter.</summary>
public static class ExpeditionUtil
{
    public static NonLinearStageData? GetStageDataById(NonLinearCurrentChapterData chapter, string? stageId) =>
        chapter.Stages?.Find(stage => stage.FullStageId == stageId);

    public static NonLinearInteractionData? GetInteractionDataById(NonLinearCurrentChapterData chapter, string? interactionId) =>
        chapter.Interactions?.Find(interaction => interaction.InteractionId == interactionId);

    /// <summary>Under which the rewards of a stage are remembered as claimed.</summary>
    public static string GetStageRewardKey(string? eventType, string? eventSubType, string? eventId, string? stageId) =>
        $"{eventType}_{eventSubType}_{eventId}_{stageId}";

    /// <summary>What the main road costs, by currency.</summary>
    public static string? GetPayTableJson(IEnumerable<NonLinearInteractionData> interactions)
    {
        var mainRoad = interactions.Where(interaction => interaction.Cost is { Count: > 0 } && InteractionInfoHelper.ToRoadIdNumeric(interaction.InteractionId!) == 1);
        var total = new Dictionary<string, int>();
        foreach (var cost in mainRoad.SelectMany(interaction => interaction.Cost!))
            total[cost.Name!] = total.GetValueOrDefault(cost.Name!) + (int)cost.Amount;
        return total.ToJson();
    }

    /// <summary>What the player has of the interactions' currencies.</summary>
    public static string? GetInventoryJson(IReadOnlyCollection<NonLinearInteractionData> interactions, IDynamicCurrencyService currencyService) =>
        GetChapterDynamicCurrencies(interactions).ToDictionary(name => name, currencyService.GetCurrencyAmount).ToJson();

    /// <summary>The currencies that these interactions pay and take, each once.</summary>
    public static List<string> GetChapterDynamicCurrencies(IReadOnlyCollection<NonLinearInteractionData> interactions)
    {
        var paid = interactions.SelectMany(interaction => interaction.Rewards?.Rewards ?? []).Where(RewardsUtil.IsDynamicCurrencyReward).Select(reward => reward.Name);
        var taken = interactions.SelectMany(interaction => interaction.Cost ?? []).Select(cost => cost.Name);
        return [.. paid.Concat(taken).OfType<string>().Distinct()];
    }
}
