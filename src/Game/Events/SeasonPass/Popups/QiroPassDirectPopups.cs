using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Events.SeasonPass.Assets;
using Oravine.Game.Events.SeasonPass.Purchases;
using Oravine.Game.Events.SeasonPass.ViewData;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.SeasonPass.Popups;

/// <summary>Sells the pass.</summary>
public sealed class QiroPassOfferPopupViewController : QiroPassAsyncViewController<QiroPassOfferPopupViewData>
{
    private readonly IIapService _products;
    private readonly QiroPassSaleResolver _saleResolver;

    public QiroPassOfferPopupViewController(
        ILogger logger, IPopupService popupService, IIapService products, QiroPassLiveOpData liveOpData, QiroPassAssets assets, QiroPassSaleResolver saleResolver,
        CancellationToken cancellationToken)
        : base(logger, popupService, liveOpData, assets.OfferPopup, new() { PerksAssets = PerkPictures.Of(assets) }, cancellationToken)
    {
        (_products, _saleResolver) = (products, saleResolver);
        UpdateViewData();
    }

    public override QiroPassControllerType ControllerType => QiroPassControllerType.OfferPopup;

    public void UpdateSaleTimer(long nowMs)
    {
        if (ViewData.Sale is { } sale)
            ViewData.SaleTimeLeft.Value = TimeSpan.FromMilliseconds(Math.Max(0, sale.WindowEndTime - nowMs));
    }

    public void RefreshSale(long nowMs)
    {
        UpdatePrice();
        UpdateSaleTimer(nowMs);
        (Popup as IQiroPassOfferPopupView)?.RefreshSale();
    }

    protected override void Prepare(QiroPassSourceData sourceData)
    {
        base.Prepare(sourceData);
        (ViewData.ImpressionSource, ViewData.OfferIndex, ViewData.ItemsList) = (sourceData.ImpressionSource, sourceData.OfferIndex, sourceData.ItemsList);
        UpdatePrice();
    }

    protected override void UpdateViewData()
    {
        base.UpdateViewData();
        (ViewData.Perks, ViewData.Rewards) = (LiveOpData.Settings?.Perks, LiveOpData.GetPaidRewardsForMissionIndex(0));
        UpdatePrice();
    }

    private void UpdatePrice()
    {
        var sku = LiveOpData.Settings?.PassOfferSKU;
        ViewData.OfferInAppData = new(sku, _products.GetInAppModel(sku ?? "")?.price);
        ViewData.Sale = _saleResolver.Resolve(LiveOpData).Display;
    }
}

/// <summary>Hands the perks to who has bought the pass.</summary>
public sealed class QiroPassPerksPopupViewController : QiroPassAsyncViewController<QiroPassPerksPopupViewData>
{
    public QiroPassPerksPopupViewController(
        ILogger logger, IPopupService popupService, QiroPassLiveOpData liveOpData, QiroPassAssets assets, CancellationToken cancellationToken)
        : base(logger, popupService, liveOpData, assets.PerksPopup, new() { PerksSprites = PerkPictures.Of(assets) }, cancellationToken) => UpdateViewData();

    public override QiroPassControllerType ControllerType => QiroPassControllerType.PerksPopup;

    protected override void UpdateViewData()
    {
        base.UpdateViewData();
        ViewData.Perks = LiveOpData.Settings?.Perks;
    }
}
