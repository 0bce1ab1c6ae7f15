using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Play.Boosters.Buttons;
using Oravine.Game.Play.Boosters.Inventory;
using Oravine.Game.Play.Boosters.Logic;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Recovery;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Play.Boosters;

/// <summary>
/// Turns a tap on a booster's button into its use, and counts the boosters and play-ons of the running attempt. The names
/// are older than the boosters: super undo is the Merger, shuffle the Claw, undo the Propeller and magnet the extra slot.
/// </summary>
public sealed partial class BoosterManager(
    BoosterLogicServices services, IVedevIvuveUILockService inputLock, ILevelRecoveryModeStateProvider recovery, RewardedBoostersModule videos,
    BoosterRevives revives) : LevelEventDependent<BoosterManager>, IPlayOnUsage, IGameStatsSource, IDisposable
{
    private readonly Subscriptions _attempt = new();
    private UndoLogicController _undo = new(services);
    private SuperUndoLogicController _superUndo = new(services);
    private ShuffleLogicController _shuffle = new(services);
    private MagnetLogicController _magnet = new(services);

    public RewardedBoostersModule rewardedBoostersModule => videos;

    public override void AssignEvents()
    {
        base.AssignEvents();
        Subscriptions
            .On<LevelEntranceDetails>(add => EventManager.PreLevelInitializeEvent += add, remove => EventManager.PreLevelInitializeEvent -= remove, _ => Initialize())
            .On(SignalBus.Get<VedevIvuveLevelStartedSignal>(), OnLevelStarted)
            .On<LevelRecoveryBoardLostSignal>(() => _superUndo.LoseBoard());
    }

    /// <summary>Begins the counts of an attempt: anew, or where the end of the program left them.</summary>
    public void Initialize()
    {
        CleanupLevel();
        (_undo, _superUndo, _shuffle, _magnet) = (new(services), new(services), new(services), new(services));
        TryRecoverBoosterData();
        videos.Initialize();

        // The inventory is charged before the buttons are drawn anew.
        var success = SignalBus.Get<VedevIvuveBoosterUsedSuccessfullySignal>();
        _attempt.On(success, _shuffle.OnBoosterUsedSuccessfully).On(success, _undo.OnBoosterUsedSuccessfully).On(success, _superUndo.OnBoosterUsedSuccessfully)
            .On(success, _ => UpdateButtons());
    }

    public override void LevelCancel(LevelCancelParams cancelled) => CleanupLevel();

    public override void LevelWin(LevelWinParams won) => CleanupLevel();

    public override void LevelCompleted() => CleanupLevel();

    public void Dispose() => CleanupLevel();

    /// <summary>It has done all that it can do in this level.</summary>
    public bool IsUsedUp(BoosterType type) => services.Boosters.IsUsedUp(type);

    /// <summary>True when the booster did its work at once.</summary>
    public bool TryClickBoosterButton(BoosterType type)
    {
        if (ShouldDisplayBoostersPurchasePopup(type))
        {
            TriggerInLevelBoosterPurchasePopupBasedOnBoosterType(type);
            return false;
        }

        return !inputLock.IsLocked && type switch
        {
            BoosterType.Merger => OnSuperUndoButtonDown(),
            BoosterType.Claw => OnShuffleButtonDown(),
            BoosterType.Propeller => OnUndoButtonDown(),
            BoosterType.AddSlot => OnMagnetButtonDown(),
            _ => false,
        };
    }

    public bool ShouldDisplayBoostersPurchasePopup(BoosterType type) =>
        services.Inventory.GetBoosterHandler(type).CanPurchaseBooster() && services.Inventory.IsBoostersPermanentPromotionActive();

    public void TriggerInLevelBoosterPurchasePopupBasedOnBoosterType(BoosterType type)
    {
        (SignalBus.Get(BoosterSignalMapper.ToSignal(type)) as Signal)?.Invoke();
        SignalBus.Get<BoosterClickToPurchaseSignal>().Invoke(type);
    }

    public bool OnSuperUndoButtonDown() => !SuperUndoAnyMoves() && _superUndo.OnSuperUndoButtonDown();

    public bool OnShuffleButtonDown() => !SuperUndoAnyMoves() && _shuffle.OnShuffleButtonDown();

    /// <summary>In a level that stands lost it takes the fatal move back.</summary>
    public bool OnUndoButtonDown() => revives.IsLost ? OnPlayOnUndoButtonDown() : _undo.OnUndoButtonDown();

    public void UseUndo() => OnUndoButtonDown();

    public bool OnMagnetButtonDown() => !SuperUndoAnyMoves() && _magnet.OnMagnetButtonDown();

    public bool SuperUndoAnyMoves() => _superUndo.AnyMoves();

    public void SuperUndoUsed() => _superUndo.SuperUndoUsed();

    public BoosterManagerStats GetAllBoostersStats() => new(_undo.Stat, _superUndo.Stat, _shuffle.Stat);

    public void AddBoosterUsageStats(Dictionary<string, object?> dictionary)
    {
        _undo.AddStat(dictionary);
        _superUndo.AddStat(dictionary);
        _shuffle.AddStat(dictionary);
    }

    public BoosterManagerLevelRecoveryHandlerData GetLevelRecoveryData() => new(
        _magnet.MagnetUseCount, _magnet.MagnetSpentAmount, GetPlayOnOutOfTimeUsage(), GetPlayOnBombUsage(), _superUndo.UseCount, _undo.UseCount, _shuffle.UseCount,
        _superUndo.PlayOnsOfLostBoards.OutOfTime, _superUndo.PlayOnsOfLostBoards.Bomb);

    void IGameStatsSource.AddStat(GameStatsGroup group, Dictionary<string, object?> dictionary)
    {
        if (group == GameStatsGroup.BoosterUsage)
            AddBoosterUsageStats(dictionary);
    }

    private static void UpdateButtons() => SignalBus.Get<UpdateBoosterButtonUISignal>().Invoke();

    private void CleanupLevel() => _attempt.Clear();

    private void TryRecoverBoosterData()
    {
        if (!recovery.TryLoadGameStateData<BoosterManagerLevelRecoveryHandlerData>(BoosterManagerLevelRecoveryHandler.Domain, out var saved))
            return;
        _magnet.Recover(saved.MagnetSpentAmount, saved.MagnetUseCount);
        _superUndo.Recover(saved.PlayOnOutOfTimeCount, saved.PlayOnBombCount, saved.SuperUndoMoveCount, (saved.LostPlayOnOutOfTimeCount, saved.LostPlayOnBombCount));
        _undo.Recover(saved.UndoUseCount);
        _shuffle.Recover(saved.ShuffleUseCount);
    }

    private void OnLevelStarted(VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        var inventory = services.Inventory;
        inventory.ResetTimeLimitedUsageCounts();
        inventory.GiveBoosterInitialInventoryIfPlayerEligible();

        // Free time that was not announced yet can be used all the same.
        foreach (var handler in inventory.FindTimeToShow())
            inventory.OnNewLevelStart(handler.Type, willPlayTutorial: true);
        SignalBus.Get<UpdateBoosterButtonUISignal>().Invoke();
    }
}
