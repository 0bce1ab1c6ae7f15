using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Economy.Ads.Rewarded;

public sealed class RewardedAdsService(
    IConfigDefaultsService toggles, IAdsManager ads, ITimeProvider time, IRewardedAdsData data, IRewardedAdsInLevelData inLevelData, IOfflineService offline,
    IPlayerState player, ILevelAttemptNumberService attempts) : IRewardedAdsService
{
    private const long DayInMilliseconds = 24 * 60 * 60 * 1000;

    private RewardedAdsDataSettings _settings = new();
    private Dictionary<string, RewardedAdsPlacement> _placements = [];
    private RewardedAdsConfigAnalyticsPayload _configAnalytics = new();

    public bool IsFeatureActive => toggles.GetToggle("rewarded_ads_V2", false);

    public int RewardedAdsCounterPerAttempt => inLevelData.WatchCounter;

    public bool CanShow(string placement)
    {
        if (!IsFeatureActive || (ads.NoAdsPurchased && !toggles.GetToggle("show_rewarded_ads_for_no_ads_offer", false)))
            return false;
        TryResetCaps();
        return data.PlacementsStateData.Values.Sum() < _settings.GlobalCapLimitPerDay
            && _placements.TryGetValue(placement, out var found)
            && found.CanShow(data.PlacementsStateData.GetValueOrDefault(placement));
    }

    public RewardedAdsPlacementData? GetConfig(string placement) => _placements.GetValueOrDefault(placement)?.Data;

    public async Task<(bool IsSuccessful, RewardedAdsError Error)> ShowAd(string placement, CancellationToken token)
    {
        if (offline is { IsEnable: true, IsOffline: true })
            return (false, RewardedAdsError.NoConnection);
        if (token.IsCancellationRequested || !CanShow(placement))
            return (false, RewardedAdsError.Unspecified);

        SignalBus.Get<AdTriggeredSignal>().Invoke(new("rewarded_ad", ReasonOf(placement)));
        if (!await WaitUntilAdLoaded(placement, token))
            return (false, RewardedAdsError.CantFindAd);

        var (isEarned, error) = await ads.ShowRewardedVideo(placement);
        if (isEarned)
        {
            // The day may have ended while the advert played. It counts for the new one alone.
            TryResetCaps();
            data.LastAdViewTime = time.ServerTimeInMilliseconds;
            data.IncrementPlacementData(placement);
            inLevelData.IncreaseWatchCounter();
            inLevelData.MarkPlacementAsWatched(placement);
        }

        return (isEarned, GetRewardedAdError(error));
    }

    /// <summary>Nothing changes without a configuration, and none that can't be read is taken over in parts.</summary>
    public void InitializeConfig(RewardedAdsConfigData? config)
    {
        if (config == null)
            return;

        var placements = new Dictionary<string, RewardedAdsPlacement>();
        foreach (var (name, json) in config.PlacementsConfigData ?? new Dictionary<string, JObject>())
        {
            if (GetPlacement(name, json) is { } placement)
                placements.Add(name, placement);
        }

        (_settings, _placements) = (config.RewardedAdsDataSettings ?? new(), placements);
        _configAnalytics = new(
            _settings.GlobalCapLimitPerDay, _settings.ConfigurationName,
            DateTime.UnixEpoch.AddMilliseconds(_settings.AdResetTimeUtc).ToString("t", CultureInfo.CurrentCulture),
            Json.Write(placements.ToDictionary(placement => placement.Key, placement => placement.Value.Data.CapLimit)));
    }

    public RewardedAdsAnalyticsPayload GetAnalyticsPayload() =>
        new(Json.Write(data.PlacementsStateData), data.PlacementsStateData.Values.Sum(), _configAnalytics);

    private static string ReasonOf(string placement) => placement switch
    {
        RewardedAdsConsts.LevelWon => "attempt_won",
        RewardedAdsConsts.OutOfSpace => "play_on_oos",
        RewardedAdsConsts.OutOfTime => "play_on_oot",
        RewardedAdsConsts.BombExploded => "play_on_bomb",
        RewardedAdsConsts.OutOfLives => "out_of_lives",
        _ => placement,
    };

    // The numbers are those of the advertisers' networks.
    private static RewardedAdsError GetRewardedAdError(AdError? error) => error?.Code switch
    {
        null => RewardedAdsError.NoError,
        204 or -5001 or -24 => RewardedAdsError.CantFindAd,
        -1000 or -1001 or -1009 => RewardedAdsError.NoConnection,
        _ => RewardedAdsError.Unspecified,
    };

    /// <summary>Null for a placement that this build does not know.</summary>
    private RewardedAdsPlacement? GetPlacement(string name, JObject json) => name switch
    {
        RewardedAdsConsts.LevelWon => new LevelWonRewardedAdsPlacement(Read<LevelWonRewardedAdsPlacementData>(json), player),
        RewardedAdsConsts.OutOfLives => new OutOfLivesRewardedAdsPlacement(Read<OutOfLivesRewardedAdsPlacementData>(json), player),
        RewardedAdsConsts.OutOfSpace => new ReviveRewardedAdsPlacement(name, Read<OutOfSpaceRewardedAdsPlacementData>(json), player, inLevelData, attempts),
        RewardedAdsConsts.OutOfTime => new ReviveRewardedAdsPlacement(name, Read<OutOfTimeRewardedAdsPlacementData>(json), player, inLevelData, attempts),
        RewardedAdsConsts.BombExploded => new BombRewardedAdsPlacement(Read<BombRewardedAdsPlacementData>(json), player, inLevelData, attempts),
        _ => null,
    };

    private static T Read<T>(JObject json) => json.ToObject<T>()!;

    /// <summary>The counts of a day end with it, whether the game ran at that moment or not.</summary>
    private void TryResetCaps()
    {
        var now = time.ServerTimeInMilliseconds;
        var reset = time.GetServerTimeStartOfDay(_settings.AdResetTimeUtc);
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
        var end = Wait.Seconds(_settings.LoadingTimeInSeconds, token);
        await Wait.Until(() => ads.IsRewardedAdLoaded || end.IsCompleted, token);
        SignalBus.Get<RewardedAdsFinishedLoadingSignal>().Invoke();
        return ads.IsRewardedAdLoaded;
    }
}
