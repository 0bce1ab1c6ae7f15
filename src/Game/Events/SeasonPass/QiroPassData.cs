using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.LiveOps.Schedules;

namespace Oravine.Game.Events.SeasonPass;

public sealed class QiroPassDataModel : DataModel
{
    public WeeklySchedule schedule = new();
    public WeeklySchedule nextSchedule = new();
    public QiroPassWeeklyUserHistory qiroPassWeeklyUserHistory = new();
    public QiroPassLoyaltyPromotionSystem qiroPassLoyaltyPromotionSystem = new();
    [RemoteDataIgnore] public DateTime lastUpdateDate;
    [RemoteDataIgnore] public string? qiroPassEventId;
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

    public int GetTotalCollectedCupCount() =>
        qiroPassUserHistory.qiroPassStepsUserHistory.Sum(step => step.earnedCups) + qiroPassUserHistory.qiroPassBankUserHistory.totalEarnedCups;
}

public sealed class QiroPassUserHistory
{
    /// <summary>Stays on the last step once all are done.</summary>
    public int currentQiroPassStepIndex;

    public List<QiroPassStepUserHistory> qiroPassStepsUserHistory = [];

    /// <summary>From now on cups go into the bank.</summary>
    public bool stepsCompleted;

    public QiroPassBankUserHistory qiroPassBankUserHistory = new();
    public bool showed;

    public QiroPassStepProgressInfo GetQiroPassStepProgressInfo(IReadOnlyList<QiroPassStep> qiroPassSteps, QiroPassBank qiroPassBank)
    {
        if (stepsCompleted)
        {
            var (cups, needed) = (qiroPassBankUserHistory.totalEarnedCups, qiroPassBank.neededCupPerStep);
            var (steps, rest) = needed == 0 ? (0, cups) : Math.DivRem(cups, needed);
            return new(MainStepProgressType.QIROPASSBANK, steps, rest, needed);
        }

        // Before the first week there are no steps.
        var index = currentQiroPassStepIndex;
        return new(
            MainStepProgressType.GIFTSTEPS, index,
            qiroPassStepsUserHistory.ElementAtOrDefault(index)?.earnedCups ?? 0, qiroPassSteps.ElementAtOrDefault(index)?.neededCupPerStep ?? 0);
    }
}

public sealed class QiroPassStepUserHistory : DataModel
{
    public bool isClaimed;
    public int earnedCups;
    public bool isUnlocked;
    public bool isStepCompleted;
}

public sealed class QiroPassBankUserHistory : DataModel
{
    public int totalEarnedCups;
    public bool collectedAll;
    public bool isPopUpOpenedWhenStartQiroBankProgress;
}

/// <summary>Passes that were bought bring one that is free.</summary>
public sealed class QiroPassLoyaltyPromotionSystem
{
    public int earnedTickets;
    [RemoteDataIgnore] public int neededTicketsToGetFreePremium = 4;
}

/// <summary>How far the player is in the weekly pass.</summary>
public sealed class QiroPassData : CloudSavedData<QiroPassDataModel, QiroPassData>;
