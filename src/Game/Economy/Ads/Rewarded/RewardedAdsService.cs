/*
 * Answers whether a placement may offer an advert, plays it and counts it. InitializeConfig has to
 * come first: until then there are no placements and the global limit is 0, so CanShow refuses.
 * ShowAd checks CanShow again, waits for an advert to load, plays it and counts it only if the
 * reward was earned. No timer clears the day's counts; CanShow and ShowAd do so when they find
 * that the day is over.
 */
using System.Globalization;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Economy.Ads.Rewarded;

/// <summary>Keeps the configured placements, and the day's counts that cap them.</summary>
public sealed class RewardedAdsService(
    IConfigDefaultsService toggles, IAdsManager ads, ITimeProvider time, IRewardedAdsData data, IRewardedAdsInLevelData inLevelData, IOfflineService offline,
    Container container) : IRewardedAdsService, IService
{
    private const long DayInMilliseconds = TimeSpan.MillisecondsPerDay;

    private RewardedAdsDataSettings _settings = new();
    private Dictionary<string, IRewardedAdsPlacement> _placements = [];
    private RewardedAdsConfigAnalyticsPayload _configAnalytics = new();

    public bool IsFeatureActive => toggles.GetToggle("rewarded_ads_V2", false);

    public int RewardedAdsCounterPerAttempt => inLevelData.WatchCounter;

    private bool ShowAdsForNoAdsOffer => toggles.GetToggle("show_rewarded_ads_for_no_ads_offer", false);

    public Task InitializeAsync() => Task.CompletedTask;

    public Task DeinitializeAsync()
    {
        Dispose(_placements);
        return Task.CompletedTask;
    }

    public bool CanShow(string placement)
    {
        // Buying the removal of adverts also ends the rewarded ones, unless the toggle lets them
        // through.
        if (!IsFeatureActive || (ads.NoAdsPurchased && !ShowAdsForNoAdsOffer))
            return false;

        TryResetCaps();
        // The global limit is held against the sum over all placements. With a limit of 5 and
        // counts of 3 and 2, nothing more is offered, even where a placement's own cap has room. A
        // placement without a count yet is asked with 0.
        return data.PlacementsStateData.Values.Sum() < _settings.GlobalCapLimitPerDay
            && _placements.TryGetValue(placement, out var found)
            && found.CanShow(data.PlacementsStateData.GetValueOrDefault(placement));
    }

    public IRewardedAdsPlacementData? GetConfig(string placement) => _placements.GetValueOrDefault(placement)?.GetPlacementData();

    public async Task<(bool IsSuccessful, RewardedAdsError Error)> ShowAd(string placement, CancellationToken token)
    {
        // Asked before CanShow, so that a player without a connection gets that reason and not
        // Unspecified.
        if (offline is { IsEnable: true, IsOffline: true })
            return (false, RewardedAdsError.NoConnection);
        // The caps, the toggles or the player's state may have changed since the offer was put on
        // screen.
        if (token.IsCancellationRequested || !CanShow(placement))
            return (false, RewardedAdsError.Unspecified);

        // Reported before the wait, so a trigger is counted even if no advert arrives.
        ReportAdTrigger(placement);
        if (!await WaitUntilAdLoaded(placement, token))
            return (false, RewardedAdsError.CantFindAd);

        var (isEarned, error) = await ads.ShowRewardedVideo(placement);
        if (isEarned)
        {
            // The day may have ended while the advert played. It counts for the new one alone.
            TryResetCaps();
            // The time has to be stored along with the count. With an old time left in place, the
            // next TryResetCaps would take the new count for one of a past day and clear it.
            data.LastAdViewTime = time.ServerTimeInMilliseconds;
            data.IncrementPlacementData(placement);
            inLevelData.IncreaseWatchCounter();
        }

        return (isEarned, GetRewardedAdError(error));
    }

    /// <summary>Nothing changes without a configuration, and none that can't be read is taken over in parts.</summary>
    public void InitializeConfig(RewardedAdsConfigData? config)
    {
        if (config == null)
            return;

        // The new placements are built in full before the old ones are touched, so an exception
        // here leaves the current settings and placements in force.
        var placements = CreatePlacements(config);
        Dispose(_placements);
        (_settings, _placements) = (config.RewardedAdsDataSettings ?? new(), placements);
        // TryAdd leaves existing counts alone, so a new configuration does not hand out the day's
        // adverts again. Counts of placements that are no longer configured stay too, and still
        // weigh on the global limit.
        foreach (var name in placements.Keys)
            data.PlacementsStateData.TryAdd(name, 0);
        // The reset time is added to the epoch only to be formatted as a time of day: 18,000,000
        // milliseconds become 05:00, written in the manner of the current culture.
        _configAnalytics = new(
            _settings.GlobalCapLimitPerDay, _settings.ConfigurationName,
            DateTime.UnixEpoch.AddMilliseconds(_settings.AdResetTimeUtc).ToString("t", CultureInfo.CurrentCulture),
            Json.Write(placements.ToDictionary(placement => placement.Key, placement => placement.Value.GetPlacementData().CapLimit)));
    }

    /// <summary>
    /// Reads the counts as they stand and does not check whether their day has ended.
    /// </summary>
    public RewardedAdsAnalyticsPayload GetAnalyticsPayload() =>
        new(Json.Write(data.PlacementsStateData), data.PlacementsStateData.Values.Sum(), _configAnalytics);

    /// <summary>
    /// Only some placements are disposable, namely those that listen for finished adverts. A
    /// replaced one that kept its subscription would go on marking placements as watched.
    /// </summary>
    private static void Dispose(Dictionary<string, IRewardedAdsPlacement> placements)
    {
        foreach (var placement in placements.Values.OfType<IDisposable>())
            placement.Dispose();
    }

    /// <summary>
    /// Translates the configuration's placement names into those the trigger's signal uses; a name
    /// without a translation is sent unchanged.
    /// </summary>
    private static void ReportAdTrigger(string placement) => SignalBus.Get<AdTriggeredSignal>().Invoke(new(RewardedAdsConsts.Type, placement switch
    {
        RewardedAdsConsts.LevelWon => "attempt_won",
        RewardedAdsConsts.OutOfSpace => "play_on_oos",
        RewardedAdsConsts.OutOfTime => "play_on_oot",
        RewardedAdsConsts.BombExploded => "play_on_bomb",
        RewardedAdsConsts.OutOfLives => "out_of_lives",
        _ => placement,
    }));

    // The numbers are those of the advertisers' networks.
    private static RewardedAdsError GetRewardedAdError(AdError? error) => error?.Code switch
    {
        null => RewardedAdsError.NoError,
        204 or -5001 or -24 => RewardedAdsError.CantFindAd,
        -1000 or -1001 or -1009 => RewardedAdsError.NoConnection,
        _ => RewardedAdsError.Unspecified,
    };

    private Dictionary<string, IRewardedAdsPlacement> CreatePlacements(RewardedAdsConfigData config)
    {
        var placements = new Dictionary<string, IRewardedAdsPlacement>();
        try
        {
            foreach (var (name, json) in config.PlacementsConfigData ?? new Dictionary<string, JObject>())
            {
                if (GetPlacement(name, json) is not { } placement)
                    continue;
                // The placements for lost attempts compare this name with the one in the finished
                // signal. Without it their adverts would not be marked as watched in the attempt.
                placement.SetPlacementName(name);
                placements.Add(name, placement);
            }

            return placements;
        }
        catch
        {
            // The placements made before the failure may already be subscribed, and this
            // dictionary is the only way left to reach them.
            Dispose(placements);
            throw;
        }
    }

    /// <summary>Null for a placement that this build does not know.</summary>
    private IRewardedAdsPlacement? GetPlacement(string name, JObject json) => name switch
    {
        RewardedAdsConsts.LevelWon => container.Create<LevelWonRewardedAdsPlacement>(json.ToObject<LevelWonRewardedAdsPlacementData>()!),
        RewardedAdsConsts.OutOfLives => container.Create<OutOfLivesRewardedAdsPlacement>(json.ToObject<OutOfLivesRewardedAdsPlacementData>()!),
        RewardedAdsConsts.OutOfSpace => container.Create<OutOfSpaceRewardedAdsPlacement>(json.ToObject<OutOfSpaceRewardedAdsPlacementData>()!),
        RewardedAdsConsts.OutOfTime => container.Create<OutOfTimeRewardedAdsPlacement>(json.ToObject<OutOfTimeRewardedAdsPlacementData>()!),
        RewardedAdsConsts.BombExploded => container.Create<BombRewardedAdsPlacement>(json.ToObject<BombRewardedAdsPlacementData>()!),
        _ => null,
    };

    /// <summary>The counts of a day end with it, whether the game ran at that moment or not.</summary>
    private void TryResetCaps()
    {
        var now = time.ServerTimeInMilliseconds;
        var reset = time.GetServerTimeStartOfDay(_settings.AdResetTimeUtc);
        // Before today's reset time, the running day is the one that began yesterday. With a reset
        // at 05:00 and the clock at 03:00, an advert watched at 06:00 yesterday still counts.
        if (now < reset)
            reset -= DayInMilliseconds;

        // An advert of tomorrow or later was watched while the clock was wrong, and must not close the offers until then.
        if (data.LastAdViewTime < reset || data.LastAdViewTime > now + DayInMilliseconds)
            data.ResetCapsData();
    }

    private async Task<bool> WaitUntilAdLoaded(string placement, CancellationToken token)
    {
        if (ads.IsRewardedAdLoaded)
            return true;

        SignalBus.Get<RewardedAdsLoadingSignal>().Invoke(placement);
        var isLoaded = await Wait.UntilAtMost(_settings.LoadingTimeInSeconds, () => ads.IsRewardedAdLoaded, token);
        // Sent when the wait returns, with or without an advert, so listeners can't take it for
        // success; only the return value tells.
        SignalBus.Get<RewardedAdsFinishedLoadingSignal>().Invoke();
        return isLoaded;
    }
}
