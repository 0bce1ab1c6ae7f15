using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.LevelScreen;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Analytics;
using Oravine.Game.Play.Levels.Attempts;
using Oravine.Game.Play.Levels.Timed;
using Oravine.Game.Play.Levels.Tutorials;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.View.Screen;

namespace Oravine.Game.Play.GameLoop;

/// <summary>
/// The steps of one attempt after the other. An attempt is initialised behind the curtain and started in front of it; it
/// may fail and be revived any number of times, and ends won, cancelled or by a restart. Each game mode has its own manager.
/// </summary>
public abstract class LevelManager : ILevelStateResponse
{
    /// <summary>The manager of the mode that was entered last; none before the first level.</summary>
    public static LevelManager? Instance => ServiceLocator.Get<GameStateManager>()?.LevelManager;

    public LevelState LevelState { get; protected set; } = LevelState.LevelCancelled;

    public bool BombWentOff => Game.LastFailReason == FailReason.BOMB;

    public bool MoreTimeReason => Game.LastFailReason == FailReason.TIMESISUP;

    /// <summary>What playing on grants when the time is up.</summary>
    public int MoreSeconds => QiroApplication.RootContainer.Resolve<ITimeBaseLevelDataController>().GetOutOfTimeData(_playOns.GetPlayOnOutOfTimeUsage()).timeInSeconds;

    protected static ScreenManager? Screens => UIContainer.Instance?.ScreenManager;

    protected PlayScreen? PlayScreen => Screens?.GetScreen(VedevIvuvePlayScreen.Name) as PlayScreen;

    /// <summary>Begun, and neither won nor given up.</summary>
    protected bool IsAttemptOpen => LevelState is LevelState.InLevel or LevelState.LevelFailed;

    protected abstract LevelKind Kind { get; }

    protected GameStateManager Game { get; private set; } = null!;
    protected AttemptBoard Board { get; private set; } = null!;
    protected GameStatsManager Stats { get; private set; } = null!;
    protected ILevelAttemptController Attempts { get; private set; } = null!;
    protected ITimeBaseLevelService TimedLevels { get; private set; } = null!;

    private ILevelResultService _results = null!;
    private IActionSequencerService _sequencer = null!;
    private PlayOnUsage _playOns = null!;
    private IInLevelTutorialFlowController _tutorials = null!;

    [Inject]
    public void Inject(
        GameStateManager game, AttemptBoard board, GameStatsManager stats, ILevelAttemptController attempts, ITimeBaseLevelService timedLevels,
        ILevelResultService results, IActionSequencerService sequencer, PlayOnUsage playOns, IInLevelTutorialFlowController tutorials)
    {
        (Game, Board, Stats, Attempts, TimedLevels) = (game, board, stats, attempts, timedLevels);
        (_results, _sequencer, _playOns, _tutorials) = (results, sequencer, playOns, tutorials);
    }

    /// <summary>Builds the level. One that can't be built throws before anything is counted or taken.</summary>
    public void LevelInitialize(LevelEntranceDetails details)
    {
        (Game.LastFailReason, LevelState) = (null, LevelState.InLevel);
        _playOns.Clear();
        EventManager.InvokePreLevelInitializeEvent(details);
        OnLevelInitialize(details);
        MusicManager.Instance?.StartGameMusic(isDaily: Kind == LevelKind.Daily);
        // The puzzle's levels have one board.
        EventManager.InvokeBoardCreated(boardIndex: 0, boardCount: 1);
        Stats.OnLevelStart(details);
        EventManager.InvokeLevelInitializeEvent(details);
    }

