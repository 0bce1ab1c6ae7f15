using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.View.Blockers.OnBoard;

namespace Oravine.Game.Tests.Puzzle.View;

/// <summary>What lies on the board, seen while it is shot at.</summary>
public sealed class BoardBlockerTests : ShownLevel
{
    [Fact]
    public void A_blocked_area_counts_down_and_goes()
    {
        Start(new TestBoard("RRRR", "RRRR").Queue("R10").Fillers()
            .Add("blocked_area", 0, 1, new { name = "size", size = new { x = 4, y = 1 } }, new { name = "blocker_group", group_id = 3 })
            .Condition(3, UnlockConditionType.DestroyCells, 4));
        var area = Stage.Find<VedevIvuveBlockedAreaView>()!;
        Assert.Equal("4", Number(area));

        Tap(0);
        Game.Run(1);
        Assert.InRange(int.Parse(Number(area)), 1, 3);
        Game.Run(4);
        Assert.Null(Stage.Find<VedevIvuveBlockedAreaView>());
    }

    [Fact]
    public void Every_view_on_the_board_goes_back_to_its_pool_and_serves_the_next_level()
    {
        var area = new { name = "size", size = new { x = 2, y = 1 } };
        for (var level = 0; level < 2; level++)
        {
            var board = new TestBoard("RRRR", "RRRR").Queue("R10");
            board.Add("chain", 0, 0, area, Group(1), Color('B')).Add("removable_wall", 0, 2, area, Group(2), Color('B'))
                .Add("cupcake_tray", 2, 0, area, Group(3), new { name = "multi_color", color_indexes = new[] { 0 } })
                .Add("blocked_area", 2, 1, area, Group(4));
            for (var i = 0; i < 4; i++)
                board.Add("gate_cell", i / 2, 3 + i % 2, Color('R'), Group(5, i))
                    .Add("accordion_cell", 2 + i / 2, 3 + i % 2, Color('R'), Group(6, i), new { name = "blocker_view", view_type = "Accordion" })
                    .Add("merged_cell", i / 2, 5 + i % 2, Color('R'), Group(7, i), new { name = "blocker_view", view_type = "MergedPixel" }, new { name = "hidden" });
            for (var i = 0; i < 8; i++)
                board.Add("color_changing_cell", 4 + i / 2, 5 + i % 2, Group(8, i), new { name = "color_phases", phases = new[] { new { color_index = 0, hits = 8 } } });
            Start(board.Fillers());

            Tap(0);
            Game.Run(level == 0 ? 3 : 1);
            Assert.True(Stage.FindAll<VedevIvuveAreaBlockerViewBase>().Count >= 6);
            EndLevel();
            Assert.Empty(Stage.FindAll<VedevIvuveAreaBlockerViewBase>());
        }

        Assert.DoesNotContain(Game.Logged, line => line.Level >= Engine.LogLevel.Warning);
    }

    [Fact]
    public void A_hidden_big_block_keeps_its_colour_to_itself()
    {
        var board = new TestBoard("RRRR", "R..R", "R..R", "RRRR").Queue("R20 B10");
        for (var i = 0; i < 4; i++)
            board.Add("merged_cell", 1 + i / 2, 1 + i % 2, Color('B'), Group(7, i), new { name = "blocker_view", view_type = "MergedPixel" }, new { name = "hidden" });
        Start(board.Fillers());
        var block = Stage.Find<VedevIvuveMergedPixelView>()!;
        var blue = VedevIvuveConfiguration.Load().ColorConfiguration.GetPixelColorDefinition("blue").ReferenceColor;
        bool IsBlue() => block.Owner.GetAllBelow<MeshRenderer>().Any(part => part.Material?.Color == blue);
        Assert.False(IsBlue());

        Tap(0);
        Game.RunUntil(IsBlue);
    }

    [Fact]
    public void A_level_that_ends_while_a_blocker_breaks_leaves_nobody_listening()
    {
        var board = new TestBoard("RRRR", "RRRR").Queue("R10").Fillers();
        for (var i = 0; i < 4; i++)
            board.Add("merged_cell", i / 2, 5 + i % 2, Color('R'), Group(7, i), new { name = "blocker_view", view_type = "MergedPixel" });
        Start(board);
        var merged = Stage.Find<VedevIvuveMergedPixelView>()!;
        var number = merged.GetBelow<TextRenderer>()!;
        merged.PlayDestroyAnimation().Forget();
        Game.Run(0.1);
        EndLevel();

        SignalBus.Get<VedevIvuveBulletHitSignal>().Invoke(new(new(0, 5, 0), RemainingHealth: 2, Destroyed: false, GroupId: 7));
        Assert.False(merged.Exists());
        Assert.Equal("4", number.Text.ToString());
    }

    /// <summary>Two cells or four give no way for a tube to run, and still have to be seen.</summary>
    [Theory]
    [InlineData(2)]
    [InlineData(4)]
    public void The_shortest_colour_tube_is_seen(int cells)
    {
        var board = new TestBoard("RRRR", "RRRR").Queue("R10").Fillers();
        for (var i = 0; i < cells; i++)
            board.Add("color_changing_cell", i % 2, 5 + i / 2, Group(8, i), new { name = "color_phases", phases = new[] { new { color_index = 0, hits = cells } } });
        Start(board);
        Assert.NotNull(Stage.Find<VedevIvuveBlockerColorChangingVisuals>());
    }

    /// <summary>Two by two blocks, one after the other; the last pair is drawn to the block before it.</summary>
    [Theory]
    [InlineData("00 10 01 11 02 12", "0.5,0.5 0.5,1.5")]
    [InlineData("00 10 01 11 02 12 03 13 04 14 05 15", "0.5,0.5 0.5,4.5")]
    [InlineData("00 10 01 11 02 12 03 13 22 32 23 33", "0.5,0.5 0.5,2.5 2.5,2.5")]
    [InlineData("40 41 52 62", "5.5,0.5")]
    [InlineData("00 10", "0.5,0")]
    [InlineData("00 10 01 11 02 12 03 13", "0,0.5 0,2.5", 3)]
    [InlineData("00 01 10 11 20 21 30 31", "0.5,1 2.5,1", 3)]
    public void A_snake_runs_through_the_middles_of_its_blocks(string cells, string expected, int width = 2)
    {
        var line = SnakeCenterLine.Through([.. cells.Split(' ').Select(cell => new GridPoint(cell[0] - '0', cell[1] - '0'))], width);
        Assert.Equal(expected, string.Join(' ', line.Select(point => FormattableString.Invariant($"{point.X},{point.Y}"))));
    }

    [Theory]
    [InlineData(0.9f, 0.5f)]
    [InlineData(0.8f, 1f)]
    [InlineData(0.6f, 0.6667f)]
    [InlineData(0f, 1f)]
    public void A_colour_is_spent_as_its_hits_are(float health, float spent)
    {
        ColorPhase[] phases = [new() { HitsCount = 2 }, new() { HitsCount = 3 }, new() { HitsCount = 5 }];
        Assert.Equal(spent, VedevIvuveBlockerColorChangingView.PhasePart(phases, health), 0.001f);
    }

    private static string Number(Component view) => view.GetBelow<TextRenderer>(inactive: true)!.Text.ToString();
}
