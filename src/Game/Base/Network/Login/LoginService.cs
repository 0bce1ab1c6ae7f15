/*
 * Obtains a device token and then a user token from the backend, and spreads what a login brings
 * to the rest of the game. InitializeAsync has to load the stored device token before
 * IsDeviceRegistered means anything. The three kinds of login differ only in path and request
 * body: they meet in Login, which takes the answer from the backend or, offline, from the cache,
 * and passes it to ProcessLoginResponse. That method writes the user info and tokens and raises
 * the signals. DeinitializeAsync cancels one shared token, which ends background attempts and
 * voids answers still under way.
 */
using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Ads.Attribution;

namespace Oravine.Game.Base.Network.Login;

/// <summary>Registers the device, logs the player in, and keeps the last answer for starts without a connection.</summary>
public sealed class LoginService(
    HttpProxyFactory proxies,
    AuthenticationHeaderProvider authentication,
    IBackendConfiguration backend,
    IWritableUserInfo userInfo,
    ILocalData localData,
    IOfflineService offline,
    IOfflineStorageService offlineStorage,
    ILogger logger,
    IAppsFlyerAttributionProvider attribution,
    IReadOnlyPlayerProgress playerProgress) : ILoginService, IService
{
    private const string LogTag = "LoginService";

    /// <summary>
    /// A null such as an unsent QiroId is left out of the body instead of going out as null. The
    /// settings are a copy, so the shared Json.CamelCase stays unchanged.
    /// </summary>
    private readonly HttpProxy _proxy = proxies.Create(new()
    {
        JsonSettings = new JsonSerializerSettings(Json.CamelCase) { NullValueHandling = NullValueHandling.Ignore },
    });

    private readonly CancellationTokenSource _end = new();
    private LoginInBackgroundCommand? _backgroundLogin;
    /// <summary>
    /// Device data of the last registration that failed, kept so that the background login can
    /// register without its caller passing it again.
    /// </summary>
    private BackendAnalyticsEnrichmentDeviceData? _unregisteredDevice;

    public event Action<ProfileInformation>? ProfileDataReceived;

    public bool IsDeviceRegistered => !string.IsNullOrEmpty(authentication.DeviceToken);

    public bool IsLoggedIn { get; private set; }

    public ProfileInformation? ProfileInformation { get; private set; }

    private int Progress => playerProgress.Progress;

    public async Task InitializeAsync() => authentication.DeviceToken = await localData.Get(LoginConst.DeviceTokenKey, "");

    public Task DeinitializeAsync()
    {
        _end.Cancel();
        return Task.CompletedTask;
    }

    public void UpdateProfileVersion(long version) => ProfileInformation = ProfileInformation is { } profile ? profile with { Version = version } : null;

    public async Task<bool> RegisterDevice(BackendAnalyticsEnrichmentDeviceData enrichment)
    {
        // A stored token counts as registered, so later starts send no request here.
        if (IsDeviceRegistered)
            return true;

        var answer = await Send<DeviceRegistrationResponse>(HttpMethod.Post, $"api/v1/devices", Describe(enrichment));
        if (string.IsNullOrEmpty(answer?.DeviceToken))
        {
            _unregisteredDevice = enrichment;
            return false;
        }

        userInfo.CountryCode = answer.TwoLetterIsoCountryCode;
        authentication.IsDeviceTokenNew = true;
        await KeepDeviceToken(answer.DeviceToken);
        return true;
    }

    public async Task UpdateDevice(BackendAnalyticsEnrichmentDeviceData enrichment)
    {
        // The path carries the user id, so a login must have set it first.
        var answer = await Send<DeviceRegistrationResponse>(HttpMethod.Put, $"api/v1/users/{userInfo.UserId}/devices", Describe(enrichment));
        // An answer without a token leaves the present one in use.
        if (!string.IsNullOrEmpty(answer?.DeviceToken))
            await KeepDeviceToken(answer.DeviceToken);
    }

    public Task<LoginResult?> LoginWithDevice(bool useQiroId, string sessionId, int sessionNumber) => Login($"api/v1/users/login", new LoginRequest
    {
        QiroId = useQiroId ? userInfo.QiroId : null,
        Progress = Progress,
        SessionId = sessionId,
        SessionNumber = sessionNumber,
        InstallationPayload = attribution.GetAttributionData() is { } data ? new InstallationPayload(data) : null,
    });

    public Task<LoginResult?> LoginWithSocialToken(bool useQiroId, BackendSocialLoginDetailsData details) => Login(
        $"api/v1/users/login/{details.ProviderName}",
        new SocialLoginRequest
        {
            Token = details.ProviderId,
            QiroId = useQiroId ? userInfo.QiroId : null,
            Progress = Progress,
            SessionId = details.SessionId,
            SessionNumber = details.SessionNumber,
            Source = details.Source,
        });

    /// <summary>
    /// Sends the QiroId in each case, where the other logins let the caller decide.
    /// </summary>
    public Task<LoginResult?> LoginWithSocialId(BackendSocialLoginDetailsData details) => Login(
        $"api/v1/users/login/by-id/{details.ProviderName}",
        new SocialLoginRequest
        {
            SocialId = details.ProviderId,
            QiroId = userInfo.QiroId,
            Progress = Progress,
            SessionId = details.SessionId,
            SessionNumber = details.SessionNumber,
            Source = details.Source,
        });

    public void StartAttemptingLoginInBackground(Action<LoginResult>? onSuccess, string sessionId, int sessionNumber)
    {
        // One loop at a time: a second call while it runs is dropped along with its onSuccess.
        // Once the loop has completed, a new one may start.
        if (_backgroundLogin is { HasCompleted: false })
        {
            logger.Warning("A login retry process is already running.");
            return;
        }

        // The lambda builds a fresh request for each attempt, so progress made while waiting is
        // sent along.
        _backgroundLogin = new LoginInBackgroundCommand(() => RegisterAndLogin(sessionId, sessionNumber), logger);
        _backgroundLogin.Run(onSuccess, _end.Token);
    }

    // The start may not even have reached the backend to register the device, and no login succeeds without that.
    private async Task<LoginResult?> RegisterAndLogin(string sessionId, int sessionNumber)
    {
        // Read before registering, because success turns IsDeviceRegistered true. A device
        // registered just now thus still logs in with its QiroId; read afterwards, isNew would be
        // false and the id left out.
        var isNew = !IsDeviceRegistered;
        // Without kept device data registration is skipped and the login is tried as it is. A
        // failed registration gives null, which makes the loop wait and try again.
        if (isNew && _unregisteredDevice != null && !await RegisterDevice(_unregisteredDevice))
            return null;
        return await LoginWithDevice(useQiroId: isNew, sessionId, sessionNumber);
    }

    private DeviceRegistrationPayload Describe(BackendAnalyticsEnrichmentDeviceData enrichment) => new(enrichment, userInfo.ClientDeviceId);

    private Task KeepDeviceToken(string token)
    {
        // Set in memory before the write, so the token is already in use while storage is still
        // busy.
        authentication.DeviceToken = token;
        return localData.Set(LoginConst.DeviceTokenKey, token);
    }

    private async Task<LoginResult?> Login(FormattableString path, object request)
    {
        if (offline.IsOffline)
        {
            logger.Info("Offline mode - loading cached LoginResponse", LogTag);
            // The cached answer must pass the same completeness check and takes the same path as a
            // fresh one, so an offline login also sets IsLoggedIn and raises the signals.
            if (await offlineStorage.GetDataAsync<LoginResponse>(OfflineStorageType.LoginResponse) is { IsComplete: true } known)
                return ProcessLoginResponse(known);

            logger.Error("Offline mode but no cached LoginResponse available", LogTag);
            return null;
        }

        var answer = await Send<LoginResponse>(HttpMethod.Post, path, request);
        if (answer == null)
            return null;
        // Checked before caching, so a partial answer neither replaces the last good one nor
        // reaches ProcessLoginResponse.
        if (!answer.IsComplete)
        {
            logger.Error("The backend's login answer lacks what every login needs", LogTag);
            return null;
        }

        // A deleted account must not come back at the next start without a connection.
        if (answer.DeletionInProgress)
            offlineStorage.DeleteBucketAsync(OfflineStorageType.LoginResponse).Forget(LogTag);
        else
            offlineStorage.SaveDataAsync(OfflineStorageType.LoginResponse, answer).Forget(LogTag);
        // Cache writes aren't awaited: the login goes on without them, and a failed write doesn't
        // fail it.
        return ProcessLoginResponse(answer);
    }

    /// <summary>The answer; null when the backend could not be asked, said nothing, or the game has started over meanwhile.</summary>
    private async Task<T?> Send<T>(HttpMethod method, FormattableString path, object request) where T : class
    {
        try
        {
            var answer = await _proxy.SendRequest<T>(method, backend.Address(path), request);
            if (answer == null)
                logger.Error($"{typeof(T).Name}: the request returned a success result code, but no content was provided", LogTag);
            // Checked after the await, so an answer that arrives after DeinitializeAsync changes
            // no user info, token or cache.
            return _end.IsCancellationRequested ? null : answer;
        }
        catch (BackendCommunicationException)
        {
            // Only this exception becomes null; others go through to the caller and would end the
            // background loop.
            return null;
        }
    }

    private LoginResult ProcessLoginResponse(LoginResponse answer)
    {
        // The ids are set ahead of the deletion check, so they're known in that case too, while
        // tokens, country, profile and IsLoggedIn stay as they were.
        userInfo.UserId = answer.UserId;
        userInfo.UserIdHash = answer.UserIdHash;
        if (answer.DeletionInProgress)
            return new LoginResult { DeleteUserData = true };

        // Compared before the token is overwritten, as afterwards the two would be equal. Logging
        // in again with the same token raises no token signal.
        var isNewToken = answer.Token != authentication.UserToken;
        if (isNewToken)
            authentication.UserToken = answer.Token;
        userInfo.CountryCode = answer.TwoLetterIsoCountryCode;
        IsLoggedIn = true;

        // IsComplete has ruled out null here and for UserData, as the deletion case has already
        // returned.
        var profile = answer.ProfileData!;
        ProfileInformation = new(profile.ProfileId, profile.ProfileGroup, profile.ChangeTimestamp, profile.Reason, profile.ChangePurpose);

        var progress = answer.UserData!;
        // Raised only now, so that listeners find the token, IsLoggedIn and ProfileInformation
        // already set.
        if (isNewToken)
            SignalBus.Get<OnAuthenticationTokenChangedSignal>().Invoke();
        ProfileDataReceived?.Invoke(ProfileInformation);
        SignalBus.Get<OnProcessLoginResponseSignal>().Invoke(progress);
        SignalBus.Get<OnSocialDataUpdatedSignal>().Invoke(progress.SocialUserName, progress.SocialAvatarUrl);
        // Without update data the result gets an empty record, whose Type is None, so callers
        // needn't check for null.
        return new LoginResult
        {
            ClientVersionUpdateData = answer.ForceSoftUpdate ?? new LoginForceSoftUpdate(),
            UserId = answer.UserId,
            ProgressInfo = progress,
            KIdAgeStatus = answer.AgeVerification?.Status,
            KIdUrl = answer.AgeVerification?.Url,
        };
    }
}
