/*
 * Checks curves by comparing evaluated positions with values that can be worked out by hand,
 * mostly on straight lines along the x axis. It starts with the bare evaluator, goes on to
 * mirrored and transformed curve components, and ends with the components that move objects or
 * share out progress.
 */
using Oravine.Game.Base.Kits.Paths;

namespace Oravine.Game.Tests.Base.Kits;

public class BezierTests
{
    private static BezierCurve Line(params float[] x) => new([.. x.Select(x => new BezierPoint(new(x, 0, 0)))]);

    private static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-3f, $"{expected} is not {actual}");

    [Fact]
    public void Progress_goes_by_length_and_follows_changes()
    {
        var curve = Line(0, 1, 10);
        var evaluator = new BezierCurveEvaluator(curve);
        // Half of the total length 10 is 5. Going by points instead would give 1, the middle one.
        AssertNear(new(5, 0, 0), evaluator.EvaluatePosition(0.5f));
        // Progress above 1 stops at the end.
        AssertNear(new(10, 0, 0), evaluator.EvaluatePosition(7));
        // The evaluator was made before this change and must notice it: half of 21 is 10.5.
        curve.SetEndPoint(new(21, 0, 0));
        AssertNear(new(10.5f, 0, 0), evaluator.EvaluatePosition(0.5f));
        // A single point, an empty curve and a curve of zero length have no length to divide by,
        // and must still give a position.
        AssertNear(new(3, 0, 0), new BezierCurveEvaluator(Line(3)).EvaluatePosition(0.7f));
        AssertNear(Vector3.Zero, new BezierCurveEvaluator(new()).EvaluatePosition(0.7f));
        AssertNear(new(4, 0, 0), new BezierCurveEvaluator(Line(4, 4)).EvaluatePosition(0.7f));

        // The handles shape a quarter circle of radius 10 around (10, 0). Its length is 5π, and
        // its middle lies at 10 - 7.071 = 2.929 and 7.071.
        var arc = new BezierCurveEvaluator(new(new(Vector3.Zero, new(0, 5.523f, 0)), new(new(10, 10, 0), new(5.523f, 0, 0))));
        Assert.Equal(MathF.PI * 5, arc.AllLength, 1);
        AssertNear(new(2.929f, 7.071f, 0), Vector3.Round(arc.EvaluatePosition(0.5f) * 1000) / 1000);
    }

    [Fact]
    public void The_mirror_image_keeps_the_ends()
    {
        using var host = new HeadlessHost();
        var curve = new BezierCurveComponent { Curve = new(new(new(-1, 0, 0)), new(new(2, 1, 0)), new(new(1, 2, 0))), AutoMirroring = true, MirrorValue = 1 };
        Stage.Add(new SceneObject { curve });
        var mirrored = curve.Curve.Mirror();
        // The middle point goes from (2, 1) to (-2, 1), while the ends stay where they were.
        AssertNear(new(-2, 1, 0), mirrored.Points[1].Point);
        AssertNear(new(-1, 0, 0), curve.EvaluatePosition(0));
        AssertNear(new(1, 2, 0), curve.EvaluatePosition(1));
    }

    [Fact]
    public void World_points_hold_below_a_moved_object()
    {
        using var host = new HeadlessHost();
        var curve = new BezierCurveComponent { Curve = Line(0, 1) };
        // Move, scale and turn together make local and world points differ, so a missed conversion
        // would show.
        Stage.Add(new SceneObject { Position = new(100, 0, 0), Scale = new(2), EulerAngles = new(0, 0, 90) }).Add(curve);
        curve.SetStartEndWorldPoints(new(5, 5, 0), new(7, 9, 0));
        AssertNear(new(6, 7, 0), curve.EvaluatePositionWorldSpace(0.5f));
        // Two points allow the indexes 0 and 1 only.
        Assert.Throws<ArgumentException>(() => curve.SetPointWorldPosition(2, Vector3.Zero));
    }

    [Fact]
    public void A_jump_to_the_same_part_of_the_next_curve_moves_the_object()
    {
        using var host = new HeadlessHost();
        var (first, second) = (new BezierCurveComponent { Curve = Line(0, 10) }, new BezierCurveComponent { Curve = Line(100, 110) });
        var ball = new SceneObject();
        var move = new MultipleBezierMoveComponent { Curves = [first, second], MoveTransform = ball };
        Stage.Add(new SceneObject { first, second, move, ball });
        // The whole part picks the curve and the fraction the place on it. From 0.5 to 1.5 the
        // fraction stays the same, yet the ball must jump from 5 to 105. Progress 2 is the end of
        // the last curve, and -1 is held at the start.
        foreach (var (progress, x) in new[] { (0.5f, 5f), (1.5f, 105f), (0.98f, 9.8f), (1.02f, 100.2f), (2f, 110f), (-1f, 0f) })
        {
            move.Progress = progress;
            AssertNear(new(x, 0, 0), ball.WorldPosition);
        }
    }

    [Theory]
    [InlineData(0.5f, 0.8f, 0.6f, 0.4f, 0.2f)]
    [InlineData(0f, 1f, 1f, 0f, 0f)]
    [InlineData(1f, 0.5f, 0.5f, 0.5f, 0.5f)]
    public void A_group_spreads_its_progress(float offset, params float[] expected)
    {
        using var host = new HeadlessHost();
        var group = new GroupProgressComponent { ProgressComponentOffset = offset };
        var children = expected.Select(_ => new BezierMoveComponent()).ToList();
        children.ForEach(group.AddProgressComponent);
        group.Progress = 0.5f;
        Assert.Equal(expected, children.Select(child => MathF.Round(child.Progress, 4)));
    }
}
