using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.Inventory;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Puzzle.Rules.Replays;

namespace Oravine.Game.Play.Levels.Recovery;

public sealed class AttemptExpensesModel : DataModel
{
    public int Coins;
    public Dictionary<BoosterType, int> Boosters = [];

    /// <summary>Taken along into the level.</summary>
    public Dictionary<PreBoosterKind, int> Helpers = [];

    /// <summary>How many deeds the board had seen when the last payment had done its work there.</summary>
    public int Deeds;
}

/// <summary>Something was paid for the running attempt. What it does to the board follows in the same frame.</summary>
public sealed class AttemptPaidSignal : Signal;

/// <summary>
/// What the player has paid for the running attempt. It is saved in one piece with the coins and the boosters, so that no
/// end of the program leaves one without the other.
/// </summary>
public sealed class AttemptExpensesData : BaseData<AttemptExpensesModel, AttemptExpensesData>
{
    public static int Coins => Model.Coins;

    public static IReadOnlyDictionary<BoosterType, int> Boosters => Model.Boosters;

    public static IReadOnlyDictionary<PreBoosterKind, int> Helpers => Model.Helpers;

    /// <summary>A journal with fewer deeds than this lacks something that was paid for.</summary>
    public static int Deeds
    {
        get => Model.Deeds;
        set => Set(ref Model.Deeds, value);
    }

    /// <summary>Nothing was spent on the board itself.</summary>
    public static bool IsBoardFree => Model is { Coins: 0, Boosters.Count: 0 };

    public static void AddCoins(int amount)
    {
        Set(ref Model.Coins, Coins + amount);
        SignalBus.Get<AttemptPaidSignal>().Invoke();
    }

    public static void AddBooster(BoosterType type, int count = 1)
    {
        if (count <= 0)
            return;
        Model.Boosters[type] = Model.Boosters.GetValueOrDefault(type) + count;
        SaveData();
        SignalBus.Get<AttemptPaidSignal>().Invoke();
    }

    public static void AddHelper(PreBoosterKind kind)
    {
        Model.Helpers[kind] = Model.Helpers.GetValueOrDefault(kind) + 1;
        SaveData();
    }

    /// <summary>The board is gone, and the helpers come along to the next one.</summary>
    public static void ClearBoard()
    {
        if (IsBoardFree && Deeds == 0)
            return;
        (Model.Coins, Model.Deeds) = (0, 0);
        Model.Boosters.Clear();
        SaveData();
    }

    public static void Clear()
    {
        ClearBoard();
        if (Helpers.Count == 0)
            return;
        Model.Helpers.Clear();
        SaveData();
    }
}

/// <summary>
/// Gives back what an attempt has cost whose board the end of the program took away for good, whether another board takes
/// its place or the attempt is over.
/// </summary>
public sealed class AttemptExpenses(
    IBoosterInventoryService inventory, IPreboosterInventoryService helpers, ILevelRecoveryModeStateProvider recovery, IPriceService prices, BoardDoor door) : IListener
{
    private bool _isNews;

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<BoosterSpentSignal>(), spent => AttemptExpensesData.AddBooster(spent.Handler.Type))
        .On<AttemptPaidSignal>(() => CountDeeds().Forget(LevelRecoveryLog.Tag))
        .On<LevelPreAttemptSignal>(OnAttemptBegins)
        .On<LevelConcludedSignal>(AttemptExpensesData.Clear)
        .On<StateFromElsewhereSignal>(OnStateFromElsewhere)
        .On<LevelRecoveryBoardLostSignal>(OnBoardLost)
        .On<LevelRecoveryFailedSignal>(GiveBack)
        .On<LevelStartSignal>(() => TellPlayer().Forget(LevelRecoveryLog.Tag));

    /// <summary>The attempt is over without the player's doing.</summary>
    public void GiveBack()
    {
        GiveBackBoard();
        foreach (var (kind, count) in AttemptExpensesData.Helpers)
            helpers.GetPreboosterInventoryHandler(kind)?.AddAmount(count);
        AttemptExpensesData.Clear();
    }

    private static void OnStateFromElsewhere()
    {
        // That state has never paid for it.
        AttemptExpensesData.Clear();

        // An attempt at a level that was won there ends without a price.
        if (LevelOptionsData.AttemptNumber == 0 && LevelHistoryData.GetLastLevelHistory() is { levelState: LevelState.InLevel, gameState: GameState.NORMALSEQUENCE })
            LevelHistoryData.SetLevelStateOfLastLevelHistory(LevelState.LevelCancelled);
    }

    private void GiveBackBoard()
    {
        if (!AttemptExpensesData.IsBoardFree)
            PlayerData.AddToCoin(AttemptExpensesData.Coins);
        foreach (var (type, count) in AttemptExpensesData.Boosters)
            inventory.GetBoosterHandler(type).Add(count);
        AttemptExpensesData.ClearBoard();
    }

    private async Task CountDeeds()
    {
        await Wait.FrameClosing();
        if (!AttemptExpensesData.IsBoardFree)
            AttemptExpensesData.Deeds = door.Journal.CountDeeds();
    }

    private void OnAttemptBegins()
    {
        if (!recovery.IsSnapshotLoaded)
            AttemptExpensesData.Clear();
    }

    private void OnBoardLost()
    {
        // A snapshot from before this record was kept knows the uses, not what was paid for them.
        if (AttemptExpensesData.IsBoardFree && !recovery.TryLoadGameStateData<string>(BoardJournalKeeper.Domain, out _)
            && recovery.TryLoadGameStateData<BoosterManagerLevelRecoveryHandlerData>(BoosterManagerLevelRecoveryHandler.Domain, out var used))
            Estimate(used);
        _isNews = !AttemptExpensesData.IsBoardFree;
        GiveBackBoard();
    }

    private void Estimate(BoosterManagerLevelRecoveryHandlerData used)
    {
        var price = prices.GetDefaultContinuePrice();
        AttemptExpensesData.AddCoins(used.MagnetSpentAmount
            + Enumerable.Range(0, used.PlayOnOutOfTimeCount).Sum(count => prices.GetMoreTimeContinuePrice(count, price))
            + Enumerable.Range(0, used.PlayOnBombCount).Sum(count => prices.GetContinuePrice(count, price)));
        AttemptExpensesData.AddBooster(BoosterType.Merger, used.SuperUndoMoveCount);
        AttemptExpensesData.AddBooster(BoosterType.Claw, used.ShuffleUseCount);
        AttemptExpensesData.AddBooster(BoosterType.Propeller, used.UndoUseCount);
        AttemptExpensesData.AddBooster(BoosterType.AddSlot, used.MagnetSpentAmount > 0 ? 0 : used.MagnetUseCount);
    }

    // The level starts behind the curtain, and the notice would be gone before it opens.
    private async Task TellPlayer()
    {
        if (!_isNews || UIContainer.Instance is not { } root)
            return;
        _isNews = false;
        await Wait.Until(() => !root.Curtain.BlocksInput, root.DestroyToken);
        root.WarningNotificationManager.Show(Text.Of("LEVEL_BEGINS_ANEW"));
    }
}
