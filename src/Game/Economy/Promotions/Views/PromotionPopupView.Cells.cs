using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Economy.Promotions.Views;

// The fixed layout: a few cells are a window onto the offers. When the first is claimed they move up, and its view takes the next offer.
public partial class PromotionPopupView
{
    private const string ClosingAfterFault = "experienced an exception, closing promotion to avoid unexpected issues.";

    private int _rootOfferIndex;
    private int _unlockedOfferIndex;
    private int _offersLeftToConsume;
    private bool _hasOffers;

    /// <summary>The template's own in the fixed layout; the other layouts fill it at run time.</summary>
    public List<PromotionOfferView> OffersView { get; init; } = [];

    public List<OfferHolderView> OffersHolders { get; init; } = [];

    /// <summary>Calls <see cref="OnRootOfferMoved"/> when the first view is out of sight, and <see cref="OnMoveAnimationFinished"/> at its end.</summary>
    public ScenarioBase? MoveOffersScenario { get; set; }

    public ScenarioBase? ResetOffersScenario { get; set; }

    protected virtual bool HasFixedCells => true;

    private int CompletedOffers => HasFixedCells ? Data.OffersData.Length - _offersLeftToConsume : Data.OffersData.Count(offer => offer.IsConsumed);

    public static int ModuloIndex(int a, int b) => (a + Math.Abs(a * b)) % b;

    public PromotionOfferView? GetOfferViewAtCell(int cellIndex) => OffersView.Find(view => view.CellIndex == cellIndex);

    public void OnRootOfferMoved() => CloseOnFault($"Root offer moved {_rootOfferIndex}, viewLength {OffersView.Count}, totalOffers {Data.OffersData.Length}.", () =>
    {
        var leaving = GetOfferViewAtIndex(_rootOfferIndex)!;
        SetData(leaving, Data.OffersData[_rootOfferIndex + OffersView.Count]);
        leaving.InitializeView();
    });

    public void OnMoveAnimationFinished() => CloseOnFault("Move animation finished", () =>
    {
        foreach (var view in OffersView)
            view.CellIndex = ModuloIndex(view.CellIndex - 1, OffersView.Count);
        AttachOfferViewsToHolders();
        UnlockNextOffer(_unlockedOfferIndex);
        SignalBus.Get<PromotionAnimationFinishedSignal>().Invoke(new(Data, _unlockedOfferIndex));
        _rootOfferIndex++;
    });

    /// <returns>False when the offers can't be shown.</returns>
    protected virtual bool InitializeOffers()
    {
        var (cells, offers) = (OffersView.Count, Data.OffersData);
        if (cells != OffersHolders.Count)
            return Refuse($"has a different amount of holders & offers views.\noffers on view: {cells}\nholders on view: {OffersHolders.Count}");
        if (offers.Length < cells)
            return Refuse($"has more offers on view than from configuration.\noffers on view: {cells}\noffers on configuration: {offers.Length}");

        var firstOpen = Array.FindIndex(offers, offer => !offer.IsConsumed);
        (_rootOfferIndex, _unlockedOfferIndex, _offersLeftToConsume) = firstOpen < 0
            ? (offers.Length - cells, 0, 0)
            : (Math.Min(firstOpen, offers.Length - cells), firstOpen, offers.Length - firstOpen);
        foreach (var (cell, view) in OffersView.Index())
        {
            view.CellIndex = cell;
            OffersHolders[cell].Initialize(cell, view);
            SetData(view, offers[_rootOfferIndex + cell]);
            InitializeOffer(view);
        }

        return true;
    }

    protected virtual PromotionOfferViewData[] GetVisibleOffers() =>
        _hasOffers ? [.. OffersView.Select(view => GetOfferDataAtIndex(view.OfferIndex)).OfType<PromotionOfferViewData>()] : [];

    protected void SetData(BasePromotionOfferView offerView, PromotionOfferViewData offerData)
    {
        (offerData.MilestoneIcon, _hasOffers) = (MilestoneIcon, true);
        offerView.SetData(offerData);
    }

    protected void InitializeOffer(BasePromotionOfferView offerView)
    {
        offerView.SetPurchaseButtonClickedCallback(OnOfferPurchaseClicked);
        offerView.InitializeView();
    }

    protected void OnOfferClaimFinished(PromotionOfferView offerView) => CloseOnFault($"Trying claiming {offerView.OfferId}", () =>
    {
        _offersLeftToConsume--;
        if (ProgressBarView == null && Data.OffersHandlingStrategy.AllOffersConsumed(CompletedOffers, Data.OffersData.Length))
        {
            OnAllOffersConsumed().Forget(PromotionUtilities.LogTag);
            return;
        }

        _isClaimingOfferPlaying = false;
        if (_closeQueuedForAnimationFinish)
        {
            CloseInternal();
        }
        else if (!HasFixedCells || _offersLeftToConsume < OffersView.Count)
        {
            UnlockNextOffer(offerView.OfferIndex);
        }
        else
        {
            SignalBus.Get<PromotionAnimationStartedSignal>().Invoke(new(Data, offerView.OfferIndex));
            MoveOffersScenario.ExecuteScenarioWithToken(DestroyToken).Forget(PromotionUtilities.LogTag);
        }
    });

    private PromotionOfferView? GetOfferViewAtIndex(int offerIndex) => OffersView.Find(view => view.OfferIndex == offerIndex);

    private PromotionOfferView? GetOfferViewWithId(string offerId) => OffersView.Find(view => view.OfferId == offerId);

    private PromotionOfferViewData? GetOfferDataAtIndex(int offerIndex) => Data.OffersData.ElementAtOrDefault(offerIndex);

    private PromotionOfferViewData? GetOfferDataWithId(string offerId) => Data.FindOffer(offerId);

    private bool Refuse(string reason)
    {
        Logger.Error($"Promotion {Data.Id} {reason}", "Promotion");
        CloseInternal();
        return false;
    }

    private async Task OnAllOffersConsumed()
    {
        await Wait.Seconds(PromotionConsumedCloseDelay, DestroyToken);
        _isClaimingOfferPlaying = false;
        if (Data.ClosePopupOnCollectedAllRewards)
            CloseInternal();
    }

    private void AttachOfferViewsToHolders()
    {
        ResetOffersScenario.ExecuteSafe();
        foreach (var view in OffersView)
            OffersHolders.Find(holder => holder.HolderIndex == view.CellIndex)!.Attach(view);
    }

    // The promotion decides what is unlocked; the views only follow.
    private void UnlockNextOffer(int offerIndex) => CloseOnFault($"Tried unlocking offer {offerIndex}", () =>
    {
        for (var next = offerIndex + 1; GetOfferDataAtIndex(next) is { IsOfferLocked.Value: false, IsConsumed: false }; next++)
        {
            SignalBus.Get<PromotionOfferUnlockedSignal>().Invoke(new(Data, next, next - 1, Reason: null));
            if (GetOfferViewAtIndex(next) is not { } view)
                return;
            view.OnOfferUnlocked();
            _unlockedOfferIndex++;
        }
    });

    private void CloseOnFault(string step, Action work)
    {
        try
        {
            work();
        }
        catch (Exception e)
        {
            Logger.Error($"{step} but {ClosingAfterFault}\n{e}");
            _isClaimingOfferPlaying = false;
            CloseInternal();
        }
    }
}
