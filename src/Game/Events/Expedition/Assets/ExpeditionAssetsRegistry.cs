using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.Expedition.Assets;

/// <summary>Knows in which bundle each thing lies that the event and its chapters bring along.</summary>
public interface IExpeditionAssetsRegistry
{
    /// <summary>None when nobody has registered it.</summary>
    IAsset? GetAsset(string entryName, string bundleName);

    /// <summary>Downloads what is registered now, without the lessons.</summary>
    ILiveOpAssetDownloadHandler GetAssetDownloadHandler(string id);

    /// <summary>In place of those of the former chapter. False when the list lacks one of them.</summary>
    Task<bool> RegisterChapterAssets(IReadOnlyList<LiveOpThemeAssetData>? liveOpAssets);

    /// <summary>False, and nothing is registered, when the list lacks one of the bundles.</summary>
    Task<bool> RegisterLiveOpAssets(IReadOnlyList<LiveOpThemeAssetData>? liveOpAssets);

    /// <summary>Fetches a chapter ahead, without registering it.</summary>
    Task<bool> DownloadNextChapterAssets(IReadOnlyList<LiveOpThemeAssetData>? liveOpAssets, string eventId);

    /// <summary>Fetches the lessons.</summary>
    Task<bool> DownloadFtueAssets(string eventId);
}

/// <summary>A bundle and what is registered of it.</summary>
public sealed record AssetBundleConfig(string BundleName, params IReadOnlyList<string> EntryNames);

