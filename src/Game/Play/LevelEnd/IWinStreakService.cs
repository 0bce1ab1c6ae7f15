using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.LevelEnd;

/// <summary>How the player's streak runs. Stored and configured by number.</summary>
public enum WinStreakKind
{
    None = 0,

    /// <summary>Again and again, for a time of the same length.</summary>
    Default = 1,

    /// <summary>In events with a beginning and an end.</summary>
    Calendric = 3,
}

/// <summary>What a number of wins one after another earns.</summary>
public sealed record WinStreakQuestReward(IReadOnlyList<GiftData> giftData);

/// <summary>Counts the levels that the player wins one after another. Nobody answers while there is nothing to earn with them.</summary>
public interface IWinStreakService
{
    bool IsActive();

    WinStreakKind GetWinStreakKind();

    /// <summary>The present streak, the level that was just won included.</summary>
    int GetCurrentWinStreakCount();

    /// <summary>False for the steps on the way. What the player has reached is theirs already.</summary>
    bool TryGetRewardAtStreak(int streak, out WinStreakQuestReward reward);
}
