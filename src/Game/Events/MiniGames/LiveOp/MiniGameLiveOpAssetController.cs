/*
 * Holds the assets of one event by name and uses them to show its popups and icon and to load its
 * items. UpdateAsset has to run first, since it builds the dictionary the lookups go through. The
 * set of open popups is filled by ShowPopup and emptied when a view closes, and the event reads it
 * to put off its end. Tutorial assets go by another way: they come out of a single bundle and have
 * a dictionary of their own.
 */
using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.MiniGames.LiveOp;

/// <inheritdoc cref="IMiniGameLiveOpAssetController"/>
public sealed class MiniGameLiveOpAssetController(
    IRemoteBundlesService remoteBundlesService, IAssetManager assetManager, IPopupService popupService, IIconService iconService, ILogger logger)
    : IMiniGameLiveOpAssetController
{
    private const string Icon = "icon";
    private const string TutorialBundle = "ftue";

    private static readonly LogOptions LogOptions = new(MiniGameUtils.LogTag);

    private readonly HashSet<string> _openPopups = [];
    private readonly Dictionary<string, IAsset> _tutorialAssetsDictionary = [];
    /// <summary>
    /// Kept beside the dictionary because GetTutorialAsset needs the address of the bundle, not the
    /// asset made from it.
    /// </summary>
    private IReadOnlyList<LiveOpThemeAssetData> _clientAssets = [];
    private Dictionary<string, IAsset> _assetsDictionary = [];
    /// <summary>
    /// Remembers where the icon was last shown, so that HideIcon, which gets only an id, looks in
    /// the same container.
    /// </summary>
    private IconContainerType _activeIconContainerType = IconContainerType.LobbyLeft;

    public IReadOnlyList<IAsset> Assets => [.. _assetsDictionary.Values];

    public IReadOnlyDictionary<string, IAsset> AssetsDictionary => _assetsDictionary;

    public bool TryGetAsset(string name, [NotNullWhen(true)] out IAsset? asset) => _assetsDictionary.TryGetValue(name, out asset);

    public async Task<IPopupView?> ShowPopup<T>(string key, T viewData, CancellationToken token = default)
    {
        if (IsPopupOpen(key))
        {
            logger.Warning($"Popup is already displayed, key {key}", MiniGameUtils.LogTag);
            return null;
        }

        if (Find(key, "Popup asset not found, key ") is not { } asset)
            return null;

        // It counts as open while it comes in, or its event could be taken apart beneath it.
        _openPopups.Add(key);
        // A view that is missing or already closed counts as not shown. Its OnClosed may have
        // fired before anyone listened, so the key is removed here, or the popup would count as
        // open for good.
        if (await popupService.ShowAsync(asset, viewData, token) is not { IsClosed: false } view)
        {
            _openPopups.Remove(key);
            return null;
        }

        view.OnClosed += () => _openPopups.Remove(key);
        return view;
    }

    public async Task<IconView?> ShowIcon(IIconData viewData)
    {
        if (!TryGetAsset(Icon, out var asset))
        {
            logger.Error("Icon asset not found", MiniGameUtils.LogTag);
            return null;
        }

        // Set before the wait, so a HideIcon that comes while the icon is still being shown aims
        // at the right container.
        _activeIconContainerType = (viewData as MiniGameIconViewData)?.ContainerType ?? IconContainerType.LobbyLeft;
        var icon = await iconService.ShowIcon(asset, viewData, _activeIconContainerType);
        // An owner that already has a PopupWarmth gets no second one, and a theme without a popup
        // asset gets none.
        if (icon != null && icon.Owner.Get<PopupWarmth>() == null && TryGetAsset(LiveOpConst.Popup, out var popup))
            icon.Owner.Add(new PopupWarmth(assetManager, popup));
        return icon;
    }

    public Task HideIcon(string id) => iconService.HideIcon(id, _activeIconContainerType);

    public void UpdateAsset(IReadOnlyList<LiveOpThemeAssetData> assets)
    {
        _clientAssets = assets;
        // The dictionary is replaced whole, so names missing from the new list are gone. Names
        // must differ within one list, because ToDictionary throws on a duplicate.
        _assetsDictionary = assets.ToDictionary(asset => asset.Name ?? "", IAsset (asset) => remoteBundlesService.Register(asset.Url ?? "").GetAsset(asset.Name ?? ""));
    }

    /// <summary>
    /// All or nothing: the caller gets each key loaded, or null. The keys must be distinct, since
    /// they become dictionary keys. An empty collection gives an empty dictionary, not null.
    /// </summary>
    public async Task<IReadOnlyDictionary<string, T>?> LoadAssets<T>(IReadOnlyCollection<string>? keys) where T : class
    {
        if (keys == null)
            return null;
        var items = await Task.WhenAll(keys.Select(async key => (key, item: await GetItem<T>(key))));
        var loaded = items.Where(entry => entry.item != null).ToDictionary(entry => entry.key, entry => entry.item!);
        if (loaded.Count == keys.Count)
            return loaded;
        // If two of three items were loaded, those two are released here, as the caller gets null
        // and could not release them.
        ReleaseItems(loaded.Values);
        return null;
    }

    public void ReleaseItems<T>(IEnumerable<T>? assets) where T : class
    {
        foreach (var item in assets ?? [])
            assetManager.Release(item);
    }

    public bool IsPopupOpen(string key) => _openPopups.Contains(key);

    public IReadOnlyDictionary<string, IAsset>? GetTutorialAsset(List<string> assetKeys)
    {
        if (_clientAssets.FirstOrDefault(asset => asset.Name == TutorialBundle)?.Url is not { Length: > 0 } url)
        {
            logger.Error("Tutorial bundle is missing", MiniGameUtils.LogTag);
            return null;
        }

        // The dictionary is shared by all calls, so the result may also hold keys asked for
        // earlier. TryAdd keeps the first asset of a key, even if the bundle's address has changed
        // since.
        foreach (var key in assetKeys)
            _tutorialAssetsDictionary.TryAdd(key, remoteBundlesService.Register(url).GetAsset(key));
        return _tutorialAssetsDictionary;
    }

    private async Task<T?> GetItem<T>(string key) where T : class =>
        Find(key, "Item asset not found, key ") is { } asset ? (await assetManager.LoadAssetAsync<T>(asset, LogOptions)).Result : null;

    private IAsset? Find(string key, string complaint)
    {
        // The missing asset is logged here, so callers only pass the null on.
        if (!TryGetAsset(key, out var asset))
            logger.Error(complaint + key, MiniGameUtils.LogTag);
        return asset;
    }
}
