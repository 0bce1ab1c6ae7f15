using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Economy.Rewards.Views.Tooltips;

/// <summary>The rewards that a tooltip lists.</summary>
public sealed class RewardsTooltipData : BaseToolTipData, IRewardsTooltipContent
{
    public const float DefaultScreenBoundariesOffset = 0.05f;

    public RewardsTooltipData(
        SceneObject target, List<IGenericRewardData> rewards, TooltipAnalyticData tooltipAnalyticData,
        float screenBoundariesOffsetPercentage = DefaultScreenBoundariesOffset, bool isWorldSpace = false)
        : base(target)
    {
        (Rewards, TooltipAnalyticData) = (rewards, tooltipAnalyticData);
        (ScreenBoundariesOffsetPercentage, IsWorldSpace) = (screenBoundariesOffsetPercentage, isWorldSpace);
    }

    public List<IGenericRewardData> Rewards { get; }

    public TooltipAnalyticData TooltipAnalyticData { get; }

    IReadOnlyList<GiftData> IRewardsTooltipContent.Gifts => RewardsUtil.CreateGiftDataListFromGenericRewardsList(Rewards.OfType<GenericRewardData>());

    IEnumerable<(string PackId, int Amount)> IRewardsTooltipContent.Packs => RewardsUtil.GetPackRewards(Rewards).Select(pack => (pack.Name ?? "", pack.Amount));

    public void OverrideTooltipScale(Vector3 scale) => OverrideTooltipScale(scale, shouldOverride: true);
}

/// <summary>The one reward that a tooltip explains: a pack.</summary>
public sealed class RewardInfoTooltipData<T> : BaseToolTipData, IPackTooltipContent where T : IGenericRewardData
{
    public RewardInfoTooltipData(T data, SceneObject target, TooltipAnalyticData analyticData, bool isWorldSpace = false) : base(target) =>
        (Data, AnalyticData, IsWorldSpace) = (data, analyticData, isWorldSpace);

    public RewardInfoTooltipData(
        T data, SceneObject target, string localisationKey, string defaultText, float screenBoundariesOffsetPercentage, bool isWorldSpace = false)
        : this(data, target, default, isWorldSpace) =>
        (LocalisationTitleKey, DefaultTitleText, ScreenBoundariesOffsetPercentage) = (localisationKey, defaultText, screenBoundariesOffsetPercentage);

    public T Data { get; }

    public TooltipAnalyticData AnalyticData { get; }

    string IPackTooltipContent.PackId => Data.Name ?? "";
}
