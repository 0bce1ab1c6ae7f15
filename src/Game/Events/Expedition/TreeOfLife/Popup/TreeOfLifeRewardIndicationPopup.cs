/*
 * Shows the hourly gain and the cap of two stages side by side, and closes by the expedition's
 * close signal or, if asked, after a time. Construct must have supplied the inventory before
 * Initialize runs, since both sides take the currency from it.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.Currencies;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.Expedition.TreeOfLife.Popup;

/// <summary>Compares two stages of the tree in a pop-up of its own.</summary>
public sealed class TreeOfLifeRewardIndicationPopup(TreeOfLifeGains current, TreeOfLifeGains next) : PopupViewBase, IPopupDataInitializable<TreeOfLifeTooltipViewData>
{
    private INonLinearExpeditionInventoryManager _inventory = null!;

    [Inject]
    public void Construct(INonLinearExpeditionInventoryManager inventory) => _inventory = inventory;

    public void Initialize(TreeOfLifeTooltipViewData data)
    {
        current.Show(TreeOfLifeTooltipView.ComputePerHour(data.CurrentProductionAmount, data.ProductionTimeMinutes), data.CurrentCap, _inventory.ExpeditionCurrencyId);
        // Uses the same production time as the current stage, so the two rates differ by their
        // amounts alone.
        next.Show(TreeOfLifeTooltipView.ComputePerHour(data.NextProductionAmount, data.ProductionTimeMinutes), data.NextCap, _inventory.ExpeditionCurrencyId);
        Subscriptions.Of(this).On<ExpeditionBeginCloseSignal>(Close);
        if (data.AutoCloseSeconds > 0)
            CloseAfter(data.AutoCloseSeconds).Forget(TreeOfLifeConst.ErrorTag);
    }

    private async Task CloseAfter(int seconds)
    {
        // Destruction ends the wait, so Close is not called on a pop-up that is gone.
        await Wait.Seconds(seconds, DestroyToken);
        Close();
    }
}
