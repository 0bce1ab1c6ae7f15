using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Events.League.Winning;
using Oravine.Game.Play.GameLoop.GoldenTile;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Attempts;
using Oravine.Game.Play.Levels.Balancing;
using Oravine.Game.Play.Levels.ContentBlocks;
using Oravine.Game.Play.Levels.Progression;
using Oravine.Game.Play.Levels.Recovery;

namespace Oravine.Game.Play.GameLoop;

/// <summary>What the managers of the levels that follow one another have in common: boards, attempt numbers, streaks and pay.</summary>
public abstract class NormalSequenceLevelManager : LevelManager
{
    private LevelProgressService _progression = null!;
    private LevelBoards _boards = null!;
    private ILevelWinStreakService _winStreak = null!;
    private IGeneralLevelWinStreakService _generalWinStreak = null!;
    private IRewardMultiplierService _multiplier = null!;
    private GoldenTileQuestController _goldenTiles = null!;
    private IContentBlockService _contentBlocks = null!;
    private Container _container = null!;

    protected override LevelKind Kind => LevelKind.Normal;

    protected IOnLevelWinComponent OnLevelWinComponent { get; private set; } = null!;
    protected ILevelAttemptNumberService AttemptNumbers { get; private set; } = null!;
    protected ILevelRecoveryModeStateProvider Recovery { get; private set; } = null!;
    protected LevelWinRewards Rewards { get; private set; } = null!;

    [Inject]
    public void InjectSequence(
        LevelProgressService progression, LevelBoards boards, ILevelAttemptNumberService attemptNumbers, ILevelRecoveryModeStateProvider recovery,
        ILevelWinStreakService winStreak, IGeneralLevelWinStreakService generalWinStreak, IRewardMultiplierService multiplier,
        GoldenTileQuestController goldenTiles, IContentBlockService contentBlocks, LevelWinRewards rewards, Container container)
    {
        (_progression, _boards, AttemptNumbers, Recovery) = (progression, boards, attemptNumbers, recovery);
        (_winStreak, _generalWinStreak, _multiplier, _goldenTiles) = (winStreak, generalWinStreak, multiplier, goldenTiles);
        (Rewards, _contentBlocks, _container) = (rewards, contentBlocks, container);
    }

    public override void LevelCompleted()
    {
        _multiplier.EndLevel();
        base.LevelCompleted();
    }

    protected override void SetLevelProperty(LevelEntranceDetails details)
    {
        // New levels may have come since the last round, and the next win is one of them.
        if (!_contentBlocks.IsEndOfContent)
            _contentBlocks.TryQuitEGT();
        OnLevelWinComponent = PlayerData.QiroMasterJoined() ? _container.Create<QiroMasterOnLevelWinComponent>() : _container.Create<DefaultOnLevelWinComponent>();
        details.levelProperty = _progression.GetCurrentLevelProperty();
        _container.Create<AdjustLevelCommand>(details.levelProperty).Execute();
    }

    protected override void OnLevelInitialize(LevelEntranceDetails details)
    {
        SignalBus.Get<LevelPreAttemptSignal>().Invoke();
        if (Recovery.TryLoadGameStateData<bool>(MultiplierService.Domain, out var isMultiplied))
            _multiplier.ContinueLevel(isMultiplied);
        else
            _multiplier.StartLevel();
        RefreshBalancingReport();
        var layout = _boards.GetCurrent(details.gameState);
        // A restored attempt was entered and counted before the program ended.
        if (!Recovery.IsSnapshotLoaded)
            CountAttempt(details);

        _winStreak.InitialProgress = _winStreak.GetCurrentStep();
        _generalWinStreak.InitialProgress = _generalWinStreak.GetGeneralLevelWinStreak();
        Board.Start(layout, details, Recovery.IsSnapshotLoaded ? Recovery.BoardJournal : null);
        if (Recovery.IsSnapshotLoaded && !Board.IsContinued)
            SignalBus.Get<LevelRecoveryBoardLostSignal>().Invoke();
        TimedLevels.PrepareLevel(_boards.GetCurrentTime());
        Attempts.StartAttempt();
    }

    protected virtual void CountAttempt(LevelEntranceDetails details)
    {
        LevelHistoryData.AddToLevelHistory(details);
        PlayerData.LevelStartCount++;
        AttemptNumbers.IncreaseLevelAttemptNumber();
    }

    // At the next start it would look like one that was left, which costs the streaks.
    protected override void UncountAttempt() => AttemptNumbers.SetLevelAttemptNumber(AttemptNumbers.GetLevelAttemptNumber() - 1);

    protected override void OnAttemptLost()
    {
        _goldenTiles.ClearCollectedGoldenTiles();
        _generalWinStreak.ResetProgress();
        new LevelWinStreakProgressUpdateCommand(_winStreak, LevelWinStreakStates.LevelLose).Execute();
        RefreshBalancingReport();
    }

    protected void ExtendWinStreaks()
    {
        _generalWinStreak.IncrementStep();
        new LevelWinStreakProgressUpdateCommand(_winStreak, LevelWinStreakStates.LevelWin).Execute();
    }

    /// <summary>From here on the player stands before the next level.</summary>
    protected void MoveOn()
    {
        AttemptNumbers.ResetLevelAttemptNumber();
        OnLevelWinComponent.IncreaseProgress();
    }

    /// <summary>Ends what lasted for the won level, and opens what the new progress unlocks.</summary>
    protected void FinishWin(LevelWinParams won)
    {
        _winStreak.ValidateActiveStatusOnProgressUpdated();
        _multiplier.EndLevel();
        CloseWonAttempt(won);
        RefreshBalancingReport();
    }

    protected void RefreshBalancingReport() => _container.Create<UpdateDlbAnalyticsDataCommand>().Execute();
}
