using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.Sections;

namespace Oravine.Game.Base.PlayerData;

/// <summary>The player ran out of lives in a level.</summary>
public sealed class LifeFinishedSignal : Signal;

/// <summary>The player bought all lives back.</summary>
public sealed class LivesRefilledSignal : Signal;

/// <summary>
/// The player's lives. No timer counts them up: the time that has passed is turned into lives whenever somebody
/// claims it, so an hour away and an hour in the game are worth the same.
/// </summary>
public sealed partial class LifeSystemData : CloudSavedData<LifeSystemModel, LifeSystemData>, IStatReporter
{
    // A clock that the network sets right may step back by seconds; that is no trick.
    private const int ToleratedStepBack = 60;

    public static int CurrentLifeCount { get => Model.CurrentLifeCount; set => Set(ref Model.CurrentLifeCount, value); }

    public static int MaxLifeCount { get => Model.MaxLifeCount; set => Set(ref Model.MaxLifeCount, value); }

    public static int LifeRefillDurationInSeconds { get => Model.LifeRefillDurationInSeconds; set => Set(ref Model.LifeRefillDurationInSeconds, value); }

    public static DateTime RefillStartTime => Model.RefillStartTime;

    /// <summary>Whether levels cost lives at all.</summary>
    public static bool IsLife { get => Model.IsLife; set => Set(ref Model.IsLife, value); }

    public static bool IsLivesFull() => CurrentLifeCount >= MaxLifeCount;

    public static bool IsLiveEmpty() => CurrentLifeCount == 0;

    public static bool CanUseLives() => CurrentLifeCount != 0 || IsInLimitlessLife();

    /// <summary>Seconds to the next life, after claiming what is due.</summary>
    public static int GetTimeLeftForClaimLife()
    {
        ClaimIfDue();
        return (int)(LifeRefillDurationInSeconds - Instants.SecondsSince(RefillStartTime));
    }

    /// <summary>Seconds until no life is missing, after claiming what is due.</summary>
    public static int GetRemainingSecondsToFullLives()
    {
        if (!IsLivesFull())
            ClaimIfDue();
        return IsLivesFull()
            ? 0
            : (int)(LifeRefillDurationInSeconds * (MaxLifeCount - CurrentLifeCount) - Instants.SecondsSince(RefillStartTime));
    }

    /// <summary>Turns the time since the wait began into lives; the rest of it counts toward the next one.</summary>
    public static void ClaimPassedTime()
    {
        var now = Instants.Now;
        var passed = Instants.SecondsBetween(RefillStartTime, now);
        if (passed < -ToleratedStepBack)
        {
            // The clock was turned back. Waiting it out again is the price, or a clock would be an endless well of lives.
            Model.CurrentLifeCount = 0;
            StartRefillingLives(now);
            return;
        }

        var earned = Math.Floor(passed / LifeRefillDurationInSeconds);
        if (!(earned > 0))
            return;

        Model.CurrentLifeCount = (int)Math.Clamp(CurrentLifeCount + earned, 0, MaxLifeCount);
        StartRefillingLives(IsLivesFull() ? now : now.AddSeconds(-Math.Floor(passed - earned * LifeRefillDurationInSeconds)));
    }

    /// <summary>Takes the life that a lost level costs; none while lives are limitless.</summary>
    public static void LooseLife()
    {
        if (IsInLimitlessLife())
            return;

        TakeLife(Instants.Now);
        if (IsLiveEmpty())
            SignalBus.Get<LifeFinishedSignal>().Invoke();
    }

    /// <summary>Takes lives whatever the rules say, and starts no wait for new ones.</summary>
    public static void LooseLife(int count) => CurrentLifeCount -= Math.Clamp(count, 0, CurrentLifeCount);

    /// <summary>Takes the life that entering a level costs; the wait for a new one counts from the entrance.</summary>
    public static void LooseLifeOnGameStart(DateTime levelEntranceDateTime)
    {
        if (!IsInLimitlessLife())
            TakeLife(Stage.Clock.ToUtc(levelEntranceDateTime));
    }

    public static void IncreaseLife(int count = 1) => CurrentLifeCount += Math.Clamp(count, 0, Math.Max(0, MaxLifeCount - CurrentLifeCount));

    /// <summary>Gives all lives back for a price that was paid.</summary>
    public static void RefillLife()
    {
        SignalBus.Get<LivesRefilledSignal>().Invoke();
        CurrentLifeCount = MaxLifeCount;
    }

    public static void GrantMaxLifeAmount()
    {
        if (CurrentLifeCount != MaxLifeCount)
            CurrentLifeCount = MaxLifeCount;
    }

    public static void ResetAllLife()
    {
        Model.CurrentLifeCount = 0;
        LimitlessLifeDuration = 0;
    }

    public static void InitializeConfig(RootFieldsLives config)
    {
        Model.IsLife = config.IsLife;
        Model.LifeRefillDurationInSeconds = config.LifeRefillDurationInSeconds;
        Model.MaxLifeCount = config.MaxLifeCount;
        FirstLimitlessLifeDurationAsSeconds = config.FirstLimitlessLifeDurationAsSeconds;
    }

    /// <summary>For testers: all lives gone, and the next one five seconds away.</summary>
    public void Last5SecondsToRefill()
    {
        model.RefillStartTime = Instants.Now.AddSeconds(5 - LifeRefillDurationInSeconds);
        ResetAllLife();
    }

    public void AddStat(Dictionary<string, object?> dictionary)
    {
        dictionary.Add("Life", CurrentLifeCount);
        dictionary.Add("isInLimitlessLife", IsInLimitlessLife());
    }

    // Displays ask in every frame, and must not be the ones to punish a clock that was set back. But who has no life left has
    // nothing to lose, and would wait until the clock has caught up with the moment at which the wait began.
    private static void ClaimIfDue()
    {
        var waited = Instants.SecondsSince(RefillStartTime);
        if (waited > LifeRefillDurationInSeconds || (waited < 0 && IsLiveEmpty()))
            ClaimPassedTime();
    }

    private static void TakeLife(DateTime when)
    {
        if (IsLivesFull())
            Model.RefillStartTime = when;
        LooseLife(1);
    }

    private static void StartRefillingLives(DateTime moment) => Set(ref Model.RefillStartTime, moment);
}
