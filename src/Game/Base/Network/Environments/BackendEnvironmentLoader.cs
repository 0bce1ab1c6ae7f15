/*
 * Lets a production build follow its backend to new addresses. InitializeRemoteAsync asks the
 * primary and then the fallback address, hands the first document it gets to
 * BackendEnvironmentModel and writes it to a file; InitializeCacheAsync applies that file without
 * a download. BackendEnvironmentService reads the model at each call, so applied addresses reach
 * later requests. Failed downloads, reads and writes are caught and logged here, and show as null
 * or false at most.
 */
using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Network.Environments;

[RootInstaller]
public sealed class BackendEnvironmentLoaderInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.From(static _ => BackendEnvironmentModel.Current);
        bind.Single<BackendEnvironmentService>().AsInterfaces();
        bind.Single<BackendEnvironmentLoader>().AsInterfacesAndSelf();
    }
}

/// <summary>Follows a backend that has moved: a small document at two fixed addresses tells where to. None of this fails.</summary>
public interface IBackendEnvironmentLoader
{
    bool CacheConfigFileExists();

    /// <summary>Downloads the document, applies it and keeps it for the next start.</summary>
    Task InitializeRemoteAsync();

    /// <summary>Applies the document that was kept, if it is complete.</summary>
    Task InitializeCacheAsync();

    /// <summary>A production build keeps the addresses that are in use.</summary>
    void SaveFromLocalConfig();
}

/// <summary>Keeps the document in a file of the player's data folder.</summary>
public sealed class BackendEnvironmentLoader(
    BackendEnvironmentModel model, HttpProxyFactory proxies, ILogger logger, IFileSystem fileSystem, IBackendConfiguration backend)
    : IBackendEnvironmentLoader
{
    private const string LogTag = nameof(BackendEnvironmentLoader);
    private const TargetDirectory CacheDirectory = TargetDirectory.PersistentDataPath;

    /// <summary>
    /// The app's name is part of the file name, so apps with different names don't share a
    /// document.
    /// </summary>
    private static string CacheFile => $"{GameConfiguration.AppName}_backend_environment_cache.json";

    public bool CacheConfigFileExists() => fileSystem.FileExists(CacheFile, CacheDirectory);

    public async Task InitializeRemoteAsync()
    {
        // A game that was started without a backend has nobody to ask.
        if (model is { PrimaryDocumentUrl: null, FallbackDocumentUrl: null })
            return;
        // The && stops at the first success, so the fallback is asked only when the primary has no
        // address or gave no document.
        if (!await TryApplyFrom("primary", model.PrimaryDocumentUrl) && !await TryApplyFrom("fallback", model.FallbackDocumentUrl))
            logger.Error("Failed to load backend environment configuration from both primary and fallback URLs", LogTag);
    }

    public async Task InitializeCacheAsync()
    {
        if (await TryLoadFromCacheAsync() is not { } document)
            return;

        // The model applies this only while its selected backend is Prod, and skips addresses that
        // are null or empty.
        model.UpdateFromRemote(document);
        logger.Info("using cached backend environment configuration", LogTag);
    }

    public void SaveFromLocalConfig()
    {
        // The file gets the addresses as the backend gives them now, including those that a
        // document has already changed.
        if (model.BackendType == BackendEnvironmentKind.Prod)
            SaveToCacheAsync(new(backend.BaseRemoteLoggerUrl, backend.WebSocketUrl, backend.ApiGatewayHostName)).Forget(LogTag);
    }

    private async Task<bool> TryApplyFrom(string source, string? url)
    {
        // A null address counts as a failed source, just like a download that threw or brought no
        // document.
        if (url == null || await TryFetchFromUrlAsync(url) is not { } document)
            return false;

        logger.Info($"Successfully loaded backend environment configuration from {source} URL: {url}", LogTag);
        // Applied before it is kept: the save isn't awaited, so a failed write costs only the copy
        // for the next start, and the result is still true.
        model.UpdateFromRemote(document);
        SaveToCacheAsync(document).Forget(LogTag);
        return true;
    }

    private async Task<BackendEnvironmentDomainData?> TryFetchFromUrlAsync(string url)
    {
        try
        {
            return await proxies.Create().Get<BackendEnvironmentDomainData>(new(url));
        }
        catch (Exception e)
        {
            logger.Error($"Failed to fetch backend environment from {url}: {e}", LogTag);
            return null;
        }
    }

    private async Task<BackendEnvironmentDomainData?> TryLoadFromCacheAsync()
    {
        try
        {
            if (!CacheConfigFileExists())
            {
                logger.Info("No cached backend environment file found", LogTag);
                return null;
            }

            if (await fileSystem.LoadTextFileAsync(CacheFile, CacheDirectory) is not { Length: > 0 } text)
            {
                logger.Warning("Cached backend environment file is empty", LogTag);
                return null;
            }

            var document = await Wait.OnWorker(() => JsonConvert.DeserializeObject<BackendEnvironmentDomainData>(text));
            // All three addresses must be there, else none of them is used. Text that deserialises
            // to null fails this pattern too.
            if (document is not { RemoteLoggerUrl.Length: > 0, WebSocketUrl.Length: > 0, ApiGatewayUrl.Length: > 0 })
            {
                logger.Warning("Cached backend environment data is invalid or incomplete", LogTag);
                return null;
            }

            logger.Info("Successfully loaded backend environment from cache", LogTag);
            return document;
        }
        catch (Exception e)
        {
            logger.Error($"Error loading cached backend environment: {e}", LogTag);
            return null;
        }
    }

    private async Task SaveToCacheAsync(BackendEnvironmentDomainData data)
    {
        try
        {
            var text = await Wait.OnWorker(() => JsonConvert.SerializeObject(data, Formatting.Indented));
            if (!await fileSystem.SaveTextFileAsync(CacheFile, CacheDirectory, text))
            {
                logger.Warning("Failed to save backend environment to cache file", LogTag);
                return;
            }

            // Sent only once the file is written, and so also after SaveFromLocalConfig. An
            // exception out of Invoke lands in the catch below, although the file is already there
            // by then.
            SignalBus.Get<OnDomainsUpdatedSignal>().Invoke(data);
            logger.Info("Successfully saved backend environment to cache", LogTag);
        }
        catch (Exception e)
        {
            logger.Error($"Error saving backend environment to cache: {e}", LogTag);
        }
    }
}
