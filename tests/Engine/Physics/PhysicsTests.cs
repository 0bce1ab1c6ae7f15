using Oravine.Engine.Physics;

namespace Oravine.Engine.Tests.Physics;

public sealed class PhysicsTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_body_falls_lies_on_the_floor_and_both_hear_of_it_once(bool isFlat)
    {
        var (ground, fallen) = (new Ear(), new Ear());
        Put("Floor", 0, new BoxCollider(isFlat) { Size = new(9, 1, 9) }, ground);
        var ball = Put("Ball", 3, new SphereCollider(isFlat) { Radius = 0.5f }, new Body(isFlat) { Bounce = 0 }, fallen);
        _host.Run(3);
        Assert.Equal(1, ball.Position.Y, 0.05f);
        Assert.Equal(("Ball begins", "Floor begins"), (Assert.Single(ground.Heard), Assert.Single(fallen.Heard)));

        ball.Get<Body>()!.Velocity = new(0, 20, 0);
        _host.Run(0.2);
        Assert.Equal("Ball ends", ground.Heard[^1]);
    }

    [Fact]
    public void A_trigger_and_what_is_of_the_other_world_stop_nothing()
    {
        var gate = new Ear();
        Put("Gate", 0, new BoxCollider(isFlat: true) { Size = new(9, 1, 1), IsTrigger = true }, gate);
        Put("Solid", 0, new BoxCollider(isFlat: false) { Size = new(9, 1, 9) });
        var ball = Put("Ball", 3, new SphereCollider(isFlat: true) { Radius = 0.5f }, new Body(isFlat: true));
        _host.Run(2);
        Assert.True(ball.Position.Y < -5, $"{ball.Position.Y}");
        Assert.Equal(["Ball begins", "Ball ends"], gate.Heard);
    }

    [Fact]
    public void A_ray_meets_the_nearest_first_and_only_the_layers_that_it_asks_for()
    {
        Put("Near", 5, new BoxCollider(isFlat: false) { Size = new(1, 1, 1), Layer = 1 });
        Put("Far", 0, new SphereCollider(isFlat: false) { Radius = 1, Layer = 3 });
        _host.Step();
        Assert.Equal(["Near 4.5 1", "Far 9 1"], Cast(1 << 1 | 1 << 3));
        Assert.Equal(["Far 9 1"], Cast(1 << 3));

        IEnumerable<string> Cast(int layers) => PhysicsWorld.Raycast(new(0, 10, 0), new(0, -2, 0), 20, layers, isFlat: false, 9, out _)
            .Select(hit => FormattableString.Invariant($"{hit.Collider.Owner.Name} {hit.Distance:0.##} {hit.Normal.Y:0}"));
    }

    private static SceneObject Put(string name, float y, params Component[] parts) => Stage.Add(new SceneObject(name) { Position = new(0, y, 0), Content = [.. parts] });

    private sealed class Ear : Component, IContactListener
    {
        public List<string> Heard { get; } = [];

        public void OnContact(SceneObject other, bool isFlat, bool isTrigger, bool begins) => Heard.Add($"{other.Name} {(begins ? "begins" : "ends")}");
    }
}
