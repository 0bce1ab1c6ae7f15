using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.DailyPuzzle.Page;
using Oravine.Game.Interface.Tutorials.Flow;

namespace Oravine.Game.Events.DailyPuzzle.Tutorials;

/// <summary>The daily puzzle's turn among what the lobby has to show.</summary>
public sealed class DailyPuzzleShowTutorialAction(int priority, Action? callback = null) : RunCallbackGameAction(priority, callback);

/// <summary>Leads a player to the daily puzzle's page and to its rules, and switches the calendar when those have been read.</summary>
public sealed class DailyPuzzleTutorialFlowController(
    TutorialFlowController<DailyPuzzleTutorialFlowService> flow, IDailyPuzzleFtueDataProvider ftue, IConfigDefaultsService configDefaults,
    IDailyPuzzleController puzzles, IActionSequencerService sequencer) : IListener
{
    // The canvases are always due, so a second request would show the first step again in the middle of the second.
    private bool _hasBegunInThisVisit;

    public int Priority => configDefaults.GetClientDefault("daily_puzzle_ftue_priority", 10000);

    private bool IsOn => configDefaults.GetToggle("daily_puzzle_ftue", false);

    private bool IsDue => configDefaults.GetToggle("new_daily_puzzle", false) && ftue.IsDailyPuzzleUnlocked() && !ftue.HasFtueBeenShown;

    public void Listen(Subscriptions signals) => signals
        .On<ReturnToLobbyScreenSignal>(TryAddTutorialSequence)
        .On<WelcomeManagerEndSignal>(TryAddTutorialSequence)
        .On<GameStateChangedSignal>(() => _hasBegunInThisVisit = false)
        .On(SignalBus.Get<TutorialStepCompletedAnalyticSignal>(), OnStepCompleted)
        .On<DailyPuzzleInfoPopUpClickSignal>(MarkAsCompletedAfterInfo);

    public void StartTutorialStep(int step)
    {
        if (!IsOn)
            MigrationWithoutFtue().Forget();
        else if (step is 1 or 2 && flow.TryTriggerTutorialAction(step == 1 ? TutorialIdMap.DailyPuzzleFtueStep1 : TutorialIdMap.DailyPuzzleFtueStep2, Priority))
            OnStepStarted(step);
    }

    private static void OnStepStarted(int stepIndex) => SignalBus.Get<DailyPuzzleFTUEOpenedSignal>().Invoke(stepIndex);

    // Heard at the end of the lobby's chains, when the tabs take input.
    private void TryAddTutorialSequence()
    {
        if (IsOn && IsDue && flow.SequenceKind == SequenceKind.Lobby)
            sequencer.AddAction(SequenceKind.Lobby, new DailyPuzzleShowTutorialAction(Priority, TryBegin));
    }

    private void TryBegin()
    {
        // Without a month the page shows an error and leads back, where the lesson would send the player there again.
        if (!IsDue || _hasBegunInThisVisit || !puzzles.ValidateDailyPuzzle())
            return;
        _hasBegunInThisVisit = true;
        StartTutorialStep(1);
    }

    private Task MigrationWithoutFtue()
    {
        ftue.MarkFtueAsShown();
        return puzzles.SwitchToMigratedMonth();
    }

    private void OnStepCompleted(string tutorialId, string description, string source)
    {
        if (tutorialId == TutorialIdMap.DailyPuzzleFtueStep1)
        {
            SignalBus.Get<DailyPuzzleFTUEClickSignal>().Invoke(1);
            StartTutorialStep(2);
        }
        else if (tutorialId == TutorialIdMap.DailyPuzzleFtueStep2)
        {
            SignalBus.Get<DailyPuzzleFTUEClickSignal>().Invoke(2);
        }
    }

    private void MarkAsCompletedAfterInfo()
    {
        if (!IsDue)
            return;
        puzzles.SwitchToMigratedMonth().Forget();
        ftue.MarkFtueAsShown();
        SignalBus.Get<DailyPuzzleFTUECompletedSignal>().Invoke();
    }
}
