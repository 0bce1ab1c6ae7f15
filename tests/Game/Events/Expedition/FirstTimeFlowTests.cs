/*
 * Walks a player through the lessons of a first expedition and checks which are shown, reported
 * and remembered. Begin starts the expedition, places a badge in the lobby and collects the names
 * of reported steps in _reports; Register then hands the lesson controller its settings and sets
 * the flow going. From there the tests raise the signals that call for a lesson and answer it with
 * TapBadge or TapLesson. Register must follow Begin. Since _reports is never emptied, TapLesson
 * can wait for a given name just once in a test.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.Ftue;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Progress;
using Oravine.Game.Home.Lobby.Settings;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Harness.Expedition;
using static Oravine.Game.Events.Expedition.Ftue.FtueStep;

namespace Oravine.Game.Tests.Events.Expedition;

/// <summary>The lessons of a first expedition. A button in the lobby stands for the badge.</summary>
public sealed class FirstTimeFlowTests : IDisposable
{
    private const string Start = "c1_s1_r1_i1_d1", Obstacle = "c1_s1_r1_i2_d1", Treasure = "c1_s1_r2_i1_d1";
    private const string Lesson = "Expedition lesson";

    private readonly TestGame _game = new();
    private readonly List<string> _reports = [];
    private readonly TestExpedition _expedition;

    public FirstTimeFlowTests()
    {
        _expedition = new TestExpedition(_game) { HasPopups = true };
        _expedition.World.Answers["get_IsActive"] = _ => true;
        _expedition.World.Answers["get_IsBadgeShown"] = _ => true;
        Begin();
    }

    /// <summary>
    /// Asked of the game at each use, so no controller is held over the restart in the first test.
    /// </summary>
    private IExpeditionFtueController Lessons => _game.Get<IExpeditionFtueController>();

    private IExpeditionTutorialDataModel Done => _game.Get<IExpeditionTutorialDataModel>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_guided_flow_goes_from_the_badge_to_its_last_lesson_and_begins_again_where_it_was_left()
    {
        Register();
        TapBadge();
        TapLesson("expedition_intro");
        Assert.Equal(ExpeditionScreenIntro, Done.LastCompletedStep);

        // Another start: no badge any more, and the next lesson waits for its occasion.
        Leave();
        _game.Close();
        Begin();
        Register();
        _expedition.Enter();
        SignalBus.Get<ExpeditionToolTipOpenedSignal>().Invoke(Obstacle);
        TapLesson("obstacle");
        // The obstacle's lesson is done by now, so its tooltip opening again must not stand in the
        // way of the next lesson.
        SignalBus.Get<ExpeditionToolTipOpenedSignal>().Invoke(Obstacle);
        SignalBus.Get<OutOfExpeditionCurrencySignal>().Invoke("out_of_expedition_currency");
        TapLesson("ooec_level_button");
        Assert.True(Lessons.IsFtueOOECStepCompleted());
        SignalBus.Get<ExpeditionToolTipOpenedSignal>().Invoke(Treasure);
        TapLesson("focus_gae");

        // The controller gives up Initialized by itself after the last lesson. With Completed
        // stored, a further Register leaves it false, so nothing is taught twice.
        _game.RunUntil(() => !Lessons.Initialized);
        Assert.Equal((Completed, true), (Done.LastCompletedStep, Done.IsInfoPopupShown));
        Register();
        Assert.False(Lessons.Initialized);
    }

    [Fact]
    public void Without_lessons_the_player_is_shown_once_what_the_expedition_is()
    {
        Register(isGuided: false);
        TapBadge();
        _game.PressWhenReady("EXPEDITION_GOT_IT");
        _game.RunUntil(() => !Lessons.Initialized);
        Assert.Equal(["badge_clicked", "show_info_popup"], _reports);
        Register(isGuided: false);
        Assert.False(Lessons.Initialized);
    }

    [Fact]
    public void A_badge_that_cant_be_pointed_to_leaves_the_lobby_free()
    {
        // With the asset gone the highlight can't be shown. The lobby tab must stay pressable, and
        // the last completed step stays at None, so the failed step doesn't count as done.
        Missing("ftue_step_highlight_meta_badge");
        _game.ExpectError("Asset Manager Failed to return popup");
        Register();
        _game.Run(2);
        Assert.True(_game.CanPress("TAB_ALBUM"));
        Assert.Equal(None, Done.LastCompletedStep);
    }

    [Fact]
    public void A_menu_that_opens_with_the_lesson_can_be_closed_and_the_lesson_comes_again()
    {
        Register();
        _game.RunUntil(() => _game.IsVisible(Lesson));
        _game.Screens.OpenScreen(nameof(HamburgerMenuPopup));
        _game.PressWhenReady($"{nameof(HamburgerMenuPopup)}/Close");
        TapBadge();
        TapLesson("expedition_intro");
    }

    [Fact]
    public void Two_quick_taps_on_the_badge_count_once()
    {
        Register();
        _game.RunUntil(() => _game.IsVisible(Lesson));
        _game.Run(0.5);
        // World positions count from the middle of the display and presses from its corner, hence
        // the half size added. The point is taken before the first tap, so both land on the same
        // spot, 0.05 seconds apart.
        var badge = _game.Find("Way in")!.WorldPosition.AsVector2() + Display.Size / 2;
        _game.PressAt(badge);
        _game.Run(0.05);
        _game.PressAt(badge);
        TapLesson("expedition_intro");
    }

    [Fact]
    public void A_lesson_about_the_map_waits_until_the_player_has_closed_the_window_over_it()
    {
        Register();
        TapBadge();
        _game.Screens.OpenScreen(nameof(HamburgerMenuPopup));
        _game.Run(4);
        Assert.False(_game.IsVisible(Lesson));
        _game.PressWhenReady($"{nameof(HamburgerMenuPopup)}/Close");
        TapLesson("expedition_intro");
    }

    [Fact]
    public void A_lesson_that_cant_be_shown_leaves_room_for_the_next_one()
    {
        Register();
        TapBadge();
        TapLesson("expedition_intro");
        Missing("ftue_step_3");
        _game.ExpectError("Asset Manager Failed to return popup");
        SignalBus.Get<ExpeditionToolTipOpenedSignal>().Invoke(Obstacle);
        _game.Run(1);
        SignalBus.Get<OutOfExpeditionCurrencySignal>().Invoke(Obstacle);
        TapLesson("ooec_level_button");
        // The lesson that failed stays open in the record, although a later one has been shown and
        // tapped.
        Assert.False(Done.IsStepCompleted(FirstObstacleInteraction));
    }

    [Fact]
    public void A_second_event_asks_for_each_lesson_once()
    {
        Register();
        // Two registrations follow each other without a break. After both lessons have been
        // tapped, two quiet seconds show that no second copy was waiting.
        Register();
        TapBadge();
        TapLesson("expedition_intro");
        SignalBus.Get<ExpeditionToolTipOpenedSignal>().Invoke(Obstacle);
        TapLesson("obstacle");
        _game.Run(2);
        Assert.False(_game.IsVisible(Lesson));
    }

    private void Begin()
    {
        _expedition.Start();
        var badge = new EventBadge("icons/map", () => _expedition.Open()) { Name = "Way in", Offset = new(380, 300) };
        badge.Add(new TutorialObject("ExpeditionBadge", badge));
        Stage.Add(new Slot("Lobby") { Inset = default, Content = [badge, new Canvas { OverrideSorting = true, Order = 900 }] });
        SignalBus.Get<ExpeditionFtueStepCompletedAnalyticSignal>().Subscribe(report => _reports.Add(report.StepName));
    }

    /// <summary>As the event does when it is ready.</summary>
    private void Register(bool isGuided = true)
    {
        // The two flows exclude each other: isGuided switches one setting on and the other off.
        var settings = new ExpeditionLiveOpSettings { IsExpFtueEnabled = isGuided, IsInfoPopupFlowEnabled = !isGuided, FtueFirstInteractionId = Start };
        var data = new ExpeditionLiveOpData
        {
            EventId = "e1",
            Config = new() { Settings = settings, FtueTriggers = [new(Obstacle, "FirstObstacleInteraction"), new("OOECLevel", "OOECLevel"), new(Treasure, "FocusGAE")] },
        };
        // The player data answers with the same chapter and interaction at each call, whatever the
        // lessons do.
        var player = new StandIns { Answers = { ["get_CurrentChapterId"] = _ => "c1", ["get_CurrentInteractionId"] = _ => Start } };
        // Initialising is run to its end here, but the flow itself is just set off; it moves on as
        // the callers run the game.
        _game.Finish(Lessons.InitializeAsync(data, (IExpeditionPlayerDataModel)StandIn.For(typeof(IExpeditionPlayerDataModel), player), default));
        Lessons.StartFtueFlow().Forget();
    }

    private void Missing(string asset) => ((TestExpeditionAssets)_game.Get<Game.Events.Expedition.Assets.IExpeditionAssetsRegistry>()).Missing.Add(asset);

    private void TapBadge()
    {
        _game.RunUntil(() => _game.IsVisible(Lesson));
        _game.Run(0.5);
        _game.Press("Way in");
        _game.RunUntil(() => !_game.IsVisible(Lesson));
    }

    private void TapLesson(string report)
    {
        _game.RunUntil(() => _reports.Contains($"{report}_impression"));
        _game.Run(0.5);
        // Taps a bare point near the corner of the display, not a named button, and that has to be
        // enough to finish the lesson.
        _game.PressAt(40, 40);
        _game.RunUntil(() => _reports.Contains($"{report}_clicked") && !_game.IsVisible(Lesson));
    }

    private void Leave()
    {
        // The harness rests on both sides of the end: what is in progress finishes first, and what
        // ending the run sets off finishes before the caller goes on.
        _expedition.Rest();
        _expedition.Service.EndExpedition();
        _expedition.Rest();
    }
}
