/*
 * Starts each feature's tutorial by its own signal, plays it step by step with DoStep and compares
 * what came of it. Listeners write to the shared list Heard, so one joined text proves both what
 * was reported and in which order; they have to be attached before the start signal, or early
 * reports are lost. AssertLobbyIsFree then shows that the tutorial has let go of the lobby, and
 * the flags in TutorialsDataModel tell whether it counts as taught or is still due.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.SeasonPass;
using Oravine.Game.Events.SeasonPass.Tutorials;
using Oravine.Game.Events.Tournaments;
using Oravine.Game.Events.Tournaments.Actions;
using Oravine.Game.Events.Tournaments.Tutorials;
using Oravine.Game.Events.VanityIsland.Tutorials;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Interface.Tutorials.Canvases;
using Oravine.Game.Interface.Tutorials.Flow;
using Oravine.Game.Teams.CardAlbums;
using Oravine.Game.Teams.CardAlbums.Tutorials;
using Oravine.Game.Tests.Interface.Tutorials;

namespace Oravine.Game.Tests.Events;

/// <summary>The tutorials of the album, the streak quest, the pass and the island.</summary>
public sealed class FeatureTutorialTests : TutorialChainTest
{
    private TutorialsDataModel Flags => Game.Get<TutorialsDataModel>();

    [Fact]
    public void The_album_runs_behind_its_own_pop_ups_and_holds_the_player_until_the_end()
    {
        // The step number and name come from the report itself, so the trace further down fixes
        // the numbering 3 to 7 as well as the order.
        Listening.On(SignalBus.Get<CardsTutorialStepCompletedSignal>(), step => Heard.Add($"{step.Step} {step.StepName}")).On<CardsTutorialFinishedSignal>(() => Heard.Add("finished"));
        AskAlbum();
        DoStep("cards_ftue_step1");
        // The menu is checked between two steps, while no end or break-off could yet have given it
        // back.
        Assert.Equal((false, false), (Menu.IsSwipeEnabled, Menu.AreMenuItemsEnabled));
        DoStep("cards_ftue_step2");
        Game.Run(1);
        Assert.False(IsShown);
        // Steps 3 and 4 share a canvas that waits until a set has the focus. The run before this
        // showed nothing, so it is this signal that brings the canvas up.
        SignalBus.Get<SetFocusedSignal>().Invoke("album_page", new() { SetId = "pond", Position = 1 });
        DoStep("cards_ftue_step3");
        DoStep("cards_ftue_step4");
        // Four of the five steps are not enough for the flag; a tutorial left at this point would
        // still be due.
        Assert.False(Flags.IsSeenFtue("album"));
        DoStep("cards_ftue_step5");

        AssertLobbyIsFree();
        // "pop-up" stands first because the tutorial starts behind the sequence handed over with
        // it. Five steps give five reports, and "finished" comes once, after the last.
        Assert.Equal("pop-up, 3 open_album, 4 open_set, 5 set_rewards_explanation, 6 close_set_page, 7 grand_reward_explanation, finished", string.Join(", ", Heard));
        // Asked a second time, the album is already seen, so no step may take hold of the lobby.
        AskAlbum();
        AssertLobbyIsFree();
    }

    [Theory]
    [InlineData("unloadable")]
    [InlineData("error")]
    [InlineData("offline")]
    [InlineData("album ends")]
    [InlineData("no set opens")]
    public void An_album_tutorial_that_breaks_off_gives_the_navigation_back_and_stays_due(string reason)
    {
        // Only the second canvas fails to load, so step 1 still plays and the tutorial breaks in
        // the middle. That reason needs no case in the switch below, since the failure comes by
        // itself.
        AskAlbum(second: reason == "unloadable" ? Unloadable : null);
        DoStep("cards_ftue_step1");
        Game.Run(0.5);
        switch (reason)
        {
            case "error":
                // The expected error has to be named before the signal that raises it.
                Game.ExpectError("Tutorial force finished");
                SignalBus.Get<TutorialExceptionSignal>().Invoke("broken");
                break;
            case "offline":
                SignalBus.Get<OfflineModeChangedSignal>().Invoke(GameplayMode.Offline);
                break;
            case "album ends":
                DoStep("cards_ftue_step2");
                SignalBus.Get<CardsCancelFtueSignal>().Invoke();
                AssertLobbyIsFree();

                // The next album's tutorial waits for the next start.
                AskAlbum();
                DoStep("cards_ftue_step1");
                break;
            case "no set opens":
                DoStep("cards_ftue_step2");
                // No set gets the focus here, so the tutorial has to give up waiting by itself
                // within this run of 12; in the full tutorial a wait of 1 is still followed by
                // step 3.
                Game.Run(12);
                break;
        }

        AssertLobbyIsFree();
        // Whatever the reason, the flag stays unset, which is what lets the tutorial be offered
        // again.
        Assert.False(Flags.IsSeenFtue("album"));
    }

    [Fact]
    public void An_album_without_a_card_is_not_taught()
    {
        // With no card collected the flow refuses to start and logs an error, and the menu must
        // not stay locked by the attempt.
        Game.Get<RunningAlbum>().TotalCardsCollected = 0;
        Game.ExpectError("not starting album FTUE flow");
        AskAlbum();

        AssertLobbyIsFree();
    }

    [Fact]
    public void The_streak_quest_stores_its_two_parts_and_reports_each_step()
    {
        // The trigger is written as its number and the step by its index. The cast makes a report
        // with another payload throw instead of passing unnoticed.
        Listening
            .On(SignalBus.Get<TournamentAnalyticTriggerSignal>(), report => Heard.Add($"{(int)report.TriggerType}:{((TournamentFtueAnalyticTriggerPayload)report).StepIndex}"))
            .On<CrocFirstStepTutorialCompletedSignal>(() => Heard.Add("first"));
        StartQuest(CanvasOf("StreakQuestFtueStep1", "StreakQuestFtueStep2"));
        // The second part is queued before the first is played. Its canvas begins with a step
        // whose id doesn't belong to the quest, to show that such a step is played but not
        // reported.
        SignalBus.Get<AddStreakTutorialAction>().Invoke(SequenceKind.Lobby, new QuestStep(CanvasOf("foreign", "StreakQuestFtueStep5")));
        DoStep("StreakQuestFtueStep1");
        DoStep("StreakQuestFtueStep2");
        // Each part has a flag of its own: after steps 1 and 2 the first is stored, while the
        // second waits for step 5.
        Assert.Equal((true, false), (Flags.GetMetaData("quest", "StreakQuestFtueFirstPart", false), Flags.GetMetaData("quest", "StreakQuestFtueSecondPart", false)));
        DoStep("foreign");
        DoStep("StreakQuestFtueStep5");

        AssertLobbyIsFree();
        Assert.True(Flags.GetMetaData("quest", "StreakQuestFtueSecondPart", false));
        // Steps 1, 2 and 5 each give a pair, 29 and then 30, and "foreign" gives none. The end of
        // the first step is signalled between the two reports of its pair.
        Assert.Equal("29:1 first 30:1 29:2 30:2 29:5 30:5", string.Join(' ', Heard));
    }

    [Fact]
    public void What_the_player_taps_in_a_lesson_opens_before_the_next_lesson()
    {
        var lesson = new StreakQuestLobbyTutorialStepAction(CanvasOf("StreakQuestFtueStep1"), 1, EventId, () => true);
        SignalBus.Get<StartStreakQuestFtueSignal>().Invoke(new(EventId, "quest", SequenceKind.Lobby, lesson, OverridePriority: 1));
        // The lesson runs at 1 and "next" waits at 3. The tap adds an action at 2 while the lesson
        // is still running, and it has to be sorted in before the 3 rather than put at the end.
        Sequencer.AddAction(SequenceKind.Lobby, new RunCallbackGameAction(3, () => Heard.Add("next")));
        ((Button)Game.Find(Target)!).Clicked += () => Sequencer.AddAction(SequenceKind.Lobby, new RunCallbackGameAction(2, () => Heard.Add("tapped")));
        DoStep("StreakQuestFtueStep1");
        Game.Run(1);

        Assert.Equal(["tapped", "next"], Heard);
    }

    [Fact]
    public void Leaving_the_lobby_aborts_the_streak_quest()
    {
        StartQuest(CanvasOf("StreakQuestFtueStep1"));
        Game.Run(0.5);
        // The sequence changes while the step is on show, so nobody ends it by a press; the abort
        // alone has to free the lobby.
        Sequencer.ChangeSequenceKind(SequenceKind.Level);

        AssertLobbyIsFree();
    }

    [Fact]
    public void The_pass_is_taught_once_and_stored_under_its_kind()
    {
        ListenToPass();
        var data = new QiroPassFtueData(EventId, "pass", "seasonal_pass", "badge_clicked", CanvasOf("QiroPassFtueImpression1", "QiroPassFtueStep1", "QiroPassFtueStep3"));
        // The request with another sub-type leaves no trace: Heard holds one single run, and the
        // flag is stored under seasonal_pass.
        SignalBus.Get<ShowQiroPassFtueSignal>().Invoke(data with { EventSubType = "another" });
        SignalBus.Get<ShowQiroPassFtueSignal>().Invoke(data);
        DoStep("QiroPassFtueImpression1");
        DoStep("QiroPassFtueStep1");
        DoStep("QiroPassFtueStep3");
        // The opening report has no click source, hence the blank before its comma. Dragging is
        // enabled after the first click and before the paid path, and closing carries the source
        // of the last click.
        Assert.Equal(
            "FTUEPopupOpened , saw 1, pass_ftue_free_reward, FTUEPopupClicked badge_clicked, drag True, pass_ftue_paid_path, FTUEPopupClicked continue, FTUEPopupClosed continue",
            string.Join(", ", Heard));

        SignalBus.Get<ShowQiroPassFtueSignal>().Invoke(data);
        AssertLobbyIsFree();
        Assert.True(Flags.GetMetaData("seasonal_pass", "is_feature_unlocked", false));
    }

    [Fact]
    public void A_pass_whose_canvas_fails_can_be_dragged_again()
    {
        ListenToPass();
        SignalBus.Get<ShowQiroPassFtueSignal>().Invoke(new(EventId, "pass", "seasonal_pass", "", Unloadable));

        AssertLobbyIsFree();
        // Dragging is enabled although no step was ever played, and the unset flag keeps the
        // lesson due.
        Assert.Contains("drag True", Heard);
        Assert.False(Flags.IsSeenFtue("seasonal_pass"));
    }

    [Fact]
    public void The_island_gets_the_step_that_it_asks_for()
    {
        // The map entry of step 2 is pointed at a canvas made here, so the island's own lookup by
        // id finds the test's step.
        Game.Get<TutorialAssetMapService>().TutorialAssetMap.AssetIdMap[TutorialIdMap.VanityIslandFtueStep2] =
            ((AddressableAsset)CanvasOf([new CanvasStep("The prize", Target) { Id = TutorialIdMap.VanityIslandFtueStep2, IsOnlyShown = true }])).Address;
        Listening
            .On(SignalBus.Get<VanityIslandStepFtueStartedSignal>(), step => Heard.Add($"started {step.StepName}"))
            .On(SignalBus.Get<VanityIslandStepFtueCompletedSignal>(), step => Heard.Add($"completed {step.EventId} {step.StepIndex}"));
        // Of the two requests only index 2 shows up in the trace; index 3, asked first, must
        // neither start nor block it.
        SignalBus.Get<ShowVanityIslandFtueSignal>().Invoke(EventId, 3);
        SignalBus.Get<ShowVanityIslandFtueSignal>().Invoke(EventId, 2);
        Game.Run(1);
        // The press lands 300 away from the middle of the display. It ends the step, which is only
        // shown, without reaching the target, so Presses stays 0.
        Game.PressAt(Display.Size / 2 + new Vector2(0, 300));

        AssertLobbyIsFree();
        Assert.Equal(("started grand_prize_bar_pressed, completed event 2", 0), (string.Join(", ", Heard), Presses));
    }

    private static void StartQuest(IAsset canvas) =>
        SignalBus.Get<StartStreakQuestFtueSignal>().Invoke(new(EventId, "quest", SequenceKind.Lobby, new QuestStep(canvas), OverridePriority: 1));

    /// <summary>
    /// Four signals write into one list, so their order among each other can be checked. Call it
    /// before the pass is asked for.
    /// </summary>
    private void ListenToPass() => Listening
        .On(SignalBus.Get<QiroPassAnalyticsSignal>(), report => Heard.Add($"{report.Type} {report.ClickSource}"))
        .On(SignalBus.Get<QiroPassFtueStepImpressionSignal>(), step => Heard.Add($"saw {step.StepIndex}"))
        .On(SignalBus.Get<QiroPassFtueStepSignal>(), step => Heard.Add(step.StepName))
        .On(SignalBus.Get<SetIsDragEnableSignal>(), isOn => Heard.Add($"drag {isOn}"));

    private void AskAlbum(IAsset? second = null)
    {
        // The same sequence goes to the sequencer and into the signal, which is how the tutorial
        // knows what to wait for. Four step ids go with four canvases: the third canvas holds
        // steps 3 and 4 but is listed under step 3 alone.
        var popUps = new ActionSequence();
        popUps.AddAction(new RunCallbackGameAction(0, () => Heard.Add("pop-up")));
        Sequencer.AddAction(SequenceKind.Lobby, popUps);
        SignalBus.Get<ShowAlbumFtueSignal>().Invoke(new(
            popUps, 10000, ["cards_ftue_step1", "cards_ftue_step2", "cards_ftue_step3", "cards_ftue_step5"],
            [CanvasOf("cards_ftue_step1"), second ?? CanvasOf("cards_ftue_step2"), CanvasOf("cards_ftue_step3", "cards_ftue_step4"), CanvasOf("cards_ftue_step5")], "album"));
    }

    /// <summary>
    /// A quest step that leaves its canvas to the quest: it asks for it by signal and ends when the
    /// lobby tutorial reports completion.
    /// </summary>
    private sealed class QuestStep(IAsset canvas) : TutorialStepAction(0, EventId)
    {
        protected override bool CanShow => true;

        protected override void Show()
        {
            // Subscribed before the canvas is triggered, so that even an immediate completion
            // would end the step.
            Subscriptions.On<LobbyTutorialCompletedSignal>(() => End(isDone: true));
            SignalBus.Get<TriggerStreakQuestTutorialCanvasSignal>().Invoke(canvas);
        }
    }
}
