using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Play.GameLoop.GoldenTile;
using Oravine.Game.Play.LevelScreen;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.SceneHelpers;

namespace Oravine.Game.Play.GameLoop;

/// <summary>
/// Stands beside every level manager and keeps what belongs to the attempt and not to the puzzle: a day's countdown,
/// the music, the coins that were spent, and the board that is shown.
/// </summary>
public sealed class LevelController(
    GoldenTileQuestController goldenTiles,
    DefaultGoldenTileInitializerStrategy goldenTileInitializer,
    IDailyPuzzleAnalytics dailyPuzzle,
    LevelOpening opening) : Component, ILevelStateResponse
{
    private const float WinCheckSeconds = 1;

    private LevelCountdown? _countdown;
    private Tween? _winCheckDelayTween;
    private int _spentCoinAmount;

    public event Action? MovedToBoard;

    public event Action? LevelWon;

    public event Action? LevelFailed;

    /// <summary>Only for a level of dealt tiles; the puzzle keeps its board itself.</summary>
    public Level? Level { get; set; }

    /// <summary>Something in the world that keeps its place beside a part of the interface.</summary>
    public UIPositionDependentGameObject? AnchoredObject { get; set; }

    public int CurrentBoardNumber { get; private set; }

    public LevelEntranceDetails? CurrentLevelEntranceDetails { get; private set; }

    public LevelProperty? CurrentLevelProperty => CurrentLevelEntranceDetails?.levelProperty;

    public bool HasCountdown => _countdown != null;

    public static PlayScreen? GetActivePlayScreen(LevelEntranceDetails? details) => details?.playScreen;

    public int GetTotalSpentCoinAmount() => _spentCoinAmount;

    public int GetCollectedGoldenTileCount() => goldenTiles.CollectedGoldenTileCount;

    public Board? GetCurrentBoard() => Level?.Boards.ElementAtOrDefault(CurrentBoardNumber);

    // A dealt board has no tiles of its own any more, and so nothing to count or to use a booster on.
    public int GetUnCollectedTileCount() => 0;

    public int GetTileCountInBoard() => 0;

    public bool CanUseBoosters(BoosterType booster) => false;

    public void LevelInitialize(LevelEntranceDetails details)
    {
        (_spentCoinAmount, CurrentBoardNumber, CurrentLevelEntranceDetails) = (0, 0, details);
        DestroyLevel();
        EndCountdown();
        KillWinCheckDelayTween();
        // The daily puzzle in which something is to be found keeps its own time.
        if (details.levelProperty is { isDailyQuiz: true, duration: > 0 and var seconds } && QuestData.IsTimer() && !dailyPuzzle.IsFindingQuilloAlgo)
            _countdown = LevelCountdown.Begin(seconds, Owner, dailyPuzzle.SetTimeValues);
        dailyPuzzle.SetTimeValues(HasCountdown ? details.levelProperty!.duration : 0, timeLeft: 0);
        AnchoredObject?.MoveToDesiredPos();
        goldenTiles.IsGoldenTileQuestActive = goldenTileInitializer.ShouldUseGoldenTiles();
    }

    /// <summary>For a level without a manager, which else queues the opening itself.</summary>
    public void LevelStart(LevelEntranceDetails details)
    {
        KillWinCheckDelayTween();
        SetToBoard(0);
        opening.AddGameSequences(details.gameState);
    }

    public void LevelRestart(LevelEntranceDetails details)
    {
    }

    public void LevelFail(LevelLostEventParams lost)
    {
        KillWinCheckDelayTween();
        _countdown?.Timer.LevelFail(lost);
        MusicManager.Instance?.PauseGameMusic();
        LevelFailed?.Invoke();
    }

    public void LevelCancel(LevelCancelParams cancelled)
    {
        KillWinCheckDelayTween();
        _countdown?.Timer.LevelCancel(cancelled);
        DestroyLevel();
    }

    public void LevelRevive(LevelReviveParams revived)
    {
        KillWinCheckDelayTween();
        _countdown?.Timer.LevelRevive(revived);
        MusicManager.Instance?.ContinueGameMusic();
    }

    public void OnBeforeLevelWon() => _countdown?.Timer.BeforeLevelWon();

    public void LevelWin(LevelWinParams won)
    {
        KillWinCheckDelayTween();
        _countdown?.Timer.LevelWin(won);
        LevelWon?.Invoke();
    }

    public void LevelCompleted()
    {
        KillWinCheckDelayTween();
        EndCountdown();
    }

    public void SetToBoard(int boardNumber)
    {
        CurrentBoardNumber = boardNumber;
        EventManager.InvokeOnBoardChangedEvent(boardNumber);
    }

    public void MoveToBoard(int boardNumber)
    {
        SetToBoard(boardNumber);
        MovedToBoard?.Invoke();
    }

    public void OnMoveToBoardComplete() => SignalBus.Get<SplitChangeAnimationCompletedSignal>().Invoke();

    /// <summary>For a day that is won by lasting until its time is up.</summary>
    public void CheckDidWinDaily(FailReason failReason)
    {
        if (failReason != FailReason.TIMESISUP)
            return;
        KillWinCheckDelayTween();
        _winCheckDelayTween = Tween.Call(WinCheckSeconds, () => Get<LevelManager>()?.LevelWin(new(GameState.DAILYQUEST))).Unscaled().LinkTo(this).For(this);
    }

    public void KillWinCheckDelayTween()
    {
        _winCheckDelayTween?.Kill();
        _winCheckDelayTween = null;
    }

    protected override void OnCreate() => Subscriptions.Of(this)
        .On(SignalBus.Get<SpentCoinSignal>(), coins => _spentCoinAmount += coins)
        .On<CameraSettingsChangedSignal>(() => AnchoredObject?.MoveToDesiredPosForce());

    private void DestroyLevel()
    {
        if (Level == null)
            return;
        Level = null;
        SignalBus.Get<LevelDestroySignal>().Invoke();
    }

    private void EndCountdown()
    {
        if (_countdown.Exists())
            _countdown.End();
        _countdown = null;
    }
}
