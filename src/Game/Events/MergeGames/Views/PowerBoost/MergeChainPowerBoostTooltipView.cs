/*
 * Answers two signals of its event: a click on the multiplier, which can show what unlocks it, and
 * an unlocked multiplier, which is shown with its number. Both read the data kept by Initialize
 * and do nothing while the multiplier is disabled. ShowActiveBoost and CancelFeedback let a caller
 * start or stop the tooltips directly.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.MergeGames.Data;

namespace Oravine.Game.Events.MergeGames.Views.PowerBoost;

/// <summary>Tells beside the multiplier's button what unlocks it, and what has just been unlocked.</summary>
public sealed class MergeChainPowerBoostTooltipView(LocalizedText? multiplierText, Picture? unlockImage) : Component
{
    private readonly Subscriptions _subscriptions = new();
    private PowerBoostTooltipData? _data;

    /// <summary>The item that has to be made first.</summary>
    public ScenarioBase? ShowPowerBoostUnlockScenario { get; init; }

    /// <summary>What a multiplier does, for a player who has none yet.</summary>
    public ScenarioBase? ShowPowerBoostActiveScenario { get; init; }

    /// <summary>There is a new multiplier.</summary>
    public ScenarioBase? ShowPowerBoostHigherScenario { get; init; }

    public void Initialize(PowerBoostTooltipData? data)
    {
        // Null keeps the data from an earlier call, so the view can be initialized again without
        // it. It must be set before Subscribe, which reads the event id from it.
        _data = data ?? _data;
        Subscribe();
    }

    public void Deinitialize() => Unsubscribe();

    public void Subscribe() => _subscriptions
        .On(SignalBus.Get<MergeGameMultiplierSignal.SetNextMultiplier>(), _data?.EventId, () => OnMultiplierClick().Forget(MergeChainLiveOpConst.Tag))
        .On(SignalBus.Get<MergeGameMultiplierSignal.MultiplierUnlocked>(), _data?.EventId, multiplier => OnMultiplierUnlocked(multiplier).Forget(MergeChainLiveOpConst.Tag));

    public void Unsubscribe() => _subscriptions.Clear();

    public void ShowActiveBoost(int multiplier)
    {
        // Stops the other tooltips first, so that only this one is showing.
        CancelFeedback();
        SetText(multiplier);
        // CancelFeedback has just cancelled this scenario too, so its token is restored before it
        // runs.
        ShowPowerBoostActiveScenario?.RestoreCancelToken();
        ShowPowerBoostActiveScenario.ExecuteSafe();
    }

    public void CancelFeedback()
    {
        ShowPowerBoostActiveScenario.CancelExecutionSafe();
        ShowPowerBoostHigherScenario.CancelExecutionSafe();
        ShowPowerBoostUnlockScenario.CancelExecutionSafe();
    }

    private async Task OnMultiplierClick()
    {
        // A click has something to explain only while the multiplier is enabled but still locked.
        if (_data is not { IsMultiplierEnabled: true, IsMultiplierLocked: true } || !ShowPowerBoostUnlockScenario.Exists())
            return;
        unlockImage?.Show(_data.Sprite);
        await ShowPowerBoostUnlockScenario.ExecuteCommands();
    }

    private async Task OnMultiplierUnlocked(int multiplier)
    {
        if (_data is not { IsMultiplierEnabled: true })
            return;
        // A player who has not seen the tutorial gets the explanation first. It is awaited, so the
        // signal that it was seen and the tooltip for the new multiplier come after it.
        if (!_data.IsMultiplierTutorialSeen)
        {
            await ShowPowerBoostActiveScenario.ExecuteCommandsSafe();
            SignalBus.Get<MergeChainMultiplierTutorialSeen>().Invoke(_data.EventId);
        }

        if (!ShowPowerBoostHigherScenario.Exists())
            return;
        // Written only now, so the number does not change during the explanation.
        SetText(multiplier);
        await ShowPowerBoostHigherScenario.ExecuteCommands();
    }

    private void SetText(int multiplier) => multiplierText?.SetNonLocalizedText($"x{multiplier}");
}
