using Oravine.Game.Base.Common;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving.Buttons;
using Oravine.Game.Play.Leaving.Contents;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.Leaving;

/// <summary>
/// Shows what leaving costs, one thing after the other. A button that leaves goes on to the next one, and does what it
/// says when none is left.
/// </summary>
public sealed class FailScreenContentFlow(IReadOnlyList<FailScreenContent> failScreenContents)
{
    private int _currentStep = -1;
    private FailScreenContent? _previousContent;

    public IReadOnlyList<FailScreenContent> Contents => failScreenContents;

    public void Initialize()
    {
        (_currentStep, _previousContent) = (-1, null);
        foreach (var content in failScreenContents)
            content.Deactivate();
    }

    /// <summary>Shows the next content that applies. False when none is left; the last one stays then.</summary>
    public bool ActivateNextStep()
    {
        do
            _currentStep++;
        while (_currentStep < failScreenContents.Count && !failScreenContents[_currentStep].ShouldDisplay());
        if (_currentStep >= failScreenContents.Count)
            return false;

        _previousContent?.Deactivate();
        _previousContent = failScreenContents[_currentStep];
        _previousContent.Activate();
        return true;
    }

    public void ActivateNextStep(IFailScreenContentFlowButton button)
    {
        if (!ActivateNextStep())
            OnAllStepsDone(button);
    }

    /// <summary>Empty past the last one.</summary>
    public string GetCurrentContentFlowName() => failScreenContents.ElementAtOrDefault(_currentStep)?.GetName() ?? "";

    private static void OnAllStepsDone(IFailScreenContentFlowButton button)
    {
        button.OnSequenceCompleted();
        // A level that was cancelled has concluded itself.
        if (LevelManager.Instance is not { LevelState: LevelState.LevelCancelled })
            SignalBus.Get<LevelConcludedSignal>().Invoke();
    }
}
