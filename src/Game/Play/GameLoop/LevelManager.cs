using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.Boosters.PreBoosters.Inventory;
using Oravine.Game.Play.GameLoop.Randomizers;
using Oravine.Game.Play.LevelScreen;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Analytics;
using Oravine.Game.Play.Levels.Attempts;
using Oravine.Game.Play.Levels.Timed;

namespace Oravine.Game.Play.GameLoop;

/// <summary>
/// The steps of one attempt after the other. An attempt is initialised behind the curtain and started in front of it; it
/// may fail and be revived any number of times, and ends won, cancelled or by a restart. Each game mode has its own manager.
/// </summary>
public abstract class LevelManager : Component, ILevelStateResponse
{
    private IPlayOnUsage _playOns = null!;
    private ITimeBaseLevelDataController _timedLevelData = null!;
    private UILoader _uiLoader = null!;
    private SuperUndoTutorial _superUndoTutorial = null!;
    private Lazy<IAreYouSureService> _areYouSure = null!;

    /// <summary>The manager of the mode that was entered last; none before the first level.</summary>
    public static LevelManager? Instance => ServiceLocator.Get<GameStateManager>()?.LevelManager;

    public LevelState LevelState { get; private set; } = LevelState.LevelCancelled;

    public LevelController LevelController { get; private set; } = null!;

    public bool BombWentOff => Game.LastFailReason == FailReason.BOMB;

    public bool MoreTimeReason => Game.LastFailReason == FailReason.TIMESISUP;

    /// <summary>Why the attempt stopped last, as analytics call it.</summary>
    public string LevelFailReason => EnumToText.FailReasonToText(Game.LastFailReason ?? FailReason.TIMESISUP);

    /// <summary>What playing on grants when the time is up.</summary>
    public int MoreSeconds => _timedLevelData.GetOutOfTimeData(_playOns.GetPlayOnOutOfTimeUsage()).timeInSeconds;

    protected static ScreenManager Screens => UIContainer.Instance!.ScreenManager;

    protected abstract LevelKind Kind { get; }

    /// <summary>The puzzle's own levels are played without any.</summary>
    protected virtual bool HasMusic => Kind == LevelKind.Daily;

    protected abstract string PlayScreenName { get; }

    /// <summary>None before the first attempt.</summary>
    protected PlayScreen? PlayScreen { get; private set; }

    protected GameStateManager Game { get; private set; } = null!;
    protected AttemptBoard Board { get; private set; } = null!;
    protected LevelOpening Opening { get; private set; } = null!;
    protected GameStatsManager Stats { get; private set; } = null!;
    protected ILevelAttemptController Attempts { get; private set; } = null!;
    protected ITimeBaseLevelService TimedLevels { get; private set; } = null!;

    /// <summary>Begun, and neither won nor given up.</summary>
    private bool IsAttemptOpen => LevelState is LevelState.InLevel or LevelState.LevelFailed;

    [Inject]
    public void Inject(
        GameStateManager game, AttemptBoard board, LevelOpening opening, GameStatsManager stats, ILevelAttemptController attempts,
        ITimeBaseLevelService timedLevels, UILoader uiLoader, SuperUndoTutorial superUndoTutorial, IPlayOnUsage playOns,
        ITimeBaseLevelDataController timedLevelData, Lazy<IAreYouSureService> areYouSure)
    {
        (Game, Board, Opening, Stats, Attempts, TimedLevels) = (game, board, opening, stats, attempts, timedLevels);
        (_uiLoader, _superUndoTutorial) = (uiLoader, superUndoTutorial);
        (_playOns, _timedLevelData, _areYouSure) = (playOns, timedLevelData, areYouSure);
    }

    /// <summary>Called once, when the manager stands beside its controller.</summary>
    public void Initialize() => LevelController = Get<LevelController>()!;

    /// <summary>Builds the level. One that can't be built throws before anything is counted or taken.</summary>
    public virtual void LevelInitialize(LevelEntranceDetails details)
    {
        (Game.LastFailReason, LevelState) = (null, LevelState.InLevel);
        EventManager.InvokePreLevelInitializeEvent(details);
        SetLevelProperty(details);
        SetPlayScreen(details);
        OnLevelInitialize(details);
        LevelController.LevelInitialize(details);
        if (HasMusic)
            MusicManager.Instance?.StartGameMusic(isDaily: Kind == LevelKind.Daily);
        else
            MusicManager.Instance?.DropGameMusic();
        // The puzzle's levels have one board.
        EventManager.InvokeOnBoardCreated(boardIndex: 0, boardCount: 1);
        Stats.OnLevelStart(details);
        EventManager.InvokeLevelInitializeEvent(details);
    }

