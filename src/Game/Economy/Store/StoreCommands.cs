using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Economy.Store.Older;
using Oravine.Game.Economy.Store.Screens;
using Oravine.Game.Economy.Store.Shelves;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Economy.Store;

/// <summary>A store opens over something else.</summary>
public sealed class OpenStoreSignal : Signal;

/// <summary>A store that was opened over something else has closed.</summary>
public sealed class CloseStoreSignal : Signal;

/// <summary>The store has opened (true) or closed.</summary>
public sealed class StorePopUpStatusSignal : Signal<bool>;

/// <summary>What the store's pop-up is opened with.</summary>
public sealed class StoreScreenArguments(OpenStoreReason openStoreReason, Action? onClosed) : ScreenArguments(onClosed)
{
    public OpenStoreReason OpenStoreReason { get; } = openStoreReason;
}

public enum CloseStoreReason
{
    Purchase = 0,
    UserClose = 1,
}

/// <summary>Opens and closes the pop-up of whichever store runs.</summary>
public sealed class StoreDoor(INewStoreService store, NewStoreStatSender stats, IAdsManager ads, GameStateManager gameState, IPromotionPopupOrderController popupOrder)
{
    internal static StoreDoor Current => QiroApplication.RootContainer.Resolve<StoreDoor>();

    /// <summary>How often a store has opened in this run.</summary>
    public int Visits { get; private set; }

    private string PopUp => store.IsDynamicStoreEnable() ? DynamicStorePopUp.Name : store.IsNewStoreEnable() ? NewStorePopUp.Name : StorePopUp.Name;

    /// <returns>False when a store is open already; the arguments are not used then.</returns>
    public bool Open(StoreScreenArguments arguments)
    {
        if (UIContainer.Instance is not { } root || root.IsStoreActive())
            return false;

        Visits++;
        var isOlder = PopUp == StorePopUp.Name;
        if (!isOlder)
        {
            ads.HideBanner();
            SignalBus.Get<OpenStoreSignal>().Invoke();
        }

        // The count falls with the screen, which also closes when all screens do.
        popupOrder.IncreaseActiveStoreCount();
        arguments.OnCompleteAction = popupOrder.DecreaseActiveStoreCount + arguments.OnCompleteAction;
        root.ScreenManager.OpenScreen(PopUp, arguments);
        if (!isOlder)
            stats.SendOpenMarketEvent();
        return true;
    }

    public void Close()
    {
        var popUp = PopUp;
        if (UIContainer.Instance is not { } root || !root.IsScreenActive(popUp))
            return;

        // The older store has left the banner alone.
        root.ScreenManager.CloseScreen(popUp);
        if (popUp != StorePopUp.Name && gameState is { IsInLevel: true, LevelState: not LevelState.LevelWon })
            ads.ShowBanner();
    }
}

/// <summary>Opens the coin store over whatever stands.</summary>
public sealed class OpenStoreCommand(OpenStoreReason openStoreReason) : PromotionConsumeDependentCommand
{
    protected override bool AbortIfPromotionIsConsumed => true;

    protected override void InvokeTrigger()
    {
        if (openStoreReason == OpenStoreReason.CoinVisualizer)
            SignalBus.Get<StoreOpenedSignal>().Invoke();
        else
            SignalBus.Get<OutOfCoinsSignal>().Invoke();
    }

    protected override void ExecuteAction() => StoreDoor.Current.Open(new(openStoreReason, SignalBus.Get<CloseStoreSignal>().Invoke));
}

/// <summary>Closes the coin store if it stands over something.</summary>
public sealed class CloseStoreCommand(CloseStoreReason reason) : ICommand
{
    public void Execute()
    {
        StoreDoor.Current.Close();
        if (reason == CloseStoreReason.UserClose)
            SignalBus.Get<StoreCloseClickedSignal>().Invoke();
    }
}
