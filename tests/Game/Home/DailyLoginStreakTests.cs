using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Lobby.Chains;

namespace Oravine.Game.Tests.Home;

public sealed class DailyLoginStreakTests
{
    [Theory]
    [InlineData(1, 3, 4)]
    [InlineData(1, 7, 1)]
    [InlineData(2, 3, 1)]
    public void The_streak_runs_over_seven_days_in_a_row_and_moves_once_a_day(int daysAway, int before, int after)
    {
        using var game = new TestGame { Level = 12 }.Start();
        PlayerData.SessionCount = 2;
        DailyLoginRewardData.Config = new();
        DailyLoginRewardData.Variables = new() { lastRewardedDay = Stage.Clock.LocalNow.Date.AddDays(-daysAway), streakCount = before };

        Assert.True(DailyLoginGameAction.ShouldDisplay());
        Assert.False(DailyLoginGameAction.ShouldDisplay());
        Assert.Equal(after, DailyLoginRewardData.Variables.streakCount);
    }
}
