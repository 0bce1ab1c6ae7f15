using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Generic;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Economy.Rewards.Views.Tooltips;

namespace Oravine.Game.Events.SeasonPass.Views;

/// <summary>Says what to do for a reward, or that it was taken. A chest or a pack that waits shows what is in it instead.</summary>
/// <param name="bubble">Covers the reward's tile while it is open.</param>
/// <param name="lockedText">What to do for it.</param>
/// <param name="claimedText">That it was taken.</param>
public sealed class QiroPassMissionEntryTooltip(Element bubble, Element lockedText, Element claimedText) : Component
{
    private readonly Subscriptions _others = new();
    private RewardsHolderView? _rewardsHolderView;
    private GenericRewardsData _reward = new([]);
    private string _toolTipId = "";
    private string _tooltipType = "";
    private string _pageName = "";
    private bool _rewardClaimed;
    private bool _enableTooltip;
    private bool _isTooltipOpen;

    private string? RewardType => _reward.Rewards.FirstOrDefault()?.Type;

    private bool HoldsMore => RewardType is RewardTypes.Chest or RewardTypes.Pack;

    public void EnableRewardsToolTip(RewardsHolderView holder, bool enableTooltip)
    {
        (_rewardsHolderView, _enableTooltip) = (holder, enableTooltip);
        holder.EnableTooltipButton(false);
    }

    public void SetTooltipText(string toolTipId, bool rewardClaimed)
    {
        (_toolTipId, _rewardClaimed) = (toolTipId, rewardClaimed);
        (lockedText.Active, claimedText.Active) = (!rewardClaimed, rewardClaimed);
    }

    public void UpdateReward(GenericRewardsData? reward)
    {
        _reward = reward ?? new([]);
        _tooltipType = _rewardClaimed ? "collected" : HoldsMore ? RewardTypes.Chest : "locked";
        _pageName = HoldsMore ? RewardType! : _rewardClaimed ? "pass_screen_reward_collected" : "pass_screen_free_path_locked";
    }

    public void ShowRewardsToolTip()
    {
        if (!HoldsMore && !_enableTooltip)
            return;
        if (HoldsMore && !_rewardClaimed)
        {
            Announce();
            _rewardsHolderView?.GetBelow<GenericRewardView>()?.ShowTooltip();
        }
        else if (_isTooltipOpen)
        {
            CloseFreeRewardsToolTip("", forceClose: false);
        }
        else
        {
            _others.On(SignalBus.Get<QiroPassTooltipClosedSignal>(), CloseFreeRewardsToolTip);
            _isTooltipOpen = bubble.Active = true;
            Announce();
            bubble.PopIn(0.2f);
        }
    }

    /// <param name="id">The tooltip that stays open.</param>
    public void CloseFreeRewardsToolTip(string id, bool forceClose)
    {
        if (!_isTooltipOpen || id != _toolTipId)
            ForceCloseToolTip();
    }

    public void ForceCloseToolTip()
    {
        _others.Clear();
        _isTooltipOpen = bubble.Active = false;
    }

    protected override void OnDestroy() => _others.Clear();

    private void Announce() => SignalBus.Get<QiroPassTooltipOpenedSignal>().Invoke(new RewardsTooltipData(bubble, _reward.Rewards, default), _tooltipType, _pageName);
}
