using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Flights;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Tests.Base.Common;

public class FlightTests
{
    private static readonly GenericAtoBConfig Bent = new()
    {
        MovementCurveOffset = new() { Enabled = true, Distance = 500, MinPosition = new(0, 50), MaxPosition = new(0, 150) },
    };

    [Fact]
    public void The_way_bends_by_its_length_and_direction()
    {
        Assert.Equal(new Vector3(500, -300, 0), GenericAToB.GetControlPoint(default, new(1000, -300, 0), Bent));
        Assert.Equal(new Vector3(50, 70, 0), GenericAToB.GetControlPoint(default, new(100, 0, 0), Bent));
        Assert.Equal(2, GenericAToB.CreateMovementPath(default, Vector3.One, new()).Length);
    }

    [Fact]
    public void A_flight_arrives_and_then_completes()
    {
        using var host = new HeadlessHost();
        var (flyer, events) = (new GenericAToB(), new List<string>());
        var item = Stage.Add(new SceneObject { flyer });
        var flight = flyer.Play(new(1, 0, 0), Vector3.One, new(9, 0, 0), new(2), Bent, default, () => events.Add("complete"), () => events.Add("arrived"));
        Assert.Equal(1f, item.Position.X);
        host.Finish(flight);
        Assert.Equal(["arrived", "complete"], events);
        Assert.Equal((9f, 2f), (item.Position.X, item.Scale.X));
    }

    [Fact]
    public void A_flight_follows_its_target_until_it_is_cancelled()
    {
        using var host = new HeadlessHost();
        var (flyer, target) = (new GenericAToB(), Stage.Add(new SceneObject { Position = new(9, 0, 0) }));
        var item = Stage.Add(new SceneObject { flyer });
        var flight = flyer.Play(default, Vector3.One, target, Vector3.One, new(), default);
        host.Run(0.5);
        target.Position = new(0, 20, 0);
        host.Finish(flight);
        Assert.Equal(target.Position, item.Position);

        using var stop = new CancellationTokenSource();
        var isComplete = false;
        flight = flyer.Play(default, Vector3.One, target, Vector3.One, new(), stop.Token, () => isComplete = true);
        host.Run(0.5);
        stop.Cancel();
        var place = item.Position;
        host.Run(1);
        Assert.True(flight.IsCompletedSuccessfully && !isComplete);
        Assert.Equal(place, item.Position);
    }

    [Fact]
    public void An_item_pops_up_flies_and_shrinks()
    {
        using var host = new HeadlessHost();
        var view = new AnimatingToTargetItemView { DelayBeforeAnimating = 0.2f };
        var item = Stage.Add(new SceneObject { view });
        SceneObject? arrived = null;
        view.AnimateItemToTarget(new(0, 0, 7), new(10, 0, 1), withScaleUpAndDown: true, done => arrived = done);
        Assert.Equal(new Vector3(0, 0, 1), item.Position);
        host.Run(0.5);
        Assert.Equal(1f, item.Scale.X);
        host.Run(0.8);
        Assert.Same(item, arrived);
        Assert.Equal((10f, 0f), (item.Position.X, item.Scale.X));
    }

    private sealed record Picture(string Name) : IAsset;

    private sealed class Shelf : IAssetManager
    {
        public readonly TaskCompletionSource Opened = new();
        public int Held;

        public async Task<LoadResult<T>> LoadAssetAsync<T>(IAsset? asset, LogOptions logOptions, CancellationToken cancellationToken) where T : class
        {
            await Opened.Task;
            if (asset is Picture { Name: "broken" })
                return default;
            Held++;
            return new(true, (T)(object)new Sprite(Texture.White));
        }

        public Task<LoadResult<SceneObject>> InstantiateAsync(IAsset? asset, LogOptions logOptions, SceneObject? parent, CancellationToken cancellationToken) =>
            throw new NotSupportedException();

        public Task<DownloadOperationResult> DownloadDependencies(IAsset? asset, LogOptions logOptions) => throw new NotSupportedException();

        public bool IsCached(IAsset? asset) => true;

        public void Release(object? loaded) => Held--;
    }

    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 0)]
    public void Warmed_up_pictures_are_held_until_released_even_while_they_load(bool releaseEarly, int held)
    {
        using var host = new HeadlessHost();
        var (shelf, log) = (new Shelf(), new RecordingLogger());
        var warmup = new AssetWarmup(shelf, log);
        var loading = warmup.Warmup([new Picture("a"), null, new Picture("broken"), new Picture("b")]);
        if (releaseEarly)
            warmup.Release();
        shelf.Opened.SetResult();
        host.Finish(loading);
        Assert.Equal(held, shelf.Held);
        warmup.Release();
        Assert.Equal(0, shelf.Held);
        Assert.Equal(["Assets list contains null assets"], log.Lines);
    }

    [Fact]
    public void The_first_of_the_highest_backgrounds_wins()
    {
        var provider = new BoardBackgroundControllersProvider();
        Assert.Equal((null, ""), provider.GetMostPriorityBackground());
        foreach (var (id, priority) in new[] { ("a", 1), ("b", 3), ("c", 3), ("a", 9) })
            provider.Register(id, new Picture(id), priority);
        Assert.Equal((new Picture("b"), "b"), provider.GetMostPriorityBackground());
        provider.UnRegister("b");
        Assert.Equal("c", provider.GetMostPriorityBackground().Id);
    }
}
