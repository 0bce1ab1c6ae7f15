/*
 * Runs a level's start, loss and win on top of the normal sequence, adding analytics, balancing
 * data and signals. The longest path is OnLevelWin, which replaces the flow of a win with a fixed
 * order: report the attempt, move on, announce the win, pay rewards, swap the screens, then
 * replicate the state and finish.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Network;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Analytics;
using Oravine.Game.Play.Levels.Balancing;
using Oravine.Game.Play.Winning.Revamp;

namespace Oravine.Game.Play.GameLoop;

/// <summary>
/// Plays the same levels on the plain play screen, and tells each step of a win by a signal. A game takes it by naming
/// it in <see cref="GameStateManager.CoreGameLevelManagerSo"/>.
/// </summary>
public sealed class LifeSystemLevelManager(Container container, IConfigDefaultsService toggles, IWinScreenRevampService winScreens) : NormalSequenceLevelManager
{
    protected override bool HasMusic => true;

    protected override string PlayScreenName => LevelScreen.PlayScreen.PlainName;

    /// <summary>
    /// Asked again at each win rather than stored.
    /// </summary>
    private bool WinScreenRevamp => toggles.GetToggle("new_level_complete_screen_510", false);

    public override void LevelInitialize(LevelEntranceDetails details)
    {
        LevelAnalyticsService.Instance.SendLevelInitializationStarted(details.gameState);
        if (details.gameState == GameState.NORMALSEQUENCE)
            container.Create<RequestsLevelStateDataCommand>(DlbRequestsType.LevelStart).Execute();
        base.LevelInitialize(details);
    }

    public override void LevelFail(LevelLostEventParams lost)
    {
        base.LevelFail(lost);
        RefreshBalancingReport();
    }

    protected override void CountAttempt(LevelEntranceDetails details)
    {
        base.CountAttempt(details);
        // Only levels with UniqTileAdjusted raise this second number. The level property must be
        // set by now, as the exclamation mark checks nothing at run time.
        if (details.levelProperty!.UniqTileAdjusted)
            AttemptNumbers.IncreaseDlbAttemptNumber();
    }

    protected override void OnLevelWin(LevelWinParams won)
    {
        LevelWinSteps.Tell(LevelWinSteps.Start);
        ExtendWinStreaks();
        // Made before MoveOn and kept, because both the later reward step and the win screen take
        // the same arguments.
        var arguments = Rewards.PreLevelWin(won);
        // Without the report the next start would close the won attempt as a failed one.
        Attempts.SendAttemptSucceedLevel(score: 1);

        MoveOn();
        // Told only after MoveOn, so listeners to these steps run when it has returned.
        LevelWinSteps.Tell(LevelWinSteps.ProgressIncreased, LevelWinSteps.SakuraProgressIncreased);
        EventManager.InvokeLevelWonEvent(won);
        LevelWinSteps.Tell(LevelWinSteps.InvokeLevelEvent);
        ReportResult(LevelResultKind.Win);
        SignalBus.Get<LevelConcludedSignal>().Invoke();

        LevelWinSteps.Tell(LevelWinSteps.UpdateFishRace);
        Rewards.OnLevelWin(arguments);
        // Must come before the win screen opens, which would otherwise be closed along with the
        // rest.
        Screens.CloseAllScreens();
        LevelWinSteps.Tell(LevelWinSteps.ClosePlayScreen, LevelWinSteps.StartWinScreen);
        if (WinScreenRevamp)
            winScreens.Show(arguments);
        else
            Screens.OpenScreen(OnLevelWinComponent.GetNameOfWinScreen(), arguments);
        // Comes after MoveOn and the reward step, so that the replication is asked for once both
        // have run.
        SignalBus.Get<ReplicateStateToBackendSignal>().Invoke();
        LevelWinSteps.Tell(LevelWinSteps.SendProgressUpdate);
        FinishWin(won);
        LevelWinSteps.Tell(LevelWinSteps.SendLiveOpsUpdate);
    }
}
