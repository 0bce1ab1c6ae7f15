/*
 * Sends the league's requests over HTTP and turns their outcomes into result objects. Most calls
 * run through Ask, which translates a BackendCommunicationException into an ErrorType and a
 * message. Tell builds on Ask for calls whose answer is not looked at. Where the backend can
 * refuse in the answer itself, IsResponseProcessable decides and Refused makes the result.
 * GetLeaderboardAsync stands apart: it handles its own failures and returns null. Callers should
 * test IsSuccessful, for ErrorType alone does not tell success from failure.
 */
using System.Globalization;
using System.Net;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Events.League.Backend;

/// <summary>The league's calls to the backend. A refusal or a lost connection is told by the result, never thrown.</summary>
public sealed class QiroMasterSocialService(
    ILogger logger, IUserInfo userInfo, IBackendConfiguration backend, IOfflineService offline, IInternetReachabilityService internet, HttpProxyFactory proxies)
{
    private readonly HttpProxy _http = proxies.Create(new() { JsonSettings = Json.Declared, Timeout = 5, RetryAttempts = 2, VerboseLogging = false });

    public async Task<GetStatusHttpResponse> GetStatusAsync() => await Ask<GetStatusHttpResponse>("GetStatusAsync", async () =>
    {
        // An answer that arrives counts as a success. The flags are set after reading, so they
        // replace whatever the body held under these names.
        var status = await _http.Get<GetStatusHttpResponse>(Address("status"));
        (status!.IsSuccessful, status.ErrorType) = (true, ErrorType.Empty);
        return status;
    });

    // Whatever these answer counts as a success.

    public Task<JoinQiroMastersHttpResponse> JoinQiroMastersAsync() =>
        Tell<JoinQiroMastersHttpResponse>("JoinQiroMastersAsync", () => _http.Post<object>(Address("join"), new JoinQiroMastersHttpRequest()), ErrorType.Unspecified);

    public Task<LeaveLastJourneyHttpResponse> LeaveLastJourneyAsync() =>
        Tell<LeaveLastJourneyHttpResponse>("LeaveLastJourneyHttpResponse", () => _http.Post<object>(Address("leave-last-journey"), new LeaveLastJourneyHttpRequest()));

    public Task<ClaimRewardsHttpResponse> ClaimRewardsAsync(ClaimRewardsHttpRequest request) =>
        Tell<ClaimRewardsHttpResponse>("ClaimRewardsAsync", () => _http.Post<object>(Address("claim-rewards"), request));

    public async Task<SyncProgressHttpResponse> SyncCollectibleAsync(SyncProgressHttpRequest request) => await Ask<SyncProgressHttpResponse>(
        "SyncCollectibleAsync", async () =>
        {
            var read = await _http.Post<SyncProgressHttpResponse>(Address("sync-progress/silent"), request);
            // No body at all is a success too. The caller gets a fresh result here, so the Type
            // and Message of a successful answer are not passed on.
            return read == null || IsResponseProcessable(read) ? new() { IsSuccessful = true, ErrorType = ErrorType.Empty } : Refused<SyncProgressHttpResponse>(read);
        });

    public async Task<ClearCorruptedQiroMasterDataHttpResponse> ClearCorruptedQiroMasterDataAsync() => await Ask<ClearCorruptedQiroMasterDataHttpResponse>(
        "ClearCorruptedQiroMasterDataAsync", async () =>
        {
            var read = await _http.Post<ClearCorruptedQiroMasterDataHttpResponse>(
                Address("clear-corrupted-data/silent"), new ClearCorruptedQiroMasterDataHttpRequest());
            if (!IsResponseProcessable(read!))
                return Refused<ClearCorruptedQiroMasterDataHttpResponse>(read!);
            // Unlike in SyncCollectibleAsync, the answer itself goes back to the caller, with its
            // Type and Message. Its ErrorType is left as it was read.
            read!.IsSuccessful = true;
            return read;
        });

    /// <summary>The leaderboards of the world and of the player's country; null without a connection or after a failure.</summary>
    public async Task<GetLeaderboardHttpResponse?> GetLeaderboardAsync()
    {
        if (offline.IsOffline)
        {
            logger.Info("GetLeaderboardAsync skipped - device is offline.");
            return null;
        }

        // Declared outside the try so that both handlers can log it. It is still null there if
        // building the address was what failed.
        Uri? address = null;
        try
        {
            address = backend.Address($"api/v1/leaderboard/{userInfo.CountryCode}");
            var boards = await _http.Get<GetLeaderboardHttpResponse>(address);
            logger.Info("GetLeaderboardAsync response is valid.");
            return boards;
        }
        catch (BackendCommunicationException e)
        {
            // Timeouts and failures without a connection are to be expected on a phone, so they
            // are not logged as errors. The caller gets null for them all the same.
            if (e.StatusCode != HttpStatusCode.RequestTimeout && internet.IsConnected)
                logger.Error($"Exception during GetLeaderboardAsync url: {address}. ex: {e}. StatusCode: {e.StatusCode}. Details: {e.Details}. InnerException: {e.InnerException}");
        }
        catch (Exception e)
        {
            logger.Error($"Exception during GetLeaderboardAsync url: {address} ex: {e}.");
        }

        return null;
    }

    /// <summary>There are no leagues of a few players at present, so the answer is always a failure.</summary>
    public Task<GetLeagueLeaderboardHttpResponse> GetLeagueLeaderboardAsync()
    {
        if (offline.IsOffline)
            logger.Info("GetLeagueLeaderboardAsync skipped - device is offline.");
        // A new result has IsSuccessful false, and that is the failure the caller sees. Being
        // offline changes only the log.
        return Task.FromResult(new GetLeagueLeaderboardHttpResponse());
    }

    // For developers.

    public Task<RemoveQiroMastersUserHttpResponse> RemoveQiroMasterUserCheat() =>
        Tell<RemoveQiroMastersUserHttpResponse>("RemoveQiroMasterUserCheat", () => _http.Delete(GetCheatsUri("")));

    public Task<FillLeaderboardHttpResponse> FillLeaderboardCheat(long userCount) => Tell<FillLeaderboardHttpResponse>(
        "FillLeaderboardCheat", () => _http.Post<object>(GetCheatsUri("/fill-leaderboard"), new FillLeaderboardHttpRequest(userCount)));

    /// <param name="config">The first and the last block and the period, with a blank between them.</param>
    public async Task<RecreateQiroMasterHttpResponse> RecreateQiroMasters(string config)
    {
        // Needs at least three parts and ignores any further ones. With fewer, nothing is sent,
        // and the result carries ErrorType.Empty although it failed, so only IsSuccessful tells.
        if (config.Split(' ') is not [var start, var end, var period, ..])
            return new() { ErrorType = ErrorType.Empty, ErrorInfo = "Arguments failed" };

        // The text has the period last, but the record takes it first: "100 200 7" becomes period
        // 7, start 100, end 200. A part that is not a whole number throws here, before the
        // request.
        var request = new RecreateQiroMasterHttpRequest(Number(period), Number(start), Number(end));
        logger.Info($"Applied parameters: {start}-{end}-{period}");
        return await Tell<RecreateQiroMasterHttpResponse>("RecreateQiroMasters", () => _http.Post(GetCheatsUri("/recreate"), request));

        static long Number(string text) => long.Parse(text, CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// The backend's Type is taken over as the number of an ErrorType, so a Type of 5 becomes the
    /// ErrorType with value 5. A missing Type counts as success and does not get this far.
    /// IsSuccessful stays false.
    /// </summary>
    private static T Refused<T>(QiroMastersBaseResponse read) where T : IQiroMasterResult, new() =>
        new() { ErrorType = (ErrorType)(read.Type ?? 0), ErrorInfo = read.Message };

    /// <summary>
    /// The operation comes without a leading slash, for it is added here. GetCheatsUri is the other
    /// way round: its operations bring their own slash, and an empty one addresses the user's
    /// league data as a whole.
    /// </summary>
    private Uri Address(string operation) => new($"{backend.Address($"api/v1/users/{userInfo.UserId}/qiromasters")}/{operation}");

    /// <summary>
    /// Escaping keeps the id within one segment of the path, even if it contains a slash.
    /// </summary>
    private Uri GetCheatsUri(string operation) =>
        new UriBuilder(backend.CheatsApiGatewayHostName!) { Path = $"cheats-api/users/{Uri.EscapeDataString(userInfo.UserId ?? "")}/qiromasters{operation}" }.Uri;

    private bool IsResponseProcessable(QiroMastersBaseResponse response)
    {
        if (response.Type is null or QiroMastersBaseResponse.SuccessResponseType)
            return true;
        logger.Info($"QiroMasters Unprocessable response, message: {response.Message}");
        return false;
    }

    /// <summary>
    /// Success means only that send did not throw. JoinQiroMastersAsync passes Unspecified as its
    /// success value, so its callers cannot compare ErrorType with Empty.
    /// </summary>
    private Task<T> Tell<T>(string name, Func<Task> send, ErrorType success = ErrorType.Empty) where T : IQiroMasterResult, new() => Ask(name, async () =>
    {
        await send();
        return new T { IsSuccessful = true, ErrorType = success };
    });

    private async Task<T> Ask<T>(string name, Func<Task<T>> ask) where T : IQiroMasterResult, new()
    {
        try
        {
            var result = await ask();
            // A refusal has already been logged by IsResponseProcessable, so only successes are
            // logged here.
            if (result.IsSuccessful)
                logger.Info($"{name} response is valid.");
            return result;
        }
        catch (BackendCommunicationException e)
        {
            // The kind of error and the message are both worked out from the details that came
            // with the exception.
            HttpMigrationUtilities.GetErrorTypeAndMessage(e.Details, out var errorType, out var message);
            logger.Info($"{name} response's not valid - {message}.");
            return new() { ErrorType = errorType, ErrorInfo = message };
        }
    }
}
