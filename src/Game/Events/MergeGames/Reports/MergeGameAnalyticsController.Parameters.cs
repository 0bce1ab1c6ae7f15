/*
 * Fills the dictionary of a mini-game report with what merge games know: milestones, balance,
 * board and prizes. AddMergeGameAnalytics first adds the engine figures through AddCommon, and
 * then picks by event name which groups of keys follow. The groups write into the caller's
 * dictionary in place, so a later write to the same key wins, and the order of calls inside a case
 * matters. Nothing is stored here: the numbers are read from the controllers at the time of the
 * call.
 */
using System.Globalization;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.MergeGames.Data;
using Oravine.Game.Events.MiniGames;
using static Oravine.Game.Events.MergeGames.Reports.MergeBoardReport;

namespace Oravine.Game.Events.MergeGames.Reports;

/// <content>What the merge games add to the reports of all mini-games. A milestone is an order with rewards, counted from 1.</content>
public sealed partial class MergeGameAnalyticsController
{
    private const string CurrentMilestone = "current_milestone";

    /// <summary>
    /// A missing list reads as nothing claimed yet.
    /// </summary>
    private List<string> Claimed => ordersController.ClaimedOrders ?? [];

    /// <summary>
    /// An event name without a case gets the common keys alone.
    /// </summary>
    public void AddMergeGameAnalytics(Dictionary<string, object?> miniGameData, string eventName)
    {
        AddCommon(miniGameData);
        switch (eventName)
        {
            case MiniGameConst.MiniGameRegularBoardElementCreated or MiniGameConst.MiniGameResourcesBoardElementCreated
                or MiniGameConst.MiniGameProducerBoardElementCreated or MiniGameConst.MiniGameSpawnerBoardElementCreated or MiniGameConst.MiniGameOutOfEnergy
                or MiniGameConst.MiniGameBoardFull or MiniGameConst.ChainCompletedEventName or MiniGameConst.ElementSelected or MiniGameConst.ElementDeleted
                or MiniGameConst.MergeBoardOpened or MiniGameConst.MergeBoardClosed or MiniGameConst.TutorialStepClickedEventName:
                AddDefaults(miniGameData);
                break;
            case MiniGameConst.SpecialEventDisplayedEventName or MiniGameConst.ClickedPopupEventName:
                miniGameData["multiplier"] = multiplierProvider.SelectedMultiplier;
                AddPopup(miniGameData);
                AddRewardMilestone(miniGameData);
                break;
            case MiniGameConst.ClosedPopupEventName:
                AddPopup(miniGameData);
                break;
            case MiniGameConst.BadgeInEventName:
                AddDefaults(miniGameData);
                miniGameData["current_length"] = CurrentLength;
                break;
            case MiniGameConst.BadgeClickedEventName:
                AddDefaults(miniGameData);
                miniGameData["collectable_rewards"] = ordersController.UnclaimedOrdersAmount;
                break;
            case MiniGameConst.EndedEventName or MiniGameConst.MergeEventEnded:
                AddDefaults(miniGameData);
                if (eventName == MiniGameConst.MergeEventEnded)
                    AddBoard(miniGameData);
                // AddBoard writes current_length too, but from a blank payload when the engine has
                // no figures; writing it again here gives the orders' value in both cases.
                miniGameData["current_length"] = CurrentLength;
                miniGameData["reason"] = MergeChainLiveOpConst.Reason.EventEnd;
                break;
            case MiniGameConst.SpecialEventMilestoneStarted:
                AddDefaults(miniGameData);
                AddGrandPrize(miniGameData);
                if (ordersController.Orders.Count > 0)
                    miniGameData["items_list"] = Json.Write(ordersController.OrdersWithRewards.Index().ToDictionary(entry => entry.Index + 1, entry => Calculate(entry.Item)));
                break;
            case MiniGameConst.SpecialEventMilestoneCompleted:
                AddDefaults(miniGameData);
                // The current milestone is by now the next goal, so 1 is taken off to name the one
                // just completed: with 5 milestones and the third completed, 4 - 1 = 3. The grand
                // prize order is left out, because for the last milestone the cap in
                // GetCurrentMilestone already gives its own number, 5, and taking 1 off would name
                // the one before it.
                if (ordersController.CompletedOrders.LastOrDefault() != ordersController.GrandPrizeOrder?.OrderId)
                    miniGameData[CurrentMilestone] = GetCurrentMilestone() - 1;
                break;
            case MiniGameConst.RewardsMapButtonClicked:
                AddDefaults(miniGameData);
                AddGrandPrize(miniGameData);
                AddCollectableCount(miniGameData);
                break;
            case MiniGameConst.MergeResourceClaimed:
                AddDefaults(miniGameData);
                // TryAdd keeps a current_length that is already in the data.
                miniGameData.TryAdd("current_length", CurrentLength);
                break;
            case MiniGameConst.LockedAreaRevealed or MiniGameConst.SecondaryProducerReady or MiniGameConst.SecondaryProducerFired or MiniGameConst.ProducerUpgrade:
                AddDefaults(miniGameData);
                AddBoard(miniGameData);
                AddGrandPrize(miniGameData);
                break;
            case MiniGameConst.SpentEventName:
                AddMergeGameSpentAnalytics(miniGameData);
                break;
            case MiniGameConst.EarnedEventName:
                AddMergeGameEarnedAnalytics(miniGameData);
                break;
        }
    }

