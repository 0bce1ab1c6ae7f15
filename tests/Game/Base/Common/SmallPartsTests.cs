using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Puzzle.Model.Treadmill;

namespace Oravine.Game.Tests.Base.Common;

public sealed class SmallPartsTests
{
    [Fact]
    public void A_replaced_component_comes_back_and_the_default_is_set_once()
    {
        var logger = new RecordingLogger();
        var reference = new DynamicComponentReference<string>(logger);
        reference.SetDefaultComponent("A");
        reference.OverrideComponent("B");
        Assert.Equal("B", reference.ActiveValue);
        reference.SetDefaultComponent("C");
        reference.RemoveOverrideComponent();
        Assert.Equal("A", reference.ActiveValue);
    }

    [Fact]
    public void Actions_join_by_their_priority_behind_their_equals()
    {
        Assert.Equal("a1 c1 b3 d5", Order(new LowValueFirstAddStrategy()));
        Assert.Equal("d5 b3 a1 c1", Order(new HighValueFirstAddStrategy()));

        static string Order(IAddToSequenceStrategy strategy)
        {
            var (sequence, names) = (new List<IAction>(), new Dictionary<IAction, string>());
            foreach (var (name, priority) in new[] { ("a", 1), ("b", 3), ("c", 1), ("d", 5) })
            {
                var action = new RunCallbackGameAction(priority, static () => { });
                names[action] = $"{name}{priority}";
                strategy.AddToSequence(sequence, action);
            }

            return string.Join(" ", sequence.Select(action => names[action]));
        }
    }

    [Fact]
    public void The_handles_of_a_node_follow_each_other()
    {
        var node = new BezierPathNode(Vector3.Zero) { HandleOut = new(0, 0, 2) };
        node.HandleIn = new(3, 0, 0);
        Assert.Equal(new(-2, 0, 0), node.HandleOut);
        node.Mode = HandleMode.Mirrored;
        Assert.Equal(new(-3, 0, 0), node.HandleOut);
        node.Mode = HandleMode.Aligned;
        node.HandleIn = Vector3.Zero;
        Assert.Equal(Vector3.Zero, node.HandleOut);
    }

    [Fact]
    public void Half_of_a_curves_length_is_not_half_of_its_parameter()
    {
        var (start, end) = (Vector3.Zero, new Vector3(8, 0, 0));
        var length = BezierUtility.CalculateArcLength(start, start, start, end);
        Assert.Equal(8, length, 3);
        var middle = BezierUtility.UniformToParametric(start, start, start, end, 0.5f, length);
        Assert.Equal(4, BezierUtility.CubicBezier(start, start, start, end, middle).X, 1);
        Assert.Equal((0f, 1f), (BezierUtility.CalculateArcLength(start, start, start, end, 0),
            BezierUtility.UniformToParametric(start, start, start, end, 0.5f, length, 0)));
    }
}
