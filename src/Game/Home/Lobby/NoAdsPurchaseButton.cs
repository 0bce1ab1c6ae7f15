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

    public NoAdsPurchaseButton() => Tile = new("icons/no-ads", Buy) { Name = "No ads", Caption = Text.Of("NO_ADS"), Active = false };

    public EventBadge Tile { get; }

    public void Activate()
    {
        // Also when a purchase came through that was made before the game was closed.
        _subscriptions.On(SignalBus.Get<IAPCompletedPopupOpenedSignal>(), Refresh);
        Refresh();
    }

    public void Deactivate() => _subscriptions.Clear();

    private void Refresh()
    {
        Tile.Active = StoreData.NoAdsOffer && StoreData.NewInAppModels.ContainsKey(ProductId)
            && ServiceLocator.Get<IAdsManager>() is { NoAdsPurchased: false, HasRemovableAds: true };
        SignalBus.Get<LegacyIconStateChangedSignal>().Invoke();
    }

    private void Buy() => QiroApplication.RootContainer.Resolve<InAppController>().BuyProduct(new(ProductId)
    {
        onSuccessSprite = Pictures.Get("icons/no-ads", PictureSize),
        onPurchaseSuccessAction = () => StoreData.ApplyPurchase(ProductId, useQueue: false),
    });
}
