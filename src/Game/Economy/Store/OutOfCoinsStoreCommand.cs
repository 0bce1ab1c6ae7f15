using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Economy.Store;

/// <summary>Takes a player whose coins don't suffice to the store, or at least says why nothing happens.</summary>
public sealed class OutOfCoinsStoreCommand(OpenStoreReason openStoreReason) : ICommand
{
    public void Execute()
    {
        if (!OpenStoreCommand.IsPossible)
            SignalBus.Get<WarningSignal>().Invoke(new("NOT_ENOUGH_COINS"));
        else if (ServiceLocator.Get<IOfflineService>() is { IsOffline: true })
            SignalBus.Get<ShowOfflineFloatingMessageSignal>().Invoke(FloatingMessageType.PurchaseUnavailable);
        else
            new OpenStoreCommand(openStoreReason).Execute();
    }
}
