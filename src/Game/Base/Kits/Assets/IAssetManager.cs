namespace Oravine.Game.Base.Kits.Assets;

/// <summary>Loads what an asset reference names, wherever it lies.</summary>
public interface IAssetManager
{
    /// <summary>A failure and a cancellation are results, never exceptions. Each success is to be released once.</summary>
    Task<LoadResult<T>> LoadAssetAsync<T>(IAsset? asset, LogOptions logOptions, CancellationToken cancellationToken = default) where T : class;

    void Release(object? loaded);
}

/// <summary>Who asks, and whether and where a failure is logged.</summary>
public readonly record struct LogOptions(string Context, bool LogEnabled = true, string Tag = "AssetManagement");

/// <summary>What came of a load.</summary>
public readonly record struct LoadResult<T>(bool IsSuccessful, T? Result, Exception? Exception = null) where T : class;
