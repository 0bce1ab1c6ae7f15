using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network.Environments;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Tests.Interface;

/// <summary>Pictures that arrive when the test says so.</summary>
public sealed class AsyncImageTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly Container _container = new();
    private readonly Shelf _shelf = new();
    private readonly AsyncImage _image = new() { Size = new(100) };
    private readonly List<string> _impressions = [];

    public AsyncImageTests()
    {
        _container.Instance<ILogger>(new RecordingLogger());
        _container.Instance<IRemoteAssetsService>(_shelf);
        _container.Install<BackendEnvironmentLoaderInstaller>();
        _container.Instance(Silent.Of<IAppCycleAnalyticsService>());
        _container.Install<AssetManagerInstaller>();
        _container.Start();
        SignalBus.Get<AsyncSpriteLoaderImpressionSignal>().Subscribe(OnImpression);
        Stage.Add(_image);
    }

    private bool HasStandIn => _image.Children.Any(child => child.Exists());

    public void Dispose()
    {
        SignalBus.Get<AsyncSpriteLoaderImpressionSignal>().Unsubscribe(OnImpression);
        _container.Dispose();
        _host.Dispose();
    }

    [Theory]
    [InlineData(0.1, false)]
    [InlineData(1, true)]
    public void Only_a_picture_that_takes_its_time_gets_a_stand_in(double seconds, bool hasStandIn)
    {
        _image.Load(new Card("a"));
        _host.Run(seconds);
        Assert.Equal((hasStandIn, 0f), (HasStandIn, _image.Color.A));

        _shelf.Bring("a");
        _host.Run(0.1);

        Assert.Equal(("a", 1f, false), (_image.Sprite?.Name, _image.Color.A, HasStandIn));
        Assert.Equal(hasStandIn ? ["Card { Name = a }"] : [], _impressions);
    }

    [Fact]
    public void A_failed_picture_leaves_its_stand_in_and_can_be_asked_for_again()
    {
        _image.Load(new Card("a"));
        _shelf.Lose("a");
        _host.Run(0.1);
        Assert.Equal((null, true), (_image.Sprite, HasStandIn));

        _image.Load(new Card("a"));
        _shelf.Bring("a");
        _host.Run(0.1);
        Assert.Equal(("a", false), (_image.Sprite?.Name, HasStandIn));
    }

    [Fact]
    public void The_latest_request_wins_and_everything_else_is_given_back()
    {
        _image.Load(new Card("a"));
        _image.Load(new Card("b"));
        _image.AsyncSpriteLoader.Alpha = 0.5f;
        _shelf.Bring("b");
        _host.Run(0.1);
        _shelf.Bring("a");
        _host.Run(0.1);
        Assert.Equal(("b", 0.5f), (_image.Sprite?.Name, _image.Color.A));
        Assert.Equal(["b"], _shelf.Held);

        _image.Load(new Card("b"));
        Assert.Equal("b", _image.Sprite?.Name);
        _image.Load(new Card("c"));
        Assert.Equal((null, 0f), (_image.Sprite, _image.Color.A));
        _image.Destroy();
        _host.Run(0.1);
        _shelf.Bring("c");
        _host.Run(0.1);
        Assert.Empty(_shelf.Held);
    }

    [Fact]
    public void The_games_own_drawings_stay_drawings()
    {
        _image.Load(new ResourceAsset("icons/heart"));
        Assert.Equal(("icons/heart", null), (_image.Art, _image.Sprite));
        _image.Load(null);
        Assert.Null(_image.Art);
    }

    [Fact]
    public void A_sprite_of_the_world_hides_until_its_picture_is_there_and_gives_its_stand_in_its_own_place()
    {
        var renderer = new SpriteRenderer(new Sprite(Texture.White)) { Layer = SortingLayers.Screens, Order = 7 };
        var loading = new AsyncSpriteRenderer();
        Stage.Add(new SceneObject("Prize") { renderer, loading });
        Assert.Equal(0, renderer.Color.A);

        loading.Load(new Card("a"));
        _host.Run(0.5);
        var standIn = loading.Owner.Children.Single().GetBelow<SpriteRenderer>(inactive: true)!;
        Assert.Equal((renderer.Layer, 7), (standIn.Layer, standIn.Order));

        _shelf.Bring("a");
        _host.Run(0.1);
        Assert.Equal(("a", 1f), (renderer.Sprite?.Name, renderer.Color.A));
        Assert.Empty(loading.Owner.Children);
        loading.Owner.DestroyNow();
        Assert.Empty(_shelf.Held);
    }

    private void OnImpression(AsyncSpriteLoaderImpressionPayload payload) => _impressions.Add(payload.Asset);

    private sealed record Card(string Name) : IAsset;

    private sealed class Shelf : IRemoteAssetsService
    {
        private readonly Dictionary<string, TaskCompletionSource<Sprite>> _cards = [];

        public List<string> Held { get; } = [];

        public Type SupportedType => typeof(Card);

        public void Bring(string name) => Of(name).SetResult(new(new Texture(4, 4, name)));

        public void Lose(string name)
        {
            Of(name).SetException(new IOException("lost"));
            _cards.Remove(name);
        }

        public async Task<T> Load<T>(IAsset asset) where T : class
        {
            var sprite = await Of(((Card)asset).Name).Task;
            Held.Add(sprite.Name);
            return (T)(object)sprite;
        }

        public bool Release(object loaded) => Held.Remove(((Sprite)loaded).Name);

        public Task DownloadDependencies(IAsset asset) => Task.CompletedTask;

        public bool IsCached(IAsset asset) => false;

        private TaskCompletionSource<Sprite> Of(string name) => _cards.TryGetValue(name, out var card) ? card : _cards[name] = new();
    }
}
