using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store;

namespace Oravine.Game.Play.Boosters;

// The ways of going on with a lost attempt. All end in the one revive, and leave a level alone that is not lost.
public sealed partial class BoosterManager
{
    public int GetPlayOnTotalUsage() => GetPlayOnOutOfTimeUsage() + GetPlayOnBombUsage();

    public int GetPlayOnOutOfTimeUsage() => _superUndo.PlayOnOutOfTimeUsage;

    public int GetPlayOnBombUsage() => _superUndo.PlayOnBombUsage;

    public int GetSuperUndoUsage() => _superUndo.UseCount;

    // Prices count the play-ons of this board only.
    int IPlayOnUsage.GetPlayOnTotalUsage() => GetPlayOnTotalUsage() - _superUndo.PlayOnsOfLostBoards.OutOfTime - _superUndo.PlayOnsOfLostBoards.Bomb;

    int IPlayOnUsage.GetPlayOnOutOfTimeUsage() => GetPlayOnOutOfTimeUsage() - _superUndo.PlayOnsOfLostBoards.OutOfTime;

    int IPlayOnUsage.GetPlayOnBombUsage() => GetPlayOnBombUsage() - _superUndo.PlayOnsOfLostBoards.Bomb;

    public bool ShouldDecreaseOneRevive() => videos.ShouldDecreaseOneRevive();

    /// <summary>Takes the price of the next play-on. False when there is nothing to pay for, or too few coins and the store was opened.</summary>
    public bool IsCoinEnoughToUsePlayOn() =>
        revives.TryPay(revives.ContinuePrice, InventorySpendReason.PlayOn, OpenStoreReason.Merger, services.Prices.GetPlayOnAnalyticEnrichmentData());

    /// <summary>Counts a play-on, which makes the next one dearer, and revives the level.</summary>
    /// <param name="isRewarded">A video has paid for it.</param>
    public void OnPlayOnButtonDown(bool outOfTime, bool isRewarded = false)
    {
        if (!revives.IsLost)
            return;
        var seconds = revives.MoreSeconds;
        _superUndo.IncreasePlaOnUsage(outOfTime);
        revives.Revive(isPaid: !isRewarded, seconds);
    }

    /// <param name="seconds">The time that is granted, if not that of the next step of the table.</param>
    public void MoreTimeLevelRevive(bool isRewarded = false, int? seconds = null)
    {
        var outOfTime = revives.IsOutOfTime;
        if (revives.Revive(isPaid: !isRewarded, seconds))
            _superUndo.IncreasePlaOnUsage(outOfTime);
    }

    /// <summary>A play-on whose price the caller has taken.</summary>
    public void UseRevive() => OnPlayOnButtonDown(revives.IsOutOfTime);

    /// <summary>Revives for free, and leaves the next play-on's price as it is.</summary>
    public void SuperUndoLevelRevive() => revives.Revive(isPaid: false);

    /// <summary>Takes the fatal move back for a Propeller, or for its price. False when the player has neither, and the store was opened.</summary>
    public bool OnPlayOnUndoButtonDown() => revives.IsLost && _undo.TryPayForPlayOn() && revives.Revive(isPaid: true);

    public bool CanUndoBeUsedForFree() => _undo.FreeUndoAvailable();

    public void TryUseFreeUndo()
    {
        if (SuperUndoAnyMoves())
            return;
        _undo.UseFreeUndo();
        SuperUndoLevelRevive();
    }

    /// <summary>The season pass's gift: a play-on, and a Merger where the board can use one.</summary>
    public void TryUseSuperUndoAfterQiroPassPurchase(bool outOfTime)
    {
        var seconds = revives.MoreSeconds;
        _superUndo.TryFreeUseSuperUndo(outOfTime);
        revives.Revive(isPaid: false, seconds);
    }
}
