using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.SeasonPass.ViewData;

namespace Oravine.Game.Events.SeasonPass.Views.Bars;

/// <summary>Moves the bar above the path through the missions that the player has made, one after the other.</summary>
public sealed class QiroPassProgressBarController(
    ProgressBarComponents progressBarComponents, QiroPassProgressBar topProgressBar, QiroPassTextProgressBar textBar, QiroPassMissionRewardController missionReward)
    : Component
{
    private const double ProgressBarLastFrameDelay = 0.04;

    private CancellationToken _topBarToken;

    /// <summary>The vault's mission is full: first false, for its bar, then true, for its effect.</summary>
    public event Action<bool>? TriggerVaultAnimation;

    public required ScenarioBase MissionCompleteScenario { get; init; }

    public required ScenarioBase LastMissionFinishedScenario { get; init; }

    /// <summary>What flies into the vault; they take turns, so that each can end.</summary>
    public required ScenarioBase FirstA2BScenario { get; init; }

    public required ScenarioBase SecondA2BScenario { get; init; }

    /// <summary>Shown until everything is done.</summary>
    public required LocalizedText ProgressText { get; init; }

    public required LocalizedText FinishedText { get; init; }

    /// <summary>For a run through one mission, in seconds.</summary>
    public float RegularDurationProgressBar { get; init; } = 0.9f;

    /// <summary>For each mission of a longer run.</summary>
    public float FastDurationProgressBar { get; init; } = 0.2f;

    public Task ShowProgress(QiroPassProgressBarItem progressItem, CancellationToken token) => ShowProgress([progressItem], token);

    /// <param name="progressItems">The missions that were made since the player last looked, and the one that is under way.</param>
    /// <param name="topBarToken">Ends the run where it is.</param>
    public async Task ShowProgress(IReadOnlyList<QiroPassProgressBarItem> progressItems, CancellationToken token, CancellationToken topBarToken = default)
    {
        var isSingle = progressItems.Count < 2;
        var duration = isSingle ? RegularDurationProgressBar : FastDurationProgressBar;
        _topBarToken = topBarToken;
        progressBarComponents.OverrideDuration(duration, duration);
        topProgressBar.SetUseConstantTime(isSingle);
        textBar.SetUseConstantTime(isSingle);
        var alternates = false;
        foreach (var (index, item) in progressItems.Index())
        {
            UpdateMission(item);
            if (item.Instantly)
            {
                ShowProgressInstantly(item);
                continue;
            }

            // The last one is still under way, so the last that is done comes before it.
            alternates = !alternates;
            await ShowProgressItem(item, alternates, item.NewPoints == item.TargetPoints, index == progressItems.Count - 2).WaitAsync(topBarToken);
            token.ThrowIfCancellationRequested();
        }
    }

    public void CancelProgressBarAnimation()
    {
        topProgressBar.CancelProgressBarAnimation();
        textBar.CancelProgressBarAnimation();
    }

    public void UpdateMission(QiroPassProgressBarItem item) => missionReward.SetReward(item.IsBonusMission, $"{item.RewardText}");

    private void ShowProgressInstantly(QiroPassProgressBarItem item)
    {
        progressBarComponents.SetProgress(item.NewPoints, 0, item.TargetPoints);
        ShowFinished(item);
    }

    private async Task ShowProgressItem(QiroPassProgressBarItem item, bool alternateScenarios, bool playMissionCompleteEffect, bool playLastMissionEffect)
    {
        var fillsVault = item.IsBonusMission && item.NewPoints == item.TargetPoints;
        progressBarComponents.OverridePreAndPostScenarios(null, fillsVault ? alternateScenarios ? SecondA2BScenario : FirstA2BScenario : null);
        await progressBarComponents.ShowProgressAsync(item.OldPoints, item.NewPoints, 0, item.TargetPoints).WaitAsync(_topBarToken);
        if (fillsVault)
        {
            if (item.TriggerVault)
                TriggerVaultAnimation?.Invoke(false);
            TriggerVaultAnimation?.Invoke(true);
        }

        if (playMissionCompleteEffect)
            MissionCompleteScenario.ExecuteSafe();
        if (playLastMissionEffect)
            LastMissionFinishedScenario.ExecuteSafe();
        await Wait.Seconds(ProgressBarLastFrameDelay, _topBarToken);
        ShowFinished(item);
    }

    private void ShowFinished(QiroPassProgressBarItem item)
    {
        FinishedText.Active = (item.IsLastMission || item.Instantly) && item.TargetPoints != 0 && item.NewPoints == item.TargetPoints;
        ProgressText.Active = !FinishedText.Active;
    }
}

/// <summary>Shows at the bar's end what the mission leads to: its number on the path, or coins for the vault.</summary>
public sealed class QiroPassMissionRewardController(ScenarioBase regularRewardScenario, ScenarioBase bonusRewardScenario, Label missionIndexText, Label bonusAmountText)
    : Component
{
    public void SetReward(bool isBonusMission, string value)
    {
        var (scenario, text) = isBonusMission ? (bonusRewardScenario, bonusAmountText) : (regularRewardScenario, missionIndexText);
        text.Text = value;
        scenario.ExecuteSafe();
    }
}
