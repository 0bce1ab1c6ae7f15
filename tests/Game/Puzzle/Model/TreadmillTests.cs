/*
 * Checks the geometry of the treadmill in two parts. TreadmillFiringOrder says in which order the
 * columns and rows along an edge are passed and which cell a shooter there sees first.
 * VedevIvuveCurvePath builds a closed or open path from nodes and is then asked for positions and
 * rotations, either by distance or by progress from 0 to 1. The path lies in the X and Z plane,
 * with the top of the board at positive Z.
 */
using Oravine.Game.Puzzle.Model.Treadmill;

namespace Oravine.Game.Tests.Puzzle.Model;

public sealed class TreadmillTests
{
    [Fact]
    public void The_edges_follow_each_other_counter_clockwise()
    {
        var seen = new List<int>();
        foreach (var edge in new[] { TreadmillEdge.Bottom, TreadmillEdge.Right, TreadmillEdge.Top, TreadmillEdge.Left })
        {
            // The 99 must be gone afterwards: the call empties the list it is given before filling
            // it.
            var range = new List<int> { 99 };
            TreadmillFiringOrder.GetColumnOrRowRange(edge, 3, 2, range);
            seen.AddRange(range);
        }

        // With 3 columns and 2 rows the bottom runs left to right, the right side upwards, the top
        // right to left and the left side downwards, so that the indexes follow one lap.
        Assert.Equal([0, 1, 2, /**/ 0, 1, /**/ 2, 1, 0, /**/ 1, 0], seen);
        Assert.Throws<ArgumentOutOfRangeException>(
            "edge", () => TreadmillFiringOrder.GetColumnOrRowRange(TreadmillEdge.None, 3, 2, seen));
    }

    [Theory]
    [InlineData(TreadmillEdge.Bottom, 1, 1, 2)]
    [InlineData(TreadmillEdge.Top, 1, 1, 4)]
    [InlineData(TreadmillEdge.Left, 2, 1, 2)]
    [InlineData(TreadmillEdge.Right, 2, 3, 2)]
    public void A_shooter_sees_the_nearest_cell_of_its_column_or_row(TreadmillEdge edge, int index, int x, int y)
    {
        GridPoint[] cells = [new(1, 2), new(1, 4), new(3, 2)];
        bool HasCell(int x, int y) => cells.Contains(new(x, y));

        // Column 1 holds cells at heights 2 and 4, so the bottom sees 2 and the top sees 4; row 2
        // holds cells at 1 and 3 for the two sides. Column 0 and row 0 are empty, which gives null
        // and not an error.
        Assert.Equal(new GridPoint(x, y), TreadmillFiringOrder.GetFirstCellOnEdge(edge, index, 5, 6, HasCell));
        Assert.Null(TreadmillFiringOrder.GetFirstCellOnEdge(edge, 0, 5, 6, HasCell));
    }

    [Fact]
    public void The_path_runs_round_the_board_at_an_even_speed()
    {
        var path = new VedevIvuveCurvePath();
        path.GenerateRectangle(12, 8, 2, PathStartPoint.BottomLeft, PathDirection.CounterClockwise);
        // Rounding by 2 at both ends shortens the sides from 12 and 8 to 8 and 4, and the four
        // quarter circles add up to one full circle of radius 2, whose length is 4π.
        Assert.Equal(2 * (8 + 4) + 4 * MathF.PI, path.TotalLength, 0.05);

        const int steps = 400;
        var previous = path.EvaluatePosition(0);
        for (var i = 1; i <= steps; i++)
        {
            var next = path.EvaluatePosition((float)i / steps);
            // Equal steps of progress have to cover equal ground in the corners as well. The
            // tolerance leaves room for the straight distance being a little shorter than the arc.
            Assert.Equal(path.TotalLength / steps, Vector3.Distance(previous, next), 0.002);
            previous = next;
        }

        // The start lies 0.1 nearer to the middle than the point where the rounding ends: 12 / 2 -
        // 2 = 4, less 0.1.
        Assert.Equal(new Vector3(-3.9f, 0, -4), path.EvaluatePosition(0));
        // Progress beyond 1 stops at the end, which on a loop is the start again, and does not
        // wrap to 0.5. A distance does wrap, as the next line shows for -1.
        Assert.Equal(path.EvaluateProgress(0), path.EvaluateProgress(1.5f));
        Assert.Equal(path.Evaluate(-1).Position, path.Evaluate(path.TotalLength - 1).Position);
        // Forward is Z, so along the bottom, where the path runs to the right, the rotation has to
        // turn Z into X.
        Near(Vector3.UnitX, Vector3.Transform(Vector3.UnitZ, path.EvaluateProgress(0.05f).Rotation));
    }