public sealed class ExpeditionAssetsRegistry(
    ILogger logger, IAssetManager assetManager, IEntryMapper entryMapper, IRemoteBundlesService remoteBundlesService) : IExpeditionAssetsRegistry
{
    private const string LogTag = "Expedition";
    private const string FtueSteps = "expedition-ftue-steps";
    private const string ChapterMaps = "chapter-map-configuration";
    private const string Chapter = "chapter";
    private const string Library = "library";

    private static readonly AssetBundleConfig[] LiveOpAssetConfigs =
    [
        new("navigation-helper", "navigation-helper"),
        new("hud", "hud", "interaction-obstacle-tooltip", "activity-obstacle-tooltip", "teleport-tooltip", "reward-tooltip", "stage-tooltip"),
        new("main-character", "main-character"),
        new("chapter-transition-popup", "chapter-transition-popup"),
        new("final-stage-completed-popup", "final-stage-completed-popup"),
        new("chapter-completed-popup", "chapter-completed-popup"),
        new("completed-event-popup", "completed-event-popup"),
        new("sound-track", "sound-track"),
        new("map-popup", "map-popup"),
        new("badge", "badge"),
        new("view-holder", "view-holder"),
        new("curtain-transition-popup", "curtain-transition-popup"),
        new(FtueSteps, "ftue_step_highlight_meta_badge", "ftue_step_1", "ftue_step_2", "ftue_step_3", "ftue_step_4", "ftue_step_5", "ftue_step_6"),
        new("info-popup", "info-popup"),
        new("grand-prize-popup", "grand-prize-popup"),
        new("start-event-popup", "start-event-popup"),
        new("end-event-popup", "end-event-popup"),
    ];

    private static readonly string[] LibraryAssetBundles = ["library-rewards", "library-gates"];

    private readonly Dictionary<string, OrderedDictionary<string, IAsset>> _assets = [];

    public IAsset? GetAsset(string entryName, string bundleName) => _assets.GetValueOrDefault(bundleName)?.GetValueOrDefault(entryName);

    public ILiveOpAssetDownloadHandler GetAssetDownloadHandler(string id) =>
        Download(id, _assets.Where(bundle => bundle.Key != FtueSteps).SelectMany(bundle => bundle.Value.Values));

    public async Task<bool> RegisterLiveOpAssets(IReadOnlyList<LiveOpThemeAssetData>? liveOpAssets)
    {
        string[] required = [.. LiveOpAssetConfigs.Select(config => config.BundleName), .. LibraryAssetBundles, ChapterMaps];
        if (GetAssetsUrls(required, liveOpAssets, isLogged: true) is not { } urls)
        {
            logger.Error("Failed to get URLs for all required asset bundles", LogTag);
            return false;
        }

        // Up to the first wait all that has a fixed name is registered, for the download begins right after this call.
        foreach (var (bundle, entries) in LiveOpAssetConfigs)
        {
            _assets.TryAdd(bundle, []);
            foreach (var entry in entries)
                RegisterAssetFromBundle(_assets, bundle, urls[bundle], entry);
        }

        var maps = RegisterWorldMapChapters(urls[ChapterMaps]);
        var libraries = LibraryAssetBundles.Select(library => RegisterLibraryAsset(_assets, urls[library], library)).ToList();
        await Task.WhenAll([maps, .. libraries]);
        return true;
    }

    public async Task<bool> RegisterChapterAssets(IReadOnlyList<LiveOpThemeAssetData>? liveOpAssets) =>
        await RegisterChapter(_assets, liveOpAssets);

    public async Task<bool> DownloadNextChapterAssets(IReadOnlyList<LiveOpThemeAssetData>? liveOpAssets, string eventId)
    {
        var assets = new Dictionary<string, OrderedDictionary<string, IAsset>>();
        if (!await RegisterChapter(assets, liveOpAssets))
            return false;
        await Download(eventId, assets.Values.SelectMany(bundle => bundle.Values)).Download();
        return true;
    }

    public async Task<bool> DownloadFtueAssets(string eventId)
    {
        var result = await Download(eventId, _assets.GetValueOrDefault(FtueSteps)?.Values ?? Enumerable.Empty<IAsset>()).Download();
        return result.IsSuccess;
    }

    private RequiredAssetDownloadHandler Download(string id, IEnumerable<IAsset> assets) => new(id, assetManager, [.. assets], logger);

    private async Task<bool> RegisterChapter(
        Dictionary<string, OrderedDictionary<string, IAsset>> assetsDictionary, IReadOnlyList<LiveOpThemeAssetData>? liveOpAssets)
    {
        if (GetAssetsUrls([Library, Chapter], liveOpAssets, isLogged: false) is not { } urls)
            return false;
        assetsDictionary[Chapter] = [];
        RegisterAssetFromBundle(assetsDictionary, Chapter, urls[Chapter], Chapter);
        await RegisterLibraryAsset(assetsDictionary, urls[Library], Library);
        return true;
    }

    /// <summary>A library lists what else lies in its bundle.</summary>
    private Task RegisterLibraryAsset(Dictionary<string, OrderedDictionary<string, IAsset>> assetsDictionary, string bundleUrl, string libraryBundleName) =>
        RegisterMapped(assetsDictionary, bundleUrl, libraryBundleName, () => entryMapper.GetEntryMapping(bundleUrl, libraryBundleName));

    private Task RegisterWorldMapChapters(string bundleUrl) =>
        RegisterMapped(_assets, bundleUrl, ChapterMaps, () => entryMapper.GetWorldMapChaptersMapping(bundleUrl, ChapterMaps, ChapterMaps));

    private async Task RegisterMapped(
        Dictionary<string, OrderedDictionary<string, IAsset>> assetsDictionary, string bundleUrl, string bundleName, Func<Task<IEnumerable<string>?>> mapping)
    {
        assetsDictionary[bundleName] = [];
        RegisterAssetFromBundle(assetsDictionary, bundleName, bundleUrl, bundleName);
        if (await mapping() is not { } entries)
        {
            logger.Error($"Failed to get entry mapping for {bundleName} from {bundleUrl}", LogTag);
            return;
        }

        foreach (var entry in entries)
            RegisterAssetFromBundle(assetsDictionary, bundleName, bundleUrl, entry);
    }

    private void RegisterAssetFromBundle(
        Dictionary<string, OrderedDictionary<string, IAsset>> assetsDictionary, string bundleName, string bundleUrl, string entryName)
    {
        if (string.IsNullOrEmpty(entryName))
            logger.Warning($"Empty entry string for bundle: {bundleName}");
        else
            assetsDictionary[bundleName][entryName] = remoteBundlesService.Register(bundleUrl).GetAsset(entryName);
    }

    /// <summary>None when one is missing.</summary>
    private Dictionary<string, string>? GetAssetsUrls(IReadOnlyList<string> bundleNames, IReadOnlyList<LiveOpThemeAssetData>? assets, bool isLogged)
    {
        var urls = new Dictionary<string, string>();
        foreach (var name in bundleNames)
        {
            if (assets?.FirstOrDefault(asset => asset.Name == name)?.Url is not { Length: > 0 } url)
            {
                if (isLogged)
                    logger.Error($"Failed to get URL for asset bundle: {name}", LogTag);
                return null;
            }

            urls[name] = url;
        }

        return urls;
    }
}
