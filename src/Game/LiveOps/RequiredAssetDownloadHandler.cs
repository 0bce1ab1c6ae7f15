/*
 * Fetches the assets an event needs before it can run, and optionally more that it can do without.
 * Both handlers go through DownloadAssets, which starts one download for each asset, waits for
 * them together and folds the outcomes into a single result. The base handler turns an exception
 * into a logged failure; the derived one calls it first and starts the optional list only after
 * success, without making its caller wait.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.LiveOps;

/// <summary>Downloads what an event needs. Its text names the assets.</summary>
public interface ILiveOpAssetDownloadHandler
{
    Task<DownloadOperationResult> Download();
}

/// <summary>Downloads a list of assets side by side, and gives one result for all.</summary>
public class RequiredAssetDownloadHandler(string id, IAssetManager assetManager, IReadOnlyList<IAsset>? requiredAssets, ILogger logger)
    : ILiveOpAssetDownloadHandler
{
    private static readonly LogOptions LogOptions = new(nameof(RequiredAssetDownloadHandler));

    protected readonly IAssetManager _assetManager = assetManager;
    protected readonly string _id = id;
    protected readonly ILogger _logger = logger;

    /// <summary>
    /// A missing list gives null, which LogFailure's message shows as blank text after "Assets:".
    /// </summary>
    public override string? ToString() => requiredAssets == null ? null : string.Join(",", requiredAssets);

    /// <summary>Never fails: an exception becomes a result without success.</summary>
    public virtual async Task<DownloadOperationResult> Download()
    {
        try
        {
            // The await has to stay inside the try: returning the bare task would let a failed
            // download slip past the catch.
            return await DownloadAssets(requiredAssets);
        }
        catch (Exception e)
        {
            LogFailure(e);
            return new(false);
        }
    }

    protected void LogFailure(Exception cause) => _logger.Error(
        $"{GetType().Name} couldn't be initialized due to an exception downloading required assets.\nEventId: {_id}, Assets: {this}\nException: {cause}",
        LiveOpsUtility.LogTag);

    protected async Task<DownloadOperationResult> DownloadAssets(IReadOnlyList<IAsset>? assets)
    {
        // A null or empty list starts nothing, and All over no results is true, so it counts as
        // success. Exceptions thrown by a download are not caught here but reach the caller's
        // catch.
        var results = await Task.WhenAll((assets ?? []).Select(asset => _assetManager.DownloadDependencies(asset, LogOptions)));
        var causes = results.Select(result => result.Exception).OfType<Exception>().ToList();
        return new(results.All(result => result.IsSuccess), causes.Count > 0 ? new AggregateException(causes) : null);
    }
}

/// <summary>Once the required assets are there, downloads a second list in the background.</summary>
public sealed class RequiredAndOptionalAssetDownloadHandler(
    string id, IAssetManager assetManager, IReadOnlyList<IAsset>? requiredAsset, IReadOnlyList<IAsset>? optionalAssets, ILogger logger)
    : RequiredAssetDownloadHandler(id, assetManager, requiredAsset, logger)
{
    public override async Task<DownloadOperationResult> Download()
    {
        var result = await base.Download();
        // Not awaited, so the result speaks for the required assets only. DownloadOptionalAssets
        // therefore has to catch and log its own exceptions.
        if (result.IsSuccess)
            DownloadOptionalAssets().Forget();
        return result;
    }

    private async Task DownloadOptionalAssets()
    {
        try
        {
            await DownloadAssets(optionalAssets);
        }
        catch (Exception e)
        {
            _logger.Error(
                $"Couldn't downloading optional assets.\nEventId: {_id}, Assets: {string.Join(",", optionalAssets ?? [])}\nException: {e}",
                LiveOpsUtility.LogTag);
        }
    }
}
