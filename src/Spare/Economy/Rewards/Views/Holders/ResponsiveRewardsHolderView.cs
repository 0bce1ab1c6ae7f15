using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards.Views.Holders;

/// <summary>The holder for so many rewards.</summary>
public sealed record ResponsiveRewardHolderViewState(int RewardCount, Func<RewardsHolderViewBase> HolderView);

/// <summary>Picks its layout by the number of rewards.</summary>
public sealed class ResponsiveRewardsHolderView(Func<RewardsHolderViewBase> defaultRewardSection, params ResponsiveRewardHolderViewState[] states)
    : RewardsHolderViewBase
{
    private Container _instantiator = null!;
    private RewardsHolderViewBase? _instantiatedRewardsHolder;

    /// <summary>Where the inner holder is put; the view's own object without one.</summary>
    public SceneObject? HolderContainer { get; init; }

    [Inject]
    public void Construct(Container instantiator) => _instantiator = instantiator;

    public override void SetRewards(
        GenericRewardsData? rewardsData, TooltipAnalyticData tooltipAnalyticData = default, TooltipViewPayload? tooltipView = null)
    {
        if (_instantiatedRewardsHolder is { } former)
        {
            former.OnRewardCreated -= RaiseRewardCreated;
            former.Owner.Destroy();
        }

        var count = RewardsUtil.AggregateRewards(rewardsData?.Rewards ?? []).Count;
        var holder = _instantiatedRewardsHolder = (Array.Find(states, state => state.RewardCount == count)?.HolderView ?? defaultRewardSection)();
        _instantiator.InjectTree(holder.Owner);
        (HolderContainer ?? Owner).Add(holder.Owner);
        holder.OnRewardCreated += RaiseRewardCreated;
        holder.SetRewards(rewardsData, tooltipAnalyticData, tooltipView);
    }
}
