/*
 * Tests the history of level attempts and the signal for players who need long for the first
 * levels. Attempts are added through LevelHistoryData, which takes their progress from
 * PlayerData.Progress, so that has to be set first. The host's clock supplies the duration between
 * entering and winning.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Base.Player;

public sealed class LevelHistoryTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    public LevelHistoryTests() => LevelHistoryData.LoadData();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void The_newest_eleven_attempts_are_kept()
    {
        // Without any attempt, the last one counts as won.
        Assert.Equal(LevelState.LevelWon, LevelHistoryData.GetLastLevelHistory().levelState);
        // Progress itself is the loop variable: twelve attempts, 0 to 11, are added. The oldest,
        // 0, falls out, and 11 stands first.
        for (PlayerData.Progress = 0; PlayerData.Progress < 12; PlayerData.Progress++)
            LevelHistoryData.AddToLevelHistory(new LevelEntranceDetails(GameState.NORMALSEQUENCE));
        LevelHistoryData.SetLevelStateOfLastLevelHistory(LevelState.LevelFailed);

        // Loading again shows that the order, the limit and the changed state were stored.
        LevelHistoryData.LoadData();
        var attempts = LevelHistoryData.Instance.model.levelHistories;
        Assert.Equal(Enumerable.Range(1, 11).Reverse(), attempts.Select(attempt => attempt.progress));
        Assert.Equal([LevelState.LevelFailed, LevelState.InLevel], attempts.Take(2).Select(attempt => attempt.levelState));
    }

    [Theory]
    [InlineData(9, GameState.NORMALSEQUENCE, 651, 651, true)]
    [InlineData(9, GameState.NORMALSEQUENCE, 650, 650, false)]
    [InlineData(9, GameState.DAILYQUEST, 700, 700, false)]
    [InlineData(8, GameState.NORMALSEQUENCE, 700, 700, false)]
    [InlineData(9, GameState.NORMALSEQUENCE, -5, 0, false)]
    public void Who_takes_long_over_the_first_levels_is_reported(int progress, GameState gameState, int seconds, int total, bool reported)
    {
        var heard = false;
        void Hear() => heard = true;
        SignalBus.Get<PlayerLikesHardcoreSignal>().Subscribe(Hear);

        PlayerData.Progress = progress;
        LevelHistoryData.AddToLevelHistory(new LevelEntranceDetails(gameState));
        _host.Clock.UtcNow += TimeSpan.FromSeconds(seconds);
        // The signal needs Progress 9, the normal sequence and a total above 650 s: 651 is
        // reported, 650 is not. Daily quests add to the total without reporting, and a clock set
        // back by 5 s adds 0 instead of a negative time.
        LevelHistoryData.OnLevelWin();
        SignalBus.Get<PlayerLikesHardcoreSignal>().Unsubscribe(Hear);
        Assert.Equal((total, reported), (LevelHistoryData.Instance.model.totalDurationsOfTheLevelsThatPlayerWin, heard));
    }
}