    /// <summary>The player sees the level and may act.</summary>
    public void LevelStart(LevelEntranceDetails details)
    {
        SignalBus.Get<LevelStartSignal>().Invoke();
        // The level's clock begins locked.
        SignalBus.Get<LevelContinueSignal>().Invoke();
        Board.SubscribeLevelSignals(this);
        Attempts.SaveAttemptStartedTime();
        OnLevelStart(details);
        // The program ended with the last shot, or while the player thought about playing on.
        if (Board.IsCleared)
            LevelWin(new(details.gameState));
        else if (Board.FormerLoss is { } reason)
            LevelFail(new(reason));
    }

    /// <summary>Another try at the same level. The attempt before it is closed first, if no cancel has done that.</summary>
    public virtual void LevelRestart(LevelEntranceDetails details)
    {
        if (IsAttemptOpen)
        {
            LevelState = LevelState == LevelState.InLevel ? LevelState.LevelCancelled : LevelState.LevelFailed;
            LevelHistoryData.SetLevelStateOfLastLevelHistory(LevelState.LevelFailed);
            CloseLostAttempt();
            // Before the next attempt begins: what the loss has cost must not help there.
            SignalBus.Get<LevelConcludedSignal>().Invoke();
        }

        OnLevelRestart(details);
        SignalBus.Get<LevelAttemptOverSignal>().Invoke();
    }

    public virtual void LevelFail(LevelLostEventParams lost)
    {
        if (LevelState != LevelState.InLevel)
            return;
        (LevelState, Game.LastFailReason) = (LevelState.LevelFailed, lost.failReason);
        SignalBus.Get<LevelPauseSignal>().Invoke();
        LevelController.LevelFail(lost);
        OnLevelFailed(lost);
        _superUndoTutorial.CheckSuperUndoTutorial(this);
        EventManager.InvokeLevelFailEvent(lost);
        new PreboosterInventoryOnLevelResultCommand(PreboosterLevelResultKind.Lose).Execute();
    }

    /// <summary>Makes room or gives time, and revives the attempt. What it costs was paid before.</summary>
    /// <param name="isPaid">It has cost coins.</param>
    /// <param name="moreSeconds">What it grants when the time is up.</param>
    public void PlayOn(bool isPaid, int moreSeconds)
    {
        if (LevelState != LevelState.LevelFailed)
            return;
        var reason = Game.LastFailReason ?? FailReason.STACKOVERSHOOT;
        if (MoreTimeReason)
            SignalBus.Get<TimeBaseLevelOutOfTimeReviveSignal>().Invoke(moreSeconds);
        else
            Board.MakeRoom();
        LevelRevive(new(reason, !isPaid && _areYouSure.Value.GetAreYouSureAnalyticsDataWrapper()?.PlayOnSource == AreYouSureConst.RewardedPlayOnSource));
    }

    public void LevelRevive(LevelReviveParams revived)
    {
        Stats.OnLevelRevived(revived.FailReason, revived.IsRewarded);
        SignalBus.Get<LevelContinueSignal>().Invoke();
        LevelController.LevelRevive(revived);
        OnReviveLevel(revived.FailReason);
        EventManager.InvokeLevelReviveEvent(revived);
        ReportResult(LevelResultKind.Revive);
    }

    /// <summary>The player leaves the level. The life that it costs was taken before. The board stands until the curtain hides it.</summary>
    public void LevelCancel(LevelCancelParams cancelled)
    {
        if (!IsAttemptOpen)
            return;
        Board.UnsubscribeLevelSignals();
        if (LevelState == LevelState.InLevel)
            Game.LastFailReason = FailReason.QUIT;
        SignalBus.Get<LevelPauseSignal>().Invoke();
        LevelState = LevelState.LevelCancelled;
        LevelHistoryData.SetLevelStateOfLastLevelHistory(LevelState);
        OnLevelCancelled(cancelled);
        EventManager.InvokeLevelCancelledEvent(cancelled);
        new PreboosterInventoryOnLevelResultCommand(PreboosterLevelResultKind.Cancel).Execute();
        SignalBus.Get<LevelAttemptOverSignal>().Invoke();
        CloseLostAttempt();
        SignalBus.Get<LevelConcludedSignal>().Invoke();
    }

    /// <summary>The last bullet may land in the very moment in which the level was lost, and wins it all the same.</summary>
    public void LevelWin(LevelWinParams won)
    {
        if (!IsAttemptOpen)
            return;
        if (LevelState == LevelState.LevelFailed)
        {
            Screens.CloseScreen(PlayOnScreenLifeSystem.Name);
            SignalBus.Get<AreYouSureClosePopupSignal>().Invoke();
        }

        LevelState = LevelState.LevelWon;
        SignalBus.Get<LevelPauseSignal>().Invoke();
        BeforeLevelWon();
        OnLevelWin(won);
        new PreboosterInventoryOnLevelResultCommand(PreboosterLevelResultKind.Win).Execute();
    }

