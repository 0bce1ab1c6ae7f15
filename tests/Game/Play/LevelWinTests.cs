using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Events.WeeklyPass;
using Oravine.Game.Events.StreakQuest;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.GameLoop.GoldenTile;
using Oravine.Game.Play.LevelScreen;
using Oravine.Game.Play.Winning;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Tests.Play;

/// <summary>What a win pays, and in which order it moves the player on.</summary>
public sealed class LevelWinTests
{
    [Theory]
    [InlineData(false, 100)]
    [InlineData(true, 50)]
    public void A_hard_level_won_at_the_second_try_under_double_rewards_pays_by_the_level_that_was_won(bool isCoinMultiplyOff, int coins)
    {
        var pass = new SeasonPass();
        using var game = new TestGame { Level = 5, Toggles = { ["disable_legacy_coin_multiply"] = isCoinMultiplyOff }, Bind = bind => bind.Instance<IQiroPassCups>(pass) }.Start();
        LevelDifficultyConfigData.Instance.model.hardProgressList = [4];
        game.Get<IRewardMultiplierService>().ApplyMultiplier(TimeSpan.FromMinutes(30));
        var (before, attempts) = (PlayerData.Coin, game.Get<ILevelAttemptNumberService>());
        game.EnterLevel();
        game.Get<EnvironmentManager>().RestartLevel();

        game.WinLevel();
        game.GoHome();
        game.SendReports();

        Assert.Equal((coins, 4, 5), (PlayerData.CoinExcludingQueue - before, pass.Cups, PlayerData.Progress));
        Assert.Equal((0, 2), (attempts.GetLevelAttemptNumber(), attempts.GetPreviousLevelAttemptNumber()));
        Assert.Contains(game.Events("earned"), earned => (string?)earned["type"] == "cup" && (int)earned["amount"]! == 4);
        Assert.NotEmpty(game.Events("level_win_with_x2"));
    }

    [Theory]
    [InlineData(true, 40)]
    [InlineData(false, 20)]
    public void A_level_that_was_left_pays_as_it_began(bool beginsDouble, int coins)
    {
        using var game = new TestGame { Level = 5 }.Start();
        void Double() => game.Get<IRewardMultiplierService>().ApplyMultiplier(TimeSpan.FromMinutes(5));
        if (beginsDouble)
            Double();
        var before = PlayerData.Coin;
        game.EnterLevel();
        if (!beginsDouble)
            Double();
        game.Close();
        if (beginsDouble)
            game.Date = game.Date.AddHours(1);
        game.Start();

        game.WinLevel();
        game.GoHome();
        Assert.Equal(coins, PlayerData.CoinExcludingQueue - before);
    }

    [Fact]
    public void A_kill_before_the_win_screen_pays_once()
    {
        using var game = new TestGame { Level = 6 }.Start();
        var coins = PlayerData.Coin;
        game.EnterLevel();
        SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Invoke();
        game.Step();

        game.Kill();
        game.Start().Run(6);

        Assert.Equal((6, coins + 20, 5, false), (PlayerData.Progress, PlayerData.Coin, LifeSystemData.CurrentLifeCount, game.IsInLevel));
    }

    [Fact]
    public void The_coins_of_all_play_ons_are_told_with_the_win_and_not_with_the_next()
    {
        using var game = new TestGame { Level = 12, Prepare = () => PlayerData.Coin = 50_000 }.Start();
        for (var i = 0; i < 3; i++)
        {
            game.LoseLevel();
            game.Press("PLAY_ON");
            game.Run(1);
        }

        var spent = 50_000 - PlayerData.Coin;
        game.WinLevel();
        game.WinLevel();
        game.SendReports();

        Assert.True(spent > 0);
        Assert.Equal([spent, 0], game.Events("level_event").Where(step => (int)step["status"]! == 1).Select(step => (int)step["coins_spent"]!));
    }

    [Theory]
    [InlineData(20, WinScreenAction.GoToNextLevel)]
    [InlineData(21, WinScreenAction.ReturnToLobby)]
    [InlineData(22, WinScreenAction.GoToNextLevel)]
    [InlineData(30, WinScreenAction.ReturnToRoom)]
    public void Where_the_win_screen_leads_depends_on_the_new_progress(int level, WinScreenAction expected)
    {
        using var game = new TestGame { Level = level }.Start();
        (BackToLobbyData.Config.firstReturnToLobbyLevel, BackToLobbyData.Config.returnToRoomPeriod, BackToLobbyData.Config.returnToLobbyPeriod) = (20, 10, 3);
        var rewards = game.Get<LevelWinRewards>();

        var win = rewards.PreLevelWin(new(GameState.NORMALSEQUENCE));
        game.Services.Create<DefaultOnLevelWinComponent>().IncreaseProgress();
        rewards.OnLevelWin(win);

        Assert.Equal(expected, win.WinScreenAction);
    }

    [Fact]
    public void A_beginner_goes_straight_on_and_can_win_the_next_level_too()
    {
        using var game = new TestGame { Level = 2, Toggles = { ["ftue_immediate_level_transition"] = true } }.Start();
        game.EnterLevel();

        foreach (var progress in (int[])[2, 3])
        {
            SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Invoke();
            game.RunUntil(() => game.Get<GameStateManager>().LevelState == LevelState.InLevel);
            Assert.Equal((progress, VedevIvuvePlayScreen.Name), (PlayerData.Progress, game.TopScreen));
            game.Run(2);
        }
    }

