/*
 * Runs the consent SDK for the game and hands out one shared start. LoadOneTrust goes through
 * InitializeOneTrust, which first removes a profile that belongs to another device and then starts
 * the SDK. Accepting and rejecting go through Guarded, so an exception ends in the log and not at
 * the caller. The profile file on disk is what the status, the ownership check and the clean-up
 * all look at.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Home.Consent.Privacy;

/// <summary>Starts the consent service for its first user, and keeps its failures from the game.</summary>
public sealed class OneTrustService(IUserInfo userInfo, ILogger logger, IConsentSdk sdk) : IOneTrustService
{
    private const string LogTag = "oneTrust";
    private const int Granted = 1;

    private Task<bool>? _initializationTask;
    private bool _isInitialized;

    public async Task<bool> LoadOneTrust(CancellationToken token)
    {
        token.ThrowIfCancellationRequested();
        if (_isInitialized)
            return true;

        // Callers share a start that is under way; one that has failed is tried again.
        if (_initializationTask is not { IsCompleted: false })
            _initializationTask = InitializeOneTrust();
        var isLoaded = await _initializationTask;
        // Cancelling ends this caller's wait with an exception once the start is over; the start
        // itself takes no token and serves the others.
        token.ThrowIfCancellationRequested();
        return isLoaded;
    }

    public void AcceptAll() => Guarded(sdk.AcceptAll);

    public void RejectAll() => Guarded(sdk.RejectAll);

    /// <summary>
    /// Without a profile file the answer is false, and the SDK is not asked. One group that is not
    /// granted makes it false too.
    /// </summary>
    public bool GetStatus() => CheckIfExists() && sdk.GroupIds.All(group => sdk.GetConsentStatus(group) == Granted);

    public bool CheckIfExists() => File.Exists(sdk.ProfilePath);

    public void DeleteCorruptedFile()
    {
        if (CheckIfExists() && !IsOwnProfile())
            File.Delete(sdk.ProfilePath);
    }

    /// <summary>
    /// An unreadable file or a missing identifier counts as foreign, so DeleteCorruptedFile removes
    /// it.
    /// </summary>
    private bool IsOwnProfile()
    {
        try
        {
            return (string?)JObject.Parse(File.ReadAllText(sdk.ProfilePath))["identifier"] is { } id && id == userInfo.ClientDeviceId;
        }
        catch (Exception e)
        {
            logger.Exception(e, LogTag);
            return false;
        }
    }

    private async Task<bool> InitializeOneTrust()
    {
        try
        {
            DeleteCorruptedFile();
            _isInitialized = await sdk.Start(new(Platform.Language, userInfo.CountryCode?.ToLowerInvariant(), userInfo.ClientDeviceId));
        }
        catch (OperationCanceledException)
        {
            _isInitialized = false;
        }
        catch (Exception e)
        {
            CleanDataAndLog(e);
        }

        return _isInitialized;
    }

    private void Guarded(Action call)
    {
        try
        {
            call();
        }
        catch (Exception e)
        {
            CleanDataAndLog(e);
        }
    }

    private void CleanDataAndLog(Exception error)
    {
        // Only a parse error wrapped in another exception leads to the ownership check; other
        // failures leave the file alone.
        if (error.InnerException is JsonReaderException)
            DeleteCorruptedFile();
        logger.Exception(error, LogTag);
    }
}

[RootInstaller]
public sealed class OneTrustServiceInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<StandInConsentSdk>().AsInterfacesAndSelf();
        bind.Single<OneTrustService>().AsInterfaces();
        bind.Single<CcpaProvider>().AsInterfaces();
    }
}
