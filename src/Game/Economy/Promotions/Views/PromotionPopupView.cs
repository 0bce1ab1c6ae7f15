using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Milestones;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Home.Banners.Views;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Economy.Promotions.Views;

/// <summary>The pop-up or banner of a promotion. It never closes in the middle of a purchase or a claim, but right after.</summary>
public partial class PromotionPopupView : PopupViewBase, IPopupDataInitializable<PromotionViewData>, IBannerAnalyticsContext
{
    private AssetWarmup _assetWarmup = null!;
    private bool _isClaimingOfferPlaying;
    private bool _closeQueuedForAnimationFinish;
    private bool _closeQueuedForPurchaseFinish;
    private bool _eventAlreadyCompleted;

    public TimerView? Timer { get; set; }

    /// <summary>Lets bought rewards rise.</summary>
    public CollectablesView? CollectablesView { get; set; }

    /// <summary>Where the info pop-up goes.</summary>
    public SceneObject? InfoHolder { get; set; }

    public ScenarioBase? EventCompletedScenario { get; set; }

    public MilestoneProgressBarView? ProgressBarView { get; init; }

    /// <summary>The drawing beside the points of each offer.</summary>
    public string? MilestoneIcon { get; init; }

    public bool ClosePopupAfterPurchase { get; init; }

    /// <summary>After it has closed for a purchase.</summary>
    public bool ReopenAfterPurchase { get; init; } = true;

    /// <summary>Seconds that it stays after the last offer.</summary>
    public float PromotionConsumedCloseDelay { get; init; } = 1f;

    public bool IsOfferPurchaseInProgress { get; private set; }

    /// <summary>It has told the game that it closes.</summary>
    public bool IsClosing { get; private set; }

    protected PromotionViewData Data { get; private set; } = null!;

    protected ILogger Logger { get; private set; } = null!;

    [Inject]
    public void Inject(ILogger logger, IAssetManager assetManager) => (Logger, _assetWarmup) = (logger, new(assetManager, logger));

    public virtual void Initialize(PromotionViewData data)
    {
        Data = data;
        OnPopupOpen();
        if (!InitializeOffers())
            return;

        Timer?.BindTimer(data.TimeLeft);
        SubscribeToSignals(Subscriptions.Of(this));
        SignalBus.Get<PromotionDisplayedSignal>().Invoke(new(data, GetVisibleOffers()));
        ProgressBarView?.Initialize(data.ProgressBar);
        HandleEventCompleted(data.EventCompleted.Value);
    }

    /// <summary>What the closing button calls.</summary>
    public override void Close()
    {
        if (IsClosing)
            return;
        SignalBus.Get<PromotionButtonClickedSignal>().Invoke(Data, "X");
        CloseInternal();
    }

    public void OnInfoClicked() => SignalBus.Get<PromotionInfoClickedSignal>().Invoke(Data.Id);

    public SceneObject? GetInfoHolder() => InfoHolder;

    public void SetBannerAnalyticsContext(int offerIndex, string itemsList) =>
        (Data.AnalyticsPayload["offer_index"], Data.AnalyticsPayload["items_list"]) = (offerIndex, itemsList);

    protected virtual void OnPopupOpen()
    {
        if (Data.Sprites != null)
            _assetWarmup.Warmup(Data.Sprites).Forget(PromotionUtilities.LogTag);
    }

    /// <param name="subscriptions">Where to listen: these subscriptions end with the view.</param>
    protected virtual void SubscribeToSignals(Subscriptions subscriptions) => subscriptions
        .On(SignalBus.Get<PromotionClosePopupSignal>(), OnClosePromotionPopup)
        .On(SignalBus.Get<PromotionViewOfferPurchaseStartedSignal>(), OnOfferPurchaseStarted)
        .On(SignalBus.Get<PromotionViewOfferPurchasedSignal>(), OnPromotionOfferPurchased)
        .On(SignalBus.Get<PromotionViewOfferPurchaseFailedSignal>(), OnPromotionOfferPurchaseFailed)
        .On(SignalBus.Get<PromotionViewOfferPurchaseFailedOutOfCoinsSignal>(), OnPromotionOfferPurchaseFailedOutOfCoins)
        .OnChange(Data.EventCompleted, HandleEventCompleted);

    protected virtual void OnOfferPurchaseClicked(PromotionOfferClickedData offerClickedData)
    {
        if (!IsOfferPurchaseInProgress && !IsClosing)
            SignalBus.Get<PromotionOfferPurchaseClickedSignal>().Invoke(new(Data, offerClickedData));
    }

