using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Economy.Store;

/// <summary>Takes a player whose coins don't suffice to the store, or at least says why nothing happens.</summary>
public sealed class OutOfCoinsStoreCommand(OpenStoreReason openStoreReason) : ICommand
{
    public void Execute()
    {
        if (OpenStoreCommand.IsPossible)
            new OpenStoreCommand(openStoreReason).Execute();
        else
            SignalBus.Get<WarningSignal>().Invoke(new("NOT_ENOUGH_COINS"));
    }
}
