namespace Oravine.Game.Base.Kits.Assets;

/// <summary>
/// Loads what an asset reference names, wherever it lies: a template, a picture, a sound or a settings file of the
/// game, something out of a downloaded bundle, or a single streamed picture.
/// </summary>
public interface IAssetManager
{
    /// <summary>A failure and a cancellation are results, never exceptions. Each success is to be released once.</summary>
    Task<LoadResult<T>> LoadAssetAsync<T>(IAsset? asset, LogOptions logOptions, CancellationToken cancellationToken = default) where T : class;

    /// <summary>Builds the template, gives its components what they ask for, and only then puts it below the parent.</summary>
    Task<LoadResult<SceneObject>> InstantiateAsync(IAsset? asset, LogOptions logOptions, SceneObject? parent = null, CancellationToken cancellationToken = default);

    /// <summary>Fetches what the asset needs, so that a later load is quick.</summary>
    Task<DownloadOperationResult> DownloadDependencies(IAsset? asset, LogOptions logOptions);

    /// <summary>Whether the asset is on this device.</summary>
    bool IsCached(IAsset? asset);

    /// <summary>How much of what the asset needs is on this device, for those who show it while it is fetched.</summary>
    DownloadStatus GetDownloadStatus(IAsset? asset) => IsCached(asset) ? DownloadStatus.Done : default;

    /// <summary>Gives back what was loaded, and destroys what was instantiated.</summary>
    void Release(object? loaded);

    /// <summary>As <see cref="Release"/>, for those who keep a load without its type. A failed load's handle is ignored.</summary>
    void ReleaseHandle(AssetHandle handle) => Release(handle.Loaded);
}

/// <summary>One successful load, to be given back once.</summary>
public readonly record struct AssetHandle(object? Loaded);

/// <summary>The caller's name, and whether and where a failure is logged.</summary>
public readonly record struct LogOptions(string Context, bool LogEnabled = true, string Tag = "AssetManagement");

/// <summary>What came of a load.</summary>
public readonly record struct LoadResult<T>(bool IsSuccessful, T? Result, Exception? Exception = null) where T : class
{
    public AssetHandle Handle => new(Result);

    /// <summary>That of the moment when the load was over.</summary>
    public DownloadStatus DownloadStatus { get; init; }
}

/// <summary>What came of a download. Of the usual troubles of a network it carries no exception.</summary>
public readonly record struct DownloadOperationResult(bool IsSuccess, Exception? Exception = null);
