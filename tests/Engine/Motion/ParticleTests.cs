namespace Oravine.Engine.Tests.Motion;

public class ParticleTests
{
    private static ParticleSystem Fountain() => new()
    {
        Duration = 1, Rate = 10, Life = 0.5f, StartSpeed = 2, StartSize = (1, 2), Gravity = new(0, -10, 0),
        Bursts = [new(0, 5)], ColorOverLife = new((0, Color.White), (1, Color.Clear)), Maximum = 12,
    };

    [Fact]
    public void A_system_sends_for_its_duration_and_lives_until_the_last_particle_is_gone()
    {
        using var host = new HeadlessHost();
        var system = Fountain();
        Stage.Add(new SceneObject { system });
        host.Step();
        Assert.Equal(5, system.Particles.Length);
        host.Run(0.4);
        Assert.InRange(system.Particles.Length, 8, 10);
        Assert.InRange(system.Particles[0].Color.A, 0.1f, 0.3f);
        host.Run(0.7);
        Assert.True(!system.IsPlaying && system.IsAlive());
        host.Run(0.5);
        Assert.False(system.IsAlive());
    }

    [Fact]
    public void A_loop_bursts_in_each_of_its_cycles()
    {
        using var host = new HeadlessHost();
        var system = new ParticleSystem { Duration = 0.25f, Loops = true, Life = 100, Bursts = [new(0, 1), new(0.1f, 1)] };
        Stage.Add(new SceneObject { system });
        host.Run(0.99);
        Assert.Equal(8, system.Particles.Length);
    }

    [Fact]
    public void Pause_holds_particles_and_stop_clears_them_on_request()
    {
        using var host = new HeadlessHost();
        var (outer, inner) = (Fountain(), Fountain());
        Stage.Add(new SceneObject { outer, new SceneObject { inner } });
        host.Run(0.1);
        outer.Pause(withChildren: false);
        var held = outer.Particles[0].Position;
        host.Run(0.3);
        Assert.Equal(held, outer.Particles[0].Position);
        Assert.True(outer.IsPaused && inner.IsPlaying);
        outer.Play();
        host.Step();
        Assert.NotEqual(held, outer.Particles[0].Position);
        outer.Stop(clear: true);
        Assert.True(outer.Particles.IsEmpty && inner.Particles.IsEmpty);
    }

    [Fact]
    public void A_running_system_makes_no_garbage()
    {
        using var host = new HeadlessHost();
        var system = Fountain();
        system.Loops = true;
        Stage.Add(new SceneObject { system });
        host.Run(2);
        var before = GC.GetAllocatedBytesForCurrentThread();
        host.Run(5);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1000);
    }
}
