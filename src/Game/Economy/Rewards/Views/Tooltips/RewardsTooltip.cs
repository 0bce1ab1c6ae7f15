using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Economy.Rewards.Views.Tooltips;

/// <summary>A bubble with what is in a chest.</summary>
public sealed class RewardsTooltip(RewardsHolderViewBase rewardsHolderView) : TooltipView<RewardsTooltipData>
{
    private const string Template = "Rewards/Prefabs/Tooltip/RewardsTooltip";
    private const float RewardSize = 156;
    private const int MostInRow = 4;

    public static readonly ResourceAsset Asset = new(Template);

    protected override void InitializeTooltip(RewardsTooltipData data)
    {
        // Rows of about equal length: five rewards stand as three and two.
        if (rewardsHolderView.Element is Grid grid)
        {
            var count = Math.Max(1, RewardsUtil.AggregateByType(data.Rewards).Count);
            var rows = (count + MostInRow - 1) / MostInRow;
            grid.Columns = (count + rows - 1) / rows;
        }

        if (data.ShouldOverrideTooltipScale)
            ContentView.Scale = data.NewTooltipScale;
        rewardsHolderView.SetRewards(new(data.Rewards), data.TooltipAnalyticData, new(data.ShouldOverrideTooltipScale, data.NewTooltipScale));
        base.InitializeTooltip(data);
    }

    [Template(Template)]
    private static SceneObject Build()
    {
        var holder = RewardHolders.In(new Grid(new(RewardSize), new(20), "Rewards"), RewardSize);
        var (body, arrow) = (TooltipLayout.Body(holder.Element), TooltipLayout.Arrow());
        return TooltipLayout.Build(body, arrow, new RewardsTooltip(holder)
        {
            ContentView = body, ArrowReference = arrow, HideUntilInitialized = true,
            ArrowUpperHeightOffset = TooltipLayout.Gap, ArrowLowerHeightOffset = TooltipLayout.Gap,
        });
    }
}
