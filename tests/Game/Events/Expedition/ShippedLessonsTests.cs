/*
 * Plays the tutorial of the expedition through the screen, and checks when its lesson may show
 * over the lobby. The constructor switches the tutorial on in the backend's calendar, which has to
 * happen before a test calls Start. From there Read dismisses one lesson and Go presses one map
 * tooltip, and both wait on game state before and after, so a long scenario is a chain of these
 * two. The other tests cover another page standing in the lesson's way and the tabs before the
 * first lesson.
 */
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Events.Expedition.Ftue;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.States;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Teams.Screens.Page;
using Oravine.Harness.Expedition;

namespace Oravine.Game.Tests.Events.Expedition;

/// <summary>The lessons of the shipped event, from the lobby's own badge on.</summary>
public sealed class ShippedLessonsTests : IDisposable
{
    private const string Lesson = "Expedition lesson";

    private readonly TestGame _game = new TestGame().WithExpedition();

    public ShippedLessonsTests() =>
        _game.Backend.Edit("calendar", calendar => calendar["events"]!["expedition"]!["data"]!["config"]!["settings"]!["isExpFtueEnabled"] = true);

    private IExpeditionTutorialDataModel Lessons => _game.Get<IExpeditionTutorialDataModel>();

    private ExpeditionState State => _game.Get<ExpeditionStateModel>().CurrentState;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void They_lead_from_the_badge_over_the_first_acorns_to_a_level_and_back()
    {
        _game.Start();
        _game.RunUntil(() => _game.IsVisible(Lesson));
        _game.PressWhenReady("Expedition badge");
        // The press on the badge only begins the entry. The state alone is not enough to go on:
        // the explorer must be visible as well before the first lesson is read.
        _game.RunUntil(() => State == ExpeditionState.IDLE && _game.IsVisible("Explorer"));
        Read(FtueStep.ExpeditionScreenIntro);
        Read(FtueStep.FirstObstacleInteraction);
        Go("c1_s1_r1_i2_d1");
        Read(FtueStep.CollectEnergy);
        Go("c1_s1_r1_i3_d1");
        // This step completes without a tap, so it is only waited for; Read would wait for a
        // lesson to dismiss.
        _game.RunUntil(() => Lessons.IsStepCompleted(FtueStep.DisplayHudBadges));
        Go("c1_s1_r1_i4_d1");
        Read(FtueStep.CollectResource);
        foreach (var step in (string[])["c1_s1_r1_i5_d1", "c1_s1_r1_i6_d1", "c1_s1_r1_i7_d1", "c1_s2_r1_i1_d1", "c1_s2_r1_i2_d1"])
            Go(step);

        // The acorns are spent, and the map's own button leads to more.
        _game.RunUntil(() => _game.CanPress("Tooltip/Go"));
        _game.Run(0.5);
        _game.Press("Tooltip/Go");
        Read(FtueStep.OOECLevel);
        _game.PressWhenReady("Play");

        // What the treasure held comes first, but on a slow machine together with the level's pop-up.
        _game.RunUntil(() => _game.CanPress("CLAIM"));
        // The three seconds give a pop-up that comes later time to arrive, so that the press on
        // CLAIM and the check for Play below meet a settled screen.
        _game.Run(3);
        _game.Press("CLAIM");
        _game.Run(5);
        Assert.False(_game.IsVisible(Lesson));
        // Play was already pressed once above. If the level's pop-up still offers the button after
        // the claim it is pressed again, otherwise the first press has led on, and both ways must
        // end at the booster pop-up.
        if (_game.CanPress("Play"))
            _game.Press("Play");
        _game.WaitForScreen("PreBoosterPopUp");
        _game.WinLevel();
        _game.GoHome();
        _game.RunUntil(() => _game.IsVisible(Lesson));
        _game.PressWhenReady("Expedition badge");
        // Coming back from the level completes its step with no lesson to tap away, so the step is
        // awaited together with the idle map.
        _game.RunUntil(() => State == ExpeditionState.IDLE && Lessons.IsStepCompleted(FtueStep.ReturnFromLevel));
        Go("c1_s2_r1_i3_d1");
        Read(FtueStep.FocusGAE);
        _game.RunUntil(() => Lessons.LastCompletedStep == FtueStep.Completed);
    }

    [Fact]
    public void The_one_on_the_badge_fetches_nobody_from_the_page_that_another_lesson_has_opened()
    {
        // The level is won first, and the action that opens the team page is queued for the lobby
        // before GoHome, so that it is waiting there when the lobby runs its sequence.
        _game.Start().WinLevel();
        var lesson = new RunCallbackGameAction(priority: 0, () => TeamsScreen.OpenFromLeaderboard(null, join: false, source: null));
        _game.Get<IActionSequencerService>().AddAction(SequenceKind.Lobby, lesson);
        _game.GoHome();
        _game.Run(3);
        // Both halves matter: the team page is still open and the badge's lesson has not appeared
        // over it. Only the return to the home tab below lets the lesson show.
        Assert.Equal((true, false), (_game.IsVisible("View team"), _game.IsVisible(Lesson)));

        _game.Press("TAB_HOME");
        _game.RunUntil(() => _game.IsVisible(Lesson));
        _game.Run(0.5);
        _game.Press("Expedition badge");
        _game.RunUntil(() => State == ExpeditionState.IDLE);
    }

    [Fact]
    public void Until_the_first_one_stands_every_page_can_be_opened()
    {
        _game.Start();
        foreach (var tab in (string[])["TAB_STORE", "TAB_TEAM", "TAB_LEADERBOARD"])
        {
            var page = UIContainer.Instance!.MenuManager.CurrentScreenIndex;
            _game.Press(tab);
            _game.Run(2);
            // The tab stands on both sides, so only the screen index decides the result; the tab's
            // name is there to tell in a failure which page did not open.
            Assert.NotEqual((tab, page), (tab, UIContainer.Instance.MenuManager.CurrentScreenIndex));
        }

        Assert.False(_game.IsVisible(Lesson));
        _game.Press("TAB_HOME");
        _game.RunUntil(() => _game.IsVisible(Lesson));
    }

    /// <summary>
    /// Waits for the lesson, gives it a second to settle, then taps near the corner of the screen
    /// instead of on a named button. The step counts as read only when the tutorial's model says
    /// so, not when the lesson disappears.
    /// </summary>
    private void Read(FtueStep step)
    {
        _game.RunUntil(() => _game.IsVisible(Lesson));
        _game.Run(1);
        _game.PressAt(40, 40);
        _game.RunUntil(() => Lessons.IsStepCompleted(step));
    }

    /// <summary>Presses the button of the tooltip that has opened by itself.</summary>
    private void Go(string interaction)
    {
        _game.RunUntil(() => State == ExpeditionState.IDLE && _game.CanPress("Tooltip/Go"));
        _game.Run(0.5);
        _game.Press("Tooltip/Go");
        _game.RunUntil(() => State == ExpeditionState.IDLE && _game.Get<INonLinearExpeditionInfoModel>().IsPassedInteraction(interaction));
    }
}
