using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Platform;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Home.Lobby.Chains;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Economy.Store.PiggyBank;

/// <summary>Sells the piggy bank, and has it offer itself when the player comes to the lobby.</summary>
public sealed class PiggyBankOffer : IProductSource, ILobbyChainStep
{
    public IEnumerable<InAppModel> Products => [PiggyBankData.Config.piggyBankInAppModel];

    public LobbyChainPlace Place => LobbyChainPlace.PiggyBank;

    public bool ThanksForRestored => false;

    public void Restore(InAppModel product, PlatformPurchase purchase) => PiggyBankData.BreakPiggyBank(purchase.PromisedCoins);

    public IAction CreateAction(int priority, RequestFrom requestFrom) => new PiggyBankGameAction(priority, requestFrom);
}

/// <summary>Opens the piggy bank's pop-up when that is due, and is done when it has closed.</summary>
public sealed class PiggyBankGameAction(int priority, RequestFrom kind) : GameAction(priority)
{
    private IGameStateManager _gameState = null!;

    public override bool ShouldBlockFlow => kind switch
    {
        RequestFrom.ReturnToLobby => PiggyBankData.ShouldShowPopUpAtLobby(0),
        RequestFrom.SessionStart => PiggyBankData.ShouldShowAtSessionStart(),
        _ => false,
    };

    public override bool RequiresOnlineConnection { get; set; } = true;

    [Inject]
    public void Construct(IGameStateManager gameState) => _gameState = gameState;

    public override void Run()
    {
        if (_gameState.IsInLevel)
        {
            Cancel();
            return;
        }

        base.Run();
        if (IsOver)
            return;

        if (ShouldBlockFlow)
            UIContainer.Instance!.ScreenManager.OpenScreen(PiggyBankPopUp.Name, new PiggyBankPopUpArguments(kind, Complete));
        else
            Complete();
    }
}

/// <summary>Counts that the pop-up has opened by itself.</summary>
public sealed class SetPiggyBankPopUpVisibilityConditionsCommand : ICommand
{
    public void Execute()
    {
        if (PiggyBankData.IsPiggyBankFull())
            PiggyBankData.Variables.showCountWhenItFull++;
        else if (PiggyBankData.IsPurchasable())
            PiggyBankData.Variables.showCountWhenItPurchasable++;
        PiggyBankData.SaveData();
    }
}
