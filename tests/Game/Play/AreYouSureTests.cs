using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.Boosters.PreLevel;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Play;

/// <summary>Losing and leaving a level through the pop-up that the shipped game shows.</summary>
public sealed class AreYouSureTests
{
    private static bool IsOpen(TestGame game) => game.Get<IAreYouSureService>().IsPopupOpen;

    [Fact]
    public void Each_play_on_takes_the_price_shown_until_the_coins_run_out()
    {
        using var game = InLevel(coins: 2300);
        foreach (var (price, left) in ((int, int)[])[(900, 1400), (1300, 100)])
        {
            game.LoseLevel();
            Assert.Contains(Localisation.Number(price), ((BigButton)game.Find("PLAY_ON")!).Text.ToString());
            game.Press("PLAY_ON");
            game.Run(1);
            Assert.Equal((left, false), (PlayerData.Coin, IsOpen(game)));

            var clock = game.Get<ILevelUpdateRunner>();
            var played = clock.TimeSinceLevelStart;
            game.Run(1);
            Assert.Equal(played + 1, clock.TimeSinceLevelStart, 0.1f);
        }

        game.LoseLevel();
        game.Press("PLAY_ON");
        game.Run(1);
        Assert.Equal((100, true, true), (PlayerData.Coin, IsOpen(game), UIContainer.Instance!.IsStoreActive()));
        game.SendReports();
        Assert.Equal([1, 2, 3], game.Events("level_fail_screen_impression").Select(shown => (int)shown.Parameters["step"]!));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Declining_every_step_costs_one_life_and_leads_to_another_try_or_home(bool triesAgain)
    {
        using var game = InLevel();
        var lives = LifeSystemData.CurrentLifeCount;
        game.LoseLevel();
        game.Press("GIVE_UP");
        game.Run(0.1);
        game.Press("GIVE_UP_CONFIRM");
        Assert.True(IsOpen(game), "a double click skipped the warning");
        game.Run(0.5);
        game.Press("GIVE_UP_CONFIRM");
        game.WaitForScreen(PreBoosterPopUp.Name);
        game.Run(1);

        if (triesAgain)
            new PreBoosterPlayOrRestartOrContinueCommand(PreBoosterPopUpLocation.FailScreen, GameState.NORMALSEQUENCE, ButtonLocation.FailScreenRestartButton, false).Execute();
        else
            game.Screens.CloseScreen(PreBoosterPopUp.Name);
        game.Run(5);
        Assert.Equal((lives - 1, triesAgain, false), (LifeSystemData.CurrentLifeCount, game.IsInLevel, IsOpen(game)));
    }

    [Theory, InlineData("KEEP_PLAYING", 0), InlineData("QUIT", 1)]
    public void Leaving_asks_first(string button, int livesLost)
    {
        using var game = InLevel();
        var lives = LifeSystemData.CurrentLifeCount;
        game.Screens.OpenScreen("SettingsPopupInLevel");
        game.Run(1);
        game.Press("LEAVE_LEVEL");
        game.Run(1);
        game.Press(button);
        game.Run(5);
        Assert.Equal((lives - livesLost, livesLost == 0, false), (LifeSystemData.CurrentLifeCount, game.IsInLevel, IsOpen(game)));
    }

    [Fact]
    public void A_video_plays_on_for_free()
    {
        using var game = InLevel();
        game.LoseLevel();
        game.Press("Watch");
        game.Run(40);
        Assert.Equal((5000, 1, false), (PlayerData.Coin, game.Get<IAreYouSureReviveService>().TotalReviveCount, IsOpen(game)));
    }

    [Fact]
    public void Every_reason_has_a_picture_for_its_offer()
    {
        using var game = InLevel();
        foreach (var reason in Enum.GetValues<AreYouSureReason>())
        {
            TriggerAreYouSurePopupCommand.Create().TryShowPopup(reason);
            game.Run(2);
            var data = game.Get<IAreYouSureService>().ViewData!;
            var first = data.AreYouSureSteps.SelectMany(step => step.ComponentsData).OfType<AreYouSureContentComponentData>().First();
            Assert.Equal((reason, first.ContentType), (data.AnalyticsDataWrapper.Reason, data.AnalyticsDataWrapper.ContentType));
        }
    }

    private static TestGame InLevel(int coins = 5000)
    {
        var game = new TestGame { Level = 14, Toggles = { [AreYouSureConst.Toggle] = true }, Prepare = () => PlayerData.Coin = coins }.Start();
        game.EnterLevel();
        game.Run(1);
        return game;
    }
}
