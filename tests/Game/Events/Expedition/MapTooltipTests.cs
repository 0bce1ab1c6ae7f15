/*
 * Opens tooltips over the items of the shipped map and checks what they offer, where they stand
 * and what a press on them leads to. Enter writes a test's changes into the interaction
 * c1_s1_r1_i2_d1, starts the game and waits on the map for IDLE, so other edits of the backend
 * have to come before it. Show asks for a tooltip, and Open also waits until it is there. LookAt
 * moves the camera until an item stands at a chosen place, and ExpectWhole measures the sheet
 * against the display.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Events.Expedition.Assets;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.States;
using Oravine.Game.Events.Expedition.Tooltips;
using Oravine.Game.Events.Expedition.World;
using Oravine.Game.Events.Expedition.World.Cameras;

namespace Oravine.Game.Tests.Events.Expedition;

/// <summary>The tooltips over the items of the shipped map.</summary>
public sealed class MapTooltipTests : IDisposable
{
    private const string Acorns = "expedition_acorn";
    private const string Keys = "expedition_key";

    private readonly TestGame _game = new() { Level = 50, Date = new(2027, 2, 8), HasExpedition = true };

    private IInteractionTooltipController Tooltips => _game.Get<INonLinearInteractionTooltipController>();

    /// <summary>
    /// Found by way of its button, so it can be read only while Go is there.
    /// </summary>
    private Element Sheet => (Element)_game.Find("Go")!.Parent!;

    private static ExpeditionUiHolder Controls => Stage.Find<ExpeditionUiHolder>()!;

    private static List<ExpeditionActivityObstacleButtonView> Costs =>
        Stage.Find<ExpeditionActivityObstacleTooltipView>()!.CurrencyButtons.Where(button => button.Owner.Active).ToList();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Missing_material_leads_to_more_and_all_of_it_to_a_button()
    {
        Enter(new() { ["type"] = "activity_obstacle", ["cost"] = new JsonObject { [Acorns] = 5, [Keys] = 3 } });
        Give(Keys, 2);
        Open();
        // The amount held stands before the amount needed. Acorns show 20 of 5, so what is held
        // isn't cut down to the need; the keys, at 2 of 3, keep Go away.
        Assert.Equal(["20/5", "2/3"], Costs.Select(cost => cost.Owner.GetBelow<Label>()!.Text));
        Assert.False(_game.IsVisible("Go"));

        // It shows at once what has come in.
        Give(Keys, 1);
        // The tooltip isn't opened again in between; it has to follow the inventory by itself.
        _game.Run(1);
        Assert.True(_game.CanPress("Go"));
        Assert.Equal("Build", _game.Text("Go"));
        Assert.Equal("3/3", Costs[1].Owner.GetBelow<Label>()!.Text);
    }

    [Fact]
    public void The_keys_lead_to_the_gate_that_they_open_and_without_any_the_player_learns_where_they_lie()
    {
        Enter(new() { ["type"] = "bonus_gate", ["cost"] = new JsonObject { [Keys] = 1 } });
        _game.PressWhenReady("Keys");
        Assert.True(_game.IsVisible("keys"));

        Give(Keys, 1);
        Tooltips.TryCloseTooltip(shouldPlayCloseAnimation: false);
        _game.Run(1);
        Assert.False(Controls.ArrowIndicator!.Active);
        _game.Press("Keys");
        Assert.False(_game.IsVisible("keys"));
        // Either outcome will do: a tooltip with Go has opened, or an arrow points the way.
        _game.RunUntil(() => _game.CanPress("Go") || Controls.ArrowIndicator.Active);
    }

    [Fact]
    public void An_item_may_ask_for_more_kinds_of_material_than_fit_into_a_row()
    {
        Enter(new() { ["type"] = "activity_obstacle", ["cost"] = new JsonObject { [Keys] = 3, ["wood"] = 1, ["stone"] = 2, ["rope"] = 4 } });
        // Three of the four kinds are unknown by name. That is reported, yet each still gets its
        // button, with 0 held.
        _game.ExpectError("with the name of wood was not found");
        _game.ExpectError("with the name of stone was not found");
        _game.ExpectError("with the name of rope was not found");
        Open();
        Assert.Equal(["0/3", "0/1", "0/2", "0/4"], Costs.Select(cost => cost.Owner.GetBelow<Label>()!.Text));
    }

    [Fact]
    public void An_arrow_points_to_the_next_item_while_no_tooltip_is_open()
    {
        Enter(new());
        Open();
        Assert.True(Tooltips.IsTooltipActive);
        Assert.False(Controls.ArrowIndicator!.Active);
        Tooltips.TryCloseTooltip(shouldPlayCloseAnimation: true);
        // No frame is run between closing and this call, so the tooltip has to count as closed at
        // once, even though its closing is animated.
        Tooltips.TryShowArrowAtCurrentInteraction();
        Assert.False(Tooltips.IsTooltipActive);
        Assert.True(Controls.ArrowIndicator.Active);
    }

    [Fact]
    public void A_tooltip_of_its_own_comes_before_the_regular_one()
    {
        Enter(new());
        var provider = new OwnTooltip(_game);
        Tooltips.RegisterTooltipOverrideProvider(provider);
        Open();
        Assert.False(_game.IsVisible("Go"));
        // Closing the provider's tooltip brings the regular one, as its
        // ShowRegularTooltipAfterClose asks. The provider is questioned a second time for that and
        // declines, hence the count of 2.
        Tooltips.TryCloseTooltip(shouldPlayCloseAnimation: true);
        _game.Run(1);
        Assert.True(_game.CanPress("Go"));
        Assert.Equal(2, provider.Asked);
    }

    [Theory]
    [InlineData("obstacle", "Go", ExpeditionState.INTERACTION)]
    [InlineData("activity_obstacle", "Cost", ExpeditionState.NAVIGATE_TO_INTERACTION)]
    public void What_is_pressed_while_the_camera_flies_back_is_done_afterwards(string type, string button, ExpeditionState next)
    {
        // The obstacle is paid in acorns, which the player holds from the start, and offers Go.
        // The other is priced in planks, which this test doesn't hand out, and is pressed on its
        // cost instead.
        Enter(new() { ["type"] = type, ["cost"] = new JsonObject { [type == "obstacle" ? Acorns : "expedition_planks"] = 3 } });
        var state = _game.Get<ExpeditionStateModel>();
        state.ChangeState(ExpeditionState.FLY_BACK);
        Show();
        _game.RunUntil(() => _game.CanPress(button));
        // The press comes while the camera is still under way; it must be kept and carried out
        // once FLY_BACK is over.
        Assert.Equal(ExpeditionState.FLY_BACK, state.CurrentState);
        _game.Press(button);
        _game.RunUntil(() => state.CurrentState == next);

        // What shows the way there is still being loaded.
        _game.Run(0.5);
    }

    [Fact]
    public void Wherever_its_item_stands_a_tooltip_is_whole_on_the_display_and_the_map_stays_still()
    {
        Enter(new());
        Open();
        foreach (var place in (Vector2[])[new(0.5f, 0.95f), new(0.3f, 0.85f), new(0.12f, 0.78f), new(0.12f, 0.6f), new(0.95f, 0.2f), new(0.5f, 0.5f)])
        {
            Tooltips.TryCloseTooltip(shouldPlayCloseAnimation: false);
            _game.Run(0.5);
            // Following is locked before the camera is put in place by hand, so a shift found
            // below would come from opening the tooltip.
            _game.Get<INonLinearChapterInputController>().SetCameraFollowingLock(true);
            LookAt("c1_s1_r1_i2_d1", place);
            var view = Stage.Find<ExpeditionViewHolder>()!.Camera.Owner.WorldPosition;
            Open();
            ExpectWhole($"{place}");
            Assert.Equal(view, Stage.Find<ExpeditionViewHolder>()!.Camera.Owner.WorldPosition);
        }
    }

    [Fact]
    public void A_tooltip_leaves_other_items_free_that_are_open_now()
    {
        // Gives the first interaction three followers, so that several items are open at once. The
        // edit has to precede Enter, which starts the game.
        _game.Backend.Edit("expedition", document =>
            document["c1"]!["interactions"]!["c1_s1_r1_i1_d1"]!["next"] = new JsonArray("c1_s1_r1_i2_d1", "c1_s1_r1_i5_d1", "c1_s1_r3_i1_d1"));
        Enter(new());
        _game.Get<INonLinearChapterInputController>().SetCameraFollowingLock(true);
        LookAt("c1_s1_r3_i1_d1", new(0.5f));
        Open("c1_s1_r3_i1_d1");
        ExpectWhole("Below another item");
        var shape = Item("c1_s1_r1_i5_d1").BoundingCollider!;
        Assert.False(Sheet.WorldRect.Overlaps(Stage.Find<ExpeditionBaseTooltipView>()!.AreaOf(shape)));
    }

    [Fact]
    public void A_tooltip_stays_in_sight_while_the_player_moves_the_map_and_leaves_with_its_item()
    {
        Enter(new());
        Open();
        ((ChapterInputController)_game.Get<INonLinearChapterInputController>()).TryVerifyActionStart();
        // The tooltip isn't opened again from one place to the next, so it has to move along with
        // its item and stay whole near the edges.
        foreach (var place in (Vector2[])[new(0.05f, 0.78f), new(0.97f, 0.05f)])
        {
            LookAt("c1_s1_r1_i2_d1", place);
            _game.Run(1);
            ExpectWhole($"{place}");
        }

        // Half a display beyond the edge, as places in sight run from 0 to 1.
        LookAt("c1_s1_r1_i2_d1", new(0.5f, -0.5f));
        _game.Run(1);
        Assert.False(_game.CanPress("Go"));
    }

    private void Enter(JsonObject second)
    {
        _game.Backend.Edit("expedition", document =>
        {
            var step = document["c1"]!["interactions"]!["c1_s1_r1_i2_d1"]!;
            // A JSON node can have just one parent, so the value is cloned out of the test's
            // object. Members that aren't named keep what was shipped.
            foreach (var (name, value) in second)
                step[name] = value?.DeepClone();
        });
        _game.Start();
        _game.ClosePopup("Expedition invitation");
        _game.PressWhenReady("Expedition badge");
        _game.RunUntil(() => _game.Get<ExpeditionStateModel>().CurrentState == ExpeditionState.IDLE);
        _game.Run(1);
    }

    private void Open(string interaction = "c1_s1_r1_i2_d1")
    {
        Show(interaction);
        _game.RunUntil(() => _game.IsVisible("Tooltip"));
        _game.Run(0.5);
    }

    private void Show(string interaction = "c1_s1_r1_i2_d1") => Tooltips.ShowTooltipAtTarget(Item(interaction), isAutoOpened: false, overrideVisible: true);

    private static ExpeditionItemStateHolder Item(string interaction) => Stage.FindAll<ExpeditionItemStateHolder>().First(item => item.InteractionId == interaction);

    /// <param name="place">Where the item's tooltip then points, from 0 to 1.</param>
    private static void LookAt(string interaction, Vector2 place)
    {
        var (item, camera) = (Item(interaction).ToolTipContainer!, Stage.Find<ExpeditionViewHolder>()!.Camera);
        // Shifts the camera by the gap between the item and the world point now seen at that
        // place. Giving both the same Z makes that part of the gap zero, so the camera keeps its
        // own depth.
        camera.Owner.WorldPosition += item.WorldPosition - camera.ViewportToWorld(new(place, 0)) with { Z = item.WorldPosition.Z };
    }

    private void ExpectWhole(string where)
    {
        Assert.True(_game.CanPress("Go"), where);
        // World coordinates have their origin in the middle of the display. A sheet 400 wide that
        // sticks out by 10 is cut to 390, and the sizes differ.
        Assert.True(Sheet.WorldRect.Intersect(Rect.Around(default, Display.Size)).Size == Sheet.WorldRect.Size, $"Out of the display: {where}");
    }

    private void Give(string currency, int amount) => _game.Get<IDynamicCurrencyService>().AddDynamicCurrency(
        currency, amount, useQueue: false, InventoryUpdateReason.Expedition, shouldReportAnalytics: false);

    /// <summary>Has something to say about an item once.</summary>
    private sealed class OwnTooltip(TestGame game) : ITooltipOverrideProvider
    {
        public int Asked { get; private set; }

        public bool TryGetOverrideTooltip(string? interactionId, SceneObject target, ExpeditionItemStateHolder holder, [NotNullWhen(true)] out TooltipOverrideData? customTooltip)
        {
            // The first question gets a tooltip and later ones get null; Asked counts both kinds.
            customTooltip = Asked++ > 0 ? null : new(
                game.Get<IExpeditionAssetsRegistry>().GetAsset("reward-tooltip", "hud")!, new("test", interactionId!, [], null), ExpeditionTooltipType.RewardInfo,
                ShouldCloseByClick: false, ShowRegularTooltipAfterClose: true);
            return customTooltip != null;
        }
    }
}
