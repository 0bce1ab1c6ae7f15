using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.LevelEnd.Ladder;

/// <summary>The streak's place in the pop-up before a level: shows the ladder of three or of five steps as the player stands on it.</summary>
public sealed class LevelWinStreakViewController : Button
{
    public const int FirstActivationStep = 1;

    private readonly LevelWinStreakView _levelWinStreakView3Steps = new(3);
    private readonly LevelWinStreakView _levelWinStreakView5Steps = new(5);

    public LevelWinStreakViewController() : base("Streak")
    {
        Size = LevelWinStreakView.CardSize;
        Content = [_levelWinStreakView3Steps, _levelWinStreakView5Steps, new TutorialObject(LevelWinStreakTutorialFlowService.LadderTarget, this)];
    }

    /// <summary>False, and out of sight, while the game has no such streak.</summary>
    /// <param name="isRestartScreen">The player has just lost, and sees the streak fall.</param>
    public bool TryActivate(ILevelWinStreakService service, bool isRestartScreen)
    {
        Deactivate();
        var view = service.MaxSteps == 3 ? _levelWinStreakView3Steps : _levelWinStreakView5Steps;
        Active = view.Active = service.GetFeatureActiveState();
        if (!Active)
            return false;

        view.SetStepRewards(service.GetStepRewards());
        if (!service.GetFeatureUnlockedState())
            view.SetFeatureLocked(service.FeatureUnlockLevel);
        else if (isRestartScreen && service.InitialProgress >= 1)
            view.ResetProgressState(service.InitialProgress);
        else
            ShowProgress(service, view);
        return true;
    }

    public void Deactivate() => _levelWinStreakView3Steps.Active = _levelWinStreakView5Steps.Active = false;

    private static void ShowProgress(ILevelWinStreakService service, LevelWinStreakView view)
    {
        // Players who see the ladder open for the first time are given its first step.
        if (!service.HasTutorialBeenShown())
            service.SetStep(Math.Max(FirstActivationStep, service.GetCurrentStep()));
        view.SetProgressState(service.GetCurrentStep());
    }
}