    protected virtual void DisplayOfferClaimed(PromotionOfferView offerView) => offerView.OnOfferClaimed(OnOfferClaimFinished).Forget(PromotionUtilities.LogTag);

    protected virtual void HandleEventCompleted(bool isEventCompleted)
    {
        if (!isEventCompleted || _eventAlreadyCompleted || EventCompletedScenario == null)
            return;
        _eventAlreadyCompleted = true;
        HandleEventCompletedAsync().Forget(PromotionUtilities.LogTag);
    }

    protected virtual void CloseInternal()
    {
        if (IsOfferPurchaseInProgress)
        {
            _closeQueuedForPurchaseFinish = true;
        }
        else if (_isClaimingOfferPlaying)
        {
            _closeQueuedForAnimationFinish = true;
        }
        else if (!IsClosing && !IsDestroyed)
        {
            IsClosing = true;
            SignalBus.Get<PromotionPopupClosedSignal>().Invoke(new(Data, GetVisibleOffers() is { Length: > 0 } visible ? visible : Data.OffersData));
            base.Close();
        }
    }

    protected override void OnDestroy()
    {
        Timer?.UnBindTimer();
        _assetWarmup?.Release();
    }

    private async Task HandleEventCompletedAsync()
    {
        if (IsOfferPurchaseInProgress || _isClaimingOfferPlaying)
            await Wait.Until(() => !IsOfferPurchaseInProgress && !_isClaimingOfferPlaying, DestroyToken);
        EventCompletedScenario.ExecuteSafe();
    }

    private void OnClosePromotionPopup(PromotionClosePopupPayload payload)
    {
        if (payload.PromotionId == Data.Id)
            CloseInternal();
    }

    private void OnOfferPurchaseStarted(PromotionViewOfferPurchasedPayload payload) => IsOfferPurchaseInProgress |= payload.PromotionViewData.Id == Data.Id;

    private void OnPromotionOfferPurchased(PromotionViewOfferPurchasedPayload payload)
    {
        if (payload.PromotionViewData.Id == Data.Id)
            PromotionOfferPurchased(payload.OfferId).Forget(PromotionUtilities.LogTag);
    }

    private void OnPromotionOfferPurchaseFailed(PromotionViewOfferPurchasedPayload payload)
    {
        if (payload.PromotionViewData.Id == Data.Id)
            FinishPurchase(closes: false);
    }

    private void OnPromotionOfferPurchaseFailedOutOfCoins(PromotionViewOfferPurchasedFailedOutOfCoinsPayload payload)
    {
        if (payload.PromotionViewData.Id != Data.Id)
            return;
        (IsOfferPurchaseInProgress, _isClaimingOfferPlaying) = (false, false);
        if (payload.ShouldClose)
            CloseInternal();
    }

    private void FinishPurchase(bool closes)
    {
        IsOfferPurchaseInProgress = false;
        if (closes || _closeQueuedForPurchaseFinish)
            CloseInternal();
    }

    private async Task PromotionOfferPurchased(string offerId)
    {
        var (offer, view) = (GetOfferDataWithId(offerId), GetOfferViewWithId(offerId));
        if (offer is { IsTab: true })
        {
            FinishPurchase(ClosePopupAfterPurchase);
            return;
        }

        if (offer == null || view == null)
        {
            Logger.Error($"Can't find purchased offer{(offer == null ? "" : " view")} on promotion view. Offer {offerId} Promotion {Data.Id}", PromotionUtilities.LogTag);
            FinishPurchase(closes: false);
            return;
        }

        view.UpdatePurchaseView();
        if (offer.IsConsumed && view.IsLive)
        {
            _isClaimingOfferPlaying = true;
            DisplayOfferClaimed(view);
        }

        FinishPurchase(ClosePopupAfterPurchase);
        if (ClosePopupAfterPurchase || CollectablesView == null || offer.Rewards is not { Rewards.Count: > 0 } rewards)
            return;

        await CollectablesView.PlayCollectAnimation(view.CollectAnimationAnchor.WorldPosition, rewards).WaitAsync(DestroyToken);
        SignalBus.Get<PromotionViewOfferCollectableAnimationFinishSignal>().Invoke(
            PromotionViewOfferCollectableAnimationFinishSignal.KeyOf(Data.Id, offerId), new(Data.Id, IsPopupDisplayed: true, rewards.Rewards, offerId));
    }
}
