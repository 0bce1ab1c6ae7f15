/*
 * Carries a tap on a tile through to the next board. OnTileClicked checks the tap, Open draws the
 * prize, takes the bombs, saves and signals, and a grand prize goes on to EndBoard, which adds a
 * point to the progression. The progression's signal then brings OnStageCompleted, which swaps in
 * a fresh state. The order matters, because the steps share _state and the pending flag for the
 * last bomb.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.MiniGames.Cave;

// From a tap to the next board.
public sealed partial class CaveGameStrategy
{
    private CaveStageConfig? CurrentStage => StageAt(parts.ProgressionController.StageIndex);

    private void OnTileClicked(CaveTileClickedPayload tile)
    {
        if (_state.RevealedTiles.Exists(revealed => (revealed.X, revealed.Y) == (tile.X, tile.Y)))
            return;
        if (offlineService.IsOffline)
        {
            SignalBus.Get<ShowOfflineFloatingMessageSignal>().Invoke(FloatingMessageType.General);
            SignalBus.Get<CaveOfflineMessageImpressionSignal>().Invoke(EventId, new(CaveConst.OfflineSourceTileTap));
            return;
        }

        if (Currency.CurrencyAmount >= _config.BaseMoveCost)
        {
            Open(tile);
        }
        else if (!revealStateController.IsRevealAnimationPlaying)
        {
            // A tap without enough bombs is dropped while a tile is still opening, so the offer
            // does not cover the reveal.
            SignalBus.Get<OutOfCaveCurrencyTriggerSignal>().Invoke();
            SignalBus.Get<OutOfCaveCurrencyAnalyticSignal>().Invoke(EventId);
        }
    }

    private void Open(CaveTileClickedPayload tile)
    {
        var (side, stageIndex) = (CurrentStage?.BoardDimensions ?? 0, CurrentStage?.StageIndex ?? 0);
        // Counted before this tile is added: with side 3, 8 open tiles equal 9 - 1, so this one is
        // the last and gets the grand prize. Without a board the side is 0, the comparison is with
        // -1, and nothing is drawn.
        var isLastTile = _state.RevealedTiles.Count == side * side - 1;
        var (poolIndex, drawn) = isLastTile ? selectionController.SelectGrandPrize() : side > 0 ? selectionController.Select() : (0, null);
        // Leaves before a bomb is spent or a tile is stored.
        if (drawn is not { } entry)
            return;

        _state.RevealedTiles.Add(new(tile.X, tile.Y, poolIndex));
        // Counts row by row: x 2, y 1 on a side of 5 gives 7. AddMiniGameAnalytics names it as the
        // source of spending and earning, so it is set before both.
        _lastRevealedTileIndex = tile.X + tile.Y * side;
        var before = Currency.CurrencyAmount;
        Currency.UseCurrency(_config.BaseMoveCost);
        // Only a step from at least 1 to below 1 counts. A free move at a balance of 0 does not
        // ask for the offer.
        _isLastCurrencyUsePending = before >= 1 && Currency.CurrencyAmount < 1;
        _state.TotalBombsUsed++;
        PersistState();
        KeepReward(entry, CaveConst.BuildTileRewardId(EventId, stageIndex, tile.X, tile.Y));
        SignalBus.Get<CaveTileRevealedSignal>().Invoke(
            EventId, new(tile.X, tile.Y, entry, _lastRevealedTileIndex, side * side - _state.RevealedTiles.Count, isLastTile, side, stageIndex));
        // Comes last, since the end of the board can replace _state, and the lines above still
        // count the old board's tiles.
        if (entry.PrizeType == CaveConst.GrandPrize)
            EndBoard();
    }

    // What the pop-up shows when it closes. The bombs among it went straight to the counter.
    private void KeepReward(CaveRewardEntry entry, string id)
    {
        if (entry.PrizeType == CaveConst.Trap || entry.RewardData == null)
            return;
        var rewards = entry.RewardData.Rewards.FindAll(reward => !CaveConst.IsCaveCurrencyReward(reward, Currency.DynamicCurrencyName));
        if (rewards.Count > 0)
            _tileRewards[id] = new(new GenericRewardsData(rewards));
    }

    private void EndBoard()
    {
        // The board is over, so a grand prize opened with the last bomb brings no offer for more.
        _isLastCurrencyUsePending = false;
        _state.GrandPrizeFound = true;
        PersistState();
        SignalBus.Get<CaveGrandPrizeFoundSignal>().Invoke(EventId);
        parts.ProgressionController.AddPoints(1);
    }

    private void OnStageCompleted(MiniGameStageCompletedPayload completed)
    {
        // The payload carries the stage that follows, so the finished one is one less. Side and
        // count are read before the state is replaced.
        var (side, revealed) = (StageAt(completed.StageIndex - 1)?.BoardDimensions ?? 0, _state.RevealedTiles.Count);
        // Starts with no open tiles and no grand prize. Whatever has to outlast a board must be
        // copied here, as the seen mark and the bomb total are.
        _state = new() { TileSeed = DrawSeed(), HasSeenPopup = _state.HasSeenPopup, TotalBombsUsed = _state.TotalBombsUsed };
        selectionController.Initialize(PoolOf(completed.StageIndex), []);
        PersistState();
        // The view data handed out earlier still holds the old state's list and would miss tiles
        // opened on the new board.
        if (_lastViewData is { } shown)
            (shown.TileSeed, shown.RevealedTiles) = (_state.TileSeed, _state.RevealedTiles);

        SignalBus.Get<CaveStageCompletedSignal>().Invoke(EventId, new(completed.StageIndex - 1, side, revealed, completed.HasCompletedAllStages));
        if (completed.HasCompletedAllStages)
            SignalBus.Get<CaveCompletedSignal>().Invoke(EventId, new(Stages.Count(stage => stage.BoardDimensions > 0), _state.TotalBombsUsed));
    }

    // An offer for more comes when the last tile has opened, and not in the middle of it.
    private void OnAllRevealsCompleted()
    {
        if (!_isLastCurrencyUsePending)
            return;
        _isLastCurrencyUsePending = false;
        // Asked again, because the opened tile may itself have paid out bombs.
        if (Currency.CurrencyAmount < 1)
            SignalBus.Get<LastCaveCurrencyUsedTriggerSignal>().Invoke();
    }

    private void OnScreenOpened()
    {
        if (_state.HasSeenPopup)
            return;
        _state.HasSeenPopup = true;
        PersistState();
    }
}
