/*
 * Holds the data of one offer and carries a click on its purchase button to the pop-up. A click
 * runs the subclass's OnPurchaseClicked, which may call InvokePurchaseClick to reach the callback.
 * SetData must come before InitializeView and before anything else that reads Data.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Economy.Promotions.Views;

/// <summary>Any view that stands for one offer. It tells its pop-up when the player wants to have it.</summary>
public abstract class BasePromotionOfferView : Component
{
    protected const float TooltipMargin = 0.05f;

    private PromotionOfferViewData? _data;
    private Action<PromotionOfferClickedData>? _onPurchaseButtonClicked;

    public OfferPurchaseButton? PurchaseButton { get; init; }

    /// <summary>Where the item that unlocks a tab takes off or lands.</summary>
    public SceneObject? UnlockAnimationItemHolder { get; init; }

    /// <summary>
    /// Falls back to the world's origin when there is no holder.
    /// </summary>
    public Vector3 UnlockAnimationItemHolderPosition => UnlockAnimationItemHolder?.WorldPosition ?? Vector3.Zero;

    /// <summary>
    /// Throws until SetData has been called, so a wrong order of calls shows at once.
    /// </summary>
    protected PromotionOfferViewData Data => _data ?? throw new NullReferenceException("PromotionOfferViewData is null. can not initialize view, before SetData().");

    protected TooltipAnalyticData TooltipAnalytics => new(Data.PromotionName, Data.OfferId, Data.OfferIndex + 1);

    public void SetData(PromotionOfferViewData data) => _data = data;

    public void SetPurchaseButtonClickedCallback(Action<PromotionOfferClickedData>? callback) => _onPurchaseButtonClicked = callback;

    public virtual void InitializeView()
    {
        var name = $"Offer {Data.OfferId}";
        PurchaseButton?.Button.Name = name;
    }

    protected static void ShowTooltip(IAsset asset, ITooltipData content, TooltipAnalyticData analytics) => SignalBus.Get<ShowTooltipSignal>()
        .Invoke(new(asset, content, analytics, CancellationToken.None, ShouldCloseOthers: true, ShouldCloseByTime: true, ShouldCloseByClick: true));

    protected abstract void OnPurchaseClicked();

    /// <summary>
    /// Does nothing while no callback is set.
    /// </summary>
    protected void InvokePurchaseClick() => _onPurchaseButtonClicked?.Invoke(CreateClickedAnalyticsData(Data));

    /// <summary>
    /// Paired with OnDestroy. A subclass that overrides either must call the base, or clicks are
    /// lost or the handler stays attached.
    /// </summary>
    protected override void OnCreate() => PurchaseButton?.Button.Clicked += OnPurchaseClicked;

    protected override void OnDestroy() => PurchaseButton?.Button.Clicked -= OnPurchaseClicked;

    /// <summary>
    /// The button's name uses the index from zero, while TooltipAnalytics adds one: the first offer
    /// is "Button_0" here and 1 there. The pointer is read at the time of the call.
    /// </summary>
    private PromotionOfferClickedData CreateClickedAnalyticsData(PromotionOfferViewData viewData) =>
        new(viewData.OfferId, PurchaseButton?.PriceText ?? "", $"Button_{viewData.OfferIndex}", Pointer.Position.X, Pointer.Position.Y);
}
