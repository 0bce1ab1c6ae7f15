using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.PlayerData;

// A window of time in which levels cost no lives. Rewards of it wait in a queue until the player has seen them land.
public sealed partial class LifeSystemData
{
    public static int LimitlessLifeDuration { get => Model.limitlessLifeDuration; set => Set(ref Model.limitlessLifeDuration, value); }

    public static int FirstLimitlessLifeDurationAsSeconds { get => Model.firstLimitlessLifeDurationAsSeconds; set => Set(ref Model.firstLimitlessLifeDurationAsSeconds, value); }

    public static DateTime LimitlessLifeStartTime => Model.limitlessLifeStartTime;

    public static int GetElapsedLimitlessLifeDurationAsSeconds() => Instants.WholeSecondsSince(LimitlessLifeStartTime);

    public static bool IsInLimitlessLife() => Instants.Remaining(LimitlessLifeStartTime, LimitlessLifeDuration) > 0;

    /// <summary>Seconds, rounded up; negative once the window has closed, and then the ordinary lives have caught up.</summary>
    public static int GetTimeLeftForLimitlessLife()
    {
        // A window that the clock puts into the future is no more open than one that has passed.
        var passed = Instants.SecondsSince(LimitlessLifeStartTime);
        var left = passed > -1 ? LimitlessLifeDuration - passed : -1;
        if (left < 0)
            ClaimPassedTime();
        return (int)Math.Clamp(Math.Ceiling(left), int.MinValue, int.MaxValue);
    }

    /// <summary>Opens the window, or makes the open one longer, and fills the lives.</summary>
    public static void AddToLimitlessLifeAsSeconds(int amount)
    {
        if (amount <= 0)
            return;

        Model.limitlessLifeDuration = amount + Instants.Remaining(LimitlessLifeStartTime, LimitlessLifeDuration);
        Model.limitlessLifeStartTime = Instants.Now;
        Model.limitlessLifeStartTimeUTC = ServiceLocator.Get<ITimeProvider>()?.ServerTimeInMilliseconds ?? 0;
        CurrentLifeCount = MaxLifeCount;
    }

    /// <summary>Keeps seconds for later.</summary>
    public static void AddToLifeQueue(int amount) => Set(ref Model.lifeQueue, Model.lifeQueue + amount);

    /// <summary>Begins seconds that were kept.</summary>
    public static void GetFromLifeQueue(int amount)
    {
        var taken = Math.Min(amount, Model.lifeQueue);
        if (taken <= 0)
            return;

        Model.lifeQueue -= taken;
        AddToLimitlessLifeAsSeconds(taken);
    }

    public static void ClaimLifeQueue() => GetFromLifeQueue(Model.lifeQueue);

    public void GiveLimitlessLifeAsSeconds(int count) => AddToLimitlessLifeAsSeconds(count);
}
