/*
 * Runs the asset loading part of the game against a given folder and server address, so that tests
 * can drive loads frame by frame. The constructor fills and starts a container; Load, Begin and
 * Finish then go through its asset manager while the headless host steps. The nested configs and
 * the observer are registered there too, which lets tests pick an atlas layout by name and read
 * back the downloads. Internet.Current, BackendHost.Address and Drawing.Device are static, so two
 * instances alive at once would share them.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network.Environments;
using Oravine.Game.Interface.Widgets.Remote;

namespace Oravine.Game.Tests.Interface;

/// <summary>One start of the game, as far as pictures go.</summary>
internal sealed class StreamingGame : IDisposable
{
    private readonly HeadlessHost _host;
    private readonly Container _container = new();

    public StreamingGame(string folder, string address, int timeout = 10, int retries = 0)
    {
        _host = new(folder);
        Internet.Current = new RealInternet();
        _container.Instance<ILogger>(Log);
        _container.Instance<IRemoteSpriteLogger>(Downloads);
        // Static, and set before the container starts, so that services built by the start already
        // see this address.
        BackendHost.Address = new Uri(address);
        _container.Install<BackendEnvironmentLoaderInstaller>();
        _container.Instance(new RemoteContentConfigModel
        {
            Timeout = timeout, RetryCount = retries, RedirectLimit = 3, CacheContent = true, DefaultDependencies = [],
        });
        _container.Single<Cards>().AsInterfaces();
        _container.Single<Stickers>().AsInterfaces();
        _container.Single<Tiles>().AsInterfaces();
        _container.Single<PlainPixels>().As<TextureVersionHandler>();
        _container.Instance(Silent.Of<IAppCycleAnalyticsService>());
        _container.Install<AssetManagerInstaller>();
        _container.Start();
        Assets = _container.Resolve<IAssetManager>();
        Bundles = _container.Resolve<IRemoteBundlesService>();
    }

    /// <summary>
    /// Property initializers run before the constructor body, which is why it can already register
    /// this logger and the observer.
    /// </summary>
    public RecordingLogger Log { get; } = new();

    public Observer Downloads { get; } = new();

    public IAssetManager Assets { get; }

    public IRemoteBundlesService Bundles { get; }

    public void Dispose()
    {
        // The container goes first, so that its services are disposed while the host they run on
        // still exists.
        _container.Dispose();
        _host.Dispose();
    }

    /// <summary>
    /// The second argument has to equal the UniqueId of a registered config, here that of Cards.
    /// </summary>
    public LoadResult<Sprite> Load(string card) => Load<Sprite>(new RemoteSpriteAsset(card, "Cards"));

    public LoadResult<T> Load<T>(IAsset asset) where T : class => _host.Finish(Assets.LoadAssetAsync<T>(asset, new("Test")));

    /// <summary>Lets some frames pass in which a load may or may not end.</summary>
    public Task<LoadResult<Sprite>> Begin(IAsset asset)
    {
        var load = Assets.LoadAssetAsync<Sprite>(asset, new("Test"));
        // At most 20 frames with 5 ms of real time after each, as work outside the frame loop
        // needs time to get on. The returned task may still be running; Finish waits for it.
        for (var i = 0; i < 20 && !load.IsCompleted; i++, Thread.Sleep(5))
            _host.Step();
        return load;
    }

    public T Finish<T>(Task<T> task) => _host.Finish(task);

    /// <summary>The names of all textures that one frame draws with.</summary>
    public IReadOnlySet<string> DrawFrame()
    {
        var device = new RecordingDevice();
        // Set for one frame only and taken away again, so that later steps do not draw into this
        // recording. A texture used by several batches is listed once.
        Drawing.Device = device;
        _host.Step();
        Drawing.Device = null;
        return device.Batches.Select(batch => batch.State.Texture.Name).ToHashSet();
    }

    /// <summary>
    /// Looks for "evil*" directly in the temp folder and for all files below the root, then leaves
    /// out the card cache. Sorting makes the result independent of the order in which the file
    /// system lists them.
    /// </summary>
    public string[] FilesOutsideOfTheCache() => Directory.EnumerateFiles(Path.GetTempPath(), "evil*")
        .Concat(Directory.EnumerateFiles(Folders.Current.Root, "*", SearchOption.AllDirectories))
        .Where(file => !file.StartsWith(Path.Combine(Folders.Current.Cache, "Cards")))
        .Order().ToArray();

    private sealed class Cards : IRemoteSpriteConfig
    {
        public string UniqueId => "Cards";

        public bool UseSpriteAllocator => true;
    }

    /// <summary>Two cells of 2 x 2 fit into one of its atlases.</summary>
    private sealed class Stickers : IRemoteSpriteConfig
    {
        public string UniqueId => "Stickers";

        public int AtlasPadding => 2;

        public int AtlasCellWidth => 2;

        public int AtlasCellHeight => 2;

        /// <summary>
        /// With a padding of 2 a cell takes 4 x 4, so 8 x 4 has room for two side by side.
        /// </summary>
        public int AtlasWidth => 8;

        public int AtlasHeight => 4;
    }

    /// <summary>Pictures of 2 x 2 take turns in two textures.</summary>
    private sealed class Tiles : IRemoteSpriteConfig
    {
        public string UniqueId => "Tiles";

        public bool UseAtlas => false;

        public int AtlasCellWidth => 2;

        public int AtlasCellHeight => 2;

        public int NonAtlasSupportMaxSpriteAllocators => 2;
    }

    /// <summary>Textures of 2 x 2 that are not packed at all.</summary>
    public sealed class PlainPixels : TextureVersionHandler
    {
        public const byte Number = 9;

        public override int Version => Number;

        /// <summary>
        /// 2 x 2 pixels of 4 bytes make the 16 bytes. ReadBytes does not throw at the end of a file
        /// but returns fewer.
        /// </summary>
        public override void Read(BinaryReader file, TextureAllocationContext context) => context.Write(file.ReadBytes(16));
    }

    public sealed class Observer : IRemoteSpriteLogger
    {
        public List<string> Events { get; } = [];

        public List<string> Errors { get; } = [];

        public void DownloadStarted(string url, string contentName, int retryCount, string flowId) => Events.Add($"started {retryCount}");

        public void DownloadFinished(string url, string contentName, ulong sizeInBytes, int retryCount, DateTime startTime, float startTimeInSeconds, string errorMessage, string flowId)
        {
            Events.Add($"finished {retryCount}");
            // Stored for successes as well, whatever the value, so that entry n belongs to the nth
            // "finished" event.
            Errors.Add(errorMessage);
        }
    }
}
