using Oravine.Game.Events.Expedition.World.Walking;

namespace Oravine.Game.Tests.Events.Expedition.World;

/// <summary>Ways over the ground, and the agent that walks them.</summary>
public sealed class WalkingTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly SceneObject _chapter = new("Chapter");
    private readonly NavMeshAgent _agent = new() { Speed = 10, StartTime = 0 };

    public WalkingTests()
    {
        _chapter.Add(new WalkableArea(new(new(-10, -10, 40, 40))));
        _chapter.Add(new SceneObject("Character") { _agent });
        Stage.Add(_chapter);
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void A_wall_is_walked_round_and_gone_when_it_is_switched_off()
    {
        var wall = Bar(new(0.25f, -10), new(0.25f, 6), new(19.75f, 6), new(19.75f, -10));
        Assert.True(NavMeshExtensions.CanReachDestinationOnNavMesh(_agent, new(20, 0), out var path));
        Assert.Equal(32, NavMeshExtensions.GetTotalDistance(path), 0.6f);
        wall.Enabled = false;
        Assert.True(NavMeshExtensions.CanReachDestinationOnNavMesh(_agent, new(20, 0), out path));
        Assert.Equal(20, NavMeshExtensions.GetTotalDistance(path), 0.001f);
        wall.Enabled = true;
        wall.Owner.Position = new(0, -20, 0);
        Assert.True(NavMeshExtensions.CanReachDestinationOnNavMesh(_agent, new(20, 0), out path));
        Assert.Equal(2, path.Corners.Count);
    }

    [Fact]
    public void A_closed_place_is_only_approached()
    {
        Bar(new(10, -10), new(10, 30), new(12, 30), new(12, -10));
        Assert.False(NavMeshExtensions.CanReachDestinationOnNavMesh(_agent, new(20, 0), out var path));
        Assert.Equal(NavMeshPathStatus.PathPartial, path.Status);
        Assert.Equal(10, NavMeshExtensions.GetEndOfPath(path).X, 0.1f);
        Assert.True(NavMesh.SamplePosition(new(10.05f, 0, 0), 0.1f, out _));
        Assert.False(NavMesh.SamplePosition(new(10.2f, 0, 0), 0.1f, out _));
        Assert.True(NavMesh.SamplePosition(new(11.9f, 0, 0), 0.2f, out var nearest) && nearest.X >= 12);
    }

    [Fact]
    public void The_agent_arrives_and_a_second_tap_leads_it_elsewhere()
    {
        Bar(new(5, -3), new(5, 3), new(6, 3), new(6, -3));
        var manager = new NavMeshManager();
        manager.InitAgent(_agent);
        var first = manager.StartMove(new(15, 0), CancellationToken.None);
        _host.Run(0.5);
        Assert.False(first.IsCompleted);
        Assert.True(MathF.Abs(_agent.Position.Y) > 1, "It walks round the wall");
        var second = manager.StartMove(new(0, 10), CancellationToken.None);
        _host.Finish(Task.WhenAll(first, second), 5);
        Assert.True(Vector3.Distance(_agent.Position, new(0, 10, 0)) < 0.1f);

        var left = manager.StartMove(new(15, 0), CancellationToken.None);
        _host.Step();
        _agent.Owner.Active = false;
        _host.Finish(left, 1);
    }

    [Fact]
    public void A_way_begins_beside_a_start_that_lies_off_the_ground()
    {
        Bar(new(-2, -2), new(-2, 2), new(2, 2), new(2, -2));
        Assert.False(NavMeshExtensions.HasValidPath(Vector3.Zero, new(20, 0, 0), NavMesh.AllAreas, out _));
        Assert.True(NavMeshExtensions.TryFindPath(Vector3.Zero, new(20, 0, 0), 5, 5, NavMesh.AllAreas, out var path));
        Assert.Equal(new(5, 0, 0), path.Corners[0]);
    }

    private NavMeshObstacle Bar(params Vector2[] outline)
    {
        var obstacle = new NavMeshObstacle(outline);
        _chapter.Add(new SceneObject("Wall") { obstacle });
        return obstacle;
    }
}
