/*
 * Connects the event's models and signals with the controls in UiHolder. That holder can be
 * missing, so members check for it first: ShowHudView and HideHudView return false, and the info
 * bar skips its update. A new holder resets the hidden state and binds the timer afresh.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Utilities;

namespace Oravine.Game.Events.Expedition.World.Hud;

public sealed class ExpeditionHudViewController(IExpeditionHudPresentationController presentation) : ExpeditionUiController, IExpeditionHudViewController
{
    /// <summary>
    /// Lets ShowHudView play the fade-in just after a hide. A new holder starts visible, so
    /// HolderWasUpdated clears it.
    /// </summary>
    private bool _isHidden;

    public bool IsHolderSet => UiHolder != null;

    public async Task<bool> ShowHudView()
    {
        if (UiHolder is not { } holder)
            return false;
        var scenarios = presentation.GetScenarios(holder);
        if (_isHidden && holder.ShowHudScenario is { } comeBack)
            scenarios.Add(comeBack);
        // Cleared before the first await, so an overlapping call does not add the fade-in a second
        // time.
        _isHidden = false;
        await Wait.NextFrame();
        await Task.WhenAll(scenarios.Select(scenario => scenario.ExecuteCommandsSafe()));
        // Sent after the scenarios have finished, whereas HideHudView announces its change without
        // waiting for the fade.
        SignalBus.Get<ExpeditionHudStateChangedSignal>().Invoke(true);
        return true;
    }

    public Task ShowStageProgressBar() => (UiHolder?.ShowHudProgressBarScenario).ExecuteCommandsSafe();

    public bool HideHudView()
    {
        if (UiHolder is not { } holder)
            return false;
        _isHidden = true;
        holder.HideHudScenario.ExecuteSafe();
        SignalBus.Get<ExpeditionHudStateChangedSignal>().Invoke(false);
        return true;
    }

    protected override void HolderWasUpdated() => _isHidden = false;
}

/// <summary>Shows how long the event lasts, and how much of its currency the player has.</summary>
public sealed class InfoBarController(IExpeditionInventoryModel inventoryModel, IExpeditionEventModel eventModel) : ExpeditionUiController, IInfoBarController
{
    public string TimerString => UiHolder?.TimeLeftText?.Shown ?? "";

    public void UpdateEventCurrencyAmount()
    {
        // The right side is evaluated only if CurrencyText exists, so reading the formatter from
        // UiHolder can't meet a null holder.
        UiHolder?.CurrencyText?.Text = inventoryModel.CurrencyAmount.FormatValue(UiHolder.CurrencyAmountFormatter);
        UiHolder?.CurrencyVisualizer?.UpdateTextAnimated();
    }

    protected override void HolderWasUpdated() => UiHolder?.TimerView?.BindTimer(eventModel.TimeLeft);
}

/// <summary>Messages over the map are shown by the tooltips so far.</summary>
public sealed class MessageController : ExpeditionUiController
{
    public void Show()
    {
    }

    public void Close()
    {
    }
}
