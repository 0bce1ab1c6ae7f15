using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards;

/// <summary>How large a reward's tooltip is drawn, where that differs from its own size.</summary>
public sealed record TooltipViewPayload(bool ShouldOverrideTooltipScale, Vector3 NewTooltipScale);

/// <summary>Shows the items of a reward side by side.</summary>
public abstract class RewardsHolderViewBase : Component
{
    public abstract void SetRewards(
        GenericRewardsData rewardsData, TooltipAnalyticData tooltipAnalyticData = default, TooltipViewPayload? tooltipView = null);
}
