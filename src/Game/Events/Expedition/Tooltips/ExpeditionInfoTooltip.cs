using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards.Views.Holders;

namespace Oravine.Game.Events.Expedition.Tooltips;

/// <summary>A small sheet of the controls that explains the expedition.</summary>
public sealed class ExpeditionInfoTooltip : Component
{
    public ScenarioBase? ShowScenario { get; init; }

    public ScenarioBase? CloseScenario { get; init; }

    public RewardsHolderViewBase? RewardPreviews { get; init; }

    /// <summary>In milliseconds; 0 leaves it open.</summary>
    public float InfoTooltipAutoCloseDelay { get; init; } = 3;

    public bool IsOpen { get; private set; }

    public void ShowTooltip()
    {
        IsOpen = true;
        ShowScenario.ExecuteSafe();
    }

    /// <param name="onClosed">Called at once: the sheet need not be out of sight.</param>
    public void CloseTooltip(Action? onClosed)
    {
        IsOpen = false;
        CloseScenario.ExecuteSafe();
        onClosed?.Invoke();
    }
}
