using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Expedition.LiveOp;

namespace Oravine.Game.Events.Expedition.Models;

/// <summary>What a run has paid.</summary>
public interface IExpeditionRewardsModel
{
    /// <summary>By the last answer.</summary>
    List<IGenericRewardData> ReceivedRewards { get; }

    int ExpeditionGrantedRewardsAmount { get; }

    List<IGenericRewardData> RewardsBag { get; }

    List<IGenericRewardData>? GenericRewardsToCollectImmediately { get; }

    List<IGenericRewardData> ImmediatelyCollectingRewards { get; }

    void UpdateRewardsFromChildFeature(IReadOnlyCollection<IGenericRewardData>? bagRewards);

    void UpdateImmediatelyCollectingRewards(List<IGenericRewardData> collectedRewards);
}

public interface INonLinearExpeditionRewardsModel : IExpeditionRewardsModel
{
    List<string>? GenericRewardsIdsToCollectImmediately { get; }

    void UpdateWithBagDtoAfterProgress(IGenericBagDto? bagDto);

    void UpdateGenericRewardsIdsToCollectImmediately(List<string>? rewardsIds);
}

public abstract class ExpeditionRewardsModel : IExpeditionRewardsModel, IUpdatableFromEnterProxy
{
    public List<IGenericRewardData> ReceivedRewards { get; } = [];

    public int ExpeditionGrantedRewardsAmount { get; protected set; }

    public List<IGenericRewardData> RewardsBag { get; } = [];

    public List<IGenericRewardData>? GenericRewardsToCollectImmediately { get; private set; }

    public List<IGenericRewardData> ImmediatelyCollectingRewards { get; private set; } = [];

    /// <summary>These rewards stay in the bag, which every answer fills anew.</summary>
    public List<IGenericRewardData> GrantedRewardsDuringChildFeatureState { get; } = [];

    public void UpdateWithEnterProxy(ExpeditionStartData expeditionStartData)
    {
        RewardsBag.Clear();
        ReceivedRewards.Clear();
        GrantedRewardsDuringChildFeatureState.Clear();
        GenericRewardsToCollectImmediately = null;
        ImmediatelyCollectingRewards = [];
        ExpeditionGrantedRewardsAmount = 0;
    }

    public void UpdateRewardsFromChildFeature(IReadOnlyCollection<IGenericRewardData>? bagRewards)
    {
        RewardsBag.AddRange(bagRewards ?? []);
        GrantedRewardsDuringChildFeatureState.AddRange(bagRewards ?? []);
    }

    public void UpdateImmediatelyCollectingRewards(List<IGenericRewardData> collectedRewards) => ImmediatelyCollectingRewards = collectedRewards;
}

public sealed class NonLinearExpeditionRewardsModel : ExpeditionRewardsModel, INonLinearExpeditionRewardsModel
{
    public List<string>? GenericRewardsIdsToCollectImmediately { get; private set; }

    public void UpdateGenericRewardsIdsToCollectImmediately(List<string>? rewardsIds) => GenericRewardsIdsToCollectImmediately = rewardsIds;

    public void UpdateWithBagDtoAfterProgress(IGenericBagDto? bagDto)
    {
        ReceivedRewards.Clear();
        if (bagDto?.AddedRewards is not { } added)
            return;

        RewardsBag.Clear();
        ReceivedRewards.AddRange(added);
        ExpeditionGrantedRewardsAmount += added.Count;
        if (bagDto.Rewards is { } all)
            RewardsBag.AddRange(all);
        RewardsBag.AddRange(GrantedRewardsDuringChildFeatureState);
    }
}