    /// <summary>The player sees the level and may act.</summary>
    public void LevelStart(LevelEntranceDetails details)
    {
        SignalBus.Get<LevelStartSignal>().Invoke();
        EventManager.InvokeLevelStartEvent(details);
        SignalBus.Get<EnableUserInputSignal>().Invoke(true);
        Board.Listen(this);
        Attempts.SaveAttemptStartedTime();
        LevelAnalyticsService.Instance.SendLevelInitializationFinished(details.gameState);

        var opening = new PrioritisedActionSequence();
        // The level's clock rests while a lesson comes before the first move.
        if (_tutorials.TryAddInLevelTutorialGameAction(triggerCount: 0, opening))
            _sequencer.AddAction(SequenceKind.Level, LevelGameActionCreator.CreateLevelAction(opening));
        // The level's clock begins locked.
        SignalBus.Get<LevelContinueSignal>().Invoke();
    }

    /// <summary>Another try at the same level. The attempt before it is over before the new one begins.</summary>
    public virtual void LevelRestart(LevelEntranceDetails details)
    {
        if (IsAttemptOpen)
        {
            CloseLostAttempt(LevelState.LevelFailed);
            SignalBus.Get<LevelAttemptOverSignal>().Invoke();
        }

        Stats.OnLevelRestart();
        LevelInitialize(details);
        LevelStart(details);
        EventManager.InvokeLevelRestartEvent(details);
    }

    public void LevelFail(LevelLostEventParams lost)
    {
        if (LevelState != LevelState.InLevel)
            return;
        (LevelState, Game.LastFailReason) = (LevelState.LevelFailed, lost.failReason);
        SignalBus.Get<LevelPauseSignal>().Invoke();
        OnLevelFailed(lost);
        EventManager.InvokeLevelFailEvent(lost);
    }

    /// <summary>Makes room or gives time, and revives the attempt. What it costs was paid before.</summary>
    /// <param name="isPaid">Makes the next time dearer.</param>
    /// <param name="moreSeconds">What it grants when the time is up.</param>
    public void PlayOn(bool isPaid, int moreSeconds)
    {
        if (LevelState != LevelState.LevelFailed)
            return;
        var reason = Game.LastFailReason ?? FailReason.STACKOVERSHOOT;
        if (isPaid)
            _playOns.Count(outOfTime: MoreTimeReason);
        if (MoreTimeReason)
            SignalBus.Get<TimeBaseLevelOutOfTimeReviveSignal>().Invoke(moreSeconds);
        else
            Board.MakeRoom();
        LevelRevive(new(reason, IsRewarded: !isPaid));
    }

    public void LevelRevive(LevelReviveParams revived)
    {
        Stats.OnLevelRevived(revived.FailReason, revived.IsRewarded);
        SignalBus.Get<LevelContinueSignal>().Invoke();
        OnReviveLevel(revived.FailReason);
        EventManager.InvokeLevelReviveEvent(revived);
        _results.OnLevelResult(Kind, LevelResultKind.Revive);
    }

    /// <summary>The player leaves the level. The life that it costs was taken before. The board stands until the curtain hides it.</summary>
    public void LevelCancel(LevelCancelParams cancelled)
    {
        Board.StopListening();
        if (!IsAttemptOpen)
            return;
        if (LevelState == LevelState.InLevel)
            Game.LastFailReason = FailReason.QUIT;
        SignalBus.Get<LevelPauseSignal>().Invoke();
        CloseLostAttempt(LevelState.LevelCancelled);
        EventManager.InvokeLevelCancelledEvent(cancelled);
        SignalBus.Get<LevelAttemptOverSignal>().Invoke();
        SignalBus.Get<LevelConcludedSignal>().Invoke();
    }

    /// <summary>The last bullet may land in the very moment in which the level was lost, and wins it all the same.</summary>
    public void LevelWin(LevelWinParams won)
    {
        if (LevelState == LevelState.LevelFailed)
        {
            Screens?.CloseScreen(PlayOnScreenLifeSystem.Name);
            SignalBus.Get<AreYouSureClosePopupSignal>().Invoke();
        }

        if (!IsAttemptOpen)
            return;
        LevelState = LevelState.LevelWon;
        SignalBus.Get<LevelPauseSignal>().Invoke();
        BeforeLevelWon();
        var (screen, arguments) = OnLevelWin(won);
        SignalBus.Get<LevelAttemptOverSignal>().Invoke();
        SignalBus.Get<ReplicateStateToBackendSignal>().Invoke();
        ShowWinScreen(screen, arguments).Forget();
    }