    /// <summary>
    /// Reached through the switch or called directly; a direct call does without the keys of
    /// AddCommon.
    /// </summary>
    public void AddMergeGameEarnedAnalytics(Dictionary<string, object?> miniGameData)
    {
        miniGameData["currency_event_id"] = eventId;
        miniGameData["current_length"] = CurrentLength;
        miniGameData[CurrentMilestone] = GetCurrentMilestone();
        AddRewardMilestone(miniGameData);
        AddBalance(miniGameData);
    }

    public void AddMergeGameSpentAnalytics(Dictionary<string, object?> miniGameData)
    {
        miniGameData["current_mission_index"] = 1;
        miniGameData[CurrentMilestone] = GetCurrentMilestone();
        miniGameData["total_milestones"] = ordersController.OrdersWithRewards.Count;
        miniGameData["game_state"] = MiniGameConst.AnalyticsGameState;
        miniGameData["producer_id"] = GetProducerName();
        miniGameData["multiplier"] = multiplierProvider.SelectedMultiplier;
        // The amount is the selected multiplier itself, so both keys carry the same number.
        miniGameData["amount"] = multiplierProvider.SelectedMultiplier;
        AddBalance(miniGameData);
    }

    /// <summary>
    /// Needs an order that has rewards, as the null check is overridden; callers pass milestones or
    /// the grand prize order.
    /// </summary>
    private static AllRewards Calculate(OrderData order) => RewardsUtil.GetCalculatedRewards(RewardsUtil.GetAggregatedGiftsFromGenericRewards(order.Rewards!));

    private void AddCommon(Dictionary<string, object?> data)
    {
        // Without engine figures these keys are absent, not zero.
        if (Figures is not { } figures)
            return;
        data["is_queue_activated"] = Flag(figures.GetIsQueueActivated());
        data["queue"] = figures.GetQueueCount();

        // Reports have always spelt it so.
        data["is_secondery_producer_activated"] = Flag(figures.GetIsSecondaryProducerActivated());
        data["producer_tier"] = figures.GetProducerTier();
        data["chains_status"] = figures.GetChainsStatus();
        // Without a locked area controller the level is asked for a null id.
        data["next_key"] = figures.GetItemLevel(_lockedAreaController?.GetNextTriggerItemId());
    }

