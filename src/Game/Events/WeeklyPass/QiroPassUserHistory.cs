/*
 * Keeps how far a player has come in one week of the pass and moves that progress on when cups
 * arrive. TryClaimQueue feeds cups to ClaimQiroPassSteps until stepsCompleted turns true, and
 * after that to ClaimQiroPassBank until collectedAll does. Thresholds, rewards and the limit of
 * the bank are not held here: callers pass them in. Completing a step and claiming its gift are
 * separate acts, so a finished step can wait unclaimed while the cups go on.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.WeeklyPass;

/// <summary>A player's progress in one week: first the steps, then the bank.</summary>
public sealed class QiroPassUserHistory
{
    /// <summary>Stays on the last step once all are done.</summary>
    public int currentQiroPassStepIndex;

    /// <summary>
    /// Runs in the same order as the configured steps: one index is used for both lists, so they
    /// must line up.
    /// </summary>
    public List<QiroPassStepUserHistory> qiroPassStepsUserHistory = [];

    /// <summary>From now on cups go into the bank.</summary>
    public bool stepsCompleted;

    public QiroPassBankUserHistory qiroPassBankUserHistory = new();
    public bool showed;

    public QiroPassUserHistory()
    {
    }

    /// <summary>Shares nothing with the other.</summary>
    public QiroPassUserHistory(QiroPassUserHistory other)
    {
        qiroPassStepsUserHistory = other.qiroPassStepsUserHistory.ConvertAll(step => new QiroPassStepUserHistory(step));
        qiroPassBankUserHistory = new(other.qiroPassBankUserHistory);
        (currentQiroPassStepIndex, showed, stepsCompleted) = (other.currentQiroPassStepIndex, other.showed, other.stepsCompleted);
    }

    /// <summary>
    /// Writes the values into the step and bank objects that are already here, so references to
    /// them stay good. This history needs at least as many steps as the other, or the index throws;
    /// surplus steps keep their values.
    /// </summary>
    public void MakeItEqualWith(QiroPassUserHistory other)
    {
        currentQiroPassStepIndex = other.currentQiroPassStepIndex;
        foreach (var (index, step) in other.qiroPassStepsUserHistory.Index())
            qiroPassStepsUserHistory[index].MakeItEqualWith(step);
        (showed, stepsCompleted) = (other.showed, other.stepsCompleted);
        qiroPassBankUserHistory.MakeItEqualWith(other.qiroPassBankUserHistory);
    }

    /// <summary>Cups that complete a step flow on into the next, and at last into the bank.</summary>
    /// <returns>How many found room.</returns>
    public int TryClaimQueue(int willClaimCups, IReadOnlyList<QiroPassStep> qiroPassSteps, QiroPassBank qiroPassBank)
    {
        var taken = 0;
        // One round fills at most one step, so cups that reach further need several. A step that
        // is already full takes 0 but still moves the index or sets stepsCompleted. With no cups,
        // or a full bank, the result is 0.
        while (taken < willClaimCups && !qiroPassBankUserHistory.collectedAll)
        {
            var left = willClaimCups - taken;
            taken += stepsCompleted ? ClaimQiroPassBank(left, qiroPassBank) : ClaimQiroPassSteps(left, qiroPassSteps);
        }

        return taken;
    }

    /// <summary>
    /// Fills the present step only and leaves the surplus to the caller. With 7 of 10 cups earned
    /// and 5 waiting it takes 3, completes the step and returns 3; the other 2 go to the next round
    /// of TryClaimQueue.
    /// </summary>
    public int ClaimQiroPassSteps(int unclaimedCupQueue, IReadOnlyList<QiroPassStep> qiroPassSteps)
    {
        var (index, last) = (currentQiroPassStepIndex, qiroPassStepsUserHistory.Count - 1);
        var (step, needed) = (qiroPassStepsUserHistory[index], qiroPassSteps[index].neededCupPerStep);
        var taken = Math.Min(needed - step.earnedCups, unclaimedCupQueue);
        step.earnedCups += taken;
        if (step.earnedCups != needed)
            return taken;

        step.isStepCompleted = true;
        // With three steps, last is 2: finishing index 2 sets the flag, and the index stays at 2
        // instead of running off the list.
        stepsCompleted |= index >= last;
        currentQiroPassStepIndex = Math.Min(index + 1, last);
        return taken;
    }

    public int ClaimQiroPassBank(int unclaimedCupQueue, QiroPassBank qiroPassBank)
    {
        var bank = qiroPassBankUserHistory;
        // With a limit of 100, 95 earned and 20 waiting, 5 are taken. The lower bound of 0 keeps
        // cups from being taken back when the total is above the limit. The queue must not be
        // negative, since Clamp throws when its upper bound is below its lower.
        var taken = Math.Clamp(qiroPassBank.maxClaimableCups - bank.totalEarnedCups, 0, unclaimedCupQueue);
        bank.totalEarnedCups += taken;
        bank.collectedAll |= bank.totalEarnedCups >= qiroPassBank.maxClaimableCups;
        return taken;
    }

    public int WholeBankSteps(QiroPassBank qiroPassBank) => qiroPassBank.Split(qiroPassBankUserHistory.totalEarnedCups).Steps;

    /// <summary>
    /// Pays for the step count from Split alone; the cups left over add no coins.
    /// </summary>
    public int GetQiroBankCoinAmount(QiroPassBank qiroPassBank) => WholeBankSteps(qiroPassBank) * qiroPassBank.coinByStep;

    /// <param name="isAllUnlocked">Steps count as unlocked although the pass was not bought.</param>
    public bool IsClaimableStep(int stepIndex, bool isAllUnlocked = false) =>
        qiroPassStepsUserHistory[stepIndex] is { isClaimed: false, isStepCompleted: true } step && (isAllUnlocked || step.isUnlocked);

    /// <inheritdoc cref="IsClaimableStep"/>
    public List<int> GetAllUnClaimedStepIndexes(bool isAllUnlocked = false) =>
        [.. Enumerable.Range(0, qiroPassStepsUserHistory.Count).Where(index => IsClaimableStep(index, isAllUnlocked))];

    /// <summary>Marks the step as claimed and tells what it brings; nothing if it can't be claimed.</summary>
    /// <inheritdoc cref="IsClaimableStep"/>
    public List<GiftData> ClaimAndGetStepReward(IReadOnlyList<QiroPassStep> qiroPassSteps, int stepIndex, bool isAllUnlocked = false)
    {
        // A claimed step fails this check, so a second call for the same step gives an empty list
        // instead of the gifts again.
        if (!IsClaimableStep(stepIndex, isAllUnlocked))
            return [];
        qiroPassStepsUserHistory[stepIndex].isClaimed = true;
        var reward = qiroPassSteps[stepIndex].rewardInfo;
        // The chest's gifts come first, then the loose ones, in a new list. The chest is read only
        // when the reward has one.
        return [.. reward.isChest ? reward.chestInfo.giftList : [], .. reward.giftDataList];
    }

    /// <summary>
    /// The numbers change meaning with the type: on the path they are the step's index, its cups
    /// and its need; in the bank, the count of bank steps, the rest and the cups per bank step.
    /// </summary>
    public QiroPassStepProgressInfo GetQiroPassStepProgressInfo(IReadOnlyList<QiroPassStep> qiroPassSteps, QiroPassBank qiroPassBank)
    {
        if (stepsCompleted)
        {
            var (steps, rest) = qiroPassBank.Split(qiroPassBankUserHistory.totalEarnedCups);
            return new(QiroPassStepProgressType.QIROPASSBANK, steps, rest, qiroPassBank.neededCupPerStep);
        }

        // Before the first week there are no steps.
        var index = currentQiroPassStepIndex;
        return new(
            QiroPassStepProgressType.GIFTSTEPS, index,
            qiroPassStepsUserHistory.ElementAtOrDefault(index)?.earnedCups ?? 0, qiroPassSteps.ElementAtOrDefault(index)?.neededCupPerStep ?? 0);
    }

    /// <summary>
    /// Throws when there are no steps, unlike GetQiroPassStepProgressInfo, which answers with
    /// zeros.
    /// </summary>
    public QiroPassStepUserHistory GetCurrentAtQiroPassSteps() => qiroPassStepsUserHistory[currentQiroPassStepIndex];

    /// <summary>Whether so many cups more would complete a step of the path or of the bank.</summary>
    public bool IsAvailableToUnlockNewStep(int unclaimedCupQueue, IReadOnlyList<QiroPassStep> qiroPassSteps, QiroPassBank qiroPassBank)
    {
        if (!stepsCompleted)
            return GetCurrentAtQiroPassSteps().earnedCups + unclaimedCupQueue >= qiroPassSteps[currentQiroPassStepIndex].neededCupPerStep;
        var cups = qiroPassBankUserHistory.totalEarnedCups;
        // Compares the step count before and after adding the cups. A full bank answers false,
        // however many cups wait.
        return cups < qiroPassBank.maxClaimableCups && qiroPassBank.Split(cups + unclaimedCupQueue).Steps != qiroPassBank.Split(cups).Steps;
    }
}

public sealed class QiroPassStepUserHistory : DataModel
{
    public bool isClaimed;
    public int earnedCups;
    /// <summary>
    /// Independent of isStepCompleted: a claim needs both, unless the caller treats all steps as
    /// unlocked.
    /// </summary>
    public bool isUnlocked;
    public bool isStepCompleted;

    public QiroPassStepUserHistory()
    {
    }

    /// <summary>
    /// A free step is open from the start; another begins locked.
    /// </summary>
    public QiroPassStepUserHistory(bool isFree) => isUnlocked = isFree;

    public QiroPassStepUserHistory(QiroPassStepUserHistory other) => MakeItEqualWith(other);

    /// <summary>
    /// The copy constructor relies on this too, so a new field must be added here or both kinds of
    /// copy lose it.
    /// </summary>
    public void MakeItEqualWith(QiroPassStepUserHistory other) =>
        (isClaimed, earnedCups, isUnlocked, isStepCompleted) = (other.isClaimed, other.earnedCups, other.isUnlocked, other.isStepCompleted);
}

public sealed class QiroPassBankUserHistory : DataModel
{
    public int totalEarnedCups;

    /// <summary>The bank is full.</summary>
    public bool collectedAll;

    /// <summary>
    /// SetPassBankDisplayConditionCommand sets this once the steps are completed.
    /// </summary>
    public bool isPopUpOpenedWhenStartQiroBankProgress;

    public QiroPassBankUserHistory()
    {
    }

    public QiroPassBankUserHistory(QiroPassBankUserHistory other) => MakeItEqualWith(other);

    public void MakeItEqualWith(QiroPassBankUserHistory other) =>
        (totalEarnedCups, collectedAll, isPopUpOpenedWhenStartQiroBankProgress) =
            (other.totalEarnedCups, other.collectedAll, other.isPopUpOpenedWhenStartQiroBankProgress);
}
