/*
 * Decides at the start whether a player may enter, from the country, the platform's age signals
 * and the status lists of the client configuration. CheckVerification runs one check at a time:
 * Check asks whether the country is covered, then whether the platform has a status, then for a
 * fresh report, which ShouldBlockUser judges. Blocked players and approved minors are opted out of
 * the use of data, and a blocked one then gets a pop-up whose callback quits the game. The
 * provider and the configuration are set up on first use and shared by later checks.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Home.Consent.Age;

/// <summary>The age gate of the start: lets a player in, lets a minor in opted out of the use of data, or blocks.</summary>
public sealed class AgeVerificationService(
    IAssetManager assets,
    IAgeVerificationAnalyticsService analytics,
    ConfigurationService configuration,
    IGameShutdownCancellationTokenProvider shutdown,
    IOneTrustService oneTrust,
    IUserInfo userInfo,
    IAgePlatform platform) : IAgeVerificationService, IService
{
    public const string LegalPopup = "AgeAssurancePopup";

    private const int DefaultTimeoutMs = 50000;

    private readonly Subscriptions _subscriptions = new();
    private AgeVerificationClientConfig _config = new();
    private IAgeVerificationProvider? _provider;
    /// <summary>
    /// Set only while a check runs. It signals the end of the check and carries no verdict.
    /// </summary>
    private TaskCompletionSource? _runningCheck;
    private string? _cachedStorefrontCountry;
    /// <summary>
    /// Written by SendVerificationRequest and read by Check right after it: let in, with a known
    /// age below the adult threshold.
    /// </summary>
    private bool _isApprovedMinor;

    public bool IsAdult { get; private set; } = true;

    public Task InitializeAsync() => Task.CompletedTask;

    public Task DeinitializeAsync()
    {
        // Drops the pause handler as well as the login handler that repeats the opt-out.
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public async Task<bool> CheckVerification()
    {
        // A call during a running check waits for its end and starts no second one, so requests
        // and pop-ups don't double.
        if (_runningCheck != null)
        {
            await _runningCheck.Task;
            return true;
        }

        var check = _runningCheck = new();
        try
        {
            return await Check(_provider ??= Initialize());
        }
        finally
        {
            // The field is cleared first because SetResult can run the waiters at once, and one
            // that calls again must be able to start a new check. The finally block frees them
            // even when the check throws.
            _runningCheck = null;
            check.SetResult();
        }
    }

    /// <summary>
    /// Leaves IsAdult alone and sends no events. The provider does remember a fresh report, though,
    /// so this call can change the eligibility that the next CheckVerification reads.
    /// </summary>
    public async Task<AgeVerificationResult> GetNativePlatformAgeResult()
    {
        try
        {
            return await (_provider ??= Initialize()).CheckAgeAsync(useCached: false);
        }
        catch (Exception e)
        {
            LogError($"GetNativePlatformAgeResult error: {e.Message}");
            return new() { Status = AgeVerificationStatus.Error, Error = new(e.Message) };
        }
    }

    private static void LogInfo(string message) => CoreLogger.Log($"[AgeVerification] {message}");

    private static void LogError(string message) => CoreLogger.LogError($"[AgeVerification] {message}");

    /// <summary>
    /// "USA" becomes "US" and null becomes an empty string; other codes pass unchanged.
    /// </summary>
    private static string NormalizeToAlpha2(string? code) => code == "USA" ? "US" : code ?? "";

    private static TimeSpan Since(double start) => TimeSpan.FromSeconds(Stage.Clock.RealTime - start);

    private AndroidAgeVerificationProvider Initialize()
    {
        _config = configuration.ClientConfigData?.AgeVerificationClientConfig ?? new();
        if (_config.BackgroundVerification)
            _subscriptions.On(SignalBus.Get<OnApplicationPauseSignal>(), OnReturnFromBackground);
        // Only 0 selects the 50 seconds here. A negative value goes on to the provider, which then
        // takes its own ten seconds.
        var timeoutMs = _config.AgeVerificationTimeOut != 0 ? _config.AgeVerificationTimeOut : DefaultTimeoutMs;
        return new(platform, new(timeoutMs), message => CoreLogger.Log(message), message => CoreLogger.LogError(message));
    }

    private void OnReturnFromBackground(bool isPaused)
    {
        if (isPaused)
            CheckVerification().Forget();
    }

    private async Task<bool> Check(IAgeVerificationProvider provider)
    {
        var end = shutdown.Token;
        // The order saves requests: outside the covered countries the platform is not asked for an
        // age at all.
        if (!await IsAgeAssuranceApplicableAsync() || !await CheckIfEligible(provider) || end.IsCancellationRequested)
            return PassUnchecked();

        var shouldBlock = await SendVerificationRequest(provider);
        if (end.IsCancellationRequested)
            return PassUnchecked();
        if (shouldBlock || _isApprovedMinor)
            await ApplyCcpaOptOut(end);
        if (shouldBlock)
            await ShowPopupUntilClosed(end);
        return !shouldBlock;
    }

    /// <summary>
    /// Also undoes an IsAdult of false that an earlier check has left.
    /// </summary>
    private bool PassUnchecked()
    {
        IsAdult = true;
        return true;
    }

    private async Task<bool> IsAgeAssuranceApplicableAsync()
    {
        // Null means not looked up yet, while an empty string means looked up and unknown. The
        // lookup is therefore not repeated once it has finished, even without a country.
        if (_cachedStorefrontCountry == null)
        {
            _cachedStorefrontCountry = NormalizeToAlpha2(await new StorefrontCountryProvider(platform).GetCountryCodeAsync());
            LogInfo($"Storefront country code: {_cachedStorefrontCountry}");
            if (_cachedStorefrontCountry.Length == 0)
            {
                _cachedStorefrontCountry = NormalizeToAlpha2(userInfo.CountryCode);
                LogInfo($"Falling back to install-IP country code: {_cachedStorefrontCountry}");
            }
        }

        // An unknown country or a missing country list counts as covered; only a list that lacks
        // the country exempts the player.
        return _cachedStorefrontCountry.Length == 0 || _config.AgeAssuranceCountries?.Contains(_cachedStorefrontCountry) != false;
    }

    private async Task<bool> CheckIfEligible(IAgeVerificationProvider provider)
    {
        LogInfo("CheckIfEligible");
        analytics.EligibleRequestStarted();
        var start = Stage.Clock.RealTime;
        var (isEligible, error) = await provider.IsEligibleAsync();
        analytics.EligibleRequestFinished(isEligible, Since(start), error);
        return isEligible;
    }

    private async Task<bool> SendVerificationRequest(IAgeVerificationProvider provider)
    {
        var start = Stage.Clock.RealTime;
        analytics.ReportRequestStarted();
        var result = await provider.CheckAgeAsync(useCached: false);
        var shouldBlock = ShouldBlockUser(result);
        var lower = result.AgeLower ?? 0;
        // With a threshold of 18, a lower age of 16 gives false and 18 gives true. A missing age
        // counts as 0, and then the verdict decides.
        IsAdult = lower == 0 ? !shouldBlock : lower >= _config.AdultAgeThreshold;
        _isApprovedMinor = !shouldBlock && lower >= 1 && lower < _config.AdultAgeThreshold;
        analytics.ReportRequestFinished(shouldBlock, result, Since(start), _config.AdultAgeThreshold, _config.MinAgeAllowed);
        return shouldBlock;
    }

    /// <summary>
    /// Judges the platform's raw status, not the short Status of the result. Time-outs and failures
    /// carry no raw status, so they don't block.
    /// </summary>
    private bool ShouldBlockUser(AgeVerificationResult result)
    {
        if (result.PlatformAgeInfo is not AndroidAgeSignalsResultWrapper { UserStatus: { } status })
            return false;

        // The unverified list is read first and wins over the others. Age-dependent and unknown
        // statuses both fall through to the age test, where a missing age blocks; with a minimum
        // of 13, 12 blocks and 13 passes.
        var lists = _config.AppBlockedConfiguration.StatusCodes;
        if (lists.UnVerifiedStatusCodes.Contains((long)status))
            return true;
        if (lists.VerifiedStatusCodes.Contains((long)status))
            return false;
        if (!lists.AgeDependentStatusCodes.Contains((long)status))
            LogError($"Status {status} is unknown status");
        return result.AgeLower == null || result.AgeLower < _config.MinAgeAllowed;
    }

    private async Task ApplyCcpaOptOut(CancellationToken end)
    {
        // The flag is set before the consent service is awaited, so a failure there leaves the
        // opt-out in place.
        PlayerData.LoadData(convertOldData: true);
        PlayerData.CCPAToggleDisabled = true;

        // The state that comes with the login may replace the player's data, and must not undo this.
        _subscriptions.On<OnAuthenticationFinishedSignal>(() => PlayerData.CCPAToggleDisabled = true);
        try
        {
            if (await oneTrust.LoadOneTrust(end))
                oneTrust.RejectAll();
        }
        catch (Exception e)
        {
            LogError($"OneTrust failed: {e.Message}");
        }
    }

    /// <summary>
    /// Falls back to a pop-up built in code when the asset gives none. The wait ends on the
    /// pop-up's callback or on shutdown, so a restart doesn't leave the check hanging.
    /// </summary>
    private async Task ShowPopupUntilClosed(CancellationToken end)
    {
        LogInfo("ShowPopup");
        var load = await assets.InstantiateAsync(new AddressableAsset(LegalPopup), new(nameof(AgeVerificationService)));

        // A blocked player must be told even so.
        var popup = load.Result?.GetBelow<AgeNotVerifiedPopup>(inactive: true) ?? Stage.Add(AgeNotVerifiedPopup.Build()).Get<AgeNotVerifiedPopup>()!;
        var closed = new TaskCompletionSource();
        popup.Initialize(analytics, () =>
        {
            // A restart takes the pop-up along, and checks again.
            if (end.IsCancellationRequested)
                return;

            LogError($"ShowPopup returned {popup.Owner}");
            closed.TrySetResult();
            Platform.Quit();
        });
        await Wait.Until(() => closed.Task.IsCompleted || end.IsCancellationRequested);
    }
}

[RootInstaller]
public sealed class AgeVerificationInstaller : Installer
{
    protected override void Install(Container bind)
    {
        // Bound as itself too, because the setters for its answers are not part of IAgePlatform.
        bind.Single<StandInAgePlatform>().AsInterfacesAndSelf();
        bind.Single<AgeVerificationService>().AsInterfaces();
    }
}
