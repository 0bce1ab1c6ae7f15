/*
 * Checks how the asset manager loads, instantiates, releases and reports, using shipped assets and
 * a remote source controlled by the test. Far answers only when its task is settled, so a test can
 * cancel or fail a load while it is under way. Results are pumped to their end by the host, and
 * _log shows whether a trouble was reported or kept quiet.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network.Environments;

namespace Oravine.Game.Tests.Base.Kits;

public sealed class AssetManagerTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly RecordingLogger _log = new();
    private readonly Far _far = new();
    private readonly Container _container = new();
    private readonly IAssetManager _assets;

    public AssetManagerTests()
    {
        // The Face sits below the root, so the template test also covers injection into children.
        Templates.Register("Tests/Card", () => new SceneObject("Card") { new SceneObject("Face") { new Face() } });
        _container.Instance<ILogger>(_log);
        _container.Instance<IRemoteAssetsService>(_far);
        _container.Install<BackendEnvironmentLoaderInstaller>();
        _container.Instance(Silent.Of<IAppCycleAnalyticsService>());
        _container.Install<AssetManagerInstaller>();
        _assets = _container.Resolve<IAssetManager>();
    }

    public void Dispose()
    {
        _container.Dispose();
        _host.Dispose();
    }

    private sealed class Face : Component
    {
        /// <summary>
        /// Set in OnCreate, so it is true only if Inject ran earlier.
        /// </summary>
        public bool WasReadyWhenCreated;
        private ILogger? _logger;

        [Inject]
        public void Inject(ILogger logger) => _logger = logger;

        protected override void OnCreate() => WasReadyWhenCreated = _logger != null;
    }

    private sealed record FarAsset(string Name) : IAsset;

    /// <summary>A place from which things come when the test says so.</summary>
    private sealed class Far : IRemoteAssetsService
    {
        public TaskCompletionSource<object> Answer = new();
        /// <summary>
        /// Loads handed out and not yet released; zero means that everything was given back.
        /// </summary>
        public int Held;

        public Type SupportedType => typeof(FarAsset);

        public async Task<T> Load<T>(IAsset asset) where T : class
        {
            // The count rises only after the answer has arrived, so a failed load leaves nothing
            // to release.
            var loaded = (T)await Answer.Task;
            Held++;
            return loaded;
        }

        public bool Release(object loaded)
        {
            Held--;
            return true;
        }

        public Task DownloadDependencies(IAsset asset) => Answer.Task;

        public bool IsCached(IAsset asset) => Answer.Task.IsCompletedSuccessfully;
    }

    [Fact]
    public void A_template_is_injected_before_it_comes_alive()
    {
        var parent = Stage.Add(new SceneObject("Parent"));

        var card = _host.Finish(_assets.InstantiateAsync(new ResourceAsset("Tests/Card"), new("Test"), parent)).Result!;

        Assert.Same(parent, card.Parent);
        Assert.True(card.GetBelow<Face>()!.WasReadyWhenCreated);
        _assets.Release(card);
        Assert.True(card.IsDestroyed);
        // The parent was not made by the asset manager, so releasing it destroys nothing and
        // leaves one line in the log.
        _assets.Release(parent);
        Assert.True(parent.Exists());
        Assert.Equal(["Failed to unload Parent"], _log.Lines);
    }

    [Fact]
    public void What_ships_with_the_game_is_always_there()
    {
        Assert.NotNull(Load<Sprite>(new ResourceAsset("icons/heart")).Result);
        // The asset "icons/none" does not exist, yet shipped kinds count as cached and downloaded
        // without a look at the key. Its absence shows only on loading.
        Assert.True(_assets.IsCached(new AddressableAsset("icons/none")));
        Assert.True(_host.Finish(_assets.DownloadDependencies(new ResourceAsset("icons/none"), new("Test"))).IsSuccess);
        Assert.Empty(_log.Lines);
    }

    /// <summary>
    /// A missing name, a path that climbs out of the folder and an absolute path all have to end in
    /// the same way.
    /// </summary>
    [Theory]
    [InlineData("icons/none")]
    [InlineData("../art/icons/heart")]
    [InlineData("/etc/heart")]
    public void What_the_game_lacks_is_a_failure_that_names_who_asked(string key)
    {
        var load = Load<Sprite>(new ResourceAsset(key));

        Assert.Equal((false, null), (load.IsSuccessful, load.Result));
        Assert.IsType<FileNotFoundException>(load.Exception);
        Assert.StartsWith($"[Test] Failed to load asset ((Resources Path:{key})).\nException: ", Assert.Single(_log.Lines));
        // The handle of a failed load can be released like any other.
        _assets.ReleaseHandle(load.Handle);
    }

    [Fact]
    public void Troubles_of_the_network_are_nobodys_news()
    {
        // The message contains a known network error, which makes the failure an expected one: the
        // caller gets an empty result and the log stays empty. A null asset is treated alike.
        _far.Answer.SetException(new IOException($"it said '{WebErrors.CannotResolve}'"));

        Assert.Equal(default, Load<Sprite>(new FarAsset("a")));
        Assert.Equal(default, _host.Finish(_assets.DownloadDependencies(new FarAsset("a"), new("Test"))));
        Assert.Equal(default, Load<Sprite>(null));
        Assert.Empty(_log.Lines);
    }

    [Fact]
    public void What_nobody_waits_for_any_more_is_given_back()
    {
        using var impatience = new CancellationTokenSource();
        var loading = _assets.LoadAssetAsync<Sprite>(new FarAsset("a"), new("Test"), impatience.Token);
        impatience.Cancel();
        _host.Step();
        // Cancelling does not end the load early. It waits for the answer, since only then is
        // there something to give back.
        Assert.False(loading.IsCompleted);

        _far.Answer.SetResult(new Sprite(Texture.White));

        Assert.Equal(default, _host.Finish(loading));
        // The load raised the count to 1 and the release brought it back to 0, although the caller
        // received nothing.
        Assert.Equal(0, _far.Held);
    }

    private LoadResult<T> Load<T>(IAsset? asset) where T : class => _host.Finish(_assets.LoadAssetAsync<T>(asset, new("Test")));
}