    /// <summary>The player has asked to take a move back. Only the puzzle's own manager has an answer.</summary>
    public virtual void OnUndo()
    {
    }

    /// <summary>Takes the board away, between two levels.</summary>
    public virtual void LevelCompleted()
    {
        LevelController.LevelCompleted();
        Board.TakeAway();
    }

    /// <summary>Ends an attempt whose level could not be built. It counts as no loss.</summary>
    public void Abort()
    {
        Board.UnsubscribeLevelSignals();
        LevelState = LevelState.LevelCancelled;
        if (LevelHistoryData.GetLastLevelHistory().levelState == LevelState.InLevel)
        {
            LevelHistoryData.SetLevelStateOfLastLevelHistory(LevelState);
            UncountAttempt();
        }

        Attempts.SendAttemptGivenUp();
        SignalBus.Get<LevelAttemptClosedSignal>().Invoke();
        SignalBus.Get<LevelAttemptOverSignal>().Invoke();
    }

    protected override void OnDestroy() => LevelCompleted();

    protected virtual void UncountAttempt() { }

    protected abstract void SetLevelProperty(LevelEntranceDetails details);

    /// <summary>Finds the board, enters the attempt in the history and starts the puzzle.</summary>
    protected abstract void OnLevelInitialize(LevelEntranceDetails details);

    /// <summary>
    /// Gives the player what the won level brings, and then celebrates it. All of it reaches the disk at once, so that
    /// closing the window in the middle loses nothing and gives nothing twice.
    /// </summary>
    protected abstract void OnLevelWin(LevelWinParams won);

    protected virtual void OnLevelStart(LevelEntranceDetails details)
    {
        Opening.AddGameSequences(details.gameState);
        SignalBus.Get<EnableUserInputSignal>().Invoke(true);
        LevelAnalyticsService.Instance.SendLevelInitializationFinished(details.gameState);
        EventManager.InvokeLevelStartEvent(details);
    }

    /// <summary>Builds and starts the next attempt, and tells of the restart.</summary>
    protected virtual void OnLevelRestart(LevelEntranceDetails details)
    {
        SignalBus.Get<InitializeSeedSignal>().Invoke();
        Stats.OnLevelRestart();
        LevelInitialize(details);
        LevelStart(details);
        EventManager.InvokeLevelRestartEvent(details);
    }

    protected virtual void BeforeLevelWon()
    {
        Board.Celebrate();
        Screens.BlocksRaycasts(PlayScreenName);
    }

    protected virtual void OnLevelFailed(LevelLostEventParams lost)
    {
        Board.Lose(lost.failReason);
        PlayScreen?.LevelFail(lost);
        SoundManager.Instance?.PlaySoundFx(SoundFxType.Fail, lost.animationDelay);
        if (!TriggerAreYouSurePopupCommand.Create().TryShowPopup(TriggerAreYouSurePopupCommand.ReasonOf(lost.failReason)))
            Screens.OpenScreen(PlayOnScreenLifeSystem.Name, new PlayOnScreenArguments(lost));
    }

    // Daily levels raise the signal too: it lets the shooters move again.
    protected virtual void OnReviveLevel(FailReason failReason)
    {
        LevelState = LevelState.InLevel;
        Board.Revive();
        Screens.CloseScreen(PlayOnScreenLifeSystem.Name);
        PlayScreen?.LevelRevive(failReason);
    }

    protected virtual void OnLevelCancelled(LevelCancelParams cancelled) => LevelController.LevelCancel(cancelled);

    /// <summary>The attempt was given up, for the lobby or for another try.</summary>
    protected virtual void OnAttemptLost()
    {
    }

    /// <summary>Hands the result to the features that count them; they hear the last one when the level is concluded.</summary>
    protected void ReportResult(LevelResultKind result) => new LevelResultCommand(Kind, result).Execute();

    /// <summary>Enters a win in the history, and ends its attempt.</summary>
    protected void CloseWonAttempt(LevelWinParams won)
    {
        LevelHistoryData.SetLevelStateOfLastLevelHistory(LevelState.LevelWon);
        LevelController.LevelWin(won);
        Stats.OnLevelWon();
        LevelHistoryData.OnLevelWin();
        SignalBus.Get<LevelAttemptClosedSignal>().Invoke();
    }

    private void SetPlayScreen(LevelEntranceDetails details) =>
        details.SetPlayScreen(PlayScreen = (PlayScreen)(_uiLoader.Find(PlayScreenName) ?? _uiLoader.LoadScreen(PlayScreenName)));

    private void CloseLostAttempt()
    {
        Stats.OnLevelCancelled(LevelState);
        Attempts.SendAttemptGivenUp();
        OnAttemptLost();
        ReportResult(LevelResultKind.Lose);
        SignalBus.Get<LevelAttemptClosedSignal>().Invoke();
    }
}
