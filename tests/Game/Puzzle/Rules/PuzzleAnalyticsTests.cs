using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.InHouse;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Analytics;

namespace Oravine.Game.Tests.Puzzle.Rules;

public sealed class PuzzleAnalyticsTests : IDisposable, IAnalyticsWrapperSender
{
    private readonly ConfigDefaultsService _toggles = new();
    private readonly Container _root = new();
    private readonly LevelRun _run;
    private readonly Subscriptions _signals = new();
    private readonly List<string> _sent = [];

    public PuzzleAnalyticsTests()
    {
        _run = new(new RecordingLogger(), _toggles);
        _run.Container.Instance<IAnalyticsWrapperSender>(this);
        _run.Container.Instance<IAnalyticsEventDecorator>(new EmptyAnalyticsDecorator());
        _root.Instance<IAnalyticsFlushImmediate>(new AnalyticsFlushImmediate(_toggles));
        _root.Start();
        _run.Container.Create<VedevIvuveAnalyticsService>().Listen(_signals);
    }

    public void Dispose()
    {
        _signals.Dispose();
        _root.Dispose();
        _run.Dispose();
    }

    void IAnalyticsWrapperSender.SendEvent(IAnalyticsEvent analyticsEvent) => _sent.Add(
        $"{analyticsEvent.Name} {string.Join(' ', analyticsEvent.AsDictionary().Where(pair => pair.Key != "time_to_remove").Select(pair => pair.Value))}");

    [Fact]
    public void Tells_the_first_choice_and_how_the_holder_was_filled()
    {
        _run.Start(new TestBoard("RR", "RR").Fillers(12).Layout());
        for (var i = 0; i < 5; i++)
            _run.TapQueue(0);
        _run.RunUntil(15);
        _run.TapQueue(0);
        _run.RunUntil(30);

        Assert.Equal(["first_shooter_picked 1 green", """out_of_space 1 1 [{"shooter_chain_size":1,"cases":5}]"""], _sent);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Tells_every_blocker_that_goes_unless_it_is_told_not_to(bool isSkipped)
    {
        _toggles.Init(new Dictionary<string, bool> { ["vi_skip_report_blocker_removed"] = isSkipped }, null);
        var board = new TestBoard("RR").Queue("R1 R9").Fillers();
        var column = board.Column();
        board.Add("shooter", column, 100, new { name = "color", color_index = 0 }, new { name = "shoot", amount = 1 },
                new { name = "locked" }, new { name = "extra_layer_view_component", view_type = "Ice" }, Group(1))
            .Add("accordion_cell", 0, 1, Group(2), new { name = "color", color_index = 0 }, new { name = "blocker_view", view_type = "Accordion" })
            .Condition(1, UnlockConditionType.RemoveMachinesFromQueue, 1);
        _run.Start(board.Layout());
        _run.TapQueue(0);
        _run.TapQueue(0);
        _run.RunUntil(14);

        Assert.Equal(isSkipped ? [] : ["blocker_removed 1 frozen_shooter quest_completed 1", "blocker_removed 2 accordion destroyed 1"], _sent.Skip(1));
    }

    [Fact]
    public void Describes_the_blockers_of_a_board_or_says_nothing()
    {
        _run.Start(new TestBoard("RR").Queue("R2").Fillers().Layout());
        Assert.Null(Describe());

        var board = new TestBoard("RRRR", "....", "....").Queue("R9").Fillers();
        for (var x = 0; x < 4; x++)
            board.Add("gate_cell", x, 0, Group(1, x), new { name = "color", color_index = 3 });
        board.Add("removable_wall", 0, 1, new { name = "size", size = new { x = 4, y = 1 } }, Group(2), new { name = "color", color_index = 1 })
            .Add("queue_lock", board.Column(), 100, Group(3))
            .Condition(3, UnlockConditionType.DestroyCells, 4);
        _run.Start(board.Layout());

        Assert.Equal("[" + string.Join(',',
            """{"type":"locked_que","count":4,"health_layer":"4"}""",
            """{"type":"pencil","color":"blue","count":4,"order":1}""",
            """{"type":"removable_blocker","color":"yellow","length":4,"width":1}""") + "]", Describe());
    }

    [Fact]
    public void Counts_the_time_in_which_the_board_is_seen()
    {
        _run.Start(new TestBoard("RR").Queue("R2").Fillers().Layout());
        _run.RunUntil(2);
        var clock = _run.Container.Resolve<BoardClock>();
        clock.AddReason(VedevIvuvePauseReason.UiOverlay);
        for (var i = 0; i < 100; i++)
            _run.Step();
        clock.RemoveReason(VedevIvuvePauseReason.UiOverlay);
        _run.RunUntil(3);

        Assert.Equal(3, _run.State.GameplayTimeElapsed, 0.02f);
    }

    private static object Group(int id, int sequence = 0) => new { name = "blocker_group", group_id = id, sequence_index = sequence };

    private string? Describe() =>
        BlockerAnalyticsHelper.BuildBlockerDetails(_run.State.World, _run.Layout, _run.Layout.UnlockConditions, includeOnlyRemaining: false);
}
