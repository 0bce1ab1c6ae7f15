/*
 * Tests the pieces of the board's view one at a time: input on a cell, board layout, scroll
 * timing, reward texts, sorting, box opening, the command registry and the alert for missing
 * energy. A HeadlessHost provides the clock, the frames and the pointer, and tests put on the
 * Stage only what they need. ShowCell builds the one cell that the input tests press, and writes
 * the signals it sends into _heard, whose order the tests compare. Hurried and Wallet stand in for
 * a command and for the board's currency, and count how often they are called.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.View;
using Oravine.Game.Events.Merge.View.Commands;
using Oravine.Game.Events.Merge.View.Items;
using Oravine.Game.Events.Merge.View.Looks;
using Oravine.Harness.Merge;
using ICommand = Oravine.Game.Events.Merge.View.Commands.ICommand;

namespace Oravine.Game.Tests.Events.Merge;

/// <summary>The parts of a merge board's view, each by itself.</summary>
public sealed class MergeViewPartTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    /// <summary>
    /// What the cell has told the rules, in order. It stays empty until ShowCell has subscribed.
    /// </summary>
    private readonly List<string> _heard = [];

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData(0.29, "click", "click", "double")]
    [InlineData(0.31, "click", "click")]
    public void Two_clicks_within_the_time_are_a_double_click(double pause, params string[] expected)
    {
        var point = ShowCell();
        _host.PressAt(point);
        // The two frames taken off are the time of the presses themselves, so the clicks end up
        // the given pause apart. The limit lies between 0.29 and 0.31 seconds.
        _host.Clock.Steady += TimeSpan.FromSeconds(pause) - TimeSpan.FromSeconds(2 * HeadlessHost.FrameSeconds);
        _host.PressAt(point);
        // The second click is reported as a click in both cases and the double click comes after
        // it, so a listener to both hears both.
        Assert.Equal(expected, _heard);
    }

    [Fact]
    public void A_third_click_begins_a_new_pair_and_a_drag_forgets_the_first_one()
    {
        var point = ShowCell();
        // The third click comes soon enough after the second, but that one is used up by the
        // double click, so it counts as a first.
        for (var i = 0; i < 3; i++)
            _host.PressAt(point);
        // Forty units from the middle of a cell 100 wide is still inside it, so the drag ends on
        // its own cell. The press after it gives no double click, since the drag has cleared the
        // click before.
        _host.Drag(point, point + new Vector2(40, 0), 0.02);
        _host.PressAt(point);
        Assert.Equal(["click", "click", "double", "click", "start", "end [Row: 1, Column: 1]", "click"], _heard);
    }

    /// <summary>
    /// The board is 300 wide, so its middle is 150 from each edge. For x = -140 the column is (150
    /// - 140) / 100, rounded down to 0; for y = -140 the row, counted from the top, is (150 + 140)
    /// / 100, rounded down to 2. At x = 151 the point is just outside. Only one cell exists here,
    /// so the target is worked out from the board's size.
    /// </summary>
    [Theory]
    [InlineData(-140, -140, "[Row: 2, Column: 0]")]
    [InlineData(140, 140, "[Row: 0, Column: 2]")]
    [InlineData(151, 0, "nowhere")]
    public void A_drag_ends_on_the_cell_under_the_finger(float x, float y, string end)
    {
        var point = ShowCell();
        _host.Drag(point, Display.Size / 2 + new Vector2(x, y), 0.05);
        Assert.Equal(["start", $"end {end}"], _heard);
    }

    [Fact]
    public void An_item_can_be_taken_from_the_finger_which_then_says_no_more()
    {
        var point = ShowCell();
        // With no drag going on there is nothing to end, and the call says so.
        Assert.False(Stage.FindAll<InputComponentView>().First().ForceEndDrag());
        SignalBus.Get<MergeGameEngineSignals.DragStart>().Subscribe("board", _ => Tween.Call(0.05f, () => Stage.FindAll<InputComponentView>().First().ForceEndDrag()));
        // Left alone, the finger would reach column 2. The drag is ended 0.05 seconds after its
        // start, still over the middle cell, and releasing the finger later sends no second end.
        _host.Drag(point, point + new Vector2(120, 0), 0.3);
        Assert.Equal(["start", "end [Row: 1, Column: 1]"], _heard);
    }

    [Fact]
    public void A_board_takes_another_size_with_light_and_dark_cells_in_turn()
    {
        var board = MergeBoardLook.Create(7, 7);
        Stage.Add(board.Owner);
        var (first, height) = (board.GetAllCells()[0], board.CellsHolder!.Size.Y);
        // Asking for the size it already has succeeds and keeps the same cells, while a size
        // without rows is refused and changes nothing.
        Assert.True(board.EnsureSize(7, 7));
        Assert.False(board.EnsureSize(0, 7));
        Assert.Same(first, board.GetAllCells()[0]);

        Assert.True(board.EnsureSize(9, 7));
        // The holder's size is read only after a frame has gone by, which gives the layout time to
        // follow the new rows.
        _host.Step();
        Assert.Equal((true, ""), board.Validate(9, 7));
        Assert.Equal((false, "Board row count is: 9 - does not match required rows: 7"), board.Validate(7, 7));
        Assert.Equal(height + 2 * board.RowHeight, board.CellsHolder.Size.Y);
        Color GroundOf(int row, int column) => board.TryGetCell(new(row, column), out var cell) ? ((Picture)cell.Owner.Find("Ground")!).Color : default;
        // Diagonal neighbours have one colour and direct neighbours two, as on a chessboard.
        Assert.Equal(GroundOf(0, 0), GroundOf(1, 1));
        Assert.NotEqual(GroundOf(0, 0), GroundOf(0, 1));
        // Places outside give false and not an exception: row 9 is one past the last, and column
        // -1 lies before the first.
        Assert.False(board.TryGetCell(new(9, 0), out _));
        Assert.False(board.TryGetCell(new(0, -1), out _));
    }

    [Fact]
    public void Rows_of_one_scroll_share_its_curve()
    {
        var config = new BoardScrollVisualsConfig();
        // Without a shared curve each row runs through the full range from 0 to 1, whatever its
        // place in the scroll.
        Assert.Equal(new(0, 3, 0, 1), config.CreateSegment(0, 3));
        config.FullScrollCurve = Curve.Linear();
        // The second of four rows gets its own part of the curve, from 1/4 to 2/4 when the curve
        // is linear.
        var segment = config.CreateSegment(1, 4);
        Assert.Equal((0.25f, 0.5f, false, false), (segment.StartTime, segment.EndTime, segment.IsFirst, segment.IsLast));
        Assert.Equal(1, config.GetFullScrollTime(2));
        // Index 6 waits six steps. For 0.4 a step is 0.05, shorter than 0.4 / 7, about 0.057; for
        // 0.2 it is 0.2 / 7, about 0.029, so that all seven fit into the time.
        Assert.Equal(0.3f, config.GetFlightDelay(6, 7, 0.4f), 5);
        Assert.Equal(6 * (0.2f / 7), config.GetFlightDelay(6, 7, 0.2f), 5);
    }

    /// <summary>
    /// The kind of reward can overrule the prefix: 3 is written x3 even when none is given, and
    /// 1,500 stands alone although x is. A range is shown only if its ends differ; from 5 to 5 the
    /// plain amount is used. Without an amount the text is empty.
    /// </summary>
    [Theory]
    [InlineData("""{"type": "basic", "subType": 0, "amount": 3}""", "", "x3")]
    [InlineData("""{"type": "basic", "subType": 4, "amount": 1500}""", "x", "1,500")]
    [InlineData("""{"type": "basic", "subType": 0, "amount": 3, "min": 2, "max": 5}""", "x", "2-5")]
    [InlineData("""{"type": "basic", "subType": 0, "amount": 3, "min": 5, "max": 5}""", "x", "x3")]
    [InlineData("""{"type": "basic", "subType": 0}""", "x", "")]
    [InlineData("""{"type": "pack", "name": "blue", "amount": 2}""", "+", "+2")]
    public void A_reward_is_written_as_its_kind_wants(string reward, string prefix, string expected)
    {
        var rewards = MergeGameEngineViewUtils.ToGenericRewardsData(new() { Enabled = true, Rewards = new JArray(JObject.Parse(reward)) });
        Assert.Equal(expected, MergeGameEngineViewUtils.GetText(rewards!.Rewards[0], prefix));
    }

    [Fact]
    public void An_item_stays_lifted_until_all_have_let_go()
    {
        var sorting = new SortingOrderComponentView();
        Stage.Add(new Slot { sorting });
        sorting.Initialize(new());
        // Each caller lifts the item under a name of its own and can let go only of that. The
        // override ends with the last name, so a drag that stops doesn't drop an item that a hint
        // still holds up.
        sorting.MoveToAnimationLayer("drag");
        sorting.MoveToAnimationLayer("Hint");
        sorting.ResetSortingOrder("drag");
        // A name that never lifted the item is ignored.
        sorting.ResetSortingOrder("none such");
        Assert.True(sorting.Get<Canvas>()!.OverrideSorting);
        sorting.ResetSortingOrder("Hint");
        Assert.False(sorting.Get<Canvas>()!.OverrideSorting);
    }

    [Fact]
    public void A_box_that_opens_is_not_opened_again_by_the_next_merge()
    {
        var opened = 0;
        var opening = new Scenario { new DelayCommand(0.2f), _ => { opened++; } };
        var unlock = new UnlockComponentView { Scenarios = [new(CellTypeTransition.BoxToFree, opening)] };
        Stage.Add(new Slot { opening, unlock });
        unlock.Initialize(CellType.Box);
        // The second call comes while the first is still in its delay of 0.2 seconds, as when two
        // merges happen next to the same box. The scenario may run only once.
        unlock.Unlock(CellType.Free).Forget();
        unlock.Unlock(CellType.Free).Forget();
        _host.Run(1);
        Assert.Equal(1, opened);
    }

    [Fact]
    public void A_command_is_hurried_up_once_under_any_of_its_keys()
    {
        var registry = new CommandsRegistry();
        var command = new Hurried(registry);
        registry.RegisterCommand(12, command);
        // A key that nobody has registered does nothing.
        registry.ForceCompleteCommands("none such");
        // The number 12 and the text 12 lead to the same command. The first call uses it up, so
        // the second finds nothing left to complete.
        registry.ForceCompleteCommands("12");
        registry.ForceCompleteCommands(12);
        Assert.Equal(1, command.Completions);
    }

    [Theory]
    [InlineData(false, false, 1)]
    [InlineData(true, false, 1)]
    [InlineData(true, true, 0)]
    public void Without_energy_the_multiplier_falls_unless_the_offer_that_opened_has_brought_some(bool isOffered, bool isBought, int falls)
    {
        using var board = new MergeBoardScreen(MergeBoardDocument.Load("garden"), new RecordingLogger());
        var wallet = new Wallet();
        // The last argument is called when energy has run out. Whether it raises the trigger
        // signal tells the command if an offer has opened that it must wait for.
        var alert = new ShowOutOfEnergyAlertCommand(
            new RecordingLogger(), new CommandsRegistry(), default, board.Host.Controller.Query.GetProducerEntities()[0], board.View.BoardViewController,
            wallet, wallet, () => { if (isOffered) SignalBus.Get<PromotionTriggeredSignal>().Invoke(null!); }).Execute();
        _host.Run(0.1);
        // Without an offer the command is done at once. With one it stays open until the popup is
        // closed, since the purchase may still come.
        Assert.Equal(!isOffered, alert.IsCompleted);
        // The wallet's amount is 0 throughout, so it is this signal, arriving before the popup
        // closes, that keeps the multiplier from falling.
        if (isBought)
            SignalBus.Get<DynamicCurrencyInventoryUpdatedSignal>().Invoke(null!);
        SignalBus.Get<PromotionPopupClosedSignal>().Invoke(null!);
        _host.Finish(alert);
        Assert.Equal(falls, wallet.Falls);
    }

    /// <summary>The middle cell of a board of three by three, with an item, and what it tells the rules.</summary>
    private Vector2 ShowCell()
    {
        var input = new InputComponentView();
        var board = new Slot("Board") { Size = new(300) };
        // The item covers the whole cell, and would take the presses meant for the input below it
        // if it caught taps.
        var item = new Slot("Item") { Size = new(100), CatchesTaps = false };
        board.Add(new Slot("Cell") { Size = new(100), Content = [input, item] });
        Stage.Add(board);
        input.Initialize(new()
        {
            EngineId = "board", Position = new(1, 1), BoardRectTransform = board, DragRecTransform = item, NumberOfRows = 3, NumberOfColumns = 3,
        });
        SignalBus.Get<MergeGameEngineSignals.Click>().Subscribe("board", _ => _heard.Add("click"));
        SignalBus.Get<MergeGameEngineSignals.DoubleClick>().Subscribe("board", _ => _heard.Add("double"));
        SignalBus.Get<MergeGameEngineSignals.DragStart>().Subscribe("board", _ => _heard.Add("start"));
        // A drag that ends outside the board has no end position, which is written as nowhere.
        SignalBus.Get<MergeGameEngineSignals.DragEnd>().Subscribe("board", drag => _heard.Add($"end {drag.EndPosition?.ToString() ?? "nowhere"}"));
        // The board is in the middle of the screen and its cell in the middle of the board, so
        // this point hits the cell.
        return Display.Size / 2;
    }

    /// <summary>Begins another animation under its own key while it is completed, as a chained merge does.</summary>
    private sealed class Hurried(CommandsRegistry registry) : ICommand, IForceCompletableCommand
    {
        public int Completions { get; private set; }

        public Task Execute() => Task.CompletedTask;

        public void ForceComplete()
        {
            Completions++;
            // The call comes back to the registry under the command's own key. The registry must
            // have let go of the command before completing it, or the two would call each other
            // without end.
            registry.ForceCompleteCommands(12);
        }
    }

    private sealed class Wallet : IMultiplierProvider, IMergeGameEngineCurrencyController
    {
        public int Falls { get; private set; }

        public int SelectedMultiplier => 1;

        public int CurrencyAmount => 0;

        /// <summary>
        /// Only the number of calls is kept, since the test asks whether the multiplier was lowered
        /// and not to what.
        /// </summary>
        public void SetMaxMultiplier(int energyAmount) => Falls++;

        public (string ItemId, int Cost) GetMultipliedItemData(string itemId) => (itemId, 1);

        public bool TryUseCurrency(int useAmount) => false;
    }
}