    [Fact]
    public void The_streak_quest_counts_a_win_with_the_tiles_of_the_last_bullets_and_starts_over_after_a_loss()
    {
        using var game = new TestGame { Level = 12 }.Start();
        var (quest, tiles) = (new StreakQuest(), game.Get<GoldenTileQuestController>());
        game.Get<GoldenTileServiceProxy>().Implementation = quest;
        game.EnterLevel();
        tiles.CollectGoldenTile();

        SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Invoke();
        tiles.CollectGoldenTile();
        game.Run(2);
        Assert.Equal((11, 1, 2, 0), (quest.WonLevel, quest.Streak, quest.Points, tiles.CollectedGoldenTileCount));

        game.GoHome();
        game.EnterLevel();
        tiles.CollectGoldenTile();
        game.GoHome();
        game.SendReports();
        Assert.Equal((0, 2, 0), (quest.Streak, quest.Points, tiles.CollectedGoldenTileCount));
        Assert.Equal([0, 1], game.Events("level_event").Where(step => step["gae_streak"] != null).Select(step => (int)step["gae_streak"]!));
    }

    [Fact]
    public void The_life_system_manager_plays_on_the_plain_screen_and_tells_each_step_of_a_win()
    {
        using var game = new TestGame { Level = 12, Toggles = { ["new_level_complete_screen_510"] = false } }.Start();
        using var subscriptions = new Subscriptions();
        var steps = new List<int>();
        subscriptions.On(SignalBus.Get<LevelWinStepSignal>(), (index, _) => steps.Add(index));
        game.Get<GameStateManager>().CoreGameLevelManagerSo = LevelManagerSo.Of<LifeSystemLevelManager>();
        var (coins, score) = (PlayerData.Coin, PlayerData.TotalScore);

        game.Finish(game.Get<GameStateManager>().StartGame(GameState.NORMALSEQUENCE));
        game.Run(1);
        Assert.Equal(PlayScreen.PlainName, game.TopScreen);
        SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Invoke();
        game.WaitForScreen(WinScreen.Name);
        game.SendReports();

        // The win screen tells of step 9 and of those after 11.
        Assert.Equal(Enumerable.Range(0, 12), steps[..12]);
        Assert.Equal((12, coins + 20, score), (PlayerData.Progress, PlayerData.Coin, PlayerData.TotalScore));
        Assert.All((string[])["level_initialization_started", "level_initialization_finished", "level_action_sequence_finished"], name => Assert.Single(game.Events(name)));
    }

    [Fact]
    public void The_life_system_manager_opens_the_newer_win_screen_as_shipped()
    {
        using var game = new TestGame { Level = 14 }.Start();
        game.Get<GameStateManager>().CoreGameLevelManagerSo = LevelManagerSo.Of<LifeSystemLevelManager>();
        game.Finish(game.Get<GameStateManager>().StartGame(GameState.NORMALSEQUENCE));

        game.WinLevel();
        game.PressWhenReady("CONTINUE");

        game.RunUntil(() => game.WinPopUp == null && game.TopScreen == PlayScreen.PlainName);
    }

    private sealed class SeasonPass : IQiroPassCups
    {
        public int Cups { get; private set; }

        public QiroPassCupReward ClaimForLevel(int multiplier)
        {
            var cups = new QiroPassCupReward(Math.Max(1, 4 - LevelOptionsData.Instance.model.attemptNumber), multiplier);
            Cups += cups.Total;
            return cups;
        }
    }

    private sealed class StreakQuest : IGoldenTileService, IStreakQuest
    {
        public int WonLevel { get; private set; }
        public int Streak { get; private set; }
        public int Points { get; private set; }

        public bool RegisterStreakQuestWin(int levelId, LevelDifficulty difficulty, out int earned)
        {
            (WonLevel, earned) = (levelId, ++Streak);
            return true;
        }

        public void ResetStreakQuestMultiplier() => Streak = 0;
        public void AddToGoldenTileQueue(int amount) => Points += amount;
        public bool CheckShouldShowCurrentLevel() => true;
        public bool IsActive() => true;

        public int GetRemainingDurationAsSeconds() => 3600;

        public int? GetFirstLevelToShow() => null;
        public bool IsStreakQuestActive() => true;
        public int GetCurrentGoldenTileQuestStepIndex() => 0;

        public int GetGoldenTileQuestStepsCount() => 0;

        public int GetCurrentStepTargetGoldenTileCount() => 0;

        public int GetStatus() => 0;

        public int GetTotalCollectedGoldenTileCountInEvent() => 0;
        public int GetStreakQuestMultiplier() => Streak + 1;
        public int GetStreakQuestWinStreak() => Streak;
        public int GetStreakQuestMultiplierIndex() => Streak;
        public IReadOnlyList<int> GetStreakQuestMultipliers() => [1, 2, 3];
        public string GenerateEventId() => "quest";

        public void PreventQuestFinish(bool state) { }
        public void SendGaeEventPointsGrantedStat(int amount) { }
    }
}