    /// <summary>Takes the board away, between two levels.</summary>
    public virtual void LevelCompleted() => Board.TakeAway();

    /// <summary>Ends an attempt whose level could not be built. It counts as no loss.</summary>
    public void Abort()
    {
        Board.StopListening();
        LevelState = LevelState.LevelCancelled;
        MarkOpenHistory(LevelState);
        Attempts.SendAttemptGivenUp();
        SignalBus.Get<LevelAttemptOverSignal>().Invoke();
    }

    /// <summary>Finds the board, enters the attempt in the history and starts the puzzle.</summary>
    protected abstract void OnLevelInitialize(LevelEntranceDetails details);

    /// <summary>
    /// Gives the player what the won level brings. All of it reaches the disk at once and before the celebration, so that
    /// closing the window in the middle loses nothing and gives nothing twice.
    /// </summary>
    /// <returns>The screen that celebrates it, and what it shows.</returns>
    protected abstract (string Screen, ScreenArguments Arguments) OnLevelWin(LevelWinParams won);

    protected virtual void BeforeLevelWon()
    {
        Board.Celebrate();
        Screens?.BlocksRaycasts(VedevIvuvePlayScreen.Name);
    }

    protected virtual void OnLevelFailed(LevelLostEventParams lost)
    {
        SignalBus.Get<VedevIvuveLevelFailedSignal>().Invoke();
        PlayScreen?.LevelFail(lost);
        SoundManager.Instance?.PlaySoundFx(SoundFxType.Fail, lost.animationDelay);
        if (!TriggerAreYouSurePopupCommand.Create().TryShowPopup(TriggerAreYouSurePopupCommand.ReasonOf(lost.failReason)))
            Screens?.OpenScreen(PlayOnScreenLifeSystem.Name, new PlayOnScreenArguments(lost));
    }

    protected virtual void OnReviveLevel(FailReason failReason)
    {
        LevelState = LevelState.InLevel;
        SignalBus.Get<LevelReviveSignal>().Invoke();
        PlayScreen?.LevelRevive(failReason);
    }

    /// <summary>The attempt was given up, for the lobby or for another try.</summary>
    protected virtual void OnLevelCancelled()
    {
    }

    /// <summary>Tells of a win, once the progress has moved on.</summary>
    protected void AnnounceWin(LevelWinParams won)
    {
        LevelHistoryData.SetLevelStateOfLastLevelHistory(LevelState.LevelWon);
        LevelHistoryData.OnLevelWin();
        EventManager.InvokeLevelWonEvent(won);
        _results.OnLevelResult(Kind, LevelResultKind.Win);
        SignalBus.Get<LevelConcludedSignal>().Invoke();
    }

    private static void MarkOpenHistory(LevelState state)
    {
        if (LevelHistoryData.GetLastLevelHistory().levelState == LevelState.InLevel)
            LevelHistoryData.SetLevelStateOfLastLevelHistory(state);
    }

    private void CloseLostAttempt(LevelState history)
    {
        Stats.OnLevelCancelled(LevelState == LevelState.InLevel ? LevelState.LevelCancelled : LevelState.LevelFailed);
        Attempts.SendAttemptGivenUp();
        LevelState = LevelState.LevelCancelled;
        MarkOpenHistory(history);
        OnLevelCancelled();
        _results.OnLevelResult(Kind, LevelResultKind.Lose);
    }

    private async Task ShowWinScreen(string screen, ScreenArguments arguments)
    {
        if (!await Board.PlayOut())
            return;
        Screens?.CloseAllScreens();
        Screens?.OpenScreen(screen, arguments);
    }
}
