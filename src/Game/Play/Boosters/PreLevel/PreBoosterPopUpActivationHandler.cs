using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Play.Boosters.PreLevel;

/// <summary>Tells other features whether the pop-up before a level is open.</summary>
public interface IPreBoosterPopUpActivationHandler
{
    bool IsPreBoosterPopUpOpen();
}

/// <summary>Lets other features close the pop-up before a level for a while, and open it again as it was.</summary>
public sealed class PreBoosterPopUpActivationHandler(IGameStateManager gameState) : IPreBoosterPopUpActivationHandler, IListener
{
    private PreBoosterPopUpArguments? _storedScreenArguments;

    private static ScreenManager Screens => UIContainer.Instance!.ScreenManager;

    public void Listen(Subscriptions signals) => signals.On<ClosePreBoosterPopUpSignal>(Close).On<ReopenPreBoosterPopUpSignal>(Reopen);

    public bool IsPreBoosterPopUpOpen() => UIContainer.Instance?.ScreenManager.IsScreenActive(PreBoosterPopUp.Name) == true;

    private void Close()
    {
        if (!IsPreBoosterPopUpOpen())
            return;
        _storedScreenArguments = ((PreBoosterPopUp)Screens.GetScreen(PreBoosterPopUp.Name)!).Arguments;
        Screens.CloseScreen(PreBoosterPopUp.Name);
    }

    private void Reopen()
    {
        (var arguments, _storedScreenArguments) = (_storedScreenArguments, null);
        if (arguments == null || !UIContainer.Instance.Exists())
            return;

        // Whoever has come home meanwhile sets out anew: the level that was lost or won is gone, and can't be restarted.
        if (gameState.GameState == GameState.LOBBY && arguments.Location != PreBoosterPopUpLocation.Lobby)
            arguments = new(arguments.WillOpenGameState, ButtonLocation.Other, isFromContinue: false, GameState.LOBBY);
        Screens.OpenScreen(PreBoosterPopUp.Name, arguments);
    }
}

[RootInstaller]
public sealed class PreBoosterPopupInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<PreBoosterPopUpActivationHandler>().AsInterfacesAndSelf();
        bind.Single<ShowPreLevelPopupCommand>();
    }
}
