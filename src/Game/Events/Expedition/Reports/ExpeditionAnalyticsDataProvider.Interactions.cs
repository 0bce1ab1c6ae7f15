using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Utilities;

namespace Oravine.Game.Events.Expedition.Reports;

public sealed partial class ExpeditionAnalyticsDataProvider
{
    public string? GrandPrizeRewardsJson => LiveOpData.Config.GrandPrize is { Rewards.Count: > 0 } prize
        ? jsonSerializer.Serialize(prize.Rewards.ConvertAll(reward => new { type = reward.Type, name = reward.Name, amount = reward.Amount }))
        : null;

    private List<NonLinearInteractionData> Interactions => CurrentChapterData.Interactions ?? [];

    public Dictionary<string, object?> GetInteractionProperties(string interactionId)
    {
        var interaction = Find(interactionId);
        return DefaultAnd(
            ("interaction_type", interaction?.Type),
            ("obstacle_id", interactionId),
            ("max_depth", GetMaxDepth(interactionId)),
            ("final_stage", FinalStage),
            ("total_interactions", TotalInteractionsMade),
            ("max_chapter", MaxChapterNumber),
            ("item_name", interaction?.AssetItem),
            ("reward_items", interaction?.Rewards?.Rewards.ToAmountDictionary().ToJson()),
            ("interaction_cost", interaction?.Cost == null ? null : WriteCost(interaction.Cost)));
    }

    public Dictionary<string, object?> GetCurrentChapterInteractionsAmount() => PlayerDataModel.GetCompletedInteractionIds(CurrentChapterId)
        .CountBy(id => $"{Find(id)?.AssetItem}_completed").ToDictionary(count => count.Key, count => (object?)count.Value);

    public string? GetChapterRequiredPayTable(string chapterId) => ExpeditionUtil.GetPayTableJson(Interactions);

    public string? GetStageRequiredPayTable(string stageId) => ExpeditionUtil.GetPayTableJson(InteractionsOf(stageId));

    public string? GetStageInteractionRewards(string stageId) => WriteRewards(InteractionsOf(stageId));

    public string? GetChapterInteractionRewards(string chapterId) => WriteRewards(Interactions);

    public string? GetStageGrandPrize(string stageId) => ExpeditionUtil.GetStageDataById(CurrentChapterData, stageId)?.Rewards is { Rewards.Count: > 0 } prize
        ? jsonSerializer.Serialize(prize.Rewards.ToAmountDictionary())
        : null;

    public long? GetInteractionRequiredAmount(string interactionId) => Find(interactionId)?.Cost is { Count: > 0 } cost ? cost.Sum(part => part.Amount) : null;

    public string? GetInteractionCostJson(string interactionId) => Find(interactionId)?.Cost is { Count: > 0 } cost ? WriteCost(cost) : null;

    public string? GetInteractionRewardJson(string interactionId) => Find(interactionId)?.Rewards is { Rewards.Count: > 0 } rewards
        ? rewards.Rewards.ToAmountDictionary().ToJson()
        : null;

    private static string? WriteCost(List<NonLinearInteractionCostData> cost) => cost.ToDictionary(part => part.Name!, part => (int)part.Amount).ToJson();

    private string? WriteRewards(IEnumerable<NonLinearInteractionData> interactions) => jsonSerializer.Serialize(interactions
        .Where(interaction => interaction.Rewards is { Rewards.Count: > 0 })
        .ToDictionary(interaction => interaction.InteractionId!, interaction => interaction.Rewards!.Rewards.ToAmountDictionary()));

    private List<NonLinearInteractionData> InteractionsOf(string stageId) => Interactions.FindAll(interaction => interaction.StageId == stageId);

    private NonLinearInteractionData? Find(string interactionId) => ExpeditionUtil.GetInteractionDataById(CurrentChapterData, interactionId);

    private int GetMaxDepth(string interactionId) => InteractionInfoHelper.GetInteractionMaxDepth(Interactions, interactionId);
}
