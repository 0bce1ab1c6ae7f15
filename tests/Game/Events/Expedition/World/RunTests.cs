using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Expedition;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.States;
using Oravine.Game.Events.Expedition.World;
using Oravine.Harness.Expedition;

namespace Oravine.Game.Tests.Events.Expedition.World;

/// <summary>A run in the shipped world, with a finger on the map.</summary>
public sealed class RunTests : IDisposable
{
    private readonly TestGame _game = new TestGame().WithExpedition();

    private static Vector3 Explorer => Stage.Find<ExpeditionCharacterHolder>()!.Owner.WorldPosition;

    private static Camera Eye => Stage.Find<ExpeditionViewHolder>()!.Camera;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_finger_clears_the_way_and_lifts_the_fog()
    {
        _game.EnterExpedition();
        var balance = _game.Get<IDynamicCurrencyService>().GetCurrencyAmount("expedition_acorn");
        Assert.True(IsHidden("1_2_1"));
        _game.ClearItem("1_1_2");
        Assert.False(IsHidden("1_2_1"));
        Assert.True(_game.Get<IDynamicCurrencyService>().GetCurrencyAmount("expedition_acorn") < balance);
        Assert.True(Vector3.Distance(Explorer, Spawn("1_1_2").Position) < 3, $"{Explorer}");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_tap_on_the_ground_leads_there_and_one_on_the_fog_nowhere(bool doesFogIgnoreTaps)
    {
        _game.Toggles["fog_click_disabled"] = doesFogIgnoreTaps;
        _game.EnterExpedition();
        var start = Explorer;
        var goal = start + new Vector3(-1.5f, -2, 0);
        _game.TapMap(goal);
        _game.RunUntil(() => Vector3.Distance(Explorer, goal) < 0.5f, 5);
        _game.Run(1);

        var hidden = Spawn("1_2_3").Position;
        _game.ShowOnMap(hidden);
        _game.TapMap(hidden);
        _game.Run(3);
        Assert.True(Vector3.Distance(Explorer, goal) < 0.5f, $"{Explorer}");
    }

    [Fact]
    public void A_window_that_becomes_wider_shows_no_more_than_the_land()
    {
        _game.EnterExpedition();
        _game.ShowOnMap(Spawn("1_1_5").Position);
        _game.Run(2);
        Display.Resize(4400, 2200);
        _game.Step();
        var (left, right) = (Eye.ViewportToWorld(default).X, Eye.ViewportToWorld(new(1, 1, 0)).X);
        Display.Resize(1125, 2436);
        var land = Stage.Find<ExpeditionChapterHolder>()!.ChapterBounds.HardBounds;
        Assert.True(left >= land.Left - 0.01f && right <= land.Right + 0.01f, $"{left} to {right} of {land}");
    }

    [Fact]
    public void A_button_leads_from_a_far_part_of_the_map_back_to_the_explorer()
    {
        _game.EnterExpedition();
        var start = Eye.WorldToViewport(Explorer);
        Assert.False(_game.CanPress("Back to the explorer"));
        _game.Drag(new Vector2(560, 1500), new(300, 1300), 0.4);
        _game.PressWhenReady("Back to the explorer");
        _game.RunUntil(() => !_game.IsVisible("Back to the explorer"));
        _game.Run(1);
        Assert.True(Vector3.Distance(Eye.WorldToViewport(Explorer), start) < 0.05f, $"{Eye.WorldToViewport(Explorer)}, not {start}");
    }

    [Fact]
    public void The_time_explains_itself_and_a_treasure_shows_what_it_held()
    {
        _game.EnterExpedition();
        _game.Press("Time");
        _game.PressWhenReady("Close time hint");
        _game.RunUntil(() => !_game.IsVisible("EXPEDITION_TIME_HINT"));

        var shown = Stage.Find<ExpeditionUiHolder>()!.PlayTreasureRewardFlyUpScenario(new([GenericRewardConfigData.CreateBasic(150)]));
        _game.Run(0.6);
        Assert.True(_game.IsVisible("Treasure"));
        _game.Finish(shown);
        Assert.False(_game.IsVisible("Treasure"));
    }

    [Fact]
    public void A_map_can_be_left_in_the_middle_of_a_walk_and_entered_again()
    {
        _game.EnterExpedition();
        for (var visit = 0; visit < 2; visit++)
        {
            _game.TapMap(Explorer + new Vector3(-1.5f, -2, 0));
            _game.Run(0.3);
            _game.Press("Leave");
            _game.RunUntil(() => _game.CanPress("Expedition badge"));
            Assert.Null(Stage.Find<ExpeditionChapterHolder>());
            Assert.Null(Stage.Find<ExpeditionUiHolder>());
            _game.Run(1);
            _game.ReenterExpedition();
            Assert.True(Eye.WorldToViewport(Explorer) is { X: > 0.2f and < 0.8f, Y: > 0.2f and < 0.8f });
        }
    }

    [Fact]
    public void Who_asks_for_acorns_that_nobody_sells_learns_where_they_come_from()
    {
        _game.EnterExpedition();
        _game.Press("Currency");
        _game.RunUntil(() => _game.IsVisible("out_of_currency"));
    }

    [Fact]
    public void A_treasure_that_opens_while_the_event_ends_pays_once()
    {
        _game.EnterExpedition();
        foreach (var spawn in (string[])["1_1_2", "1_1_3"])
            _game.ClearItem(spawn);
        var coins = PlayerData.Coin;
        _game.TapItem("1_1_4");
        _game.RunUntil(() => _game.CanPress("Go"));
        _game.Run(0.5);
        _game.Press("Go");
        _game.Run(0.3);
        Assert.Equal(ExpeditionState.INTERACTION, _game.Get<ExpeditionStateModel>().CurrentState);

        _game.Skip(TimeSpan.FromDays(12));
        _game.RunUntil(() => !_game.Get<IExpeditionService>().IsRunOpen && _game.CanPress("EXPEDITION_GOT_IT"));
        _game.Run(0.5);
        _game.Press("EXPEDITION_GOT_IT");
        _game.RunUntil(() => _game.CanPress("CLAIM"));
        _game.Run(1.5);
        _game.Press("CLAIM");
        _game.Run(3);
        Assert.Equal(coins + 10, PlayerData.Coin);
        _game.Restart();
        _game.Run(3);
        Assert.Equal((coins + 10, false), (PlayerData.Coin, _game.CanPress("CLAIM")));
    }

    [Fact]
    public void An_open_task_leads_to_what_it_asks_for()
    {
        _game.EnterExpedition();
        _game.PressWhenReady("Promotion icon");
        _game.RunUntil(() => _game.CanPress("Offer task2"));
        _game.Run(1.2);
        _game.Press("Offer task2");
        _game.RunUntil(() => _game.Get<ExpeditionStateModel>().CurrentState == ExpeditionState.NAVIGATE_TO_INTERACTION);

        // The way to the basket begins with the first thing that bars it.
        _game.RunUntil(() => _game.PromotionPopUp() == null && _game.CanPress("Go"));
        Assert.InRange(Eye.WorldToViewport(Spawn("1_1_2").Position).X, 0, 1);
    }

    private static NonLinearSpawnHolder Spawn(string id) => Stage.Find<ExpeditionChapterHolder>()!.NonLinearSpawnHolders[id];

    private static bool IsHidden(string spawn) => Spawn(spawn).IsHiddenByFog;
}
