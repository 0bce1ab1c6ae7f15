/*
 * Runs the store while it is a page of the lobby. Selecting the page fills the shelves and
 * announces the store as open; leaving or closing it goes through Empty, which undoes both.
 * Signals about purchases fill the shelves again, but only while the page is selected. Build makes
 * the shelves and the coin counter, and gives the same two to the frame and to this screen.
 */
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.SeasonPass;
using Oravine.Game.Home.Currency;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.AreYouSure;

namespace Oravine.Game.Economy.Store.Screens;

/// <summary>The coin store as a page of the lobby.</summary>
public sealed class StoreScreen(NewStoreController newStoreController, CoinVisualizer coins) : Screen
{
    public const string Name = "StoreScreen";

    private const float TabBarHeight = 236;

    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// True from selection until Empty. Both OnPageInvisible and OnClosing call Empty, and this
    /// keeps the closing signal and the closing statistics to one for each visit.
    /// </summary>
    private bool _isFilled;

    public override string GetName() => Name;

    public override void OnPageSelected(string impressionSource)
    {
        coins.Activate();
        GameStatsManager.Instance.GameStateEventsModule.OnCollectionView("store", impressionSource);
        _isFilled = true;
        SignalBus.Get<StorePopUpStatusSignal>().Invoke(true);
        newStoreController.OpenStore();
    }

    public override void OnPageInvisible()
    {
        // A page that goes out of sight while still selected keeps its shelves.
        if (!IsPageSelected)
            Empty();
    }

    protected override void OnClosing() => Empty();

    protected override void OnCreate() => _subscriptions
        .On<StorePurchaseClaimedSignal>(OnPurchase)
        .On<IAPCompletedPopupClosedSignal>(OnThanksClosed)
        .On<AreYouSureQiroPassPurchasedSignal>(OnPurchase)
        .On(SignalBus.Get<QiroPassPurchaseSuccessfulMetricSignal>(), _ => OnPurchase());

    protected override void OnDestroy()
    {
        _subscriptions.Clear();
        base.OnDestroy();
    }

    private void Empty()
    {
        coins.Deactivate();
        newStoreController.Deactivate();
        if (!_isFilled)
            return;

        _isFilled = false;
        SignalBus.Get<StorePopUpStatusSignal>().Invoke(false);
        QiroApplication.RootContainer.Resolve<NewStoreStatSender>().SendCloseStoreEvent();
    }

    // The newer store's purchases are not announced as claimed.
    private void OnThanksClosed()
    {
        // For the dynamic store StorePurchaseClaim.Finish sends StorePurchaseClaimedSignal, which
        // already leads to OnPurchase.
        if (!newStoreController.IsDynamic)
            OnPurchase();
    }

    // Another special offer may be the next.
    private void OnPurchase()
    {
        if (IsPageSelected)
            newStoreController.OpenStore();
    }

    [Template(UIData.TemplateFolder + Name), UIScreen(Preload = true)]
    private static SceneObject Build()
    {
        // With this reason StoreIntroAnimation shows an element at once instead of playing its
        // entrance.
        var (shelves, coins) = (new NewStoreController { Reason = OpenStoreReason.NavigationBar }, CoinVisualizer.InStore());
        return StoreFrame.Build(Name, shelves, coins, TabBarHeight, new StoreScreen(shelves, coins));
    }
}
