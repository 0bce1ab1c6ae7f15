/*
 * Drives an object pool through its life: contexts are registered, initialization is finished on
 * the headless host, copies are handed out and taken back, and the pool is shut down. The
 * constructor gives a test its own pool with one warm context, "bullets", of three copies, and the
 * counts below start from that three. Registration comes before InitializeAsync, and Get comes
 * after it. The recording logger is checked as closely as the objects, because the pool reports
 * trouble there instead of throwing.
 */
using Oravine.Game.Base.Kits.Pools;

namespace Oravine.Game.Tests.Base.Kits;

public sealed class ObjectPoolTests : IDisposable
{
    private sealed class Bullet : Component
    {
        public bool WasCreated;
        protected override void OnCreate() => WasCreated = true;
    }

    private readonly HeadlessHost _host = new();
    private readonly RecordingLogger _log = new();
    private readonly ObjectPoolImpl _pool;

    public ObjectPoolTests()
    {
        _pool = new(_log, [], new Container());
        _pool.Register(new ObjectPoolConfiguration<Bullet>
        {
            Id = "bullets", PoolIsWarmOnStart = true, ActivateOnGet = true,
            PoolElements = [new() { Template = new("Bullet", MakeBullet), InitialAmount = 3 }],
        });
        _host.Finish(_pool.InitializeAsync());
    }

    public void Dispose() => _host.Dispose();

    /// <summary>
    /// The scene object's initializer adds the bullet to it, which is what makes bullet.Owner
    /// usable in the tests. The pool gets the component back, not the object that carries it.
    /// </summary>
    private static Bullet MakeBullet()
    {
        var bullet = new Bullet();
        _ = new SceneObject("Bullet") { bullet };
        return bullet;
    }

    [Fact]
    public void Warm_copies_are_handed_out_first_and_come_back_for_the_next()
    {
        var taken = Enumerable.Range(0, 3).Select(_ => _pool.Get<Bullet>("bullets", "Bullet")!).ToList();
        Assert.All(taken, bullet => Assert.True(bullet.WasCreated && bullet.Owner.IsActive));
        Assert.Empty(_log.Lines);
        // The three warm copies are out, so this fourth Get has to build a bullet that is not
        // among them, and that costs the one log line.
        Assert.DoesNotContain(_pool.Get<Bullet>("bullets", "Bullet"), taken);
        Assert.Contains("allocated a new one", Assert.Single(_log.Lines));

        // Nothing else is idle now, so the next Get can only reuse this bullet. In between, its
        // owner is inactive.
        _pool.Return("bullets", taken[0]);
        Assert.False(taken[0].Owner.Active);
        Assert.Same(taken[0], _pool.Get<Bullet>("bullets", "Bullet"));
    }

    [Fact]
    public void What_is_returned_twice_waits_only_once()
    {
        var bullet = _pool.Get<Bullet>("bullets", "Bullet")!;
        _pool.Return("bullets", bullet);
        _pool.Return("bullets", bullet);
        Assert.Contains("Bullet", Assert.Single(_log.Lines));
        // Two copies still wait beside the returned one, so four calls give three old bullets and
        // a new one. Had the second Return queued the bullet again, it would come out twice and
        // only three would be distinct.
        var taken = Enumerable.Range(0, 4).Select(_ => _pool.Get<Bullet>("bullets", "Bullet")).ToList();
        Assert.Equal(4, taken.Distinct().Count());
    }

    [Fact]
    public void A_feature_may_add_to_its_context_before_the_pool_starts()
    {
        var pool = new ObjectPoolImpl(_log, [], new Container());
        var context = pool.Register(new ObjectPoolConfiguration<Bullet>
        {
            Id = "early", PoolElements = [new() { Template = new("Bullet", MakeBullet) }],
        });
        // The context that Register returns still accepts elements until the pool is initialized.
        // Both elements share a factory, so only the template name tells them apart.
        context.AddPoolElement(new() { Template = new("Rocket", MakeBullet) });
        _host.Finish(pool.InitializeAsync());
        Assert.NotNull(pool.Get<Bullet>("early", "Bullet"));
        Assert.NotNull(pool.Get<Bullet>("early", "Rocket"));
    }

    [Fact]
    public void A_cold_context_destroys_what_comes_back_until_it_is_warm_again()
    {
        // Both bullets leave while the context is warm, so what happens to them later depends on
        // its state at the time of Return, not of Get.
        var (first, second) = (_pool.Get<Bullet>("bullets", "Bullet")!, _pool.Get<Bullet>("bullets", "Bullet")!);
        _pool.Cooldown("bullets");
        _pool.Return("bullets", first);
        Assert.False(first.Exists());
        _pool.Warmup("bullets");
        _pool.Return("bullets", second);
        Assert.True(second.Exists());
        Assert.Empty(_log.Lines);
    }

    [Fact]
    public void Misuse_is_named_in_the_log_and_throws_nothing()
    {
        var stranger = MakeBullet();
        // Wrong template, wrong type and unknown context give null and a log line apiece.
        // Returning a bullet the pool did not make adds the fourth line and leaves it alive.
        Assert.Null(_pool.Get<Bullet>("bullets", "Rocket"));
        Assert.Null(_pool.Get<SceneObject>("bullets", "Bullet"));
        Assert.Null(_pool.Get<Bullet>("rockets", "Bullet"));
        _pool.Return("bullets", stranger);
        Assert.True(stranger.Exists());
        Assert.Equal(4, _log.Lines.Count);
        _host.Finish(_pool.DeinitializeAsync());
        // After shutdown the same stranger is destroyed on Return, and the log stays at four
        // lines.
        _pool.Return("bullets", stranger);
        Assert.False(stranger.Exists());
        Assert.Equal(4, _log.Lines.Count);
    }

    [Fact]
    public void A_small_pool_takes_back_only_once()
    {
        var pool = new PoolController(() => new SceneObject("Coin"), 1, "Coins");
        var (a, b) = (pool.CreateObject(), pool.CreateObject());
        Assert.Same(a, pool.GetPooledObject());
        // The operands run from left to right: the object is active first, the first DestroyObject
        // accepts it, and the second must refuse it.
        Assert.True(a.IsActive && pool.DestroyObject(a) && !pool.DestroyObject(a));
        pool.ReturnPooledObject(a);
        pool.ReturnPooledObject(b);
        // Both objects are listed once, although a went through DestroyObject and
        // ReturnPooledObject, and b was returned without having been fetched.
        Assert.Equal([a, b], pool.PooledObjects);
    }
}
