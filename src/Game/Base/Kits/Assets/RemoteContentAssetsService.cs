using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Interface.Widgets.Remote;

namespace Oravine.Game.Base.Kits.Assets;

/// <summary>Brings what lies in bundles to the asset manager.</summary>
public sealed class RemoteContentAssetsService : IRemoteBundlesService, IRemoteAssetsService
{
    private readonly Dictionary<string, Bundle> _catalog = [];
    private readonly Dictionary<string, Task<string>> _opening = [];
    private readonly HashSet<string> _opened = [];
    private readonly RemoteContentConfigModel _config;
    private readonly IBackendConfiguration _backend;
    private readonly RemoteBundleDownloadService _downloads;
    private readonly IRemoteContentLogger _observer;
    private readonly SharedLoads<RemoteAsset, Sprite> _sprites;
    private readonly BundleRecords _records;
    private readonly Dictionary<SceneTemplate, List<Sprite>> _templates = [];

    public RemoteContentAssetsService(
        RemoteContentConfigModel config, WebRequestQueue queue, ILogger logger,
        IBackendConfiguration backend, IRemoteContentLogger observer)
    {
        (_config, _backend, _observer) = (config, backend, observer);
        var folder = Path.Combine(Folders.Current.Cache, "Bundles");
        if (!config.CacheContent && Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
        _downloads = new(folder, config, queue, logger, observer);
        _sprites = new(asset => Read(asset, AssetBundle.ReadSprite), (_, sprite) => sprite.Texture.Dispose());
        _records = new(asset => Read(asset, AssetBundle.ReadText), async (type, asset) => type == typeof(Sprite) ? await _sprites.Get(asset) : await Prepare(asset), Release);
        foreach (var name in config.DefaultDependencies)
            _catalog[name] = new(new Uri(ContentFolder.File($"bundles/{name}")).AbsoluteUri, []);
    }

    public Type SupportedType => typeof(RemoteAsset);

    public RemoteBundleHandle Register(string bundleUrl, IReadOnlyList<string>? additionalDependencies = null) =>
        Register(bundleUrl, bundleUrl, additionalDependencies);

    public RemoteBundleHandle Register(string bundleKey, string bundleUrl, IReadOnlyList<string>? additionalDependencies = null)
    {
        if (bundleUrl.Length > 0)
            _catalog.TryAdd(bundleKey, new(bundleUrl, [.. _config.DefaultDependencies, .. additionalDependencies ?? []]));
        return new(bundleKey);
    }

    public async Task<T> Load<T>(IAsset asset) where T : class
    {
        var wanted = (RemoteAsset)asset;
        if (typeof(T) == typeof(Sprite))
            return (T)(object)await _sprites.Get(wanted);
        if (typeof(T) == typeof(string))
            return (T)(object)await Read(wanted, AssetBundle.ReadText);
        if (typeof(T) == typeof(SceneObject))
            return (T)(object)await Build(wanted);
        if (typeof(T) == typeof(SceneTemplate))
            return (T)(object)await Prepare(wanted);
        if (typeof(T) == typeof(AudioClip))
            return (T)(object)await Read(wanted, AssetBundle.ReadSound);

        // The caller chooses the type of settings; nothing in a bundle does.
        return await _records.Load<T>(wanted);
    }

    public bool Release(object loaded)
    {
        if (loaded is not SceneTemplate template)
            return loaded is Sprite sprite ? _sprites.Release(sprite) : _records.Release(loaded);
        if (!_templates.Remove(template, out var sprites))
            return false;
        foreach (var picture in sprites)
            _sprites.Release(picture);
        return true;
    }

    public Task DownloadDependencies(IAsset asset) => Task.WhenAll(FilesOf((RemoteAsset)asset, Fetch));

    public bool IsCached(IAsset asset) =>
        asset is RemoteAsset wanted && _catalog.ContainsKey(wanted.BundleKey) && AddressesOf(wanted.BundleKey).All(IsHere);

    public DownloadStatus GetDownloadStatus(IAsset asset) => asset is RemoteAsset wanted && _catalog.ContainsKey(wanted.BundleKey)
        ? DownloadStatus.OfAll([.. AddressesOf(wanted.BundleKey).Select(address => IsLocal(address) ? DownloadStatus.Done : _downloads.GetDownloadStatus(address))])
        : default;

    private bool IsHere(string address) => IsLocal(address) || _downloads.IsCached(address);

    private static bool IsLocal(string address) => address.StartsWith("file:", StringComparison.Ordinal);

    private async Task<T> Read<T>(RemoteAsset asset, Func<string, string, T?> read) where T : class
    {
        foreach (var file in await Task.WhenAll(FilesOf(asset, Open)))
        {
            try
            {
                if (await Wait.OnWorker(() => read(file, asset.AssetKey)) is { } found)
                    return found;
            }
            catch (InvalidDataException) when (file.StartsWith(Folders.Current.Cache, StringComparison.Ordinal))
            {
                // A damaged file would stay damaged for ever; without it the next request asks the network again.
                File.Delete(file);
                throw;
            }
        }

        throw new FileNotFoundException($"There is no {typeof(T).Name} {asset}");
    }

    private async Task<SceneObject> Build(RemoteAsset asset)
    {
        var template = await Prepare(asset);
        var held = new PictureHolder();
        held.DestroyToken.Register(() => Release(template));
        try
        {
            var built = template.Create();
            built.Add(held);
            return built;
        }
        catch
        {
            Release(template);
            throw;
        }
    }

    /// <summary>A look names one of the game's own templates, puts pictures of the bundle into its parts and hands it values.</summary>
    private async Task<SceneTemplate> Prepare(RemoteAsset asset)
    {
        var look = Json.Read<Look>(await Read(asset, AssetBundle.ReadLook));
        if (look == null || !Templates.Has(look.Template))
            throw new InvalidDataException($"{asset} is no look of a template");

        var sprites = new Dictionary<string, Sprite>();
        var template = new SceneTemplate(() => Build(look, sprites));
        try
        {
            foreach (var (part, picture) in look.Pictures)
                sprites[part] = await _sprites.Get(asset with { AssetKey = picture });
            _templates[template] = [.. sprites.Values];
            return template;
        }
        catch
        {
            foreach (var sprite in sprites.Values)
                _sprites.Release(sprite);
            throw;
        }
    }

    private static SceneObject Build(Look look, Dictionary<string, Sprite> sprites)
    {
        var built = Templates.Create(look.Template);
        try
        {
            foreach (var (part, sprite) in sprites)
            {
                var place = built.Find(part);
                if (place is Picture flat)
                    flat.Sprite = sprite;
                else if (place?.Get<SpriteRenderer>() is { } inWorld)
                    inWorld.Sprite = sprite;
            }

            foreach (var reader in built.GetAllBelow<ILookReader>(inactive: true))
                reader.Read(look.Values);
            return built;
        }
        catch
        {
            built.DestroyNow();
            throw;
        }
    }

    private IEnumerable<Task<string>> FilesOf(RemoteAsset asset, Func<string, Task<string>> get) => _catalog.ContainsKey(asset.BundleKey)
        ? AddressesOf(asset.BundleKey).Select(get)
        : throw new KeyNotFoundException($"No bundle is called '{asset.BundleKey}'");

    private Task<string> Fetch(string address) =>
        IsLocal(address) ? Task.FromResult(new Uri(address).LocalPath) : _downloads.DownloadResource(address);

    /// <summary>The file of a bundle, which is known to be one.</summary>
    private async Task<string> Open(string address)
    {
        if (_opened.Contains(address))
            return await Fetch(address);
        if (_opening.TryGetValue(address, out var opening))
            return await opening;
        try
        {
            return await (_opening[address] = OpenFirst(address));
        }
        finally
        {
            _opening.Remove(address);
        }
    }

    private async Task<string> OpenFirst(string address)
    {
        var name = Path.GetFileNameWithoutExtension(address);
        var wasHere = !IsLocal(address) && IsHere(address);
        var file = await Fetch(address);
        _observer.OnBundleLoadStarted(address, name);
        if (!await Wait.OnWorker(() => AssetBundle.IsSound(file)))
        {
            var error = $"Can't load asset bundle from {address}";
            if (!IsLocal(address))
                File.Delete(file);
            if (!wasHere)
            {
                _observer.OnBundleLoadFailed(address, name, error);
                throw new InvalidDataException(error);
            }

            // It was damaged on this device; the network has it whole.
            _observer.OnBundleDownloadFailed(address, name, 0, 0, Stage.Clock.LocalNow, (float)Stage.Clock.RealTime, error, isLoadedFromCache: true);
            return await OpenFirst(address);
        }

        _opened.Add(address);
        _observer.OnBundleLoadFinished(address, name);
        return file;
    }

    /// <summary>The bundle's own address, then those that it depends on. Unknown ones are left out.</summary>
    private IEnumerable<string> AddressesOf(string bundleKey)
    {
        // Bundles may depend on each other in a circle.
        var met = new HashSet<string> { bundleKey };
        var open = new Queue<string>(met);
        while (open.TryDequeue(out var key))
        {
            if (!_catalog.TryGetValue(key, out var bundle))
                continue;
            yield return AddressOf(bundle.Url);
            foreach (var dependency in bundle.Dependencies.Where(met.Add))
                open.Enqueue(dependency);
        }
    }

    private string AddressOf(string url)
    {
        // A path that begins with a slash would pass for an absolute address, and lead to this machine's own files.
        var content = _backend.StaticContentUrl();
        return url.Contains("://") || content == "" ? url : new Uri(new Uri(content), url).AbsoluteUri;
    }

    private sealed record Bundle(string Url, IReadOnlyList<string> Dependencies);

    private sealed record Look(string Template)
    {
        public Dictionary<string, string> Pictures { get; init; } = [];

        public JObject Values { get; init; } = [];
    }

    private sealed class PictureHolder : Component;
}
