using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Events.Expedition.Progress;
using Oravine.Harness.Expedition;

namespace Oravine.Game.Tests.Events.Expedition;

/// <summary>The pop-ups of an expedition, opened and closed by hand.</summary>
public sealed class ExpeditionPopupTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly TestExpedition _expedition;

    public ExpeditionPopupTests() => _expedition = new TestExpedition(_game) { HasPopups = true }.Start();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Two_chapters_are_played_with_all_their_pop_ups()
    {
        _expedition.Give(TestChapters.Coin, 20);
        _expedition.Give(TestChapters.Key, 1);
        _expedition.Enter();
        foreach (var interaction in (string[])["c1_s1_r1_i2_d1", "c1_s1_r1_i2_d2"])
            _expedition.Do(interaction);
        _expedition.Confirm("c1_s1_r2_i1_d1");
        _expedition.Rest();
        _expedition.Do("c1_s2_r1_i1_d1");
        _expedition.Confirm("c1_s2_r2_i1_d1");
        _game.PressWhenReady("EXPEDITION_STAGE_GO");
        _expedition.Rest();

        // The gate leads on over the map, which unlocks the next island and goes by itself.
        _expedition.Confirm("c1_s2_r1_i3_d1");
        _game.RunUntil(() => _game.IsVisible("World map"));
        Assert.False(ButtonOn("World map").IsInteractable);
        _expedition.Rest();
        Assert.Equal(("c2", false), (_expedition.Event.CurrentChapterId, _game.IsVisible("World map")));

        _expedition.Confirm("c2_s1_r1_i2_d1");
        _game.PressWhenReady("EXPEDITION_GOT_IT");
        _game.PressWhenReady("EXPEDITION_PRIZE_TAKE");
        _expedition.Rest();
        Assert.True(_expedition.Event.IsEventCompleted);
    }

    [Fact]
    public void One_that_is_closed_while_it_arrives_keeps_nobody_waiting()
    {
        _expedition.Enter();
        string? clicked = null;
        SignalBus.Get<ExpeditionStartPopupClickedSignal>().Subscribe(button => clicked = button);
        var closed = _game.Get<IExpeditionStartEventPopupController>().ShowUntilClosedAsync();
        _game.RunUntil(() => _game.IsVisible("Expedition invitation/Close"));
        ButtonOn("Expedition invitation").Click();
        _game.Finish(closed);
        Assert.Equal("x", clicked);
    }

    [Fact]
    public void One_without_a_template_is_reported_and_keeps_nobody_waiting()
    {
        _expedition.Enter();
        ((TestExpeditionAssets)_game.Get<Game.Events.Expedition.Assets.IExpeditionAssetsRegistry>()).Missing.UnionWith(["start-event-popup", "end-event-popup"]);
        _game.ExpectError("Asset not registered: start-event-popup in bundle start-event-popup");
        _game.ExpectError("Asset not registered: end-event-popup in bundle end-event-popup");
        _game.Finish(_game.Get<IExpeditionStartEventPopupController>().ShowUntilClosedAsync());

        var end = _game.Get<IExpeditionEndEventPopupController>();
        _game.Finish(end.ShowEndEventPopup(default));
        _game.Finish(end.WaitForClose(default));
        Assert.False(_game.Finish(end.CloseAsync(unloadBundleAfterClose: true)));
    }

    [Fact]
    public void The_events_end_lets_an_interaction_finish_and_the_player_out_before_it_can_be_closed()
    {
        _expedition.Give(TestChapters.Coin, 20);
        _expedition.Enter();
        var (player, left) = (new StandIns { Answers = { ["get_IsEndEventPopupShown"] = _ => false } }, new TaskCompletionSource());
        var answer = _expedition.World.Hold("MoveToSpawn");
        _expedition.Confirm("c1_s1_r1_i2_d1");

        var action = new ExpeditionEndEventGameAction(
            _game.Get<IExpeditionEndEventPopupController>(), _expedition.State, () => left.Task,
            (IExpeditionPlayerDataModel)StandIn.For(typeof(IExpeditionPlayerDataModel), player), priority: 0);
        _game.Services.Inject(action);
        action.Run();
        _game.Run(1);
        Assert.False(_game.IsVisible("Expedition ended"));

        _expedition.World.Release("MoveToSpawn");
        _game.RunUntil(() => _game.IsVisible("Expedition ended"));
        _game.Run(1);
        Assert.Contains("set_IsEndEventPopupShown", player.Calls);
        Assert.False(ButtonOn("Expedition ended").IsInteractable);
        left.SetResult();
        _game.PressWhenReady("Expedition ended/Close");
        _game.RunUntil(() => action.IsCompleted);
        Assert.True(answer.Task.IsCompleted);
    }

    [Fact]
    public void Names_come_from_the_event_before_they_get_its_prefix()
    {
        _expedition.Open(new() { ["own_hud"] = "winter-hud" });
        var names = _game.Get<IExpeditionAssetNameProvider>();
        Assert.Equal(
            ("ExpeditionLoadingPopup", "expd-n-linear-hud", "ExpeditionNonLinearhud", "winter-hud"),
            (names.GetBundleName("LoadingPopup", "x"), names.GetBundleName("hud", "x"), names.GetAssetName("hud", "x"), names.GetBundleName("LoadingPopup", "own_hud")));
        _expedition.Rest();
    }

    private CloseButton ButtonOn(string popup) => _game.Find(popup)!.GetBelow<CloseButton>()!;
}
