using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Teams.CardAlbums;

namespace Oravine.Game.Events.StreakQuest;

/// <summary>What every kind of quest needs.</summary>
public sealed class GoldenTileQuestNeeds(
    IPlayerProgress progress, ITimeProvider time, IGiftManager gifts, IGenericRewardsDataFlowHandler rewards, LiveEventAnalyticsService analytics,
    VLMAnalytics inHouse)
{
    /// <summary>Rounds beyond the last level count as levels.</summary>
    public int Progress => progress.GetProgress() + Math.Max(0, progress.GetRound());

    public int LevelProgress => progress.GetProgress();

    public DateTime UtcNow => time.UtcNow;

    public IGiftManager Gifts => gifts;

    public IGenericRewardsDataFlowHandler Rewards => rewards;

    public LiveEventAnalyticsService Analytics => analytics;

    public void SendLobbyStat(IGoldenTileService quest) => new GoldenTileQuestSendStatCommand(quest, inHouse, analytics).Execute();
}

/// <summary>The progress that all kinds share: the queue of earned points, the steps that follow each other in a circle, and their rewards.</summary>
public abstract class GoldenTileQuestService(GoldenTileQuestNeeds needs) : IGoldenTileService
{
    protected const string EventName = "GAE";
    protected const string ActivationAction = "collect_golden_tiles";
    protected const string Theme = "defaultTheme";

    protected GoldenTileQuestNeeds Needs => needs;

    protected abstract IGoldenTileProgress Data { get; }

    /// <summary>Empty while no quest runs. One that can't be played (<see cref="IsPlayable"/>) counts as none.</summary>
    protected abstract IReadOnlyList<IGoldenTileStep> Steps { get; }

    protected abstract IGoldenTileStep? CurrentStep { get; }

    protected abstract (DateTime Start, DateTime End) Period { get; }

    protected virtual string Segment => "";

    /// <summary>The gifts that analytics are told of.</summary>
    protected virtual List<GiftData> ReportedGifts =>
        CurrentStep is { Gifts: [var gift, ..] } ? [GiftManager.ConvertGiftDataToLockedBoosterGiftData(gift)] : [];

    private int Target => CurrentStep?.Target ?? 0;

    public abstract bool IsActive();

    public abstract bool CheckShouldShowCurrentLevel();

    public abstract int GetRemainingDurationAsSeconds();

    public virtual void CheckStarted() { }

    public virtual void TryActivateGoldenTileOnFirstLevelToShow() { }

    public virtual void PreventQuestFinish(bool state) { }

    public virtual int GetGoldMeltingStep() => 0;

    public virtual GoldenTileDataForLevel GetGoldenTileDataForLevel() => new(CountType.Random, 0);

    public virtual bool ShouldShowLockedGoldenTile() => false;

    public virtual int? GetFirstLevelToShow() => null;

    public virtual List<GoldenItemInLevel>? GetGoldenItemsDataForLevel() => null;

    public abstract void ClaimGoldenTileForGameStart();

    public virtual int GetCurrentGoldenTileQuestStepIndex() => Steps.Count == 0 ? -1 : Data.StepsDone % Steps.Count;

    public int GetCurrentStepTargetGoldenTileCount() => Target;

    public virtual RewardData GetCurrentGoldenTileQuestStepGiftData() =>
        CurrentStep is { } step ? new(step.Chest, [.. step.Gifts]) : new(ChestType.None, []);

    public GenericRewardsData? GetCurrentGoldenTileQuestStepGenericRewardsData() => CurrentStep?.GenericRewards;

    public void AddToGoldenTileQueue(int amount)
    {
        Data.Queue += amount;
        Save();
    }

    public int GetRemainingGoldenTileToCompleteStep() => CurrentStep is { } step ? step.Target - Data.Points : -1;

    /// <summary>A step that holds more than its target gives the rest back: the amount is negative then.</summary>
    public void GetFromGoldenTileQueue(int amount)
    {
        var moved = Math.Min(amount, Data.Queue);
        Data.Queue -= moved;
        Data.Points += moved;
        Data.Total += moved;
        Save();
    }

    public int GetGoldenTile() => Data.Points;

    public int GetStatus() => CurrentStep is { } step && step.Target == Data.Points ? 1 : 0;

    public int GetGoldenTileQueue() => Data.Queue;

    public int GetGoldenTileQuestStepsCount() => Steps.Count;

    public int GetTotalCollectedGoldenTileCountInEvent() => Data.Total;

    public void ResetGoldenTileQueue()
    {
        Data.Queue = 0;
        Save();
    }

