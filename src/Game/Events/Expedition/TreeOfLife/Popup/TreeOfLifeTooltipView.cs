/*
 * Runs the bubble that compares the hourly yield and the cap of two stages. Render fills both
 * sides and can be called often, as it remembers the last values and skips a repeat. Show opens
 * the bubble, listens for the close signal and starts a countdown. The signal, the countdown and a
 * direct call all end in Hide. CleanUp then drops the subscription and the countdown, and it also
 * runs when the object is switched off from outside.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards.Views.Holders;

namespace Oravine.Game.Events.Expedition.TreeOfLife.Popup;

/// <summary>Compares what the tree brings with what its next stage will. Its object is switched on and off with it.</summary>
public sealed class TreeOfLifeTooltipView : Component
{
    private const int DefaultAutoCloseSeconds = 5;

    private readonly Subscriptions _subscriptions = new();
    private CancellationTokenSource? _autoCloseCts;
    /// <summary>
    /// The values of the last Render, compared as a whole, so that one changed number or name
    /// rewrites both sides.
    /// </summary>
    private (int, int, int, int, int, string?, string?) _rendered;

    public required ScenarioBase OpenScenario { get; init; }

    /// <summary>Closes it, and is there only with it.</summary>
    public SceneObject? CloseButton { get; init; }

    public required TreeOfLifeGains Current { get; init; }

    public required TreeOfLifeGains Next { get; init; }

    /// <summary>In whole amounts.</summary>
    public static int ComputePerHour(int amount, int minutes) => minutes < 1 ? 0 : amount * 60 / minutes;

    public void Render(
        int currentProductionAmount, int nextProductionAmount, int productionTimeMinutes, int currentCap, int nextCap,
        string? upgradeCurrencyName, string? productionCurrencyName)
    {
        var wanted = (currentProductionAmount, nextProductionAmount, productionTimeMinutes, currentCap, nextCap, upgradeCurrencyName, productionCurrencyName);
        if (wanted == _rendered)
            return;
        _rendered = wanted;
        // Both stages share one production time. An amount of 30 in 45 minutes gives 30 * 60 / 45
        // = 40 an hour; 10 gives 13, as the division drops the rest.
        Current.Show(ComputePerHour(currentProductionAmount, productionTimeMinutes), currentCap, productionCurrencyName);
        Next.Show(ComputePerHour(nextProductionAmount, productionTimeMinutes), nextCap, productionCurrencyName);
    }

    /// <param name="autoCloseSeconds">0 leaves it to the tooltip.</param>
    public void Show(int autoCloseSeconds, int nextProductionAmount, int nextProductionCap, string impressionSource)
    {
        SignalBus.Get<TreeTooltipOpenedSignal>().Invoke(new(impressionSource, nextProductionAmount, nextProductionCap));
        // Show may be called while the tooltip is open. Clearing first keeps Hide subscribed once.
        _subscriptions.Clear();
        _subscriptions.On<TreeOfLifeTooltipCloseRequestedSignal>(Hide);
        Owner.Active = true;
        CloseButton?.Active = true;
        OpenScenario.RestoreCancelToken();
        OpenScenario.Execute();

        // Cancels the countdown of an earlier Show, which would otherwise close the bubble too
        // soon, and starts with a fresh source.
        _autoCloseCts = _autoCloseCts.CancelAndDispose() ?? new();
        HideAfter(autoCloseSeconds < 1 ? DefaultAutoCloseSeconds : autoCloseSeconds, _autoCloseCts.Token).Forget(TreeOfLifeConst.ErrorTag);
    }

    public void Hide()
    {
        // Comes before the object is switched off. If that leads to OnDisable, the second CleanUp
        // finds no subscription and no source left.
        CleanUp();
        CloseButton?.Active = false;
        Owner.Active = false;
    }

    protected override void OnDisable() => CleanUp();

    private async Task HideAfter(int seconds, CancellationToken token)
    {
        await Wait.Seconds(seconds, token);
        // Reached only when the wait ends normally, so a countdown that throws on cancelling
        // doesn't hide a tooltip opened again since.
        Hide();
    }

    private void CleanUp()
    {
        _subscriptions.Clear();
        _autoCloseCts = _autoCloseCts.CancelAndDispose();
    }
}

/// <summary>What one stage of the tree brings in an hour, and what it holds at most.</summary>
public sealed record TreeOfLifeGains(LocalizedText? PerHourLabel, LocalizedText? CapLabel, RewardsHolderView? ProducedRewardsHolder, RewardsHolderView? CapRewardsHolder)
{
    public void Show(int perHour, int cap, string? currencyName)
    {
        PerHourLabel.Write(perHour);
        CapLabel.Write(cap);
        // The numbers are written in any case, but without a name the icons stay as they were.
        if (string.IsNullOrEmpty(currencyName))
            return;
        ProducedRewardsHolder.ShowCurrency(currencyName);
        CapRewardsHolder.ShowCurrency(currencyName);
    }
}
