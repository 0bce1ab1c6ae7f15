using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Economy.Store;

/// <summary>Tells the player that the coins don't suffice.</summary>
public sealed class OutOfCoinsStoreCommand : ICommand
{
    public void Execute() => SignalBus.Get<WarningSignal>().Invoke(new("NOT_ENOUGH_COINS"));
}
