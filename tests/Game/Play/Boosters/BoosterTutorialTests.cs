/*
 * Checks how boosters are introduced by what a player would see: texts, visible names and the
 * buttons that can be pressed. A test starts its own TestGame at a level that brings the case and
 * lets game time pass between presses, because bubbles and buttons need it to come and go. Several
 * cases turn on what is remembered, such as a reported unlock, a used free place or a completed
 * tutorial. Services are asked where the screen does not tell enough, for instance whether a
 * booster is used up or the level's clock stands still.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.GameItems;
using Oravine.Game.Interface.Tutorials.Flow;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.Tutorials;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Puzzle.Model.Signals;
using Highlighted = Oravine.Game.Interface.Tutorials.Highlighter.TutorialData;

namespace Oravine.Game.Tests.Play.Boosters;

/// <summary>A booster's announcement, its guided pop-up, and the highlighter that comes with a first loss.</summary>
public sealed class BoosterTutorialTests
{
    [Fact]
    public void An_unlock_is_announced_at_the_first_start_and_not_again_in_a_restored_attempt()
    {
        using var game = new TestGame { Level = 7 }.Start();
        game.EnterLevel();
        game.Run(10);
        game.SendReports();
        Assert.Equal("Claw", (string?)Assert.Single(game.Events("booster_unlocked"))["type"]);

        game.Restart();
        game.Run(3);
        game.SendReports();
        // Without this check a restart that ended outside the level would pass too, since no
        // attempt would be there to announce anything.
        Assert.True(game.IsInLevel);
        Assert.Single(game.Events("booster_unlocked"));
    }

    [Fact]
    public void A_free_place_that_was_taken_is_offered_again_in_the_next_attempt_only()
    {
        using var game = new TestGame { Level = 12 }.Start();
        game.EnterLevel();
        game.Run(3);
        Assert.Equal("FREE", game.Text("AddSlot"), ignoreCase: true);
        game.Press("AddSlot");
        game.Run(1);
        // An empty label means that the free place is gone for the rest of this attempt.
        Assert.Equal("", game.Text("AddSlot"));

        game.LoseLevel();
        // The loss alone begins nothing new: the restart leads to the PlayLevel button, and the
        // attempt started there offers the place again.
        new RestartCommand(ButtonLocation.FailScreenRestartButton, GameState.NORMALSEQUENCE).Execute();
        game.PressWhenReady("PlayLevel");
        game.Run(5);
        Assert.Equal("FREE", game.Text("AddSlot"), ignoreCase: true);
    }

    [Fact]
    public void A_booster_that_a_lesson_shows_is_used_by_the_first_press()
    {
        using var game = new TestGame { Level = 12, HasLessons = true }.Start();
        game.EnterLevel();
        // The first lesson has to be closed before the one for AddSlot can show.
        game.PressWhenReady("TUTORIAL_GOT_IT");
        game.RunUntil(() => game.IsVisible("TUTORIAL_ADD_SLOT"));
        game.Run(1);
        game.Press("AddSlot");
        game.Run(1);
        // One press must do both: use the booster and take the lesson away.
        Assert.Equal((true, false), (game.Get<BoosterManager>().IsUsedUp(BoosterType.AddSlot), game.IsVisible("TUTORIAL_ADD_SLOT")));
    }

    [Fact]
    public void The_guided_pop_up_holds_the_level_until_the_booster_is_pressed_and_uses_it()
    {
        using var game = new TestGame { Level = 12 }.Start();
        game.EnterLevel();
        game.Run(2);
        // The guide runs on while the test plays, so it is kept here and awaited further down,
        // after the press that ends it.
        var guide = game.Screens.Peek()!.Get<BoosterTutorialController>()!.StartGuidedTutorial();
        game.Run(1);
        // The clock is read when the pop-up has had a second to open; the same reading a second
        // later shows that the level is held.
        var time = game.Get<ILevelUpdateRunner>().TimeSinceLevelStart;
        game.Run(1);
        Assert.Equal(("Activate the booster!", false, time), (game.Text("Bubble"), game.CanPress("Claw"), game.Get<ILevelUpdateRunner>().TimeSinceLevelStart));

        game.Press("AddSlot");
        game.Finish(guide);
        game.Run(1);
        Assert.Equal((true, true), (game.Get<BoosterManager>().IsUsedUp(BoosterType.AddSlot), game.CanPress("Claw")));
    }

    /// <summary>
    /// With 1.5 seconds the highlighter can settle between the taps; with 0.05 the second tap comes
    /// right behind the first. Both must end in the same state.
    /// </summary>
    [Theory]
    [InlineData(1.5)]
    [InlineData(0.05)]
    public void The_highlighter_follows_a_first_loss_and_bears_quick_taps(double secondsBetweenTaps)
    {
        using var game = new TestGame { Level = 12 }.Start();
        // Written out in full to keep it apart from the highlighter's TutorialData, which is
        // called Highlighted here.
        Oravine.Game.Base.PlayerData.TutorialData.IsBoosterTutorialOpen = true;
        game.EnterLevel();
        // Raising the signal directly gives the first loss without filling the holder.
        SignalBus.Get<VedevIvuveHolderFullSignal>().Invoke(0);
        game.Run(4);
        Assert.Equal(("Stuck? Here is a magnet, for free!", false), (game.Text("Bubble"), game.CanPress("PLAY_ON")));

        game.PressAt(20, 20);
        game.Run(secondsBetweenTaps);
        game.PressAt(20, 20);
        game.Run(1);
        Assert.Equal((true, true), (game.CanPress("PLAY_ON"), Preferences.Current.GetBool("isTutorialCompleted_2")));
    }

    [Fact]
    public void The_room_tutorial_needs_its_record_and_goes_on_with_any_button()
    {
        using var game = new TestGame { Level = 12 }.Start();
        var tutorials = game.Get<ITutorialManager>();
        // The error has to be expected before the call that logs it: no record with id 1 is there
        // yet.
        game.ExpectError("Exception activate room tutorial : ");
        tutorials.ActivateRoomTutorial();
        // The missing record is made as a copy of number 2 with a single step and the id 1.
        GameItemManager.AddItemToCache(Highlighted.Table, 1, Highlighted.GetTutorialDataWithId(2)! with { Steps = [1] });
        tutorials.ActivateRoomTutorial();
        // This button is no part of the tutorial and lies on the Curtain layer; pressing it must
        // still complete the step.
        Stage.Add(new Button("Above") { Size = new(200), Content = [new Canvas { Layer = SortingLayers.Curtain }] });
        game.Run(1);
        game.Press("Above");
        game.Run(1);

        Assert.Equal((true, false), (Highlighted.IsTutorialCompleted(1), game.IsVisible("Bubble")));
    }

    [Fact]
    public void The_super_booster_is_explained_once_with_the_wins_that_it_takes()
    {
        using var game = new TestGame { Level = 40, HasSuperBooster = true }.Start();
        var flow = game.Get<TutorialFlowController<SuperBoosterTutorialFlowService>>();
        // Asked for directly before Play, the tutorial declines; the press on Play brings it.
        Assert.False(flow.TryTriggerTutorial(TutorialIdMap.SuperBoosterActivation));
        game.PressWhenReady("Play");
        game.Run(1.5);
        Assert.Equal("Win 5 levels, and one more place waits in your holder!", game.Text("Bubble"));

        game.PressAt(20, 20);
        game.Run(1);
        // The tap frees PlayLevel, and the info tutorial, though it has another id, is not shown
        // on top of the explanation already given.
        Assert.Equal((true, false), (game.CanPress("PlayLevel"), flow.TryTriggerTutorial(TutorialIdMap.SuperBoosterInfo)));
    }
}
