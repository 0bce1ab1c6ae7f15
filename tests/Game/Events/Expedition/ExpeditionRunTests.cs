/*
 * Plays an expedition from start to end through TestExpedition, the harness built on one TestGame.
 * The constructor starts it, hands out 20 chapter coins and one key, and then notes the player's
 * own coin balance, so the sums below are differences from that point. Play drives the harness
 * turn by turn, and Leave goes home through the back-button signal. The tests then compare
 * balances and the recorded list of states. The map has to be entered before Play is called.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.Expedition;
using Oravine.Game.Events.Expedition.Gestures;
using Oravine.Game.Events.Expedition.States;
using Oravine.Game.Interface.Screens;
using Oravine.Harness.Expedition;
using static Oravine.Game.Events.Expedition.States.ExpeditionState;

namespace Oravine.Game.Tests.Events.Expedition;

/// <summary>Whole runs, as a player goes through them.</summary>
public sealed class ExpeditionRunTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly TestExpedition _expedition;
    private readonly int _coins;

    public ExpeditionRunTests()
    {
        _expedition = new TestExpedition(_game).Start();
        _expedition.Give(TestChapters.Coin, 20);
        _expedition.Give(TestChapters.Key, 1);
        _coins = PlayerData.Coin;
    }

    private static bool IsInputFree => !UIContainer.Instance!.Curtain.BlocksInput;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Two_chapters_are_played_to_the_grand_prize_and_each_reward_comes_once()
    {
        _expedition.Enter();
        Assert.Equal("c1_s1_r1_i2_d1", _expedition.Tooltip);
        Play();

        Assert.Contains(NEXT_CHAPTER_ENTERED, _expedition.States);
        Assert.True(_expedition.Event is { IsEventCompleted: true, IsEventCompletedPopupShown: true });
        // 20 coins less the costs of 3, 1, 2, 1 and 1 leave 12, and the single key is spent.
        Assert.Equal((20 - 3 - 1 - 2 - 1 - 1, 0), (_expedition.Has(TestChapters.Coin), _expedition.Has(TestChapters.Key)));
        Assert.Equal(_coins + 30 + 40 + 50 + 1000, PlayerData.Coin);

        // The treasure and the obstacle have kept theirs for the lobby.
        Leave();
        _game.PressWhenReady("CLAIM");
        // 1120 is the sum paid above (30 + 40 + 50 + 1000). The 7 and 5 kept back bring it to
        // 1132, which a second visit must leave unchanged.
        _game.RunUntil(() => PlayerData.Coin == _coins + 1120 + 7 + 5);
        _expedition.Enter();
        Leave();
        _game.Run(1);
        Assert.Equal(_coins + 1132, PlayerData.Coin);
    }

    [Fact]
    public void Every_state_does_its_work_and_gives_the_map_back()
    {
        _game.ExpectError("State Flow error : Update Game Data");
        _game.ExpectError("Response data is null after parsing");
        _expedition.Enter();
        foreach (var state in (ExpeditionState[])[FLY_BACK, WORLD_MAP, ENTERED_CHILD_FEATURE, EXITED_CHILD_FEATURE])
        {
            _expedition.State.ChangeState(state);
            // ENTERED_CHILD_FEATURE gets no wait of its own: the next round moves on to
            // EXITED_CHILD_FEATURE, and the wait after that covers both.
            if (state != ENTERED_CHILD_FEATURE)
                _expedition.Rest();
        }

        _expedition.Service.PauseExpedition();
        Assert.False(_game.Get<ActionsHandler>().Enabled);
        _expedition.Service.UnpauseExpedition();
        _expedition.Rest();

        _expedition.Event.MissingChapters.Add("c2");
        Play();
        Assert.Equal(("c1", "c1"), (_expedition.Event.CurrentChapterId, _expedition.Info.CurrentChapter!.ChapterId));

        // A failed way is forgotten when the map is opened and closed.
        var visited = _expedition.States.Count;
        _expedition.State.ChangeState(WORLD_MAP);
        _expedition.Rest();
        Assert.Equal([WORLD_MAP, IDLE], _expedition.States[visited..]);

        _expedition.Event.MissingChapters.Clear();
        Play();
        _expedition.ChoiceOnMap = "c1";
        _expedition.State.ChangeState(WORLD_MAP);
        _expedition.Rest();
        Assert.Equal("c1", _expedition.Info.CurrentChapter!.ChapterId);
        Leave();
        _expedition.Open();
        _expedition.State.ChangeState(END_EVENT_CLOSE_GAME);
        _expedition.Rest();

        // Both sides are in ascending order and free of repeats, so the order of visits doesn't
        // matter. The lowest enum value is cut off by [1..], and the two excepted states must not
        // have occurred, or the lists would differ.
        Assert.Equal(Enum.GetValues<ExpeditionState>()[1..].Except([ABORTED, NEXT_CHAPTER_ENTERED]), _expedition.States.Distinct().Order());
    }

    private void Play()
    {
        // Ends on a completed event, on a teleport that failed within the last four states, or
        // after 20 turns, so a run that gets stuck can't loop for ever. The slice needs at least
        // four recorded states.
        for (var turn = 0; turn < 20 && !_expedition.Event.IsEventCompleted && !_expedition.States[^4..].Contains(TELEPORT_FAILED); turn++)
            _expedition.Do();
    }

    private void Leave()
    {
        SignalBus.Get<ExpeditionBackButtonsPressedSignal>().Invoke();
        _expedition.Rest();
        Assert.Equal((false, false, true), (_expedition.Service.IsRunOpen, _expedition.IsInExpedition, IsInputFree));
    }
}
