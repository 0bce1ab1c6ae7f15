using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Interface.Widgets.Tooltips;

/// <summary>A tooltip that says one thing.</summary>
public sealed class GenericTextTooltip(LocalizedText tooltipText) : TooltipView<GenericTextTooltipData>
{
    private const string Template = "Rewards/Prefabs/Tooltip/GenericTextTooltip";

    private const float MaxTextWidth = 620;

    public static readonly ResourceAsset Asset = new(Template);

    protected override void InitializeTooltip(GenericTextTooltipData data)
    {
        base.InitializeTooltip(data);
        if (data.ShouldOverrideTooltipScale)
            ContentView.Scale = data.NewTooltipScale;
        tooltipText.SetLocalization(data.LocalisationTitleKey, data.DefaultTitleText, data.DynamicParams);
    }

    [Template(Template)]
    private static SceneObject Build()
    {
        var text = new LocalizedText { Style = Lettering.Plain(42), Color = Palette.Plum, Content = [new LayoutMaximum { MaxWidth = MaxTextWidth }] };
        var (body, arrow) = (TooltipLayout.Body(text), TooltipLayout.Arrow());
        return TooltipLayout.Build(
            body, arrow,
            new GenericTextTooltip(text)
            {
                ContentView = body, ArrowReference = arrow, HideUntilInitialized = true,
                ArrowUpperHeightOffset = TooltipLayout.Gap, ArrowLowerHeightOffset = TooltipLayout.Gap,
            });
    }
}
