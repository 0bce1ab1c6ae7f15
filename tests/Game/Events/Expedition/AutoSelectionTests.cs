/*
 * Plays a small chapter with one fork to see which step the expedition selects by itself, when the
 * camera flies there and how the selection can be switched off. The constructor writes the chapter
 * and starts the expedition; each test then calls Enter, with event options where it needs them,
 * since the first selection happens on entering. The results are read from the open tooltip, from
 * the calls recorded by the test world and from the tap signals.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Selection;
using Oravine.Game.Events.Expedition.World;
using Oravine.Harness.Expedition;
using static Oravine.Game.Events.Expedition.Models.ExpeditionToggles;

namespace Oravine.Game.Tests.Events.Expedition;

/// <summary>What the expedition selects for the player.</summary>
public sealed class AutoSelectionTests : IDisposable
{
    /// <summary>
    /// One, Two and Three open together behind the first step, and each of them leads to Gate.
    /// </summary>
    private const string One = "c1_s1_r1_i2_d1", Two = "c1_s1_r2_i2_d1", Three = "c1_s1_r3_i2_d1", Gate = "c1_s1_r1_i9_d1";

    private readonly TestGame _game = new();
    private readonly TestExpedition _expedition;

    /// <summary>
    /// The three branches differ in what selection looks at: One costs 2 coins, Two is free and has
    /// weight 5, Three costs 3 and is an activity obstacle. The gate is excluded from selection, so
    /// it can't turn up as an answer once a branch is done.
    /// </summary>
    public AutoSelectionTests() => _expedition = new TestExpedition(_game, new Dictionary<string, string>
    {
        ["c1"] = TestChapters.Write(
            "c1", [0],
            new("c1_s1_r1_i1_d1", "obstacle") { Next = [One, Two, Three] },
            new(One, "obstacle") { Costs = { [TestChapters.Coin] = 2 }, Next = [Gate] },
            new(Two, "obstacle") { Options = { [InteractionClientOptions.AUTO_SELECTION_WEIGHT] = "5" }, Next = [Gate] },
            new(Three, "activity_obstacle") { Costs = { [TestChapters.Coin] = 3 }, Next = [Gate] },
            new(Gate, "completion_gate") { Points = 0, Options = { [InteractionClientOptions.EXCLUDE_FROM_AUTOSELECT] = "True" } }),
    }).Start();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_heaviest_comes_first_then_the_way_on_and_at_once_what_was_too_dear()
    {
        _expedition.Enter();
        Assert.Equal(Two, _expedition.Tooltip);
        _expedition.Do();
        // The purse is empty here, as the 3 coins given below are used up by Three's price of 3.
        // One is selected all the same, though it costs 2, while Three is passed over.
        Assert.Equal(One, _expedition.Tooltip);

        // The activity obstacle was too dear so far; a drag of the map finds that it no longer is.
        _expedition.Give(TestChapters.Coin, 3);
        _game.Get<IInteractionSelectionManager>().AutoSelectNextInteractionIfTooltipClosed();
        Assert.Equal(Three, _expedition.Tooltip);
        _expedition.Do();
        // With Three done and no coins left, the selection falls back to One, the last open
        // branch.
        Assert.Equal((One, 0), (_expedition.Tooltip, _expedition.Has(TestChapters.Coin)));
    }

    /// <summary>
    /// NONE never flies, even to a hidden target, and shows an arrow instead. OUT_OF_VIEWPORT flies
    /// just when the target is out of view, and EXPEDITION_ENTER flies although it is visible.
    /// </summary>
    [Theory]
    [InlineData(AutoSelectionMoveCamera.NONE, false, 0, "ShowArrow")]
    [InlineData(AutoSelectionMoveCamera.OUT_OF_VIEWPORT, true, 0, "ShowTooltipAtTarget")]
    [InlineData(AutoSelectionMoveCamera.OUT_OF_VIEWPORT, false, 1, "ShowTooltipAtTarget")]
    [InlineData(AutoSelectionMoveCamera.EXPEDITION_ENTER, true, 1, "ShowTooltipAtTarget")]
    public void The_camera_goes_there_as_the_event_wants(string mode, bool isVisible, int flights, string shown)
    {
        // The answer must be set before Enter, because entering already decides about the flight.
        _expedition.World.Answers["IsTransformWithinMainCameraView"] = _ => isVisible;
        _expedition.Enter(new() { [EventClientOptions.AUTO_CAMERA_MOVEMENT_ACTIVE] = mode });
        Assert.Equal(flights, _expedition.World.Calls.Count(call => call == "FlyToTarget"));
        Assert.Contains(shown, _expedition.World.Calls);
    }

    [Fact]
    public void A_developer_visits_what_is_open_one_by_one()
    {
        _expedition.Enter();
        List<string?> visited = [];
        // Subscribed after Enter, so the selection made on entering is not in the list.
        using var taps = new Subscriptions().On(SignalBus.Get<ExpeditionPlayerActionSignal>(), tap => visited.Add(tap.SelectedItem?.InteractionId));
        using var cheats = new NonLinearExpeditionCheatsManager();
        cheats.Init(_game.Get<INonLinearChapterInputController>(), _game.Get<IItemStateController>(), _expedition.Info);
        for (var visit = 0; visit < 4; visit++)
        {
            cheats.NavigateToNextAvailableInteraction();
            _game.Run(0.1);
        }

        // Each visit gives two signals, first one without an item and then the step, so four
        // visits make eight entries. The order is One, Two, Three regardless of weight, and the
        // fourth visit starts over.
        Assert.Equal([null, One, null, Two, null, Three, null, One], visited);
    }

    [Fact]
    public void Switched_off_it_selects_nothing()
    {
        _expedition.Enter(new() { [EventClientOptions.OBSTACLE_TOOLTIP_AUTO_OPEN_PATH_ACTIVE] = "false" });
        Assert.Null(_expedition.Tooltip);
        // The switch stops just the automatic choice; a direct selection still opens the tooltip.
        _game.Get<IInteractionSelectionManager>().SelectInteraction(One);
        Assert.Equal(One, _expedition.Tooltip);
    }
}
