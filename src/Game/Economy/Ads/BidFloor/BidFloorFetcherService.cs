/*
 * Asks the backend for an eCPM prediction, using the history in BidFloorDataModel, the saved
 * attribution and facts about the device. FetchEcpmPrediction registers a completion source for
 * the advert type, sends the request and waits. The reply arrives separately on the topic that
 * Listen subscribes to, where OnPredictionReceived completes the source and so ends the wait. The
 * figures of an answered request are then kept in the model as TrainEnrichment, while a timeout
 * clears them.
 */
using Oravine.Game.Base.Analytics.Front.Utilities;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Ads.Attribution;
using Oravine.Game.Economy.Ads.Network;
using Oravine.Game.Home.Consent.Legal;

namespace Oravine.Game.Economy.Ads.BidFloor;

/// <summary>Asks the backend what the next advert should earn.</summary>
public interface IBidFloorFetcherService
{
    /// <summary>Null when no reply comes in that time.</summary>
    Task<EcpmPredictionResponsePayload?> FetchEcpmPrediction(AdUnitType adUnitType, float timeoutSeconds);
}

/// <summary>Sends the player's history over the socket. The reply comes as a push, so one request of a type waits at a time.</summary>
public sealed class BidFloorFetcherService(
    BidFloorDataModel model,
    IWebsocketRequestService socket,
    IWebSocketChannelService channel,
    ITimeProvider time,
    IAppsFlyerAttributionProvider attribution,
    IGameShutdownCancellationTokenProvider shutdown) : IBidFloorFetcherService, IListener
{
    public const string RequestTopic = "prediction";
    public const string RequestAction = "ecpm";
    /// <summary>
    /// Replies come under this topic, not under the one the request is sent to.
    /// </summary>
    public const string ResponseTopic = "ecpm-prediction";

    private const long Day = TimeSpan.MillisecondsPerDay;
    private const int MegabytesInGigabyte = 1024;

    /// <summary>
    /// Holds the source of the waiting request by advert type. Let one fetch of a type end before
    /// the next begins, since a new one takes its place here.
    /// </summary>
    private readonly Dictionary<AdUnitType, TaskCompletionSource<EcpmPredictionResponsePayload>> _pending = [];

    public void Listen(Subscriptions signals) => signals.OnTopic<EcpmPredictionResponsePayload?>(channel, ResponseTopic, OnPredictionReceived);

    public async Task<EcpmPredictionResponsePayload?> FetchEcpmPrediction(AdUnitType adUnitType, float timeoutSeconds)
    {
        // Registered before the sending, so that even an immediate reply finds its source.
        var reply = (_pending[adUnitType] = new()).Task;
        // Kept for the enrichment below, which must show the figures as they were sent; the model
        // may change during the wait.
        var request = BuildRequestPayload(adUnitType);
        socket.Send(RequestTopic, RequestAction, request);
        var isAnswered = await Wait.UntilAtMost(timeoutSeconds, () => reply.IsCompleted, shutdown.Token);

        // With the entry gone, a reply that comes after the timeout finds no source and is
        // dropped.
        _pending.Remove(adUnitType);
        // Null wipes the enrichment of an earlier request, so that old figures are not taken for
        // those of this one.
        model.UpdateTrainEnrichment(adUnitType, isAnswered ? CreateTrainEnrichment(request.Data) : null);
        // The task is already complete when answered, so this await does not wait.
        return isAnswered ? await reply : null;
    }

    // The reports' names differ from those of the request.
    private static Dictionary<string, object?> CreateTrainEnrichment(EcpmPredictionRequestPayloadData sent) => new()
    {
        ["install_type"] = sent.InstallType,
        ["media_source"] = sent.MediaSource,
        ["days_since_install"] = sent.DaysSinceInstalled,
        ["ad_number_life_time"] = sent.AdNumberLifeTime,
        ["ad_number_life_time_ad_type"] = sent.AdNumberLifeTimeAdType,
        ["daily_ad_number"] = sent.DailyAdNumber,
        ["daily_ad_number_ad_type"] = sent.DailyAdNumberAdType,
        ["session_ad_number"] = sent.SessionAdNumber,
        ["session_ad_number_ad_type"] = sent.SessionAdNumberAdType,
        ["ltv_gross_to_date"] = sent.LtvGrossUpToDate,
        ["sec_from_last_ad"] = sent.SecFromLastAd,
        ["ftd_amount"] = sent.FtdAmount,
        ["days_since_last_purchase"] = sent.DaysSinceLastPurchase,
        ["ecpm_history"] = sent.EcpmHistory,
        ["level"] = sent.Progress,
        ["is_lat"] = sent.IdfaApproved == 0,
        ["is_consumable"] = sent.Wifi == 1,
    };

    // A damaged file may hold any numbers.
    private static int NextOfAll(Dictionary<AdUnitType, int> counts) => (int)Math.Clamp(counts.Values.Sum(count => (long)count) + 1, 1, int.MaxValue);

    private EcpmPredictionRequestPayload BuildRequestPayload(AdUnitType type)
    {
        // One reading of the clock serves all the ages below, so they agree with each other. The
        // source is null when the configuration withholds attribution, and the install type and
        // media source are then null too.
        var (history, source, now) = (model.Data, attribution.GetAttributionData(), time.ServerTimeInMilliseconds);
        var installed = PlayerData.FirstSession.ToUnixTimeMilliseconds();
        // Initialize stores 0 for a type not yet watched, and a missing entry gives 0 as well;
        // both are sent as -1.
        var lastAd = history.LastAdWatchTime.GetValueOrDefault(type);
        // The counts include the advert being asked for: after 3 rewarded and 2 interstitial ones
        // in a session, a rewarded request sends 6 for all and 4 for its type. Ages are whole
        // units rounded towards zero, so 36 hours since a purchase are 1 day, and -1 stands for no
        // purchase or advert yet. The eCPM values are copied, oldest first, so later loads do not
        // alter the request.
        return new(AdUnitTypeHelper.AdUnitTypeToString(type), new()
        {
            InstallType = source?.AfStatus switch
            {
                "Organic" => "organic",
                "Non-organic" => "acquired",
                _ => null,
            },
            Brand = PlatformApplication.DeviceBrand,
            DeviceModel = PlatformApplication.DeviceModel,
            MediaSource = source?.MediaSource,
            Wifi = InternetConnectionUtils.IsConnectedViaWifi() ? 1 : 0,
            PayerInd = history.LtvGross > 0 ? 1 : 0,
            IdfaApproved = LegalPermissionsUtil.AdvertisingIdentifierIsDefault ? 0 : 1,
            Progress = PlayerData.Progress,
            DaysSinceInstalled = (int)((now - installed) / Day),
            AdNumberLifeTime = NextOfAll(history.AdCountLifeTime),
            AdNumberLifeTimeAdType = history.AdCountLifeTime.GetValueOrDefault(type) + 1,
            DailyAdNumber = NextOfAll(history.AdCountDaily),
            DailyAdNumberAdType = history.AdCountDaily.GetValueOrDefault(type) + 1,
            SessionAdNumber = NextOfAll(model.AdCountSession),
            SessionAdNumberAdType = model.AdCountSession.GetValueOrDefault(type) + 1,
            DeviceMemory = Platform.MemoryInMB / MegabytesInGigabyte,
            LtvGrossUpToDate = history.LtvGross,
            EcpmHistory = [.. history.EcpmHistory.GetValueOrDefault(type) ?? []],
            SecFromLastAd = lastAd < 1 ? -1 : (now - lastAd) / TimeSpan.MillisecondsPerSecond,
            DaysFromInstallToFtd = history.FtdTime < 1 ? -1 : (history.FtdTime - installed) / Day,
            FtdAmount = history.FtdAmount,
            DaysSinceLastPurchase = history.LastPurchaseTime < 1 ? -1 : (int)((now - history.LastPurchaseTime) / Day),
        });
    }

    private void OnPredictionReceived(EcpmPredictionResponsePayload? reply)
    {
        // A null reply, or one for a type that is not waiting, is ignored. TrySetResult lets a
        // second reply pass without an exception.
        if (reply != null)
            _pending.GetValueOrDefault(AdUnitTypeHelper.FromString(reply.AdType))?.TrySetResult(reply);
    }
}
