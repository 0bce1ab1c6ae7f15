using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Economy.Rewards.Views.Tooltips;

/// <summary>A bubble that says what a pack is.</summary>
public sealed class PacksTooltip(Label text) : TooltipView<RewardInfoTooltipData<GenericRewardPackData>>
{
    private const string Template = "Rewards/Prefabs/Tooltip/PacksTooltip";

    public static readonly ResourceAsset Asset = new(Template);

    protected override void InitializeTooltip(RewardInfoTooltipData<GenericRewardPackData> data)
    {
        base.InitializeTooltip(data);
        if (data.ShouldOverrideTooltipScale)
            ContentView.Scale = data.NewTooltipScale;
        text.Text = data.LocalisationTitleKey is "" ? Text.Of("PACK_TOOLTIP") : Text.Of(data.LocalisationTitleKey, data.DefaultTitleText);
    }

    [Template(Template)]
    private static SceneObject Build()
    {
        var text = new Label { Style = Lettering.Plain(42), Color = Palette.Plum, Content = [new LayoutMaximum { MaxWidth = 520 }] };
        var (body, arrow) = (TooltipLayout.Body(text), TooltipLayout.Arrow());
        return TooltipLayout.Build(body, arrow, new PacksTooltip(text)
        {
            ContentView = body, ArrowReference = arrow, HideUntilInitialized = true,
            ArrowUpperHeightOffset = TooltipLayout.Gap, ArrowLowerHeightOffset = TooltipLayout.Gap,
        });
    }
}
