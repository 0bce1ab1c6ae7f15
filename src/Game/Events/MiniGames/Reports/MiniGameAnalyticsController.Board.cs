using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.MiniGames.Reports;

// What happens on the board of a merge game.
public sealed partial class MiniGameAnalyticsController
{
    private void ListenToBoard(string id)
    {
        _subscriptions
            .On(SignalBus.Get<MiniGameRegularBoardElementCreated>(), id, OnMiniGameRegularBoardElementCreated)
            .On(SignalBus.Get<MiniGameResourceBoardElementCreated>(), id, OnMiniGameResourceBoardElementCreated)
            .On(SignalBus.Get<MiniGameProducerBoardElementCreated>(), id, OnMiniGameProducerBoardElementCreated)
            .On(SignalBus.Get<MiniGameSpawnerBoardElementCreated>(), id, OnMiniGameSpawnerBoardElementCreated)
            .On(SignalBus.Get<MiniGameOutOfCurrency>(), id, OnMiniGameOutOfCurrency)
            .On(SignalBus.Get<MiniGameBoardFull>(), id, OnMiniGameBoardFull)
            .On(SignalBus.Get<MiniGameChainCompleted>(), id, OnMiniGameChainCompleted)
            .On(SignalBus.Get<MiniGameChainElementSelected>(), id, OnMiniGameElementSelected)
            .On(SignalBus.Get<MiniGameChainElementDeleted>(), id, OnMiniGameElementDeleted)
            .On(SignalBus.Get<MergeGameBoardOpenedSignal>(), id, OnMergeGameBoardOpened)
            .On(SignalBus.Get<MergeGameBoardClosedSignal>(), id, OnMergeGameBoardClosed)
            .On(SignalBus.Get<MiniGameResourceClaimed>(), id, OnMiniGameResourcesClaimed)
            .On(SignalBus.Get<MiniGameMilestoneStartedSignal>(), id, milestone => ReportMilestone("OnMiniGameMilestoneStarted", MiniGameConst.SpecialEventMilestoneStarted, milestone))
            .On(SignalBus.Get<MiniGameMilestoneCompleteSignal>(), id, milestone => ReportMilestone("OnMiniGameMilestoneCompleted", MiniGameConst.SpecialEventMilestoneCompleted, milestone))
            .On(SignalBus.Get<MiniGameRewardMapButtonSignal>(), id, board => Report("OnMiniGameRewardMapButton", MiniGameConst.RewardsMapButtonClicked, fields => AddBoard(fields, board)))
            .On(SignalBus.Get<MiniGameSecondaryProducerReadySignal>(), id, () => Report("OnMiniGameSecondaryProducerReady", MiniGameConst.SecondaryProducerReady))
            .On(SignalBus.Get<MiniGameSecondaryProducerFiredSignal>(), id, item => Report("OnMiniGameSecondaryProducerFired", MiniGameConst.SecondaryProducerFired, fields => fields["item"] = item))
            .On(SignalBus.Get<MiniGameLockedAreaRevealedSignal>(), id, area => Report("OnMiniGameLockedAreaRevealed", MiniGameConst.LockedAreaRevealed, fields => fields["index"] = area))
            .On(SignalBus.Get<MiniGameProducerUpgradeSignal>(), id, () => Report("OnMiniGameProducerUpgrade", MiniGameConst.ProducerUpgrade));
    }

    private void OnMiniGameRegularBoardElementCreated(MiniGameEngineAnalyticsPayload? board) =>
        Report(nameof(OnMiniGameRegularBoardElementCreated), MiniGameConst.MiniGameRegularBoardElementCreated, fields =>
        {
            AddBoard(fields, board);
            if (board?.ElementAnalyticsPayload is { } item)
            {
                AddItem(fields, item);
                fields["is_deletable"] = item.IsRemovable;
                AddOrigin(fields, item);
            }

            AddMakers(fields, board);
            fields["energy_spent"] = board?.EnergySpent ?? 0;
            fields["producer_id"] = board?.ProducerId;
            fields["is_main_chain"] = board?.IsPartOfMainChain == true ? 1 : 0;
        });

    private void OnMiniGameResourceBoardElementCreated(MiniGameEngineAnalyticsPayload? board) =>
        Report(nameof(OnMiniGameResourceBoardElementCreated), MiniGameConst.MiniGameResourcesBoardElementCreated, fields =>
        {
            AddBoard(fields, board);
            if (board?.ElementAnalyticsPayload is { } item)
            {
                AddResource(fields, item);
                fields["amount"] = MiniGameUtils.GetRewardsAmount(item.ItemRewards);
                fields["pack_type"] = MiniGameUtils.GetPackType(item.ItemRewards);
            }

            fields["producer_id"] = board?.ProducerId;
        });

