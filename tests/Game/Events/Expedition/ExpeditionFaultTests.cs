using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Expedition;
using Oravine.Game.Events.Expedition.Gestures;
using Oravine.Game.Events.Expedition.Interactions;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Network;
using Oravine.Game.Events.Expedition.States;
using Oravine.Game.Interface.Screens;
using Oravine.Harness.Expedition;
using static Oravine.Game.Events.Expedition.States.ExpeditionState;

namespace Oravine.Game.Tests.Events.Expedition;

/// <summary>Whatever goes wrong in a run, the player ends in the lobby or on the map, can tap, and has each reward once.</summary>
public sealed class ExpeditionFaultTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly TestExpedition _expedition;
    private readonly int _coins;

    public ExpeditionFaultTests()
    {
        _expedition = new TestExpedition(_game).Start();
        _expedition.Give(TestChapters.Coin, 20);
        _expedition.Give(TestChapters.Key, 1);
        _coins = PlayerData.Coin;
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void An_entry_that_fails_or_breaks_anywhere_leads_back_to_the_lobby_and_the_next_one_works()
    {
        _game.AllowErrors("State Flow error");
        _game.AllowErrors("Exception: ShowTransition is broken");
        string[] steps =
        [
            "InstantiateAsync", "PreloadChapter", "ShowTransition", "PreloadRewards", "ReplaceChapter", "InstantiateDefaultUi", "InstallChapterItems",
            "CompleteLoadingProcess", "RunEnterToExpeditionScenario",
        ];
        _game.ExpectError("Response data is null after parsing");
        _expedition.Event.RefusesEntry = true;
        Fail([], "the state");
        _expedition.Event.RefusesEntry = false;
        foreach (var step in steps)
        {
            if (step is not ("CompleteLoadingProcess" or "RunEnterToExpeditionScenario"))
                Fail(_expedition.World.Failing, step);
            if (step != "PreloadChapter")
                Fail(_expedition.World.Broken, step);
        }

        _expedition.World.Answers["SomethingWentWrongPopup"] = _ => throw new InvalidOperationException("Nobody can tell");
        Fail(_expedition.World.Failing, "PreloadRewards");
        _expedition.Enter();
        Assert.Equal(IDLE, _expedition.State.CurrentState);

        void Fail(HashSet<string> faults, string step)
        {
            faults.Add(step);
            _expedition.States.Clear();
            _expedition.Enter();
            Assert.Equal([ENTER_TO_GAME, ABORTED, CLOSE_GAME], _expedition.States);
            AssertInLobby(step);
            faults.Remove(step);
        }
    }

    [Fact]
    public void What_breaks_on_the_map_leaves_it_free_and_a_broken_interaction_ends_the_run_with_its_reward()
    {
        _game.AllowErrors("State Flow error");
        _expedition.Enter(new() { [ExpeditionToggles.EventClientOptions.AUTO_CAMERA_MOVEMENT_ACTIVE] = AutoSelectionMoveCamera.ALWAYS });
        Break("StartCameraFlyBack", () => _expedition.State.ChangeState(FLY_BACK));
        Break("FlyToTarget", () => _expedition.State.ChangeState(ENTERED_CHILD_FEATURE), () => _expedition.State.ChangeState(EXITED_CHILD_FEATURE));
        Break("ShowNavigationAcrossPoints", () => _expedition.Confirm("c1_s1_r1_i3_d1"));
        Assert.Equal((IDLE, true), (_expedition.State.CurrentState, IsInputFree));

        _expedition.Do("c1_s1_r1_i2_d1");
        Break("MoveToSpawn", () => _expedition.Confirm("c1_s1_r1_i2_d2"));
        AssertInLobby("broken interaction");
        _expedition.Enter();
        Assert.Equal(_coins + 30, PlayerData.Coin);

        void Break(string step, params Action[] goes)
        {
            _expedition.World.Broken.Add(step);
            foreach (var go in goes)
                go();
            _expedition.Rest();
            _expedition.World.Broken.Remove(step);
        }
    }

    [Fact]
    public void A_world_map_that_cannot_be_shown_uncovers_the_new_chapter_all_the_same()
    {
        _expedition.World.Answers["ShowPopupUntilClosed"] = _ => Task.CompletedTask;
        _expedition.Enter();
        for (var turn = 0; turn < 20 && !_expedition.States.Contains(NEXT_CHAPTER_ENTERED); turn++)
            _expedition.Do();

        var calls = _expedition.World.Calls;
        var scenario = calls.IndexOf("RunNextChapterScenario");
        Assert.Contains("CloseAsync", calls[calls.LastIndexOf("ShowPopupUntilClosed", scenario)..scenario]);
    }

    [Fact]
    public void A_refused_payment_takes_and_gives_nothing()
    {
        _game.ExpectError("Response data is null after parsing");
        _expedition.Enter();
        _expedition.Event.RefusesInteractions = true;
        _expedition.Do("c1_s1_r2_i1_d1");

        AssertInLobby("refused");
        Assert.Empty(_expedition.Event.GetPendingInteractionRewards());
        Assert.Equal((20, _coins), (_expedition.Has(TestChapters.Coin), PlayerData.Coin));
    }

    [Fact]
    public void The_end_of_the_event_closes_the_run_in_every_state_and_nothing_goes_on_behind_it()
    {
        // Each state with what holds the run there, and how it gets there.
        EndIn(ENTER_TO_GAME, "InstallChapterItems", () => { });
        EndIn(IDLE, null, () => { });
        EndIn(PAUSED, null, _expedition.Service.PauseExpedition);
        EndIn(FLY_BACK, "StartCameraFlyBack", () => _expedition.State.ChangeState(FLY_BACK));
        EndIn(WORLD_MAP, "ShowPopupUntilClosed", () => _expedition.State.ChangeState(WORLD_MAP));
        EndIn(ENTERED_CHILD_FEATURE, null, () => _expedition.State.ChangeState(ENTERED_CHILD_FEATURE));
        EndIn(INTERACTION, "MoveToSpawn", () => _expedition.Confirm());
        EndIn(INTERACTION, "RunInteractionAnimation", () => _expedition.Confirm());
        EndIn(INTERACTION, "InstantiateInteractionEffect", () => _expedition.Confirm("c1_s1_r2_i1_d1"));
        Assert.Equal(_coins + 30, PlayerData.Coin);

        EndIn(INTERACTION, "StartReplacingState", () => _expedition.Confirm("c1_s2_r1_i1_d1"));
        EndIn(NAVIGATE_TO_INTERACTION, "ShowNavigationAcrossPoints", () => _expedition.Confirm("c1_s2_r1_i2_d1"));
        EndIn(INTERACTION, "FinishReplacingState", () => _expedition.Confirm("c1_s2_r2_i1_d1"));
        EndIn(TELEPORT_GATE, "RunTeleportSequenceForItem", () => _expedition.Confirm("c1_s2_r1_i3_d1"));
        EndIn(CHAPTER_TRANSITION, "ReplaceChapter", () => _expedition.Confirm("c1_s2_r1_i3_d1"));
        Assert.Equal("c2", _expedition.Event.CurrentChapterId);
        EndIn(COMPLETED, "RunCharacterAnimationByAction", () => _expedition.Confirm("c2_s1_r1_i2_d1"));
        Assert.Equal(_coins + 30 + 40 + 50 + 1000, PlayerData.Coin);

        void EndIn(ExpeditionState state, string? hold, Action go)
        {
            if (state == ENTER_TO_GAME)
                _expedition.World.Hold(hold!);
            _expedition.Open();
            if (state != ENTER_TO_GAME)
                _expedition.Rest();
            if (hold != null)
                _expedition.World.Held.TryAdd(hold, new());
            go();
            _game.Run(0.5);
            Assert.Equal(state, _expedition.States[^1]);

            _expedition.State.ChangeState(END_EVENT_CLOSE_GAME);
            _game.RunUntil(() => !_expedition.Service.IsRunOpen);
            var calls = _expedition.World.Calls.Count;
            if (hold != null)
                _expedition.World.Release(hold);
            _game.Run(0.5);
            Assert.Equal(END_EVENT_CLOSE_GAME, _expedition.States[^1]);
            Assert.Empty(_expedition.World.Calls[calls..].Except(
                ["get_Enabled", "Unload", "CloseAsync", "UpdateEventCurrencyAmount", "TrackInteractionCompleted", "UpdateCurrencyVisualizer"]));
            AssertInLobby($"{state}");
        }
    }

    [Fact]
    public void An_entry_that_waits_for_its_input_settings_can_still_be_closed()
    {
        _game.ExpectError("Input initialization failed. Reason: loaded input config was null.");
        _expedition.World.Answers.Remove("PreloadChapter", out var preload);
        _expedition.Open();
        _game.Run(0.5);
        _expedition.State.ChangeState(END_EVENT_CLOSE_GAME);
        _expedition.Rest();
        AssertInLobby("no settings");

        _expedition.World.Answers["PreloadChapter"] = preload!;
        _expedition.Enter();
        Assert.NotNull(_game.Get<IInputProvider>().GetAction<DragAction>());
    }

    [Fact]
    public void The_back_key_does_nothing_while_the_character_walks()
    {
        _expedition.Enter();
        _expedition.World.Hold("MoveToSpawn");
        _expedition.Confirm();
        _game.Run(0.2);
        SignalBus.Get<ExpeditionBackButtonsPressedSignal>().Invoke();
        _expedition.World.Release("MoveToSpawn");
        _expedition.Rest();
        Assert.Equal((IDLE, true, true), (_expedition.State.CurrentState, _expedition.IsInExpedition, IsInputFree));

        SignalBus.Get<ExpeditionBackButtonsPressedSignal>().Invoke();
        _expedition.Rest();
        AssertInLobby("second press");
    }

    [Fact]
    public void Rewards_that_wait_are_paid_once_however_often_they_are_collected()
    {
        _expedition.Enter().Do("c1_s1_r2_i1_d1");
        var rewards = _game.Get<IExpeditionRewardsCollectionManager>();
        Task[] collections = [rewards.CollectPendingInteractionRewards(), rewards.CollectPendingInteractionRewards()];
        SignalBus.Get<ExpeditionBackButtonsPressedSignal>().Invoke();
        _expedition.Rest();
        _game.PressWhenReady("CLAIM");
        _game.Finish(Task.WhenAll(collections));
        _game.Run(3);
        Assert.False(_game.CanPress("CLAIM"));
        Assert.Equal(_coins + 7, PlayerData.Coin);
    }

    [Fact]
    public void Rewards_shown_when_the_next_event_runs_leave_its_own_alone()
    {
        const string Interaction = "c1_s1_r2_i1_d1";
        _expedition.Enter().Do(Interaction);
        SignalBus.Get<ExpeditionBackButtonsPressedSignal>().Invoke();
        _expedition.Rest();
        var ended = _expedition.Event.GetRewardKey(Interaction);
        _expedition.Event.EventId = "e2";
        _game.PressWhenReady("CLAIM");
        _game.Run(3);
        var claims = _game.Get<IClaimableClientRewardsService>();
        Assert.Equal(_coins + 7, PlayerData.Coin);
        Assert.True(claims.IsRewardAlreadyClaimed(ended));
        Assert.False(claims.IsRewardAlreadyClaimed(_expedition.Event.GetRewardKey(Interaction)));
        Assert.Contains(Interaction, _expedition.Event.GetPendingInteractionRewards().Keys);
    }

    [Fact]
    public void A_stage_is_paid_once_even_if_the_game_dies_while_the_character_walks_or_before_the_payment()
    {
        _expedition.Enter().Do();
        _expedition.World.Hold("MoveToSpawn");
        _expedition.Confirm();
        _game.Run(0.2);
        _game.Kill();
        _expedition.World.Release("MoveToSpawn");
        _expedition.Start().Enter();
        Assert.Equal(_coins + 30, PlayerData.Coin);

        // The progress was saved, and nobody heard of it.
        foreach (var interaction in (string[])["c1_s2_r1_i1_d1", "c1_s2_r2_i1_d1"])
        {
            _game.Finish(_expedition.Event.Pick<NonLinearExpeditionProgressResponseData>(
                "", new Dictionary<string, string> { ["interactionId"] = interaction }));
        }

        for (var entry = 0; entry < 2; entry++)
        {
            _game.Kill();
            _expedition.Start().Enter();
            Assert.Equal(_coins + 30 + 40, PlayerData.Coin);
        }
    }

    private bool IsInputFree => !UIContainer.Instance!.Curtain.BlocksInput && _game.Get<ActionsHandler>().Enabled;

    private void AssertInLobby(string when) => Assert.Equal((when, false, false, true), (when, _expedition.Service.IsRunOpen, _expedition.IsInExpedition, IsInputFree));
}
