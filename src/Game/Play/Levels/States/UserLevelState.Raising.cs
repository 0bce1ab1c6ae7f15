using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Network;
using Oravine.Game.Play.Boosters.Inventory;

namespace Oravine.Game.Play.Levels.States;

// What an account gets of a guest who signs in to it.
public sealed partial class UserLevelState
{
    protected override void Raise(LevelStateData account, LevelStateData guest)
    {
        account.Level = Math.Max(account.Level, guest.Level);
        account.egtLevel = Math.Max(account.egtLevel, guest.egtLevel);
        account.TotalScore = Math.Max(account.TotalScore, guest.TotalScore);
        account.GeneralLevelWinStreak = Math.Max(account.GeneralLevelWinStreak, guest.GeneralLevelWinStreak);
        account.LevelWinStreakData = Raise(account.LevelWinStreakData, guest.LevelWinStreakData!);
        account.Boosters = Belongings.Raise(account.Boosters, guest.Boosters, Raise);
        account.PreBoosters = Belongings.Raise(account.PreBoosters, guest.PreBoosters, Raise);
        account.Life = Raise(account.Life, guest.Life!);
        if (account.RewardMultiplier == null || account.RewardMultiplier.EndDateTime < guest.RewardMultiplier!.EndDateTime)
            account.RewardMultiplier = guest.RewardMultiplier;
    }

    private static LevelWinStreakStateData Raise(LevelWinStreakStateData? own, LevelWinStreakStateData other) => own == null ? other : new(
        Math.Max(own.LevelWinStreak, other.LevelWinStreak), own.LevelWinStreakTutorialShown || other.LevelWinStreakTutorialShown);

    private static BoosterStateData? Raise(BoosterStateData? own, BoosterStateData? other)
    {
        if (own == null || other == null)
            return own ?? other;

        var longer = own.TimeLimitedActivationTime + own.TimeLimitedDuration < other.TimeLimitedActivationTime + other.TimeLimitedDuration ? other : own;
        return new(
            Math.Max(own.Amount, other.Amount),
            longer.TimeLimitedActivationTime,
            longer.TimeLimitedDuration,
            Math.Max(own.TimeLimitedInventory, other.TimeLimitedInventory),
            (TutorialShowKind)Math.Max((int)own.LimitedTimeTutorialState, (int)other.LimitedTimeTutorialState),
            own.ClaimedInitialInventory || other.ClaimedInitialInventory);
    }

    private static PreboosterStateData? Raise(PreboosterStateData? own, PreboosterStateData? other)
    {
        if (own == null || other == null)
            return own ?? other;

        var longer = TimeLeft(own) < TimeLeft(other) ? other : own;
        return new(
            Math.Max(own.Amount, other.Amount), longer.TimeLimitedActivationTime, longer.TimeLimitedDuration, own.ClaimedInitialInventory || other.ClaimedInitialInventory);
    }

    // Time that was granted before the helper is unlocked has not begun.
    private static long TimeLeft(PreboosterStateData state) => state.TimeLimitedActivationTime == 0
        ? state.TimeLimitedDuration
        : state.TimeLimitedActivationTime + state.TimeLimitedDuration - ServerClock.Current.ServerTimeInMilliseconds;

    private static LifeStateData Raise(LifeStateData? own, LifeStateData other)
    {
        // The receipts of lives from a team belong to the player who got them.
        if (own == null)
            return other with { TeamsReceiptUser = null, TeamsCollectedIds = [] };

        if (own.LifeCount < other.LifeCount)
            own = own with { LifeCount = other.LifeCount, RefillStartTime = other.RefillStartTime };
        if (EndOfLimitless(own) < EndOfLimitless(other))
        {
            own = own with
            {
                LimitlessLifeStartTime = other.LimitlessLifeStartTime,
                LimitlessLifeStartTimeUTC = other.LimitlessLifeStartTimeUTC,
                LimitlessLifeDuration = other.LimitlessLifeDuration,
            };
        }

        return own with { LifeQueue = Math.Max(own.LifeQueue, other.LifeQueue) };
    }

    private static long EndOfLimitless(LifeStateData life) => life.LimitlessLifeStartTime + life.LimitlessLifeDuration * 1000L;
}
