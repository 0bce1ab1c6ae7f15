using Oravine.Game.Base.Common;
using Oravine.Game.Play.Levels;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Tests.Home;

public sealed class SocialProofTests
{
    private const string Banner = "Social proof banner";

    [Theory]
    [InlineData(30, "Hard banner", 60)]
    [InlineData(55, "Super hard banner", 82)]
    [InlineData(27, "Expert banner", 78)]
    public void A_hard_level_introduces_itself_and_praises_a_win_at_the_first_try(int level, string look, int value)
    {
        using var game = Start(level);
        game.EnterLevel();
        game.RunUntil(() => game.IsVisible(look));
        Assert.Contains($"{value}%", game.Text(look));
        game.RunUntil(() => !game.IsVisible(Banner));

        game.WinLevel();
        game.RunUntil(() => game.IsVisible("Social proof"));
        Assert.Contains($"{value}%", game.Text("Social proof"));
        Assert.Equal([$"1 True SOCIAL_PROOF_IN_LEVEL {value} ", $"1 True SOCIAL_PROOF_LEVEL_WIN {value} "], Reported(game));
    }

    [Theory]
    [InlineData("close button")]
    [InlineData("shooter")]
    [InlineData("booster")]
    [InlineData("pop-up")]
    public void The_banner_leaves_when_the_player_does_anything_and_gives_the_clock_back(string deed)
    {
        using var game = Start(30);
        var isPaused = false;
        using var listening = new Subscriptions().On<LevelPauseSignal>(() => isPaused = true).On<LevelContinueSignal>(() => isPaused = false);
        game.EnterLevel();
        game.RunUntil(() => game.CanPress("Dismiss"));
        game.Run(0.5);
        Assert.True(isPaused);

        if (deed == "shooter")
            game.PressAt(FrontShooter(game));
        else if (deed == "booster")
            SignalBus.Get<VedevIvuveClawBoosterClickedSignal>().Invoke();
        else
            game.Press(deed == "pop-up" ? "Settings" : "Dismiss");
        game.Run(0.5);
        Assert.Equal((false, false), (game.IsVisible(Banner), isPaused));
    }

    [Fact]
    public void A_second_attempt_shows_nothing_and_says_why()
    {
        using var game = Start(30);
        game.EnterLevel();
        game.GoHome();
        game.EnterLevel();
        AssertNoBanner(game);
        game.WinLevel();
        game.Run(2);
        Assert.False(game.IsVisible("Social proof"));
        Assert.Equal("1 True SOCIAL_PROOF_LEVEL_WIN 60 attempt_higher_than_1", Reported(game)[^1]);
    }

    [Theory]
    [InlineData(30, false, "0 True SOCIAL_PROOF_IN_LEVEL 60 ")]
    [InlineData(31, true, "1 False   ")]
    public void Without_the_toggle_or_a_figure_there_is_no_banner(int level, bool isOn, string reported)
    {
        using var game = new TestGame { Level = level, Toggles = { ["social_proof_enabled"] = isOn } }.Start();
        game.EnterLevel();
        AssertNoBanner(game);
        Assert.Equal([reported], Reported(game));
    }

    [Fact]
    public void A_key_without_a_text_shows_nothing_and_is_reported()
    {
        using var game = new TestGame { Level = 30, Toggles = { ["social_proof_enabled"] = true } };
        game.Backend.Edit("levels", list => list["levels"]![29]!["boards"]![0]!["socialProof"]!["inLevelLocalizationKey"] = "NOWHERE");
        game.ExpectError("localization key 'NOWHERE' not found");
        game.Start().EnterLevel();
        AssertNoBanner(game);
        Assert.Equal(["1 True NOWHERE 60 missing_localization_key"], Reported(game));
    }

    private static TestGame Start(int level) => new TestGame { Level = level, Toggles = { ["social_proof_enabled"] = true } }.Start();

    private static Vector2 FrontShooter(TestGame game)
    {
        var view = game.Get<IVedevIvuveController>().LevelView!;
        var shooter = view.MachinesView.GetView(game.Get<IVedevIvuveController>().CurrentLevelState!.MachineQueue[0][0])!;
        var point = view.LevelCamera.WorldToScreen(shooter.Owner.WorldPosition);
        return new(point.X, point.Y);
    }

    private static void AssertNoBanner(TestGame game)
    {
        for (var i = 0; i < 4; i++)
        {
            game.Run(1);
            Assert.False(game.IsVisible(Banner));
        }
    }

    private static List<string> Reported(TestGame game)
    {
        game.SendReports();
        return
        [
            .. from report in game.Events("level_event")
               where report["is_toggle_on"] != null
               select $"{report["is_toggle_on"]} {report["is_msg_config"]} {report["msg"]} {report["value"]} {report["error_value"]}",
        ];
    }
}
