/*
 * Checks that a template factory has ten copies built by the first Get and builds more only when
 * none is waiting.
 */
using Oravine.Game.Base.Kits.Pools;

namespace Oravine.Game.Tests.Base.Kits;

public sealed class TemplateFactoryTests
{
    [Fact]
    public void Ten_copies_stand_ready_and_a_returned_one_comes_next()
    {
        using var host = new HeadlessHost();
        var built = 0;
        var factory = new BasicTemplateFactory<Marker>(() =>
        {
            built++;
            return new SceneObject("Copy") { new Marker() };
        });
        factory.Enable();
        var first = factory.Get();
        Assert.Equal(10, built);
        factory.Return(first);
        Assert.Same(first, factory.Get());
        // One copy is out and nine wait, so the tenth call in this loop is the one that builds
        // number eleven.
        for (var i = 0; i < 10; i++)
            factory.Get();
        Assert.Equal(11, built);
    }

    private sealed class Marker : Component;
}
