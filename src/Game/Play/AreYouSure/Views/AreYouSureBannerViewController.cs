using Oravine.Game.Base.Common;
using Oravine.Game.Play.Leaving.Offers;

namespace Oravine.Game.Play.AreYouSure.Views;

/// <summary>What stands below the pop-up while it offers to play on.</summary>
internal abstract class AreYouSureBannerComponentView() : Element("Banner")
{
    public abstract void InitializeBundle(AreYouSureViewData viewData);
}

/// <summary>Shows the offer and tells what the player does with it. When it is bought, the next one takes its place.</summary>
internal sealed class AreYouSureBannerViewController : AreYouSureBannerComponentView
{
    private readonly Subscriptions _subscriptions = new();
    private readonly FailScreenBundleView _bundle = new();
    private AreYouSureViewData _viewData = null!;

    public AreYouSureBannerViewController()
    {
        (Dock, Offset, Size) = (Side.Bottom, new(0, 40), _bundle.Size);
        Add(_bundle);
        _bundle.Shown += data => SignalBus.Get<AreYouSureBannerImpressionSignal>().Invoke(new(_viewData.AnalyticsDataWrapper, Describe(data)));
    }

    public override void InitializeBundle(AreYouSureViewData viewData)
    {
        (_viewData, Active) = (viewData, true);
        _subscriptions.Clear();
        if (_bundle.TryShow())
            _subscriptions.On<FailScreenPromotionBannerClickedSignal>(ReportClick).On<FailScreenFunnelOfferPurchaseCompleteSignal>(_bundle.UpdateFunnelOfferBundle);
    }

    protected override void OnDestroyed()
    {
        _subscriptions.Clear();
        base.OnDestroyed();
    }

    private static AreYouSureBundleAnalyticsData Describe(FailScreenDynamicBundleData data) => new FailScreenAnalyticsData(data, null).GetAreYouSureAnalyticsData();

    private void ReportClick()
    {
        if (_bundle.BundleData is { } data)
            SignalBus.Get<AreYouSureBannerClickedSignal>().Invoke(new(_viewData.AnalyticsDataWrapper, Describe(data)));
    }
}
