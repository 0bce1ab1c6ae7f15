using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.PreLevel;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.Leaving.Buttons;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.LevelScreen;
using Oravine.Game.Play.WinStreak;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Tests.Play;

/// <summary>Losing and leaving a level through the older screens.</summary>
public sealed class FailScreenTests
{
    [Fact]
    public void All_that_leaving_costs_is_shown_before_the_button_acts()
    {
        using var game = InLevel(streak: 2);
        TestGoldenTileQuest.Run(game, collected: 1);
        var conclusions = 0;
        using var listening = new Subscriptions().On<LevelConcludedSignal>(() => conclusions++);
        GiveUp(game);

        foreach (var content in (string[])["LevelWinStreakFailScreenContent", "GoldenTileFailScreenContent", "LifeFailScreenContent"])
        {
            Assert.Equal((true, 5, 0), (game.IsVisible(content), LifeSystemData.CurrentLifeCount, conclusions));
            game.Press("TRY_AGAIN");
            game.Run(0.6);
        }

        game.WaitForScreen(PreBoosterPopUp.Name);
        Assert.Equal((4, 1), (LifeSystemData.CurrentLifeCount, conclusions));
        game.SendReports();
        Assert.Equal(["LevelWinStreakFailScreenContent", "GoldenTileFailScreenContent", "LifeFailScreenContent"],
            game.Events("fail_screen_button_chose").Where(chosen => chosen["button_type"] != null).Select(chosen => (string?)chosen["content"]));
    }

    [Theory]
    [InlineData(0, 0, "LifeFailScreenContent")]
    [InlineData(1, 0, "WinStreakFailScreenContent")]
    [InlineData(2, 0, "WinStreakMissedOpportunityFailScreenContent")]
    [InlineData(2, 1, "LevelWinStreakFailScreenContent")]
    public void One_content_speaks_for_the_streaks(int wins, int levelStreak, string content)
    {
        using var game = InLevel(streak: levelStreak, level: 16);
        for (var win = 0; win < wins; win++)
            game.Get<IWinStreakService>().IncreaseWinStreak();
        GiveUp(game);

        Assert.True(game.IsVisible(content));
        game.Press("TRY_AGAIN");
        game.Run(0.6);
        Assert.True(wins == 0 || game.IsVisible("LifeFailScreenContent"));
    }

    [Fact]
    public void The_cross_gives_the_level_up_and_a_tap_beside_the_screen_leads_back()
    {
        using var game = InLevel();
        GiveUp(game);
        game.PressAt(Display.Size * new Vector2(0.5f, 0.98f));
        game.Run(0.6);
        Assert.Equal((PlayOnScreenLifeSystem.Name, LevelState.LevelFailed), (game.TopScreen, StateOf(game)));

        game.Press("GIVE_UP");
        game.WaitForScreen(FailScreen.Name);
        game.PressWhenReady("Close");
        game.WaitForScreen(PreBoosterPopUp.Name);
        Assert.Equal((4, LevelState.LevelCancelled), (LifeSystemData.CurrentLifeCount, StateOf(game)));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void The_price_shown_is_taken_once_and_the_board_is_freed(bool onFailScreen)
    {
        using var game = InLevel(coins: 2600);
        LevelBasedEconomyData.InitializeConfig("""{"isContinuePriceBasedPlayOn":true,"loopingModelStep":{"continuePrice":1000}}""");
        var freed = 0;
        using var listening = new Subscriptions().On<VedevIvuvePlayOnActivatedSignal>(() => freed++);

        foreach (var (price, left) in ((int, int)[])[(1000, 1600), (1500, 100), (2000, 100)])
        {
            if (onFailScreen)
                GiveUp(game);
            else
                game.LoseLevel();
            Assert.Contains(game.Find("PLAY_ON")!.GetAllBelow<Label>(), label => label.Text.ToString().Contains($"{price}"));
            game.Press("PLAY_ON");
            game.Run(1);
            Assert.Equal(left, PlayerData.Coin);
        }

        Assert.Equal((2, true, LevelState.LevelFailed), (freed, UIContainer.Instance!.IsStoreActive(), StateOf(game)));
    }

    [Theory, InlineData(1, 1000, 1000, true), InlineData(0, 1000, 500, true), InlineData(0, 100, 100, false)]
    public void A_bomb_is_undone_for_a_propeller_or_its_price(int propellers, int coins, int coinsLeft, bool isRevived)
    {
        using var game = InLevel(coins);
        var held = game.Get<IBoosterInventoryService>().GetBoosterHandler(BoosterType.Propeller);
        held.Set(propellers);
        held.UpdateData();
        LevelManager.Instance!.LevelFail(new(FailReason.BOMB));
        game.Run(2.5);
        Assert.False(game.IsVisible("PLAY_ON"));

        game.Press("UNDO");
        game.Run(1);

        Assert.Equal((0, coinsLeft, isRevived), (held.BoosterViewData.Amount.Value, PlayerData.Coin, StateOf(game) == LevelState.InLevel));
    }

    [Theory, InlineData(true, 4), InlineData(false, 5)]
    public void Who_plays_on_after_paying_for_another_try_gets_the_life_back_only_if_so_configured(bool isCorrectionActive, int lives)
    {
        using var game = InLevel();
        LifeLossBugWhenRestartAndPlayOnConfigData.Instance.model.active = isCorrectionActive;
        game.LoseLevel();
        new LooseLifeCommand().Execute();

        ((PlayOnScreenLifeSystem)game.Screens.Peek()!).OnReviveButtonDown();

        Assert.Equal((4100, lives, LevelState.InLevel), (PlayerData.Coin, LifeSystemData.CurrentLifeCount, LevelHistoryData.GetLastLevelHistory().levelState));
    }

    [Fact]
    public void Leaving_a_running_level_warns_of_the_streak_first()
    {
        using var game = InLevel(streak: 1);
        new HomeButton(new Slot(), failScreen: false).OnHomeButtonDown();
        game.WaitForScreen(AreYouSurePopUp.Name);

        game.Press("LEAVE_LEVEL_CONFIRM");
        game.Run(0.5);
        Assert.Equal((true, LevelState.InLevel), (game.IsVisible("LifeFailScreenContent"), StateOf(game)));
        game.Press("LEAVE_LEVEL_CONFIRM");
        game.Run(4);

        Assert.Equal((false, 4, 0), (game.IsInLevel, LifeSystemData.CurrentLifeCount, game.Get<ILevelWinStreakService>().GetCurrentStep()));
    }

    private static LevelState StateOf(TestGame game) => game.Get<GameStateManager>().LevelState;

    private static void GiveUp(TestGame game)
    {
        game.LoseLevel();
        game.Press("GIVE_UP");
        game.WaitForScreen(FailScreen.Name);
    }

    private static TestGame InLevel(int coins = 5000, int streak = 0, int level = 14)
    {
        var game = new TestGame { Level = level, Prepare = () => PlayerData.Coin = coins }.Start();
        game.Get<ILevelWinStreakService>().SetStep(streak);
        game.EnterLevel();
        game.Run(streak > 0 ? 5 : 1);
        return game;
    }
}
