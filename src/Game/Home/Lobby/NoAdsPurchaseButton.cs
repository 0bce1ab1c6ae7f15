using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Home.Lobby;

/// <summary>Sells the game without ads: where there are any to be rid of, and until the player has it.</summary>
public sealed class NoAdsPurchaseButton : IScreenElement
{
    private const string ProductId = "qiro.noads";
    private const float PictureSize = 360;

    private readonly Subscriptions _subscriptions = new();

    public NoAdsPurchaseButton() => Tile = new("icons/no-ads", OnPurchaseButtonDown) { Name = "No ads", Caption = Text.Of("NO_ADS"), Active = false };

    public EventBadge Tile { get; }

    public void Activate() => Initialize();

    /// <summary>Shows it or not, and follows the purchases from now on.</summary>
    public void Initialize()
    {
        _subscriptions.Clear();
        _subscriptions.On<string>(add => EventManager.RestoredInAppPurchase += add, remove => EventManager.RestoredInAppPurchase -= remove, OnRestored);
        // A bundle of the store may take the ads away too.
        _subscriptions.On(SignalBus.Get<IAPCompletedPopupOpenedSignal>(), Refresh);
        Refresh();
    }

    public void Deactivate() => _subscriptions.Clear();

    private void OnRestored(string productId)
    {
        if (productId == ProductId)
            Refresh();
    }

    private void Refresh()
    {
        Tile.Active = StoreData.NoAdsOffer && StoreData.NewInAppModels.ContainsKey(ProductId)
            && ServiceLocator.Get<IAdsManager>() is { NoAdsPurchased: false, HasRemovableAds: true };
        SignalBus.Get<LegacyIconStateChangedSignal>().Invoke();
    }

    private void OnPurchaseButtonDown() => QiroApplication.RootContainer.Resolve<InAppController>().BuyProduct(new(ProductId)
    {
        onSuccessSprite = Pictures.Get("icons/no-ads", PictureSize),
        onPurchaseSuccessAction = () =>
        {
            StoreData.ApplyPurchase(ProductId, useQueue: false);
            Refresh();
        },
    });
}
