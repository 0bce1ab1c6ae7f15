/*
 * Builds the offer views through OfferViewProvider when the pop-up opens, and plays their
 * entrance. InitializeOffers readies the provider and starts DisplayOffers, which releases the old
 * views, creates and initializes the new ones, sets up scrolling and then runs the entrances.
 * Without a provider the base class's fixed layout is used throughout.
 */
namespace Oravine.Game.Economy.Promotions.Views;

/// <summary>A pop-up with a view for each offer, made when it opens. They come in one after the other, and scroll if they must.</summary>
public class DynamicPromotionPopupView : PromotionPopupView
{
    private bool _firstEntranceOnPopupOpen = true;

    /// <summary>Without one it has the fixed layout.</summary>
    public OfferViewProvider? OfferViewProvider { get; init; }

    /// <summary>The views below it take part in the entrance.</summary>
    public SceneObject? OffersBaseContainer { get; init; }

    public ScrollArea? ScrollRect { get; init; }

    public int EntranceDelayOnPopupOpenMs { get; init; } = 120;

    public int EntranceDelayMs { get; init; } = 50;

    protected override bool HasFixedCells => OfferViewProvider == null;

    protected override bool InitializeOffers()
    {
        if (OfferViewProvider == null)
            return base.InitializeOffers();

        OfferViewProvider.Initialize(Data.Id, GetDisplayTypes());
        // Not awaited: the method returns true while the views may still be coming in.
        DisplayOffersOnPopupOpen().Forget(PromotionUtilities.LogTag);
        return true;
    }

    /// <summary>The display types of the offers, and how many views of each are made ahead.</summary>
    protected virtual Dictionary<int, int> GetDisplayTypes() => Data.OffersData.Select(offer => offer.DisplayType).Distinct().ToDictionary(type => type, _ => 0);

    protected virtual Task DisplayOffersOnPopupOpen() => DisplayOffers([.. Data.OffersData.Where(offer => !offer.IsTab)], displayEntranceAnimation: true, DestroyToken);

    protected virtual void CreateViews(List<PromotionOfferViewData> offersToDisplay) => offersToDisplay.ForEach(offer => CreateView(offer, parent: null));

    protected void CreateView(PromotionOfferViewData offer, SceneObject? parent)
    {
        // Throws for a missing view as well as for one of another type, since the code below needs
        // a PromotionOfferView.
        var view = OfferViewProvider!.GetView(offer.DisplayType, parent) as PromotionOfferView
            ?? throw new InvalidOperationException($"The display type {offer.DisplayType} of the promotion {Data.Id} is no offer's view");
        OffersView.Add(view);
        SetData(view, offer);
    }

    /// <summary>
    /// May be called again to show another set of offers. The provider must be set and initialized
    /// by then.
    /// </summary>
    protected async Task DisplayOffers(List<PromotionOfferViewData> offersToDisplay, bool displayEntranceAnimation, CancellationToken token)
    {
        OffersView.ForEach(OfferViewProvider!.ReleaseView);
        OffersView.Clear();
        CreateViews(offersToDisplay);
        // The views get ready for their entrance before they are initialized, and the wait ends
        // when the slowest is done.
        if (displayEntranceAnimation)
            await Task.WhenAll(OffersView.Select(view => view.ExecutePreEntrance(token)));
        // The pop-up may have been closed during the wait, and then the views must not be touched.
        token.ThrowIfCancellationRequested();
        OffersView.ForEach(InitializeOffer);

        var opening = _firstEntranceOnPopupOpen ? Wait.Seconds(EntranceDelayOnPopupOpenMs / 1000.0, token) : Wait.NextFrame(token);
        // Cleared before the wait, so that a call made meanwhile takes the short wait of one
        // frame.
        _firstEntranceOnPopupOpen = false;
        await opening;
        // Has to follow the creation of the views, because it measures the content they fill.
        SetupScrolling();
        await (displayEntranceAnimation ? ExecuteEntranceAnimation(token) : Task.WhenAll(OffersView.Select(view => view.ExecuteIdleEntrance(token))));
        token.ThrowIfCancellationRequested();
    }

    protected override void DisplayOfferClaimed(PromotionOfferView offerView)
    {
        if (HasFixedCells)
            base.DisplayOfferClaimed(offerView);
        else
            PlayClaim(offerView).Forget(PromotionUtilities.LogTag);
    }

    /// <summary>
    /// Walks the tree depth first and doesn't look below a view it has found. The order on screen
    /// can differ from that of OffersView, for instance when offers stand in groups.
    /// </summary>
    private static IEnumerable<PromotionOfferView> InLayoutOrder(SceneObject place) =>
        place.Children.SelectMany(child => child.Get<PromotionOfferView>() is { } view ? [view] : InLayoutOrder(child));

    private async Task PlayClaim(PromotionOfferView offerView)
    {
        await offerView.OnOfferClaimed(callback: null);
        // The pop-up can be destroyed while the claim animation plays.
        if (!IsDestroyed)
            OnOfferClaimFinished(offerView);
    }

    private void SetupScrolling()
    {
        if (ScrollRect is not { Scrolled: { } content } area)
            return;

        // Brings the sizes up to date before they are compared. Content 900 high in an area of 600
        // scrolls from the top; at 400 it stays put and vertical scrolling is off.
        Layout.Rebuild(content);
        (area.IsVertical, area.IsHorizontal) = (true, false);
        area.StopMovement();
        // A short list has no ends to scroll to. It stands at the top, also after a long one.
        if (content.Rect.Height > area.Rect.Height)
            area.NormalizedPosition = new(0, 1);
        else
            content.Offset = Vector2.Zero;
        (area.IsVertical, area.IsHorizontal) = (content.Rect.Height > area.Rect.Height, content.Rect.Width > area.Rect.Width);
    }

    private async Task ExecuteEntranceAnimation(CancellationToken token)
    {
        List<Task> entrances = [];
        foreach (var view in InLayoutOrder(OffersBaseContainer ?? Owner).ToList())
        {
            // Started but not awaited, so the entrances overlap. With a delay of 50 ms the third
            // view starts about 100 ms after the first.
            entrances.Add(view.ExecuteEntrance(token));
            await Wait.Seconds(EntranceDelayMs / 1000.0, token);
        }

        await Task.WhenAll(entrances);
    }
}
