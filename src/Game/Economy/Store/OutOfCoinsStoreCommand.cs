using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Economy.Store;

/// <summary>Takes a player whose coins don't suffice to the store, or at least says why nothing happens.</summary>
public sealed class OutOfCoinsStoreCommand(OpenStoreReason openStoreReason) : ICommand
{
    private readonly Subscriptions _subscriptions = new();
    private bool _isPlayerPurchaseInStore;

    public void Execute()
    {
        if (!OpenStoreCommand.IsPossible)
        {
            SignalBus.Get<WarningSignal>().Invoke(new("NOT_ENOUGH_COINS"));
        }
        else if (ServiceLocator.Get<IOfflineService>() is { IsOffline: true })
        {
            SignalBus.Get<ShowOfflineFloatingMessageSignal>().Invoke(FloatingMessageType.PurchaseUnavailable);
        }
        else if (UIContainer.Instance is { } root && !root.IsStoreActive())
        {
            _subscriptions.On(SignalBus.Get<StorePurchaseClaimedSignal>(), OnPurchase);
            new OpenStoreCommand(openStoreReason, OnStoreClosed).Execute();
        }
    }

    private void OnPurchase() => _isPlayerPurchaseInStore = true;

    private void OnStoreClosed()
    {
        _subscriptions.Clear();
        if (!_isPlayerPurchaseInStore)
            SignalBus.Get<OutOfCoinsSignal>().Invoke();
    }
}
