using Oravine.Game.Events.Expedition.Looks;
using Oravine.Game.Events.Expedition.World.Motion;

namespace Oravine.Game.Tests.Events.Expedition.World;

/// <summary>The ways that particles fly along.</summary>
public sealed class WayNodeTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_way_is_aimed_anew_and_pinned_to_what_stands_in_the_scene()
    {
        var way = new Way { PathNodes = [new(0, 0, 0), new(1, 1, 0), new(2, 0, 5)] };
        way.ModifyParticlePathFromSecondNode(new(1, 1, 0), new(4, 2, 0));
        Assert.Equal([new(0, 0, 0), new(2, 2, 0), new(3, 1, 5)], way.PathNodes);

        Stage.Add(new SceneObject("Well") { Position = new(7, 8, 0) });
        Stage.Add(new SceneObject("Spring") { new PathTransformAnchor(way) { TargetName = "Well", PathNodesIndex = 2 } });
        Assert.Equal([new(0, 0, 0), new(2, 2, 0), new(7, 8, 0)], way.PathNodes);
    }

    private sealed class Way : IPathEffect
    {
        public IReadOnlyList<Vector3> PathNodes { get; set; } = [];
    }
}
