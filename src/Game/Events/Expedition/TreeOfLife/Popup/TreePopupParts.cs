/*
 * Holds the popup's small views: the stage number, the watering bar, the collect button and the
 * line for the next gift. Each is fed through its Render with plain numbers, which it writes every
 * time. Currency icons and scenarios are touched only on a change, so the views remember the last
 * name, state or scenario. TreeParts has the shared helpers, which accept a missing text or holder
 * and then do nothing.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.Expedition.TreeOfLife.Popup;

/// <summary>What the tree's button does now.</summary>
public enum CollectButtonState
{
    /// <summary>
    /// The value a new button starts from, so the first Render with another state differs from it
    /// and plays that state's scenario.
    /// </summary>
    Unknown = 0,

    /// <summary>There is nothing to collect.</summary>
    Disabled = 1,
    Enabled = 2,

    /// <summary>The tree can hold no more.</summary>
    Full = 3,

    /// <summary>It plants the tree.</summary>
    Continue = 4,
}

/// <summary>The number of the tree's stage.</summary>
public sealed class TreeOfLifeLevelHeader(LocalizedText? stageText) : Component
{
    public void Render(int stage) => stageText.Write(stage);
}

/// <summary>How many watering cans the stage has had, and how many it takes.</summary>
public sealed class TreeOfLifeWaterCansBar(ProgressBarComponents? progressBar, LocalizedText? nextStageText, RewardsHolderView? currencyRewardsHolder) : Component
{
    private string? _lastCurrencyName;
    /// <summary>
    /// True once the look of the last stage has been played, and false again as soon as a stage
    /// that takes points is rendered.
    /// </summary>
    private bool _appliedMaxLevelIdle;

    /// <summary>The look of the last stage, which takes no more.</summary>
    public ScenarioBase? MaxLevelIdleScenario { get; init; }

    public void Render(int points, int pointsPerStage, int nextStage, string? currencyName)
    {
        currencyRewardsHolder.ShowCurrency(currencyName, ref _lastCurrencyName);
        // A stage that takes less than 1 point counts as the last one. With 3 of 10 points the bar
        // stands at 3 in a range from 0 to 10; with pointsPerStage 0 it is set to 1 of 1, so it
        // looks full, and the next stage's number isn't written.
        if (pointsPerStage >= 1)
        {
            _appliedMaxLevelIdle = false;
            progressBar?.SetProgress(points, 0, pointsPerStage);
            nextStageText.Write(nextStage);
            return;
        }

        progressBar?.SetProgress(1, 0, 1);
        // Without this check every Render at the last stage would start the scenario anew.
        if (_appliedMaxLevelIdle || MaxLevelIdleScenario == null)
            return;
        _appliedMaxLevelIdle = true;
        MaxLevelIdleScenario.ExecuteSafe();
    }

    /// <summary>
    /// Cancelling the token ends the caller's wait, not the bar's own movement. Without a bar the
    /// task is already complete, so callers can await it in either case.
    /// </summary>
    public Task PlayFillAsync(int fromProgress, int toProgress, int pointsPerStage, CancellationToken token) =>
        progressBar?.ShowProgressAsync(fromProgress, toProgress, 0, pointsPerStage).WaitAsync(token) ?? Task.CompletedTask;
}

/// <summary>What the tree holds, and the button that takes it.</summary>
public sealed class TreeOfLifeCollectButton(ProgressBarComponent textBar, RewardsHolderView? currencyRewardsHolder) : Component
{
    private ScenarioBase? _activeScenario;
    private CollectButtonState _activeState;
    private string? _lastCurrencyName;

    public ScenarioBase? DisabledScenario { get; init; }

    public ScenarioBase? EnabledScenario { get; init; }

    public ScenarioBase? FullScenario { get; init; }

    public ScenarioBase? ContinueScenario { get; init; }

    public void Render(int accumulated, int cap, CollectButtonState state, string? currencyName)
    {
        currencyRewardsHolder.ShowCurrency(currencyName, ref _lastCurrencyName);
        // A cap of 0 or less gives no range to fill, so the bar keeps its last value.
        if (cap > 0)
            textBar.SetProgress(accumulated, 0, cap);
        if (state == _activeState)
            return;
        _activeState = state;
        SwitchTo(state switch
        {
            CollectButtonState.Disabled => DisabledScenario,
            CollectButtonState.Enabled => EnabledScenario,
            CollectButtonState.Full => FullScenario,
            CollectButtonState.Continue => ContinueScenario,
            _ => null,
        });
    }

    /// <summary>
    /// Goes by scenario and not by state, so two states that share a scenario don't restart it. A
    /// state without a scenario only stops the running one.
    /// </summary>
    private void SwitchTo(ScenarioBase? next)
    {
        if (next == _activeScenario)
            return;
        // The old scenario is stopped before the next starts, as both may change the same
        // elements. The next one may itself have been cancelled by an earlier switch, so its token
        // is restored before it runs.
        _activeScenario.CancelExecutionSafe();
        _activeScenario = next;
        next?.RestoreCancelToken();
        next.ExecuteSafe();
    }
}

/// <summary>What the tree brings next, and when.</summary>
public sealed class TreeOfLifeRefillText(LocalizedText? productionAmountText, TimerView? productionTimer, RewardsHolderView? currencyRewardsHolder) : Component
{
    private string? _lastCurrencyName;
    private bool _timerBound;

    /// <summary>
    /// Binds once. Until UnbindTimer is called, further calls are ignored, even with another
    /// countdown.
    /// </summary>
    public void BindTimer(BindableProperty<TimeSpan>? countdown)
    {
        if (_timerBound || countdown == null || productionTimer == null)
            return;
        productionTimer.BindTimer(countdown);
        _timerBound = true;
    }

    public void UnbindTimer()
    {
        // The flag is set only after BindTimer has found a timer, which is why the timer can't be
        // null here.
        if (_timerBound)
            productionTimer!.UnBindTimer();
        _timerBound = false;
    }

    public void Render(int productionAmount, string? currencyName)
    {
        currencyRewardsHolder.ShowCurrency(currencyName, ref _lastCurrencyName);
        productionAmountText.Write(productionAmount);
    }
}

internal static class TreeParts
{
    /// <summary>
    /// Writes the bare digits without looking up a translation, so 1200 reads "1200".
    /// </summary>
    public static void Write(this LocalizedText? text, int number) => text?.SetNonLocalizedText($"{number}");

    /// <summary>
    /// The holder takes rewards and not names, so the name is wrapped in a single dynamic currency
    /// reward. Its numbers stay 0, as the views write amounts into texts of their own.
    /// </summary>
    public static void ShowCurrency(this RewardsHolderView? holder, string currencyName) =>
        holder?.SetRewards(new([new GenericRewardData(RewardTypes.Dynamic, currencyName, 0, (int)GiftType.DynamicCurrency, 0)]));

    /// <summary>Only when it is another one than before.</summary>
    public static void ShowCurrency(this RewardsHolderView? holder, string? currencyName, ref string? lastCurrencyName)
    {
        if (currencyName == lastCurrencyName)
            return;
        // An empty name is remembered too. After "a" and then null the icon of "a" stays, and a
        // later "a" is set once more.
        lastCurrencyName = currencyName;
        if (!string.IsNullOrEmpty(currencyName))
            holder.ShowCurrency(currencyName);
    }
}
