using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Home.Currency;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Economy.Store.Screens;

/// <summary>The coin store as a page of the lobby.</summary>
public sealed class StoreScreen(NewStoreController newStoreController, CoinVisualizer coins) : Screen
{
    public const string Name = "StoreScreen";

    private const float TabBarHeight = 236;

    private readonly Subscriptions _subscriptions = new();

    public override string GetName() => Name;

    public override void OnPageSelected(string impressionSource)
    {
        coins.Activate();
        GameStatsManager.Instance.GameStateEventsModule.OnCollectionView("store", impressionSource);
        newStoreController.OpenStore(OpenStoreReason.NavigationBar);
    }

    public override void OnPageInvisible()
    {
        if (!IsPageSelected)
            Empty();
    }

    protected override void OnClosing() => Empty();

    protected override void OnCreate() => _subscriptions.On(SignalBus.Get<StorePurchaseClaimedSignal>(), OnPurchase);

    protected override void OnDestroy()
    {
        _subscriptions.Clear();
        base.OnDestroy();
    }

    private void Empty()
    {
        coins.Deactivate();
        newStoreController.Deactivate();
    }

    // Another special offer may be the next.
    private void OnPurchase()
    {
        if (IsPageSelected)
            newStoreController.OpenStore(OpenStoreReason.NavigationBar);
    }

    [Template(UIData.TemplateFolder + Name), UIScreen(Preload = true)]
    private static SceneObject Build()
    {
        var (shelves, coins) = (new NewStoreController(), CoinVisualizer.InStore());
        return StoreFrame.Build(Name, shelves, coins, TabBarHeight, new StoreScreen(shelves, coins));
    }
}
