using Oravine.Game.Base.Common;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Play.Boosters.Logic;

/// <summary>The Propeller. Its tap only begins the choice of a shooter; after a bomb one pays for the undo.</summary>
public sealed class UndoLogicController(BoosterLogicServices services) : BoosterLogicController<UndoBoosterStat>(BoosterType.Propeller, services)
{
    public bool OnUndoButtonDown()
    {
        SignalBus.Get<VedevIvuvePropellerBoosterClickedSignal>().Invoke();
        return TryChoosePayment() && UsePropeller();
    }

    public bool UsePropeller() => Services.Boosters.TryUseBooster(BoosterType.Propeller);

    /// <summary>Takes a Propeller or its price at once: on a lost board nothing flies.</summary>
    public bool TryPayForPlayOn()
    {
        if (!TryChoosePayment())
            return false;
        OnBoosterUsedSuccessfully(BoosterType.Propeller);
        return true;
    }

    public bool FreeUndoAvailable() => Handler.CanUse();

    public void UseFreeUndo()
    {
        WaivePayment();
        new UndoTileCommand().Execute();
        Stat.IncreaseTotalUsageAmount(1);
    }

    public void AddStat(Dictionary<string, object?> dictionary) => dictionary["UndoUsage"] = UseCount;
}

/// <summary>Asks the running level for its kind of undo.</summary>
public sealed class UndoTileCommand : ICommand
{
    public void Execute() => LevelManager.Instance?.OnUndo();
}
