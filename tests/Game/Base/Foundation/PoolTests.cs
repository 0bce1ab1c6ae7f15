/*
 * Checks in which order a pool hands out its items, which this class makes as "1", "2" and so on,
 * and that a throttler serves just the last of several quick requests.
 */
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Tests.Base.Foundation;

public sealed class PoolTests : IGenerator<string>
{
    private int _made;

    public string Generate() => $"{++_made}";

    [Fact]
    public void The_last_that_came_back_goes_first_and_none_twice()
    {
        using var host = new HeadlessHost();
        var pool = new Pool<string>(this, 2);
        var second = pool.Get();
        // Two are made ahead and the later one goes first; the third call finds the pool empty and
        // has "3" made.
        Assert.Equal(["2", "1", "3"], [second, pool.Get(), pool.Get()]);

        pool.Return(second);
        pool.Return(second);
        Assert.StartsWith("ALREADY AT POOL", Assert.Single(host.Logged).Text);
        // Had the second return counted, "2" would come twice instead of a new "4".
        Assert.Equal(["2", "4"], [pool.Get(), pool.Get()]);
    }

    [Fact]
    public void Only_the_last_request_of_a_burst_is_served()
    {
        var served = new List<string>();
        var throttler = new Throttler<string>(served.Add);
        throttler.Throttle("a");
        Tick(5);
        throttler.Throttle("b");
        Tick(9);
        Assert.Empty(served);
        Tick(20);
        Assert.Equal(["b"], served);

        void Tick(int frames)
        {
            for (var i = 0; i < frames; i++)
                throttler.Tick();
        }
    }
}
