/*
 * Checks how the difficulty of a level is found and what a win at that difficulty pays. The first
 * test plays real wins against the default lists; the second replaces the lists and then swaps in
 * a stub league, so the same service is asked before and after joining.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Play;

public sealed class LevelDifficultyTests
{
    [Theory]
    [InlineData(29, LevelDifficulty.Normal, 20)]
    [InlineData(30, LevelDifficulty.Hard, 50)]
    [InlineData(60, LevelDifficulty.SuperHard, 100)]
    public void A_win_pays_by_the_difficulty_of_the_level(int level, LevelDifficulty expected, int coins)
    {
        using var game = new TestGame { Level = level }.Start();
        // The coins are read before the win, as the later check is on the difference.
        var (difficulty, before) = (game.Get<ILevelDifficultyService>(), PlayerData.Coin);
        game.WinLevel();

        Assert.Equal(expected, difficulty.GetLevelDifficultyForProgressForLevelWin());
        Assert.Equal(expected, game.Get<ILevelDifficultyAnalyticService>().GetLevelDifficultyForAnalytic());
        game.GoHome();
        game.Run(6);
        Assert.Equal(before + coins, PlayerData.Coin);
    }

    [Fact]
    public void The_league_has_its_own_lists_and_a_level_in_both_is_hard()
    {
        using var game = new TestGame { Level = 5 }.Start();
        var difficulty = game.Get<ILevelDifficultyService>();
        // Lists hold progress, which is one less than the level: level 5 has progress 4. That
        // number stands in both lists, and Hard wins over SuperHard.
        LevelDifficultyConfigData.InitializeConfig(new LevelDifficultyConfigDataModel
        {
            enabled = true, hardProgressList = [4], superHardProgressList = [4], superHardQiroMasterProgressList = [2],
        });
        Assert.Equal(LevelDifficulty.Hard, difficulty.GetLevelDifficultyForProgress());

        // Once the league is joined, its own list decides. The 2 in that list matches Round, not
        // GetProgress, which returns 0 in the stub.
        difficulty.SetIQiroMasterProgress(new JoinedLeague());
        PlayerData.Round = 2;
        Assert.Equal(LevelDifficulty.SuperHard, difficulty.GetLevelDifficultyForProgress());
        Assert.Equal(LevelDifficulty.EGT, difficulty.GetLevelDifficultyForProgressForLevelWin());
    }

    /// <summary>
    /// A league that the player has joined, with fixed answers throughout.
    /// </summary>
    private sealed class JoinedLeague : IQiroMasterProgressService
    {
        public bool IsBlockAvailable => true;

        public int GetProgress() => 0;

        public bool HasJoined() => true;

        public bool HasLeagueLeaderboard() => false;

        public LobbyButtonState GetLobbyButtonState() => LobbyButtonState.Normal;

        public string GetQiroMastersId() => "";
    }
}
