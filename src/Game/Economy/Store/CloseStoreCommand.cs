using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Economy.Store;

public enum CloseStoreReason
{
    Purchase = 0,
    UserClose = 1,
}

/// <summary>Closes the coin store if it stands over something.</summary>
public sealed class CloseStoreCommand(CloseStoreReason reason) : ICommand
{
    public void Execute()
    {
        if (OpenStoreCommand.PopUp is { } popUp)
            UIContainer.Instance?.ScreenManager.CloseScreen(popUp);
        if (ServiceLocator.Get<IGameStateManager>() is { IsInLevel: true } && UIContainer.Instance?.IsScreenActive(WinScreen.Name) != true)
            ServiceLocator.Get<IAdsManager>()?.ShowBanner();
        if (reason == CloseStoreReason.UserClose)
            SignalBus.Get<StoreCloseClickedSignal>().Invoke();
    }
}
