/*
 * Fills the parts of a product card from one set of parameters. A caller runs Activate with the
 * product; the coin card then colours its window and hands each part of the parameters to the
 * viewer concerned, and the sealed class builds on that result with a title and rewards. The
 * entrance is separate: the base class passes it on to the StoreIntroAnimation that a viewer owns.
 */
using Oravine.Game.Economy.Store.Shelves;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Economy.Store.Screens;

/// <summary>Shows one product on its card.</summary>
public abstract class BundleViewerBase : Component
{
    public StoreIntroAnimation StoreIntroAnimation { get; } = new();

    public abstract void Activate(InAppBundleParam param, InAppBundleAnalyticData analyticData);

    public void PlayAnimation(float duration, float delay, StoreIntroAnimation.StoreAnimationType type, OpenStoreReason reason) =>
        StoreIntroAnimation.PlayAnimation(duration, delay, type, reason);

    public void EnableBundle() => StoreIntroAnimation.ActivateWithoutAnimation();

    public void DisableBundle() => StoreIntroAnimation.Deactivate();
}

/// <summary>A card of coins alone.</summary>
public class BundleViewerWithoutRewards(Plate window, BundleCoinViewer coinViewer, BundlePriceViewer priceViewer) : BundleViewerBase
{
    // Neighbours differ.
    private static readonly Color[] WindowColors = [Palette.Purple, Palette.Blue, Palette.Pink, Palette.Green, Palette.Orange];

    public BundleOfferViewer OfferViewer { get; } = new();

    public BundleAdvantageViewer AdvantageViewer { get; } = new();

    public override void Activate(InAppBundleParam param, InAppBundleAnalyticData analyticData)
    {
        // Coin packs are blue; the colour of another product comes from its order. Order 7 gives 7
        // % 5 = 2, which is pink, and order 5 starts again at purple. Math.Abs keeps the index in
        // range for a negative order, so -1 gives blue.
        var tone = Tone.Of(param.InAppType == InAppType.CoinPack ? Palette.Blue : WindowColors[Math.Abs(param.Order) % WindowColors.Length]);
        window.Mould = new(tone.Top, tone.Bottom) { Radius = 40, Outline = 4, OutlineColor = tone.Lip };
        coinViewer.Activate(param.CoinParam, param.SaleParam.InSale);
        coinViewer.Sale.Activate(param.SaleParam);
        priceViewer.Activate(param.PriceParam);

        OfferViewer.Activate(param.OfferParam);
        AdvantageViewer.Activate(param.AdvantageParam);

        Owner.Name = param.PackId ?? param.ID;
        priceViewer.Button.Name = $"Buy {Owner.Name}";
    }
}

/// <summary>A card with a name, and with boosters and lives beside its coins.</summary>
public sealed class BundleViewer(
    Plate window, BundleCoinViewer coinViewer, BundlePriceViewer priceViewer, Label bundleTitle, BundleRewardViewer rewardViewer, DynamicSectionsViewer? sections)
    : BundleViewerWithoutRewards(window, coinViewer, priceViewer)
{
    public override void Activate(InAppBundleParam param, InAppBundleAnalyticData analyticData)
    {
        // Has to run first: it activates AdvantageViewer with the product's own advantage, which
        // is then overridden here.
        base.Activate(param, analyticData);
        // What holds more than coins can't be measured by them.
        AdvantageViewer.Activate(null);
        bundleTitle.Text = StoreTexts.NameOf(param.LocalizationNameKey ?? "Bundle");
        if (sections != null && param.RewardSectionParam is { } gifts)
            sections.Activate(gifts);
        else
            rewardViewer.Activate(param.RewardParam);
    }
}
