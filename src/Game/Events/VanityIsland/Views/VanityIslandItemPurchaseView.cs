using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.VanityIsland.Views;

/// <summary>The offer to build something, which stands beside its place on the island.</summary>
public sealed class VanityIslandItemPurchaseView(LocalizedText titleText, LocalizedText buttonText) : Component
{
    private readonly Subscriptions _purchase = new();
    private VanityIslandViewData _islandViewData = null!;
    private VanityIslandItemViewData? _product;

    public ScenarioBase? ShowTooltipScenario { get; init; }

    public ScenarioBase? HideTooltipScenario { get; init; }

    public void PurchaseClicked()
    {
        if (_product is not { Completed.Value: false } product)
            return;
        SignalBus.Get<VanityIslandPlacePopupClickedSignal>().Invoke(_islandViewData, product);
        _purchase.Clear();
        _purchase.On(SignalBus.Get<VanityIslandItemPurchaseFinishedSignal>(), OnPurchaseCompleted);
        SignalBus.Get<VanityIslandItemPurchaseClickedSignal>().Invoke(product.Name);
    }

    public void OnCloseClicked()
    {
        if (_product is not { } product)
            return;
        SignalBus.Get<VanityIslandPlacePopupClosedSignal>().Invoke(_islandViewData, product);
        Close(purchased: false);
    }

    protected override void OnCreate() => Subscriptions.Of(this).On(SignalBus.Get<VanityIslandOpenItemPurchasePopupSignal>(), Show);

    protected override void OnDestroy() => _purchase.Clear();

    private void Show(OpenItemPurchasePopupSignalPayload payload)
    {
        (_product, _islandViewData) = (payload.ItemViewData, payload.IslandViewData);
        titleText.SetLocalization(payload.TitleLocalizationKey, payload.TitleLocalizationKey);
        buttonText.SetLocalization(buttonText.LocalizedKey, "Buy<sprite=0>{0}", payload.ItemViewData.Price.Value);
        Owner.WorldPosition = payload.Holder.WorldPosition;
        ShowTooltipScenario.ExecuteSafe();
        SignalBus.Get<VanityIslandPlacePopupOpenedSignal>().Invoke(_islandViewData, _product);
    }

    private void OnPurchaseCompleted(string itemName, bool success)
    {
        if (itemName == _product?.Name)
            Close(success);
    }

    // Closed once, however often the cross is pressed while it goes.
    private void Close(bool purchased)
    {
        _product = null;
        HideTooltipScenario.ExecuteSafe();
        _purchase.Clear();
        SignalBus.Get<VanityIslandItemPurchasePopupClosedSignal>().Invoke(new(purchased));
    }
}
