using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.Boosters.PreLevel;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Expert;

namespace Oravine.Game.Tests.Play;

/// <summary>The first expert level of the shipped list: three attempts, their coins, and the way back to the regular board.</summary>
public sealed class ExpertLevelTests : IDisposable
{
    private const int Regular = 27;
    private const int Expert = 1001;

    private readonly TestGame _game = new() { Level = Regular };

    private int Board => _game.Get<ILevelService>().GetBoardIdsForCurrentAttempt(GameState.NORMALSEQUENCE, _game.Get<IQiroMasterProgressService>()).Single();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(0, "You have 3 Attempts!", 300)]
    [InlineData(1, "2 Attempts left", 200)]
    [InlineData(2, "Last try!", 100)]
    public void Each_attempt_has_its_own_coins_also_after_a_restart(int quits, string subtitle, int coins)
    {
        _game.Backend.Configure("""{ "viGameplayGameSettings": { "LevelEarnings": { "Main": { "ExpertLevels": [300, 200, 100] } } } }""");
        _game.Start();
        Quit(quits);
        _game.Restart();

        OpenPopUp();
        Assert.Equal((subtitle, $"{coins}", Expert), (_game.Text("Attempts"), _game.Text("ExpertCoins"), Board));
        _game.PressWhenReady("PlayLevel");
        _game.RunUntil(() => _game.IsInLevel);

        Assert.Equal(coins, ExtraCoinsOfAWin());
        _game.RunUntil(() => _game.WinPopUp!.IsWaitingForPlayer);
        Assert.Equal($"+{coins}", _game.Text("ExpertWinCoins"));
    }

    [Fact]
    public void The_third_exit_brings_the_regular_board_and_is_shown_once()
    {
        _game.Start();
        Quit(3);
        _game.SendReports();
        Assert.Single(_game.Events(), sent => sent.Name == "expert_level_fallback_triggered");
        _game.Restart();

        OpenPopUp();
        Assert.Equal("Last try!", _game.Text("Attempts"));
        _game.RunUntil(() => !_game.IsVisible("Expert"));
        _game.PressWhenReady("Close");
        OpenPopUp();
        Assert.Equal((false, Regular, 0), (_game.IsVisible("Expert"), Board, LevelOptionsData.AttemptNumber));
        _game.PressWhenReady("Close");

        Assert.Equal(0, ExtraCoinsOfAWin());
    }

    [Fact]
    public void The_rules_are_told_before_the_first_attempt_also_to_who_presses_Continue()
    {
        _game.HasLessons = true;
        _game.Toggles["daily_puzzle_ftue"] = _game.Toggles["level_streak_280"] = false;
        _game.Level = Regular - 1;
        _game.Start();
        _game.WinLevel();

        _game.WinPopUp!.OnContinueButtonDown();
        _game.WaitForScreen(PreBoosterPopUp.Name);

        Assert.Equal("You have 3 Attempts!", _game.Text("Attempts"));
    }

    [Fact]
    public void Giving_up_the_third_attempt_and_then_the_retry_is_reported_once()
    {
        _game.Start();
        Quit(2);
        _game.LoseLevel();

        _game.Get<IAreYouSureActions>().FailLevel();
        _game.WaitForScreen(PreBoosterPopUp.Name);
        _game.PressWhenReady("PreBoosterPopUp/Close");
        _game.RunUntil(() => !_game.IsInLevel);

        _game.SendReports();
        Assert.Single(_game.Events("expert_level_fallback_triggered"));
    }

    [Fact]
    public void A_retry_after_the_third_loss_is_played_on_the_regular_board()
    {
        _game.Start();
        Quit(2);
        _game.LoseLevel();

        _game.Get<IAreYouSureActions>().FailLevel();
        _game.WaitForScreen(PreBoosterPopUp.Name);
        _game.PressWhenReady("PlayLevel");
        _game.Run(1);

        Assert.StartsWith($"boards/Level_{Regular}_", _game.Get<LevelBoards>().StartedAssetPath);
        Assert.Equal(1, LevelOptionsData.AttemptNumber);
    }

    [Theory]
    [InlineData(true, 100)]
    [InlineData(false, 0)]
    public void A_third_attempt_that_was_cut_off_keeps_its_coins_only_if_it_goes_on(bool isRecovered, int coins)
    {
        _game.Toggles["level_recovery_mode"] = isRecovered;
        _game.Start();
        Quit(2);
        _game.EnterLevel();
        _game.Run(5);

        _game.Kill();
        _game.Start();
        _game.Run(3);

        Assert.Equal(isRecovered ? Expert : Regular, Board);
        Assert.Equal(coins, ExtraCoinsOfAWin());
    }

    /// <summary>Players who know the rules aren't told of the level then, and it is an expert one all the same.</summary>
    [Theory]
    [InlineData(true, 200)]
    [InlineData(false, 150)]
    public void An_attempt_that_follows_a_win_at_once_counts_also_after_the_game_was_closed(bool isCutOff, int coins)
    {
        _game.Backend.Configure("""{ "viGameplayGameSettings": { "LevelEarnings": { "Main": { "ExpertLevels": [200, 150, 100] } } } }""");
        _game.Level = Regular - 1;
        _game.Start();
        _game.Get<ExpertLevelsTutorialFlowService>().SaveTutorialAsShown(ExpertLevelConst.TutorialId);
        _game.WinLevel();
        _game.WinPopUp!.OnContinueButtonDown();
        _game.RunUntil(() => _game.IsInLevel && PlayerData.Progress == Regular - 1);
        _game.Run(1);
        if (!isCutOff)
        {
            _game.Get<IAreYouSureActions>().QuitLevel();
            _game.GoHome();
        }

        _game.Restart();
        Assert.Equal((isCutOff, 1), (_game.IsInLevel, LevelOptionsData.AttemptNumber));
        Assert.Equal(coins, ExtraCoinsOfAWin());
    }

    [Fact]
    public void The_lesson_ends_when_the_rules_have_been_read()
    {
        _game.HasLessons = true;
        _game.Toggles["daily_puzzle_ftue"] = _game.Toggles["level_streak_280"] = false;
        _game.Start();
        OpenPopUp();
        Assert.Equal((true, false), (_game.IsVisible("TutorialHand"), _game.CanPress("PlayLevel")));
        _game.PressWhenReady("ExpertInfo");
        _game.PressWhenReady("ExpertInfoContinue");
        _game.SendReports();
        Assert.Equal(2, _game.Events().Count(sent => sent.Name == "expert_level_info_impression"));

        _game.Restart();
        OpenPopUp();
        Assert.Equal((true, false), (_game.IsVisible("Expert"), _game.IsVisible("TutorialHand")));
    }

    [Fact]
    public void With_the_toggle_off_the_level_is_a_regular_one()
    {
        _game.Toggles["expert_levels_enabled"] = false;
        _game.Start();

        Assert.Equal((Regular, 0), (Board, ExtraCoinsOfAWin()));
    }

    private void OpenPopUp()
    {
        _game.PressWhenReady("Play");
        _game.WaitForScreen(PreBoosterPopUp.Name);
    }

    private void Quit(int times)
    {
        for (var i = 0; i < times; i++)
        {
            _game.EnterLevel();
            _game.Get<IAreYouSureActions>().QuitLevel();
            _game.GoHome();
        }
    }

    private int ExtraCoinsOfAWin()
    {
        PlayerData.ClaimCoinQue();
        var before = PlayerData.Coin;
        _game.WinLevel();
        PlayerData.ClaimCoinQue();
        return PlayerData.Coin - before - _game.Get<IPriceService>().GetWinEarnings();
    }
}
