using Oravine.Game.Base.Common;
using Oravine.Game.Play.Boosters.SuperBooster;
using Oravine.Game.Play.Boosters.SuperBooster.InLevel;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Tests.Play.Boosters;

public sealed class SuperBoosterTests : IDisposable
{
    private readonly TestGame _game = new() { Level = 10, HasSuperBooster = true };

    public SuperBoosterTests() => _game.Backend.Edit("game-config", config =>
    {
        var settings = config["viGameplayGameSettings"]!["viSuperBooster"]!;
        (settings["ShowLockedStateLevel"], settings["UnlockLevel"], settings["WinsRequired"]) = (7, 10, 3);
    });

    private SuperboosterService Booster => _game.Get<SuperboosterService>();

    private int Streak => Booster.GetAccumulationData().Streak;

    private int Capacity => _game.Get<IVedevIvuveController>().CurrentLevelState!.CurrentHolderCapacity.Value;

    private bool IsAddSlotUsed => _game.Get<IVedevIvuveController>().CurrentLevelState!.BoosterStates["increase_holder"];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Three_won_levels_charge_it_and_a_charged_one_gives_a_slot_until_a_loss()
    {
        _game.Start();
        _game.MarkSuperBoosterLessonSeen();
        _game.PressWhenReady("Play");
        _game.Run(1);
        Assert.Equal("0/3", _game.Text("Super booster banner/ProgressBar"));
        _game.PressWhenReady("About super booster");
        _game.PressWhenReady("Tap to continue");
        _game.Run(1);

        _game.EnterLevel();
        var usual = Capacity;
        Assert.Equal(("0/3", false), (_game.Text("Super booster state/Caption"), IsAddSlotUsed));
        WinAndGoHome();

        // Leaving a level costs nothing while it is being charged.
        _game.EnterLevel();
        _game.GoHome();
        _game.Run(1);
        WinAndGoHome();
        _game.EnterLevel();
        _game.Press("Super booster state");
        Assert.Equal(("2/3", "Win one more level to charge it!"), (_game.Text("Super booster state/Caption"), _game.Text("Super booster hint")));
        WinTheLast();

        _game.EnterLevel();
        Assert.Equal((usual + 1, true, true), (Capacity, IsAddSlotUsed, _game.IsVisible("Charged super booster")));
        _game.Run(2);
        WinAndGoHome();
        Assert.False(_game.IsVisible("Great"));

        _game.Finish(_game.Get<GameStateManager>().StartGame(GameState.DAILYQUEST));
        _game.Run(1);
        Assert.Equal((usual, false), (Capacity, _game.IsVisible("Charged super booster")));
        _game.GoHome();
        Assert.Equal(3, Streak);

        _game.EnterLevel();
        _game.GoHome();
        _game.Run(1);
        _game.EnterLevel();
        Assert.Equal((usual, 0, "0/3"), (Capacity, Streak, _game.Text("Super booster state/Caption")));
    }

    [Fact]
    public void A_game_that_ends_in_a_level_keeps_the_charge_only_with_the_level()
    {
        Charge();
        _game.EnterLevel();
        _game.Run(3);
        _game.Kill();
        _game.Start();
        Assert.Equal((true, 3), (_game.IsInLevel, Streak));
        Assert.True(_game.Get<SuperBoosterInLevelService>().WasAppliedThisLevel);
    }

    [Fact]
    public void A_lost_level_that_is_tried_again_has_cost_the_charge()
    {
        Charge();
        _game.EnterLevel();
        var charged = Capacity;
        _game.LoseLevel();
        _game.Get<EnvironmentManager>().RestartLevel();
        _game.Run(1);
        Assert.Equal((charged - 1, 0, false), (Capacity, Streak, _game.IsVisible("Charged super booster")));
    }

    [Fact]
    public void Its_badge_counts_new_wins_and_opens_its_page()
    {
        _game.Start();
        _game.MarkSuperBoosterLessonSeen();
        var badge = _game.WaitForSuperBoosterBadge();
        Assert.Equal("0/3", _game.Text("Super booster badge/Caption"));
        Booster.GetSuperChameleonData().LevelWinStreak = 2;
        Assert.True(badge.CanShow());
        _game.Finish(badge.UpdateViewWithAnimationAsync());
        Assert.Equal(("2/3", false), (_game.Text("Super booster badge/Caption"), badge.CanShow()));

        badge.OnClickOnline();
        badge.OnClickOnline();
        _game.Run(1);
        Assert.Equal(("2/3", 2), (_game.Text("Super booster page/ProgressBar"), Stage.FindAll<Element>().Count(part => part.Name.StartsWith("Separator ", StringComparison.Ordinal))));
        _game.PressWhenReady("Close");
        _game.Run(1);
        Assert.False(_game.IsVisible("Super booster page"));
    }

    [Fact]
    public void What_players_do_with_it_is_reported()
    {
        Charge();
        _game.Press("Play");
        _game.PressWhenReady("About super booster");
        _game.PressWhenReady("Tap to continue");
        _game.Run(1);
        _game.EnterLevel();
        _game.GoHome();
        _game.SendReports();

        string[] expected =
        [
            "feature_activated super_booster", "feature_activated_popup_impression super_booster", "feature_activated_popup_clicked super_booster",
            "feature_activated_popup_closed super_booster", "feature_info_clicked super_booster", "feature_info_popup_impression super_booster",
            "feature_info_popup_clicked super_booster", "feature_info_popup_closed super_booster", "feature_deactivated super_booster",
        ];
        Assert.Equal(expected, _game.Events("feature_").Where(sent => sent.Name != "feature_tutorial_step_impression").Select(sent => $"{sent.Name} {sent["type"]}"));
        var won = _game.Events("level_event").Last(sent => (int)sent["status"]! == 1);
        Assert.Equal((3, 0, false), ((int)won["super_chameleon"]!, (int)won["super_chameleon_streak"]!, (bool)won["super_chameleon_slot_applied"]!));
        Assert.Equal(2, _game.Metrics("client_super_booster_activated").Count);
    }

    private void Charge()
    {
        _game.Start();
        _game.MarkSuperBoosterLessonSeen();
        WinAndGoHome();
        WinAndGoHome();
        WinTheLast();
    }

    // The win screen leads to the lobby, which has news.
    private void WinTheLast()
    {
        _game.WinLevel();
        _game.PressWhenReady("CONTINUE");
        _game.PressWhenReady("Great");
        _game.Run(1);
    }

    private void WinAndGoHome()
    {
        _game.WinLevel();
        _game.GoHome();
        _game.Run(1);
    }
}
