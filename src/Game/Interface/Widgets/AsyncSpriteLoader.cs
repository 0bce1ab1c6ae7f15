using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Interface.Widgets;

/// <summary>How a picture behaves while it loads.</summary>
public sealed record AsyncSpriteLoaderParams
{
    /// <summary>Whether there is no stand-in.</summary>
    public bool HideLoader { get; init; }

    /// <summary>Whether the former picture goes when another one begins to load.</summary>
    public bool HideOnReload { get; init; } = true;

    /// <summary>The template of the stand-in; the usual one when none is named.</summary>
    public IAsset? LoaderAsset { get; init; }

    /// <summary>The seconds that a picture may take before its stand-in comes.</summary>
    public float LoaderAppearThreshold { get; init; } = 0.2f;
}

/// <summary>
/// Loads the picture of one place and gives it back when another one comes. A load that takes its time, or fails,
/// gets a stand-in. The view that shows the picture listens to the events.
/// </summary>
/// <param name="content">The object that shows the picture; the stand-in is put into it.</param>
public sealed class AsyncSpriteLoader(IAssetManager assetManager, ILogger logger, AsyncSpriteLoaderParams settings, SceneObject content)
{
    private static readonly LogOptions LogOptions = new(nameof(AsyncSpriteLoader));

    private CancellationTokenSource? _loading;
    private CancellationTokenSource? _loaderComing;
    private IAsset? _loadedAsset;
    private Sprite? _loadedSprite;
    private SceneObject? _loaderInstance;
    private bool _isLoading;
    private float _alpha = 1;

    /// <summary>Raised with the picture to show, or with none when it is given back.</summary>
    public event Action<Sprite?>? OnSpriteChanged;

    public event Action<float>? OnAlphaChanged;

    /// <summary>Raised with the stand-in; without one when there would have been one but for the settings.</summary>
    public event Action<SceneObject?>? OnLoaderShow;

    public event Action? OnLoaderHide;

    /// <summary>How solid a loaded picture is. Until it is there, the value waits.</summary>
    public float Alpha
    {
        get => _alpha;
        set
        {
            _alpha = value;
            if (!_isLoading)
                OnAlphaChanged?.Invoke(value);
        }
    }

    /// <summary>Ends when the load has ended in any way. The asset that is shown or loading already is left alone.</summary>
    public async Task Load(IAsset? asset)
    {
        if (asset == null)
        {
            Unload();
            return;
        }

        if (asset.Equals(_loadedAsset))
            return;

        _isLoading = true;
        Unload();
        if (settings.HideOnReload)
            OnAlphaChanged?.Invoke(0);
        _loadedAsset = asset;
        var loading = _loading = new();
        try
        {
            await Load(asset, loading.Token);
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception e)
        {
            logger.Error($"Error loading {asset} in object {content.Name}, {e}", LogOptions.Tag);
        }

        // A later load has these fields to itself.
        if (!loading.IsCancellationRequested)
            _isLoading = false;
        if (_loading == loading)
            _loading = null;
    }

    public void Unload()
    {
        _loading?.Cancel();
        _loading = null;
        HideLoader();
        _loadedAsset = null;
        if (_loadedSprite == null)
            return;

        var shown = _loadedSprite;
        _loadedSprite = null;
        OnSpriteChanged?.Invoke(null);
        assetManager.Release(shown);
    }

    private async Task Load(IAsset asset, CancellationToken token)
    {
        var load = assetManager.LoadAssetAsync<Sprite>(asset, LogOptions);
        var hasLoader = await TakesLong(load) && !token.IsCancellationRequested;
        if (hasLoader)
            ShowLoader(asset).Forget(LogOptions.Tag);

        var result = await load;
        if (token.IsCancellationRequested)
        {
            assetManager.Release(result.Result);
        }
        else if (result.Result is { } sprite)
        {
            _loadedSprite = sprite;
            OnSpriteChanged?.Invoke(sprite);
            OnAlphaChanged?.Invoke(_alpha);
            HideLoader();
        }
        else
        {
            // The stand-in stays, and the next request for the same asset tries again.
            _loadedAsset = null;
            if (!hasLoader)
                ShowLoader(asset).Forget(LogOptions.Tag);
        }
    }

    private async Task<bool> TakesLong(Task load)
    {
        if (!load.IsCompleted)
            await Task.WhenAny(load, Wait.Seconds(settings.LoaderAppearThreshold));
        if (!load.IsCompleted)
            await Wait.NextFrame();
        return !load.IsCompleted;
    }

    private async Task ShowLoader(IAsset asset)
    {
        if (settings.HideLoader || settings.LoaderAsset == null)
        {
            OnLoaderShow?.Invoke(_loaderInstance);
            return;
        }

        if (_loaderComing != null)
            return;

        var coming = _loaderComing = new();
        var loader = (await assetManager.InstantiateAsync(settings.LoaderAsset, LogOptions, content)).Result;
        if (coming.IsCancellationRequested)
        {
            assetManager.Release(loader);
            OnLoaderHide?.Invoke();
            return;
        }

        _loaderComing = null;
        if (loader == null)
            return;
        (loader.Position, loader.Rotation, loader.Scale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        _loaderInstance = loader;
        OnLoaderShow?.Invoke(loader);
        SignalBus.Get<AsyncSpriteLoaderImpressionSignal>().Invoke(new(content, asset.ToString()!));
    }

    private void HideLoader()
    {
        _loaderComing?.Cancel();
        _loaderComing = null;
        if (_loaderInstance == null && !settings.HideLoader)
            return;

        assetManager.Release(_loaderInstance);
        _loaderInstance = null;
        OnLoaderHide?.Invoke();
    }
}

/// <summary>A picture took so long that its stand-in was shown.</summary>
public sealed class AsyncSpriteLoaderImpressionSignal : Signal<AsyncSpriteLoaderImpressionPayload>;

public sealed record AsyncSpriteLoaderImpressionPayload(SceneObject Transform, string Asset);
