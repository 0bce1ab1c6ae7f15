using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Store;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Events.WeeklyPass;

/// <summary>The premium tier was bought, and loyalty tickets pay for the pass.</summary>
public sealed class PurchasePremiumAndFreePassCommand(QiroPassController pass, Container services) : ICommand
{
    public void Execute()
    {
        pass.ActivatePremiumWithTickets();
        services.Create<GivePremiumPassGiftIfPurchasedCommand>().Execute();
        services.Create<FinishPassPurchaseCommand>().Execute(pass: true, premium: true);
    }
}

/// <summary>The pass and the premium tier were bought together.</summary>
public sealed class PurchasePremiumAndQiroPassCommand(Container services) : ICommand
{
    public void Execute()
    {
        services.Create<GivePremiumPassGiftIfPurchasedCommand>().Execute();
        services.Create<FinishPassPurchaseCommand>().Execute(pass: true, premium: true);
    }
}

/// <summary>The premium tier was added to an owned pass.</summary>
public sealed class UpgradePremiumPassCommand(Container services) : ICommand
{
    public void Execute()
    {
        services.Create<GivePremiumPassGiftIfPurchasedCommand>().Execute();
        services.Create<FinishPassPurchaseCommand>().Execute(pass: false, premium: true);
    }
}

/// <summary>The pass alone was bought, or activated with tickets.</summary>
public sealed class QiroPassPurchaseCommand(Container services) : ICommand
{
    public void Execute() => services.Create<FinishPassPurchaseCommand>().Execute(pass: true, premium: false);
}

/// <summary>Clears away what has sold the pass, tells the game, and lets a lost level go on.</summary>
public sealed class FinishPassPurchaseCommand(GameStateManager game, BoosterManager boosters)
{
    public void Execute(bool pass, bool premium)
    {
        new CloseQiroPassPurchasePopUpCommand().Execute();
        new CloseStoreCommand(CloseStoreReason.Purchase).Execute();
        if (pass)
            EventManager.InvokeOnQiroPassPurchase();
        if (premium)
            EventManager.InvokeOnPremiumPassPurchase();
        if (game.IsInLevel)
            ReviveLostLevel();
        else
            SignalBus.Get<QiroPassLobbyReturnSignal>().Invoke();
    }

    private void ReviveLostLevel()
    {
        if (game.LevelManager is not { LevelState: LevelState.LevelFailed } level)
            return;
        UIContainer.Instance?.ScreenManager.CloseAllPopUpsUntilScreen();
        if (level.BombWentOff)
            boosters.TryUseFreeUndo();
        else
            boosters.TryUseSuperUndoAfterQiroPassPurchase(outOfTime: true);
    }
}
