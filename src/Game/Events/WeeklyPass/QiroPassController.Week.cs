/*
 * Carries a week of the pass from joining, through cups and rewards, to its end and the start of
 * the next. Methods change the loaded data model, then SaveAndUpdateState stores it and publishes
 * the state that later calls test with GetLastInfo. OnScheduleChange stores new schedules, but a
 * joined week that is not completed stays until Complete, which then starts the waiting one
 * through GenerateEvent. The bank must be paid before Complete, since both need IsCollectable and
 * Complete turns it false. Payment and tickets meet in ActivatePremium.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Home.Consent.Notifications;
using Oravine.Game.LiveOps.Schedules;

namespace Oravine.Game.Events.WeeklyPass;

// A week from its joining to its end.
public sealed partial class QiroPassController
{
    /// <summary>
    /// Up to this many gifts are queued one by one; three or more go together into one chest.
    /// </summary>
    private const int MostSingleGifts = 2;

    /// <summary>The week is over, and nobody has collected it yet.</summary>
    public bool IsCollectable => QiroPassWeeklyUserHistory is { isCompleted: false } week && week.IsTimeOver(Now);

    /// <param name="retryCount">The attempts at the level, with the one that is played.</param>
    public static int GetClaimableCupsAccordingToRetryCountInLevel(int retryCount) => retryCount switch { 1 => 3, 2 => 2, _ => 1 };

    public void Join()
    {
        // Set first, because ClaimZeroCupsForFirstInit does nothing for a week that is not joined.
        // It also changes the test below: for a joined week IsWeekLive asks only whether it is
        // completed, not whether the clock is inside its window.
        QiroPassWeeklyUserHistory.isJoined = true;
        if (IsWeekLive)
        {
            Data.ClaimZeroCupsForFirstInit(OldQiroPassConfigDataModel.qiroPassSteps);
            CompletePremiumSteps();
        }

        Data.qiroPassEventId = _premiumPassRepository.GenerateEventId();
        SaveAndUpdateState();
        QiroPassStepProgressInfoHandler.UpdateInfo();
        _analytics.Value.SendSpecialEventJoinedStat(CreateOnlineSpecialEventStat("join", "defaultTheme"));
    }

    /// <summary>
    /// Returns 0 while the last published state is NotActive, and also for a week that is not
    /// joined, since Data.ClaimCups refuses it. The time must be Los Angeles time, like the Now
    /// that the other checks use.
    /// </summary>
    public int TryClaimCups(int cupAmount, DateTime dateTime)
    {
        if (GetLastInfo().qiroPassState == QiroPassState.NotActive)
            return 0;

        var taken = 0;
        if (QiroPassWeeklyUserHistory.IsLive(dateTime))
        {
            taken = Data.ClaimCups(cupAmount, OldQiroPassConfigDataModel.qiroPassSteps, OldQiroPassConfigDataModel.qiroPassBank);
            CompletePremiumSteps();
            SaveAndUpdateState();
        }

        QiroPassStepProgressInfoHandler.UpdateInfo();
        return taken;
    }

    /// <summary>
    /// The step index and IsOnlyPremium decide which gifts come out; isFree only labels the
    /// payload. The index counts in the week's own step list.
    /// </summary>
    public void ClaimStepReward(int stepIndex, bool isFree)
    {
        var gifts = QiroPassWeeklyUserHistory.qiroPassUserHistory.ClaimAndGetStepReward(OldQiroPassConfigDataModel.qiroPassSteps, stepIndex, IsOnlyPremium);
        var payload = CreatePayload(stepIndex, QiroPassStepProgressType.GIFTSTEPS, isFree);
        if (gifts.Count > MostSingleGifts)
            GiftManager.QueueChest(gifts, ChestType.ChestGold, payload);
        else
            gifts.ForEach(gift => GiftManager.QueueGiftData(gift, payload));
        SaveAndUpdateState();
    }

    /// <summary>Pays the bank, which keeps no mark of it: only <see cref="Complete"/> behind it closes the week.</summary>
    public void ClaimBankStepReward()
    {
        var coins = QiroPassWeeklyUserHistory.qiroPassUserHistory.GetQiroBankCoinAmount(OldQiroPassConfigDataModel.qiroPassBank);
        if (!IsCollectable || coins < 1)
            return;
        var step = QiroPassWeeklyUserHistory.GetQiroPassStepProgressInfo().stepIndex;
        GiftManager.QueueGiftData(new(coins, 0, GiftType.Coin), CreatePayload(step, QiroPassStepProgressType.QIROPASSBANK, isFree: false));
    }

    /// <summary>Ends the week once it is over and collected, and begins the next if that has come.</summary>
    public void Complete()
    {
        if (!IsCollectable)
            return;

        // Both statistics go out before GenerateEvent can put a new week in the place of the
        // finished one.
        _stats.SendQiroPassEndStat(QiroPassWeeklyUserHistory);
        _analytics.Value.SendQiroPassEndStat();
        // From here IsCollectable is false, so a second call returns at once and
        // ClaimBankStepReward pays nothing more.
        QiroPassWeeklyUserHistory.isCompleted = true;
        _services.Create<CompletePremiumPassCommand>().Execute();
        // The schedules differ when OnScheduleChange stored a newer one while this week was still
        // live. If they are equal, the completed week stays until the schedule changes.
        if (!QiroPassWeeklyUserHistory.schedule.Equals(Data.schedule))
            GenerateEvent(Data.schedule, Data.nextSchedule);
        SaveAndUpdateState();
        // GenerateEvent does this too, but it has not run when no new week was waiting.
        TakeFrameOff();
    }

    /// <summary>The player has seen the progress so far.</summary>
    public void ShowedQiroPassUserHistory()
    {
        if (IsWeekLive)
            QiroPassWeeklyUserHistory.lastShownQiroPassUserHistory.MakeItEqualWith(QiroPassWeeklyUserHistory.qiroPassUserHistory);
        SaveAndUpdateState();
    }

    /// <summary>Something was paid for the pass, which also earns a loyalty ticket.</summary>
    public void ActivatePremiumWithInApp()
    {
        if (!CanBeActivated)
            return;
        // The ticket is only in memory here; the save in ActivatePremium stores it together with
        // the purchase.
        Data.qiroPassLoyaltyPromotionSystem.EarnTicket();
        ActivatePremium();
    }

    /// <summary>Ask <see cref="IsAvailableToUseForFreePremium"/> first: it is activated even when the tickets are too few.</summary>
    public void ActivatePremiumWithTickets()
    {
        if (!IsWeekLive)
            return;
        // Takes only the number needed: with 4 needed, 5 tickets leave 1.
        Data.qiroPassLoyaltyPromotionSystem.UseTickets();
        ActivatePremium();
        _analytics.Value.SendFreePassActivated();
    }

    /// <summary>
    /// Replaces the week at once, even a joined one with rewards still uncollected. GenerateEvent
    /// saves before the tickets are set to zero, so it is the save in Maintain that keeps the zero.
    /// </summary>
    public void AttemptToResetQiroPass() => Maintain(() =>
    {
        GenerateEvent(Data.schedule, Data.nextSchedule);
        Data.qiroPassLoyaltyPromotionSystem.earnedTickets = 0;
    });

    /// <summary>
    /// Stops at the number that one free pass needs: 3 tickets held and 5 added give 4 when 4 are
    /// needed.
    /// </summary>
    public void AttemptToClaimLoyaltyTickets(int tickets) => Maintain(() =>
    {
        var loyalty = Data.qiroPassLoyaltyPromotionSystem;
        loyalty.earnedTickets = Math.Min(loyalty.earnedTickets + tickets, loyalty.neededTicketsToGetFreePremium);
    });

    public void AttemptToResetLoyaltyTickets() => Maintain(() => Data.qiroPassLoyaltyPromotionSystem.earnedTickets = 0);

    private static InventoryUpdatePayload CreatePayload(int stepIndex, QiroPassStepProgressType stepType, bool isFree)
    {
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.QiroPass);
        payload.AddExtraInfoStreaming("step_index", stepIndex);
        payload.AddExtraInfoStreaming("step_type", $"{stepType}");
        payload.AddExtraInfoStreaming("is_current_free", isFree);
        return payload;
    }

    /// <summary>
    /// Skips the change while the last published state is NotActive. Otherwise it saves and
    /// publishes afterwards, so the change itself need not.
    /// </summary>
    private void Maintain(Action change)
    {
        if (GetLastInfo().qiroPassState == QiroPassState.NotActive)
            return;
        change();
        SaveAndUpdateState();
        QiroPassStepProgressInfoHandler.UpdateInfo();
    }

    /// <summary>
    /// Both schedules are stored even when the week stays, because Complete compares the week with
    /// them. A joined week that is still uncollected when the next one begins counts as live, so
    /// the new one waits; an unjoined week whose window has passed is replaced here.
    /// </summary>
    private void OnScheduleChange(WeeklySchedule schedule, WeeklySchedule nextSchedule)
    {
        (Data.schedule, Data.nextSchedule) = (schedule, nextSchedule);
        SaveAndUpdateState();
        if (!IsWeekLive)
            GenerateEvent(schedule, nextSchedule);
    }

    /// <summary>
    /// Drops the old history with its joining, purchase and progress, and builds the new week from
    /// the configuration loaded at the start of the game. The new history is in place before the
    /// infos are published and IsActive is asked.
    /// </summary>
    private void GenerateEvent(WeeklySchedule schedule, WeeklySchedule nextSchedule)
    {
        Data.qiroPassWeeklyUserHistory = QiroPassWeeklyUserHistoryFactory.GetQiroPassWeeklyUserHistory(schedule, _updatedQiroPassConfigDataModel);
        SaveAndUpdateState();
        QiroPassStepProgressInfoHandler.UpdateInfo();
        if (IsActive())
        {
            if (NotificationManager.LocalNotificationsEnabled)
                _qiroPassNotificationController.SendStartedAndFinishedNotifications(nextSchedule);
            _premium.StartNewPremiumPass();
        }

        // Not before the old premium tier is gone, which would put its frame on again.
        TakeFrameOff();
        _analytics.Value.SendOnlineSpecialEventActivatedStat(CreateOnlineSpecialEventStat("activate", "defaultTheme"));
    }

    // The newer season pass lends the same frame.
    private void TakeFrameOff() => WearFrame(_perks.IsPerkActive(PerkType.GoldenFrameAndName) ? PassFrame : NoFrame);

    // The premium tier rewards the same steps.
    private void CompletePremiumSteps()
    {
        // The current index is one past the last finished step: index 3 completes premium step 2,
        // and index 0 completes none.
        var steps = QiroPassWeeklyUserHistory.qiroPassUserHistory;
        if (steps.stepsCompleted)
            _premium.CompleteAllStep();
        else if (steps.currentQiroPassStepIndex > 0)
            _premium.CompleteStep(steps.currentQiroPassStepIndex - 1);
    }

    /// <summary>
    /// The purchase is marked before lives and leaderboards are refreshed, so IsPurchasedAndLive
    /// can already count it when they run.
    /// </summary>
    private void ActivatePremium()
    {
        QiroPassWeeklyUserHistory.isPurchased = true;
        // The premium tier's frame outranks this one and is left on.
        if (_playerCredentialsService.Value.GetPlayerFrameIndex() != PremiumPassRepository.PremiumFrame)
            WearFrame(PassFrame);
        QiroPassWeeklyUserHistory.qiroPassUserHistory.qiroPassStepsUserHistory.ForEach(step => step.isUnlocked = true);
        SaveAndUpdateState();
        _lives.Value.RefreshMaxLifeCount();
        _leaderboards.Value.UpdateLeaderBoardWithoutWaitingResponse();
    }
}

/// <summary>
/// Builds one step history for each configured step, in the same order, so that one index fits both
/// lists.
/// </summary>
public static class QiroPassWeeklyUserHistoryFactory
{
    /// <summary>The week gets a configuration of its own, which buying the premium tier changes.</summary>
    public static QiroPassWeeklyUserHistory GetQiroPassWeeklyUserHistory(WeeklySchedule schedule, QiroPassConfigDataModel configuration) =>
        new(schedule, configuration.qiroPassSteps.Select(step => new QiroPassStepUserHistory(step.isFree)), new(), configuration.Copy());
}
