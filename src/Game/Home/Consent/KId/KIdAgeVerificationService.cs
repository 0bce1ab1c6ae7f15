using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Home.Consent.KId;

/// <summary>The age gate of the countries that want an age proven, by the platform or on a verification page.</summary>
public interface IKIdAgeVerificationService
{
    /// <param name="kidAgeStatus">What the backend has stored, as the login told it.</param>
    /// <param name="kidUrl">The verification page that the login named.</param>
    Task<bool> IsUserApproveToGame(string? kidAgeStatus, string? kidUrl, IKIdAgeVerificationPopup popup);
}

/// <summary>Asks the platform first, then sends the player to the page and waits for the backend's decision.</summary>
public sealed class KIdAgeVerificationService(
    ConfigurationService configuration,
    IConfigDefaultsService defaults,
    IGameShutdownCancellationTokenProvider shutdown,
    KIdAgeVerificationBrowser browser,
    IWebSocketChannelService channel,
    IKIdAgeVerificationAnalyticsService analytics,
    IAgeVerificationService ageVerification,
    IUserInfo userInfo,
    IBackendConfiguration backend,
    HttpProxyFactory httpFactory) : IKIdAgeVerificationService, IService
{
    public const string LogTag = "KIdAgeVerification";

    private const string Topic = "ageVerification";
    private const string PlatformSource = "android";
    private const string PageSource = "kid";

    private readonly Subscriptions _subscriptions = new();
    private TaskCompletionSource<KIdVerificationStatusMessage>? _decisionSource;
    private int _retryCount;

    private HttpProxy Http => field ??= httpFactory.Create();

    private string? Country => configuration.ClientConfigData?.Country;

    private Uri AgeStatusUri => backend.Address($"api/v1/users/{userInfo.UserId}/age-status");

    public Task InitializeAsync()
    {
        _subscriptions.OnTopic<KIdVerificationStatusMessage>(channel, Topic, OnKIdVerificationStatusReceived);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        _decisionSource?.TrySetCanceled();
        _decisionSource = null;
        browser.Close();
        return Task.CompletedTask;
    }

    public async Task<bool> IsUserApproveToGame(string? kidAgeStatus, string? kidUrl, IKIdAgeVerificationPopup popup)
    {
        var end = shutdown.Token;
        LogInfo($"IsUserApproveToGame: beStatus={kidAgeStatus}, country={Country}");
        var stored = AgeStatusTexts.ParseAgeStatus(kidAgeStatus);
        if (!defaults.GetToggle("age_gate_brazil_enabled", false))
            return Approve("Age gate not required for this user.");

        if (!IsVerificationCountry())
        {
            if (stored != AgeStatus.Minor)
                return Approve("Age gate not required for this user.");

            LogInfo("Stored minor outside the verification countries, blocking.");
            return await Block(popup);
        }

        LogInfo($"Parsed BE age status: {stored}");
        if (stored == AgeStatus.AgeNotRestricted)
            return true;

        var native = await TryNativePlatformCheck();
        LogInfo($"Native platform result: {native}");
        return native switch
        {
            AgeStatus.Minor => await Block(popup),
            AgeStatus.AgeNotRestricted => true,
            AgeStatus.Unknown when defaults.GetToggle("allow_unknown_during_outage", false) => Approve("Allowing user with unknown status."),
            _ => await VerifyOnPage(kidUrl, popup, end),
        };
    }

    private static void LogInfo(string message) => CoreLogger.Log(message, LogTag);

    private static bool Approve(string reason)
    {
        LogInfo(reason);
        return true;
    }

    private static AgeStatus MapToNativePlatformAgeResult(AgeVerificationStatus result) => result switch
    {
        AgeVerificationStatus.GuardianMinorVerified => AgeStatus.Minor,
        AgeVerificationStatus.AdultVerified => AgeStatus.AgeNotRestricted,
        AgeVerificationStatus.NotPrompted or AgeVerificationStatus.Error or AgeVerificationStatus.Other => AgeStatus.Unknown,
        _ => throw new ArgumentOutOfRangeException(nameof(result), result, null),
    };

    private async Task<bool> Block(IKIdAgeVerificationPopup popup)
    {
        LogInfo("Showing blocked popup.");
        analytics.ReportBlockedPopupOpened();
        await popup.ShowBlockedPopup();
        return false;
    }

    private bool IsVerificationCountry()
    {
        var list = defaults.GetClientDefault("age_gate_country_list", "BR");
        LogInfo($"userCountry: {Country}, countryList: {list}");
        return list.Split(',').Any(code => code.Trim().Equals(Country, StringComparison.OrdinalIgnoreCase));
    }

    private async Task<AgeStatus> TryNativePlatformCheck()
    {
        if (!defaults.GetToggle("age_gate_brazil_and_enabled", false))
            return AgeStatus.Unknown;

        var requestId = Guid.NewGuid().ToString();
        analytics.ReportAgeRequestStarted(requestId, PlatformSource);
        var result = await ageVerification.GetNativePlatformAgeResult();
        LogInfo($"Native OS raw result: {result.Status}");
        var status = MapToNativePlatformAgeResult(result.Status);
        analytics.ReportAgeRequestEnded(requestId, PlatformSource, status, result.Error, null, null);
        if (status is AgeStatus.Minor or AgeStatus.AgeNotRestricted)
            SendAgeStatusToBackend(status).Forget(LogTag);
        return status;
    }

    private async Task SendAgeStatusToBackend(AgeStatus status)
    {
        LogInfo($"Sending native age status to backend: {status.ToText()}");
        try
        {
            await Http.Post(AgeStatusUri, new SetAgeStatusRequest(status.ToText()));
        }
        catch (Exception e)
        {
            CoreLogger.LogError($"Failed to report age status to backend: {e.Message}", LogTag);
        }
    }

    private async Task<bool> VerifyOnPage(string? kidUrl, IKIdAgeVerificationPopup popup, CancellationToken end)
    {
        LogInfo($"Showing age info popup. is new user: {userInfo.IsFirstSessionAfterInstall}");
        await (userInfo.IsFirstSessionAfterInstall ? popup.ShowInfoPopupNewUsers() : popup.ShowInfoPopupExistingUsers());

        var attempts = defaults.GetClientDefault("max_age_verification_retries", 5);
        while (_retryCount < attempts)
        {
            if (end.IsCancellationRequested)
            {
                CoreLogger.LogWarning("Cancellation requested return false", LogTag);
                return false;
            }

            var status = await TryKIdCheck(kidUrl, end);
            LogInfo($"User status after K-ID check: {status}");
            if (status == AgeStatus.Minor)
                return await Block(popup);
            if (status == AgeStatus.AgeNotRestricted)
                return true;

            _retryCount++;
            CoreLogger.LogWarning($"Age gate attempt {_retryCount}/{attempts} returned unknown/unverified result.", LogTag);
        }

        LogInfo("Showing error popup.");
        await popup.ShowErrorPopup();
        return false;
    }

    private async Task<AgeStatus> TryKIdCheck(string? kidUrl, CancellationToken end)
    {
        var requestId = Guid.NewGuid().ToString();
        var url = await FetchKIdUrlAsync() ?? kidUrl;
        LogInfo($"K-ID check attempt {_retryCount + 1}: url={KIdAgeVerificationBrowser.WithoutQuery(url)}");
        analytics.ReportAgeRequestStarted(requestId, PageSource);
        if (string.IsNullOrEmpty(url))
        {
            CoreLogger.LogError("K-ID verification URL is empty.", LogTag);
            return AgeStatus.Unknown;
        }

        var message = await OpenAndWaitForDecision(url, end) ?? new() { AgeStatus = AgeStatus.Unknown };
        analytics.ReportAgeRequestEnded(requestId, PageSource, message.AgeStatus, null, message.KIdStatus, message.KIdMethod);
        return message.AgeStatus;
    }

    private async Task<string?> FetchKIdUrlAsync()
    {
        try
        {
            var url = (await Http.Get<AgeStatusResponse>(AgeStatusUri))?.Url;
            LogInfo($"Fetched K-ID URL: {KIdAgeVerificationBrowser.WithoutQuery(url)}");
            return url;
        }
        catch (Exception e)
        {
            CoreLogger.LogError($"Failed to fetch K-ID URL from backend: {e.Message}", LogTag);
            return null;
        }
    }

    /// <summary>The player may take any time on the page; the time-out begins with the return.</summary>
    private async Task<KIdVerificationStatusMessage?> OpenAndWaitForDecision(string url, CancellationToken end)
    {
        var decision = (_decisionSource = new()).Task;
        var back = new TaskCompletionSource();
        using var watch = new Subscriptions().On(add => browser.OnDismissed += add, remove => browser.OnDismissed -= remove, () =>
        {
            LogInfo("K-ID browser session dismissed.");
            back.TrySetResult();
        });
        try
        {
            browser.Open(url);
            LogInfo("K-ID Wait for browser close.");
            await Task.WhenAny(back.Task, decision).WaitAsync(end);
            LogInfo("K-ID browser closed.");
            if (end.IsCancellationRequested)
            {
                LogInfo("Cancellation requested return Unknown from K-Id check");
                return null;
            }

            LogInfo("wait on decision task");
            await decision.EndsWithin(defaults.GetClientDefault("age_verification_callback_timeout_sec", 5f), end);
            if (decision.IsCompletedSuccessfully)
                return await decision;

            LogInfo("K-ID decision wait timed out or was cancelled.");
            return null;
        }
        finally
        {
            _decisionSource = null;
        }
    }

    private void OnKIdVerificationStatusReceived(KIdVerificationStatusMessage message)
    {
        LogInfo($"K-ID WS status received: {message.AgeStatus}");
        browser.Close();
        _decisionSource?.TrySetResult(message);
    }
}

[RootInstaller]
public sealed class KIdAgeVerificationInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<KIdAgeVerificationService>().AsInterfaces();
        bind.Single<KIdAgeVerificationBrowser>();
        bind.Single<KIdAgeVerificationAnalyticsService>().AsInterfaces();
    }
}