    [Fact]
    public void Rectangles_start_where_they_are_told_to()
    {
        var path = new VedevIvuveCurvePath();
        path.GenerateRectangle(4, 2, 0.5f, PathStartPoint.TopRight, PathDirection.Clockwise);
        Near(new(1.4f, 0, 1), path.Nodes[0].Position);
        Near(new(2, 0, 0.5f), path.Nodes[1].Position);

        path.GenerateRectangle(4, 2, 0.005f, PathStartPoint.BottomRight, PathDirection.Clockwise);
        // A radius as small as 0.005 is treated as none: there are just the four sharp corners,
        // and the length is the full 2 * (4 + 2).
        Assert.Equal([new(2, 0, -1), new(-2, 0, -1), new(-2, 0, 1), new Vector3(2, 0, 1)], path.Nodes.Select(node => node.Position));
        Assert.Equal(12, path.TotalLength, 0.001);
    }

    [Fact]
    public void A_circle_starts_at_its_top_whichever_way_it_runs()
    {
        var path = new VedevIvuveCurvePath();
        path.GenerateCircle(2, PathStartPoint.TopLeft, PathDirection.Clockwise);
        Assert.Equal(4 * MathF.PI, path.TotalLength, 0.02);
        Near(new(2, 0, 0), path.EvaluatePosition(0.25f));
        // At the rightmost point the path runs downwards, but this rotation faces outwards, away
        // from the centre and at right angles to the travel.
        Near(Vector3.UnitX, Vector3.Transform(Vector3.UnitZ, path.EvaluateRotation(0.25f, Vector3.UnitY)));

        path.GenerateCircle(2, PathStartPoint.TopLeft, PathDirection.CounterClockwise);
        Near(new(0, 0, 2), path.EvaluatePosition(0));
        Near(new(-2, 0, 0), path.EvaluatePosition(0.25f));
        Near(new(-MathF.Sqrt(2), 0, MathF.Sqrt(2)), path.EvaluatePosition(0.125f));
    }

    [Fact]
    public void Nodes_can_be_shifted_and_reversed_after_the_path_was_measured()
    {
        var path = new VedevIvuveCurvePath();
        path.GenerateRectangle(4, 2, 0, PathStartPoint.TopLeft, PathDirection.Clockwise);
        Near(new(-2, 0, 1), path.EvaluatePosition(0));

        // Shifting by the number of nodes, or by none, leaves the start where it was.
        path.ShiftNodes(4);
        path.ShiftNodes(0);
        Near(new(-2, 0, 1), path.EvaluatePosition(0));
        path.ShiftNodes(1);
        Near(new(2, 0, 1), path.EvaluatePosition(0));
        // After the shift the order is top right, bottom right, bottom left, top left. Reversed,
        // it begins at the top left and goes down, so a distance of 2 reaches the bottom left
        // corner.
        path.ReverseNodes();
        Near(new(-2, 0, 1), path.EvaluatePosition(0));
        Near(new(-2, 0, -1), path.Evaluate(2).Position);
    }

    [Fact]
    public void Shooters_and_trays_turn_from_node_to_node_wherever_the_path_stands()
    {
        var path = new VedevIvuveCurvePath { IsLoop = false };
        path.Nodes.Add(new CurveNode { TrayLocalScale = new(1, 1, 1) });
        path.LocalToWorld = Matrix4x4.CreateTranslation(0, 5, 0);
        // A single node has no length to divide by, yet it must give its own position, moved by
        // LocalToWorld.
        Assert.Equal(new Vector3(0, 5, 0), path.EvaluateProgress(0.5f).Position);

        path.Nodes.Add(new CurveNode
        {
            Position = new(0, 0, 10),
            ShooterRotation = Rotations.FromEuler(0, 90, 0),
            TrayLocalScale = new(3, 3, 3),
        });
        // The nodes are 10 apart, so a distance of 5 is halfway: the scale between 1 and 3 is 2
        // and the turn between 0 and 90 degrees is 45. Position, scale and rotation are blended
        // together.
        var middle = path.Evaluate(5);
        Near(new(0, 5, 5), middle.Position);
        Near(new(2, 2, 2), middle.TrayLocalScale);
        Near(new(0, 45, 0), Rotations.ToEuler(middle.ShooterRotation));
        // An open path stops at its last node when the distance runs past the end.
        Near(new(0, 5, 10), path.Evaluate(11).Position);
    }

    private static void Near(Vector3 expected, Vector3 actual)
        => Assert.True(Vector3.Distance(expected, actual) < 0.01f, $"{expected} expected, {actual} found");
}
