using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.Home.Startup.Backgrounds;

namespace Oravine.Game.Play.Levels.ContentBlocks;

/// <summary>Loads the lobby's background: that of the player's pack, the one for the rounds, or the default.</summary>
public interface IContentBlockBackgroundController
{
    /// <summary>The bundle that <see cref="GetLoadedLobbyBackgroundPrefab"/> came from.</summary>
    string? LoadedLobbyBackgroundPath { get; }

    /// <summary>Loads at the start what the lobby will ask for.</summary>
    Task PreloadBackground(CancellationToken cancellationToken);

    /// <summary>The lobby places and activates the view. It stays the controller's, which releases it when a newer one is there.</summary>
    Task<ContentBlockBackgroundView> LoadBackgroundView(CancellationToken cancellationToken = default);

    /// <summary>The preloaded background that the backend wants in the lobby; null in the rounds, and when it wants another by now.</summary>
    ContentBlockBackgroundView? GetLoadedLobbyBackgroundPrefab();
}

public sealed class ContentBlockBackgroundController(
    IContentBlockService contentBlockService, IAssetManager assetManager, IRemoteBundlesService remoteBundlesService, IContentPacksDataController packs,
    IViBackgroundsService viBackgroundsService, IViBackgroundAssetsLoader viBackgroundAssetsLoader, IConfigDefaultsService toggles)
    : IContentBlockBackgroundController
{
    public const string DefaultBackgroundEntry = "DefaultBackground";
    public const string PitwardenBackgroundEntry = "PitwardenBackground";

    private const string PitwardenName = "PitwardenBackground";

    private static readonly LogOptions LogOptions = new(nameof(ContentBlockBackgroundController));

    private Task<ContentBlockBackgroundView>? _loading;
    private ContentBlockBackgroundView? _currentBlockBackground;
    private string? _currentBlockName;
    private string? _preloadedBackgroundRef;
    private ContentBlockBackgroundView? _lobbyBackgroundPrefab;
    private bool? _otaModeOn;

    public string? LoadedLobbyBackgroundPath { get; private set; }

    private bool IsOtaModeEnabled => _otaModeOn ??= toggles.GetToggle("content_pack_ota", false);

    public async Task PreloadBackground(CancellationToken cancellationToken)
    {
        if (await PreloadLobbyBackground(cancellationToken))
            return;

        cancellationToken.ThrowIfCancellationRequested();
        await LoadBackgroundView(cancellationToken);
    }

    public Task<ContentBlockBackgroundView> LoadBackgroundView(CancellationToken cancellationToken = default) =>
        _loading is { IsCompleted: false } ? _loading : _loading = Load();

    public ContentBlockBackgroundView? GetLoadedLobbyBackgroundPrefab() =>
        !contentBlockService.IsAlreadyEnteredEGT && viBackgroundsService.GetLobbyAssetPath() is { Length: > 0 } path && path == LoadedLobbyBackgroundPath
            ? _lobbyBackgroundPrefab
            : null;

    private async Task<bool> PreloadLobbyBackground(CancellationToken token)
    {
        if (contentBlockService.IsAlreadyEnteredEGT || viBackgroundsService.GetLobbyAssetPath() is not { Length: > 0 } path)
            return false;
        if (path == LoadedLobbyBackgroundPath)
            return true;
        if (await viBackgroundAssetsLoader.TryLoadAsync<ContentBlockBackgroundView>(path, token) is not { } view)
            return false;

        if (contentBlockService.IsAlreadyEnteredEGT || token.IsCancellationRequested)
        {
            viBackgroundAssetsLoader.Release(view.Owner);
            return false;
        }

        (_lobbyBackgroundPrefab, LoadedLobbyBackgroundPath) = (view, path);
        return true;
    }

    private async Task<ContentBlockBackgroundView> Load()
    {
        var (isInRounds, pack) = (contentBlockService.IsAlreadyEnteredEGT, contentBlockService.CurrentBlock);
        var name = isInRounds ? PitwardenName : pack?.Name;

        // It may have gone with the lobby that showed it.
        if (_currentBlockBackground is { IsDestroyed: false } current && _currentBlockName == name)
            return current;

        if (isInRounds)
            Release();
        var view = await (isInRounds ? LoadPitwardenBackground() : LoadPackBackground(pack));
        Release();
        (_currentBlockBackground, _currentBlockName) = (view, name);
        PreloadNextBackground().Forget();
        return view;
    }

    private void Release()
    {
        assetManager.Release(_currentBlockBackground?.Owner);
        _currentBlockBackground = null;
    }

    private async Task<ContentBlockBackgroundView> LoadPitwardenBackground() =>
        await Instantiate(new AddressableAsset(PitwardenBackgroundEntry)) ?? await Instantiate(new AddressableAsset(DefaultBackgroundEntry))
        ?? throw new InvalidOperationException($"Failed to load Pitwarden or default background. Asset keys: {PitwardenBackgroundEntry}, {DefaultBackgroundEntry}");

    private async Task<ContentBlockBackgroundView> LoadPackBackground(CollectionScreenContentPackData? pack)
    {
        if (IsOtaModeEnabled && pack?.BackgroundAssetRef is { Length: > 0 } reference && await Instantiate(RemoteBackground(reference)) is { } view)
            return view;

        SignalBus.Get<BackgroundFallbackSignal>().Invoke();
        return await Instantiate(new AddressableAsset(DefaultBackgroundEntry))
            ?? throw new InvalidOperationException($"Failed to load default background. Asset key: {DefaultBackgroundEntry}");
    }

    // It is in no scene until the lobby places it, so it neither shows nor goes with a scene meanwhile.
    private async Task<ContentBlockBackgroundView?> Instantiate(IAsset asset)
    {
        var background = (await assetManager.LoadAssetAsync<SceneObject>(asset, LogOptions)).Result;
        if (background?.Get<ContentBlockBackgroundView>() is { } view)
            return view;

        assetManager.Release(background);
        return null;
    }

    private async Task PreloadNextBackground()
    {
        if (!IsOtaModeEnabled || contentBlockService.IsEndOfContent || contentBlockService.CurrentBlock is not { } current)
            return;

        var next = packs.AvailableBlocks.SkipWhile(pack => pack.Name != current.Name).ElementAtOrDefault(1);
        if (next?.BackgroundAssetRef is not { Length: > 0 } reference || reference == _preloadedBackgroundRef)
            return;

        _preloadedBackgroundRef = reference;
        await assetManager.DownloadDependencies(RemoteBackground(reference), LogOptions);
    }

    private RemoteAsset RemoteBackground(string reference) => remoteBundlesService.Register(reference).GetAsset("Background");
}
