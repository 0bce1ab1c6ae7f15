/*
 * Runs the extra slot from tap to payment: the means of payment is chosen first, then the slot is
 * used, and only success is paid for and counted.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Play.Boosters.Buttons;

namespace Oravine.Game.Play.Boosters.Logic;

/// <summary>The extra slot. It works at once, and the puzzle raises no signal for it.</summary>
public sealed class MagnetLogicController(BoosterLogicServices services) : BoosterLogicController<MagnetBoosterStat>(BoosterType.AddSlot, services)
{
    public int MagnetUseCount => Stat.GetTotalBoosterUsageAmount();

    public int MagnetSpentAmount => Stat.GetTotalSpentCoinAmount();

    public bool OnMagnetButtonDown()
    {
        // If the slot can't be used, the method ends before Pay, so nothing is taken.
        if (!TryChoosePayment() || !UseMagnet())
            return false;
        OnBoosterUsedSuccessfully(BoosterType.AddSlot);
        SignalBus.Get<UpdateBoosterButtonUISignal>().Invoke();
        return true;
    }

    public bool UseMagnet() => new UseMagnetBoosterCommand(Services.Boosters).Execute();

    /// <summary>
    /// Restores the stat behind both properties above; UseCount is left alone.
    /// </summary>
    public void Recover(int spentAmount, int useCount) => Stat.SetUsageAmount(spentAmount, useCount);
}
