using Oravine.Game.Base.PlayerData;
using Oravine.Game.LiveOps.Schedules;

namespace Oravine.Game.Events.WeeklyPass;

public sealed class QiroPassDataModel : DataModel
{
    public WeeklySchedule schedule = new();
    public WeeklySchedule nextSchedule = new();
    public QiroPassWeeklyUserHistory qiroPassWeeklyUserHistory = new();
    public QiroPassLoyaltyPromotionSystem qiroPassLoyaltyPromotionSystem = new();
    [RemoteDataIgnore] public DateTime lastUpdateDate;
    [RemoteDataIgnore] public string? qiroPassEventId;

    /// <summary>What was paid for and is not given yet.</summary>
    [RemoteDataIgnore] public List<string> paidProductIds = [];

    /// <returns>How many were taken.</returns>
    public int ClaimCups(int cupAmount, IReadOnlyList<QiroPassStep> qiroPassSteps, QiroPassBank qiroPassBank)
    {
        if (!qiroPassWeeklyUserHistory.isJoined)
            return 0;
        KeepWhatWasShown();
        return qiroPassWeeklyUserHistory.qiroPassUserHistory.TryClaimQueue(cupAmount, qiroPassSteps, qiroPassBank);
    }

    /// <summary>A first step that needs no cups is done as soon as the player joins.</summary>
    public void ClaimZeroCupsForFirstInit(IReadOnlyList<QiroPassStep> qiroPassSteps)
    {
        if (!qiroPassWeeklyUserHistory.isJoined)
            return;
        KeepWhatWasShown();
        qiroPassWeeklyUserHistory.qiroPassUserHistory.ClaimQiroPassSteps(0, qiroPassSteps);
    }

    public bool IsAvailableToClaimCups() => qiroPassWeeklyUserHistory is { isJoined: true, qiroPassUserHistory.qiroPassBankUserHistory.collectedAll: false };

    // The pop-up will go on from here.
    private void KeepWhatWasShown()
    {
        var week = qiroPassWeeklyUserHistory;
        if (!week.lastShownQiroPassUserHistory.showed)
            return;
        week.lastShownQiroPassUserHistory.MakeItEqualWith(week.qiroPassUserHistory);
        week.lastShownQiroPassUserHistory.showed = false;
    }
}

/// <summary>One week of the pass.</summary>
public sealed class QiroPassWeeklyUserHistory
{
    public WeeklySchedule schedule = new();
    public bool isJoined;
    public bool isCompleted;
    public bool isPurchased;
    public QiroPassUserHistory qiroPassUserHistory = new();

    /// <summary>The progress that the player has seen.</summary>
    public QiroPassUserHistory lastShownQiroPassUserHistory = new();

    /// <summary>The week is played by the rules with which it began.</summary>
    public QiroPassConfigDataModel qiroPassConfigDataModel = new();

    public int currentShownCountAtLobbyReturn;
    public int currentShownCountAtSessionStart;

    public QiroPassWeeklyUserHistory()
    {
    }

    public QiroPassWeeklyUserHistory(
        WeeklySchedule schedule, IEnumerable<QiroPassStepUserHistory> steps, QiroPassBankUserHistory bank, QiroPassConfigDataModel configuration)
    {
        (this.schedule, qiroPassConfigDataModel) = (schedule, configuration);
        qiroPassUserHistory = new() { qiroPassStepsUserHistory = [.. steps], qiroPassBankUserHistory = bank, showed = true };
        lastShownQiroPassUserHistory = new(qiroPassUserHistory);
    }

    /// <summary>A joined week lives until its rewards are collected, even after its window.</summary>
    public bool IsLive(DateTime dateTime) => isJoined ? !isCompleted : schedule.IsBetweenStartAndEndDateTime(dateTime);

    public bool IsTimeOver(DateTime dateTime) => schedule.IsTimeOver(dateTime);

    /// <summary>There is progress that the player has not seen.</summary>
    public bool IsUnlockedNewStep(QiroPassBank qiroPassBank) =>
        lastShownQiroPassUserHistory.WholeBankSteps(qiroPassBank) != qiroPassUserHistory.WholeBankSteps(qiroPassBank)
        || lastShownQiroPassUserHistory.currentQiroPassStepIndex != qiroPassUserHistory.currentQiroPassStepIndex;

    public int GetTotalCollectedCupCount() =>
        qiroPassUserHistory.qiroPassStepsUserHistory.Sum(step => step.earnedCups) + qiroPassUserHistory.qiroPassBankUserHistory.totalEarnedCups;

    /// <summary>By the week's own rules.</summary>
    public QiroPassStepProgressInfo GetQiroPassStepProgressInfo() =>
        qiroPassUserHistory.GetQiroPassStepProgressInfo(qiroPassConfigDataModel.qiroPassSteps, qiroPassConfigDataModel.qiroPassBank);
}

/// <summary>Passes that were bought bring one that is free.</summary>
public sealed class QiroPassLoyaltyPromotionSystem
{
    public int earnedTickets;
    [RemoteDataIgnore] public int neededTicketsToGetFreePremium = 4;

    public void EarnTicket() => earnedTickets++;

    public void UseTickets()
    {
        if (IsAvailableToUseForFreePremium())
            earnedTickets -= neededTicketsToGetFreePremium;
    }

    public bool IsAvailableToUseForFreePremium() => earnedTickets >= neededTicketsToGetFreePremium;
}

/// <summary>How far the player is in the weekly pass.</summary>
public sealed class QiroPassData : CloudSavedData<QiroPassDataModel, QiroPassData>
{
    protected override void Configure(string json) => model = BaseData.Parse<QiroPassDataModel>(json);
}