    private void OnMiniGameProducerBoardElementCreated(MiniGameEngineAnalyticsPayload? board) =>
        Report(nameof(OnMiniGameProducerBoardElementCreated), MiniGameConst.MiniGameProducerBoardElementCreated, fields =>
        {
            AddBoard(fields, board);
            if (board?.ElementAnalyticsPayload is { } item)
            {
                fields["item_name"] = item.ItemName;
                fields["is_max_level"] = 1;
            }

            AddMakers(fields, board);
            fields["energy_spent"] = board?.EnergySpent ?? 0;
            fields["producer_id"] = board?.ProducerId;
            fields["source"] = board?.Source;
        });

    private void OnMiniGameSpawnerBoardElementCreated(MiniGameEngineAnalyticsPayload? board) =>
        Report(nameof(OnMiniGameSpawnerBoardElementCreated), MiniGameConst.MiniGameSpawnerBoardElementCreated, fields =>
        {
            var item = board?.ElementAnalyticsPayload;
            AddBoard(fields, board);
            AddMakers(fields, board);
            fields["energy_spent"] = board?.EnergySpent ?? 0;
            fields["spawner_id"] = item?.ItemId;
            fields["chain_id"] = item?.ChainId;
            fields["item_name"] = item?.ItemName;
            fields["item_level"] = item?.ItemLevel;
            fields["source_item_chain_name"] = item?.SourceChainName;
            fields["source_item_level"] = item?.SourceItemLevel;
            fields["is_max_level"] = item?.IsMaxLevel;
            fields["is_deletable"] = item?.IsRemovable;
            fields["total_initial_items"] = item?.SpawnerTotalInitialItems;
            fields["items_list"] = item?.SpawnerItemsToCreate;
        });

    private void OnMiniGameOutOfCurrency(MiniGameEngineAnalyticsPayload? board) =>
        Report(nameof(OnMiniGameOutOfCurrency), MiniGameConst.MiniGameOutOfEnergy, fields => AddStandstill(fields, board));

    private void OnMiniGameBoardFull(MiniGameEngineAnalyticsPayload? board) => Report(nameof(OnMiniGameBoardFull), MiniGameConst.MiniGameBoardFull, fields =>
    {
        AddStandstill(fields, board);
        fields["reason"] = board?.Reason;
    });

    private void OnMiniGameChainCompleted(MiniGameEngineAnalyticsPayload? board) => Report(nameof(OnMiniGameChainCompleted), MiniGameConst.ChainCompletedEventName, fields =>
    {
        AddBoard(fields, board);
        AddMakers(fields, board);
        if (board?.ElementAnalyticsPayload is not { } item)
            return;
        AddItem(fields, item);
        fields["producer_id"] = board.ProducerId;
        AddAbilities(fields, item);
        fields["is_main_chain"] = item.IsMainChain;
    });

    private void OnMiniGameElementSelected(MiniGameEngineAnalyticsPayload? board) => Report(nameof(OnMiniGameElementSelected), MiniGameConst.ElementSelected, fields =>
    {
        AddBoard(fields, board);
        if (board?.ElementAnalyticsPayload is not { } item)
            return;
        AddMakers(fields, board);
        fields["energy_spent"] = board.EnergySpent;
        AddItem(fields, item);
        fields["producer_id"] = board.ProducerId;
        AddAbilities(fields, item);
        fields["is_main_chain"] = item.IsMainChain;
        fields["reason"] = board.Reason;
        fields["source"] = board.Source;
    });

    private void OnMiniGameElementDeleted(MiniGameEngineAnalyticsPayload? board) => Report(nameof(OnMiniGameElementDeleted), MiniGameConst.ElementDeleted, fields =>
    {
        AddBoard(fields, board);
        if (board?.ElementAnalyticsPayload is not { } item)
            return;
        AddItem(fields, item);
        fields["producer_id"] = board.ProducerId;
        AddAbilities(fields, item);
        AddOrigin(fields, item);
        fields["is_deletable"] = item.IsRemovable;
        if (item.IsResource)
            fields["amount"] = MiniGameUtils.GetRewardsAmount(item.ItemRewards);
    });

    private void OnMergeGameBoardOpened(MiniGameEngineAnalyticsPayload? board) => Report(nameof(OnMergeGameBoardOpened), MiniGameConst.MergeBoardOpened, fields =>
    {
        AddBoard(fields, board);
        AddMakers(fields, board);
        fields["board_tiles"] = board?.BoardTiles;
        fields["multiplier"] = board?.Multiplier;
    });

