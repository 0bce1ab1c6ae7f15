using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;

namespace Oravine.Game.Events.Expedition.Interactions;

/// <summary>
/// Pays the stages and the grand prize. Each is granted as soon as the progress that earns it is saved, once, and shown
/// when its turn comes.
/// </summary>
public interface IStageRewards
{
    /// <summary>Pays what these interactions have earned.</summary>
    void GrantFor(IEnumerable<string> completedInteractions);

    /// <summary>Pays what an earlier run has earned and not got.</summary>
    void GrantForPassedGates();

    /// <summary>What the player has got for a stage and not seen yet.</summary>
    GenericRewardsData? TakeUnseen(string stageId);

    GenericRewardsData? TakeUnseenGrandPrize();
}

public sealed class StageRewards(
    INonLinearExpeditionInfoModel infoModel, IExpeditionDataProvider data, IExpeditionAnalyticsDataProvider analyticsData,
    IGenericRewardsDataFlowHandler flow, IClaimableClientRewardsService claims) : IStageRewards
{
    private const string GrandPrizeRewardKey = "grand_prize";

    /// <summary>By the keys under which they are remembered as claimed, for events come and go.</summary>
    private readonly Dictionary<string, GenericRewardsData> _unseen = [];

    public void GrantFor(IEnumerable<string> completedInteractions)
    {
        foreach (var id in completedInteractions)
        {
            if (infoModel.GetInteractionDataById(id)?.Type == InteractionTypes.CompletionGate)
                GrantStage(infoModel.GetInteractionInfo(id)!.IdInfo.FullStageId);
        }

        if (infoModel.IsFullProgressComplete && Grant(GrandPrizeRewardKey, data.GrandPrize, data.EventType))
            SignalBus.Get<ExpeditionGrandPrizeClaimedSignal>().Invoke();
    }

    public void GrantForPassedGates() => GrantFor(
        [.. infoModel.CurrentChapter!.InteractionsInfo.Select(interaction => interaction.InteractionId!).Where(infoModel.IsPassedInteraction)]);

    public GenericRewardsData? TakeUnseen(string stageId) => _unseen.Remove(data.GetRewardKey(stageId), out var rewards) ? rewards : null;

    public GenericRewardsData? TakeUnseenGrandPrize() => TakeUnseen(GrandPrizeRewardKey);

    private void GrantStage(string stageId) => Grant(stageId, data.GetStageRewardsById(stageId), "expedition");

    private bool Grant(string id, GenericRewardsData? bundle, string source)
    {
        var key = data.GetRewardKey(id);
        if (bundle?.Rewards is not { Count: > 0 } rewards || claims.IsRewardAlreadyClaimed(key))
            return false;

        flow.ProcessClaimImmediateRewards(
            rewards, analyticsData.EnrichInventoryUpdatePayload(id, InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.Expedition)));
        claims.AddClaimedReward(key, data.EventDataTtl, source);
        _unseen[key] = bundle;
        return true;
    }
}