    public void CompleteCurrentGoldenTileQuestStep()
    {
        var (start, end) = Period;
        var (overflow, last) = GetFinalOverflowAmountAndStepIndex();
        needs.Analytics.SendGaeMissionCompletedStat(start, end, GenerateEventId(), Data.Points, overflow, last, ReportedGifts, Segment);
        Data.Points = 0;
        Data.StepsDone++;
        OnStepOpened();
        Save();
        SendMissionStarted();
    }

    public virtual void SendGaeEventPointsGrantedStat(int amount) => SendPointsGranted(amount, Period);

    public virtual string GenerateEventId() => StringUtils.GenerateEventId(EventName, Period.Start, Period.End);

    public virtual string GenerateConfigurationId() => GenerateEventId();

    public virtual OnlineGaeEvent CreateGaeEventStat(string action, string creativeTheme) => new(
        EventName, GenerateEventId(), action, Steps.Count, Period.Start, Period.End, creativeTheme, GetCurrentGoldenTileQuestStepIndex(), Target, Data.Points,
        unlockLevel: null, Segment);

    /// <summary>Without a step that takes points, a quest would go round for ever.</summary>
    protected static bool IsPlayable(IReadOnlyCollection<IGoldenTileStep>? steps) =>
        steps != null && steps.All(step => step.Target >= 0) && steps.Any(step => step.Target > 0);

    /// <param name="frequency">Every so many levels; 0 means the first alone.</param>
    protected bool IsLevelWithTiles(int firstLevel, int frequency)
    {
        var levels = needs.Progress - firstLevel;
        return levels == 0 || levels > 0 && frequency != 0 && levels % frequency == 0;
    }

    protected abstract void Save();

    protected virtual void OnStepOpened() { }

    /// <summary>Grants a step without showing it.</summary>
    protected virtual void Grant(IGoldenTileStep step)
    {
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.GoldenCollection);
        foreach (var gift in GetCurrentGoldenTileQuestStepGiftData().giftDataList)
            needs.Gifts.ClaimGiftData(gift, payload);
    }

    protected void Grant(GenericRewardsData rewards)
    {
        needs.Rewards.ProcessClaimImmediateRewards(rewards.Rewards, InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.GoldenCollection));
        if (rewards.Rewards.Any(reward => reward.Type is RewardTypes.Pack or RewardTypes.AlbumPack))
            SignalBus.Get<CardsSilentClaimStartSignal>().Invoke();
    }

    /// <summary>Also pays a step that was full when the game was closed before the lobby could pay it.</summary>
    protected void ClaimQueue()
    {
        while (CurrentStep is { } step && (Data.Queue > 0 || step.Target > 0 && Data.Points >= step.Target))
        {
            needs.SendLobbyStat(this);
            var missing = GetRemainingGoldenTileToCompleteStep();
            if (Data.Queue < missing)
            {
                GetFromGoldenTileQueue(Data.Queue);
                return;
            }

            GetFromGoldenTileQueue(missing);
            Grant(step);
            needs.SendLobbyStat(this);
            CompleteCurrentGoldenTileQuestStep();
        }
    }

    protected void SendMissionStarted()
    {
        var (start, end) = Period;
        needs.Analytics.SendGaeMissionStartedStat(start, end, GenerateEventId(), Math.Clamp(Data.Queue, 0, Target), ReportedGifts, Segment);
    }

    protected void SendActivated(DateTime start, DateTime end, string eventName = EventName, string action = ActivationAction, string? configuration = null) =>
        needs.Analytics.SendOnlineSpecialEventActivatedStat(eventName, GenerateEventId(), action, Steps.Count, start, end, Theme, Segment, configuration);

    protected void SendEnded()
    {
        var (start, end) = Period;
        needs.Analytics.SendGaeEventEndedStat(start, end, GenerateEventId(), Segment);
    }

    protected void SendPointsGranted(int amount, (DateTime Start, DateTime End) period)
    {
        var (overflow, last) = GetFinalOverflowAmountAndStepIndex();
        needs.Analytics.SendGaeEventPointsGrantedStat(
            period.Start, period.End, GenerateEventId(), amount, Math.Min(Data.Queue + Data.Points, Target), overflow, last, ReportedGifts, Segment);
    }

    /// <summary>Where the player would stand if all points were claimed.</summary>
    private (int Overflow, int StepIndex) GetFinalOverflowAmountAndStepIndex()
    {
        var steps = Steps;
        if (steps.Count == 0)
            return (0, 0);
        var (points, index) = ((long)Data.Points + Data.Queue, GetCurrentGoldenTileQuestStepIndex());
        var (first, reached) = (steps[index].Target, (long)steps[index].Target);
        while (points >= reached)
        {
            index = (index + 1) % steps.Count;
            reached += steps[index].Target;
        }

        return (points < first ? 0 : (int)(points - (reached - steps[index].Target)), index);
    }
}