    private void OnMergeGameBoardClosed(MiniGameEngineAnalyticsPayload? board) => Report(
        nameof(OnMergeGameBoardClosed), MiniGameConst.MergeBoardClosed,
        fields =>
        {
            AddBoard(fields, board);
            AddMakers(fields, board);
            fields["reward_value"] = board?.CoinsCollectedAmount ?? 0;
            fields["energy_spent"] = board?.EnergySpent ?? 0;
            fields["reason"] = board?.Reason;
            fields["board_tiles"] = board?.BoardTiles;
            AddMiniGameSpecificAnalytics(fields, MiniGameConst.MergeBoardClosed);
        },
        fields => SignalBus.Get<MiniGameMergeBoardClosedSignal>().Invoke(new(board?.Rewards, fields)));

    private void OnMiniGameResourcesClaimed(MiniGameEngineAnalyticsPayload? board)
    {
        if (board?.ElementAnalyticsPayload is not { ItemRewards: { } rewards } item)
            return;
        Report(
            nameof(OnMiniGameResourcesClaimed), MiniGameConst.MergeResourceClaimed,
            fields =>
            {
                AddBoard(fields, board);
                AddResource(fields, item);
                fields["producer_id"] = board.ProducerId;
                AddMiniGameSpecificAnalytics(fields, MiniGameConst.MergeResourceClaimed);
            },
            fields => SignalBus.Get<MiniGameMergeResourceClaimedSignal>().Invoke(new(rewards, fields)));
    }

    private void ReportMilestone(string handlerName, string eventName, MiniGameMilestonePayload milestone) => Report(handlerName, eventName, fields =>
    {
        AddRewards(fields, IsChainOrReveal ? milestone.rewards : null);
        if (!IsChainOrReveal)
            return;
        AddBoard(fields, milestone.miniGameAnalyticsPayload);
        AddRewardItems(fields, milestone.rewards, totals => totals);
    });

    private void AddBoard(Dictionary<string, object?> fields, MiniGameEngineAnalyticsPayload? board)
    {
        if (board == null)
            return;
        fields["liveops_event_name"] = MiniGameUtils.GetAnalyticsEventName(_data);
        fields["board_size"] = board.BoardSize;
        fields["free_tiles"] = board.FreeCells;
        fields["locked_tiles"] = board.LockedCells;
        fields["locked_items_tiles"] = board.LockedElements;
        fields["occupied_tiles"] = board.FreeElements;
        fields["max_length"] = board.NumberOfOrders;
        fields["current_length"] = board.CurrentLength;
        fields["iteration"] = MiniGameUtils.GetIteration(_data.EventId);
    }

    private void AddStandstill(Dictionary<string, object?> fields, MiniGameEngineAnalyticsPayload? board)
    {
        AddBoard(fields, board);
        AddMakers(fields, board);
        fields["energy_spent"] = board?.EnergySpent ?? 0;
        fields["producer_id"] = board?.ProducerId;
        fields["multiplier"] = board?.Multiplier;
    }

    private static void AddMakers(Dictionary<string, object?> fields, MiniGameEngineAnalyticsPayload? board)
    {
        fields["spawners_amount"] = board?.SpawnersAmount;
        fields["producers_amount"] = board?.ProducerAmount;
        fields["reward_items_on_board"] = board?.RewardsOnBoard;
    }

    private static void AddItem(Dictionary<string, object?> fields, MiniGameElementAnalyticsPayload item)
    {
        fields["item_name"] = item.ItemName;
        fields["item_level"] = item.ItemLevel;
        fields["is_max_level"] = item.IsMaxLevel;
        fields["chain_id"] = item.ChainId;
    }

    private static void AddOrigin(Dictionary<string, object?> fields, MiniGameElementAnalyticsPayload item)
    {
        fields["source_item_chain_name"] = item.SourceChainName;
        fields["source_item_level"] = item.SourceItemLevel;
    }

    private static void AddAbilities(Dictionary<string, object?> fields, MiniGameElementAnalyticsPayload item)
    {
        fields["is_claimable"] = item.IsClaimable;
        fields["is_producer"] = item.IsProducer;
        fields["is_spawner"] = item.IsSpawner;
    }

    private static void AddResource(Dictionary<string, object?> fields, MiniGameElementAnalyticsPayload item)
    {
        AddItem(fields, item);
        fields["is_claimable"] = item.IsClaimable;
        AddOrigin(fields, item);
        RewardsUtil.AddRewardsAnalytics(fields, item.ItemRewards, allRewards: true);
    }
}