    private void AddDefaults(Dictionary<string, object?> data)
    {
        var milestones = ordersController.OrdersWithRewards;
        // Turns completed but unclaimed orders into milestone numbers. An order without rewards is
        // not found among the milestones, and -1 + 1 = 0 is dropped by the filter. With a, b and c
        // completed, a claimed, and a and c the first two milestones, b falls out and c gives 2.
        var unclaimed = ordersController.CompletedOrders.Distinct().Except(Claimed).Select(id => milestones.FindIndex(order => order.OrderId == id) + 1).Where(number => number > 0).ToList();
        data[CurrentMilestone] = GetCurrentMilestone();
        data["total_milestones"] = milestones.Count;
        data["unclaimed_milestones_count"] = unclaimed.Count;
        // The numbers become one JSON string, such as "milestone2_milestone3", and not an array;
        // just the empty case is written as [].
        data["unclaimed_milestones_items"] = unclaimed.Count == 0 ? "[]" : Json.Write(string.Join('_', unclaimed.Select(number => $"milestone{number}")));
        data["iteration"] = MiniGameUtils.GetIteration(eventId);
        data["mini_game_inventory"] = currencyController.CurrencyAmount;
    }

    private void AddPopup(Dictionary<string, object?> data)
    {
        // A reward_items that is already in the data is kept.
        if (!data.ContainsKey("reward_items") && ordersController.Orders.Count > 0)
        {
            // Index comes before the filter, so milestones keep their numbers: of 3 with the first
            // claimed, the keys end in 2 and 3.
            data["reward_items"] = Json.Write(ordersController.OrdersWithRewards.Index()
                .Where(entry => !Claimed.Contains(entry.Item.OrderId!))
                .ToDictionary(entry => $"{MiniGameConst.Milestone}{entry.Index + 1}", entry => Calculate(entry.Item)));
        }

        AddDefaults(data);
        AddGrandPrize(data);
        AddCollectableCount(data);
    }

    private void AddBalance(Dictionary<string, object?> data)
    {
        data["iteration"] = MiniGameUtils.GetIteration(eventId);
        data["mini_game_inventory"] = currencyController.CurrencyAmount;
        data["mini_game_inventory_type"] = currencyController.DynamicCurrencyName;
    }

    private void AddBoard(Dictionary<string, object?> data)
    {
        // Without figures the payload is blank and its defaults are written. Note that max_length
        // is the number of orders, not a size of the board.
        var board = DescribeBoard();
        data["board_size"] = board.BoardSize;
        data["free_tiles"] = board.FreeCells;
        data["locked_tiles"] = board.LockedCells;
        data["locked_items_tiles"] = board.LockedElements;
        data["occupied_tiles"] = board.FreeElements;
        data["max_length"] = board.NumberOfOrders;
        data["current_length"] = board.CurrentLength;
    }

    private void AddGrandPrize(Dictionary<string, object?> data)
    {
        if (ordersController.GrandPrizeOrder is { } order)
            data["grand_prize"] = Json.Write(Calculate(order));
    }

    /// <summary>The milestone whose reward was claimed last; 0 for none.</summary>
    private void AddRewardMilestone(Dictionary<string, object?> data) =>
        data[MiniGameConst.RewardMilestone] = Claimed.LastOrDefault() is { Length: > 0 } last ? ordersController.OrdersWithRewards.FindIndex(order => order.OrderId == last) + 1 : 0;

    private void AddCollectableCount(Dictionary<string, object?> data)
    {
        var milestones = ordersController.OrdersWithRewards;
        // Completed milestones less the claimed orders, written as text: 3 completed and 1 claimed
        // give "2". Without milestones the key is left out.
        if (milestones.Count > 0)
            data["collectable_count"] = (milestones.Count(order => ordersController.CompletedOrders.Contains(order.OrderId!)) - Claimed.Count).ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>The one that is the next goal, or the last one once that is reached.</summary>
    private int GetCurrentMilestone()
    {
        var milestones = ordersController.OrdersWithRewards;
        // Nothing is reached yet, so the first milestone is the goal; 1 is returned even for an
        // empty list.
        if (ordersController.GetLastCompletedOrderWithReward() is not { } last)
            return 1;
        // IndexOf counts from 0, so + 1 would number the completed milestone and + 2 numbers the
        // one after it: index 1 of 4 gives 3. For the last, index 3, the sum is 5, which the cap
        // brings back to 4.
        var next = milestones.IndexOf(last) + 2;
        return Math.Min(next, milestones.Count);
    }
}
