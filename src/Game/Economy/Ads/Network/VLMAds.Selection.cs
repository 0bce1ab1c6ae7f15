using System.Globalization;
using Oravine.Game.Base.Analytics.Front.Utilities;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Ads.BidFloor;
using Oravine.Game.Economy.Ads.Network.Units;

namespace Oravine.Game.Economy.Ads.Network;

// Choosing a type's next unit: one configured unit down a ladder of price floors, or all of them by priority. The default
// unit is the last resort of both.
public sealed partial class VLMAds
{
    private const string Tag = "ads";
    private const string DefaultUnitName = "default";
    private const string FloorParameter = "jC7Fp";
    private const string FloorIndexKey = "bid_floor_index";
    private const int IndexOfDefault = -1;
    private const int IndexOfBetterDefault = -2;
    private const float DefaultGraceSeconds = 5;

    private readonly HashSet<AdUnitType> _updatingTypes = [];
    private readonly HashSet<AdUnitType> _pendingReloads = [];

    /// <summary>Replaces the type's unit, unless one is being chosen already.</summary>
    public void RequestAdByType(AdUnitType adUnitType, string requestSource) => Select(adUnitType, requestSource).Forget(Tag);

    private Task Select(AdUnitType type, string requestSource) =>
        UpdateAdUnitByType(type == AdUnitType.Rewarded ? _rewardedAdUnits : _interstitialAdUnits, AdConstants.GetAdUnitId(type), type, requestSource);

    private async Task UpdateAdUnitByType(List<AdUnitConfig> adUnits, string defaultAdUnit, AdUnitType unitType, string requestSource)
    {
        // A unit whose advert is on the display asks for its replacement itself, when that is closed.
        if (_adUnits.GetValueOrDefault(unitType) is { IsShowPending: true } || !_updatingTypes.Add(unitType))
            return;

        var run = new Selection(unitType, defaultAdUnit, requestSource, shutdown.Token);
        try
        {
            DestroyUnit(unitType);
            if (string.IsNullOrEmpty(defaultAdUnit))
                return;
            if (IsOn(Constants.MultipleAdsConfigKey))
                await (IsOn(Constants.MlBidFloorLogicKey) ? ClimbDownFloors(run, adUnits) : TryByPriority(run, adUnits));
            run.Token.ThrowIfCancellationRequested();
            TakeIntoUse(unitType, await Settle(run));
        }
        catch (OperationCanceledException)
        {
            run.Winner?.Destroy();
            run.DefaultUnit?.Destroy();
        }
        finally
        {
            _updatingTypes.Remove(unitType);
            if (_pendingReloads.Remove(unitType) && !run.Token.IsCancellationRequested)
                RequestAdByType(unitType, AppLoaded);
        }
    }

    private async Task ClimbDownFloors(Selection run, List<AdUnitConfig> adUnits)
    {
        var timeout = configDefaults.GetClientDefault(Constants.BidFloorFetchTimeoutSecondsKey, Constants.BidFloorFetchTimeoutSecondsDefault);
        var reply = await bidFloors.FetchEcpmPrediction(run.Type, timeout);
        run.Token.ThrowIfCancellationRequested();
        if (reply is not { Multipliers: { Length: > 0 } multipliers })
        {
            SignalBus.Get<BidFloorPredictionFailedSignal>().Invoke(AdUnitTypeHelper.AdUnitTypeToString(run.Type)!);
            return;
        }

        if (adUnits is not [var optimizedAdUnit, ..])
        {
            logger.Error("Can't find an optimized ad unit to use.", Tag);
            return;
        }

        run.DefaultEnrichment = Enrichment(reply, floor: 0, IndexOfDefault);
        if (IsOn(Constants.ParallelDefaultAdLoadKey))
        {
            _adUnits[run.Type] = run.DefaultUnit = CreateDefault(run);
            run.DefaultUnit.OnReloadNeeded = () => _pendingReloads.Add(run.Type);
        }

        for (var i = 0; i < multipliers.Length && run.Winner == null; i++)
        {
            var floor = multipliers[i] * reply.Prediction;
            SetAdExtraParam(run.Type, optimizedAdUnit.Value!, FloorParameter, floor.ToString(CultureInfo.InvariantCulture));
            await TryToWin(run, optimizedAdUnit, Enrichment(reply, floor, i));
        }
    }

    private static Dictionary<string, object?> Enrichment(EcpmPredictionResponsePayload reply, object floor, int index) => new()
    {
        ["bid_floor"] = floor,
        [FloorIndexKey] = index,
        ["bid_floor_multipliers"] = Json.Write(reply.Multipliers),
        ["bid_prediction"] = reply.Prediction,
    };

    private async Task TryByPriority(Selection run, List<AdUnitConfig> adUnits)
    {
        foreach (var unit in adUnits.OrderBy(unit => unit.Priority).TakeWhile(_ => run.Winner == null))
            await TryToWin(run, unit, enrichment: null);
    }

    private async Task TryToWin(Selection run, AdUnitConfig unit, Dictionary<string, object?>? enrichment)
    {
        SetAdExtraParam(run.Type, unit.Value!, "disable_auto_retries", "true");
        var ad = await TryLoadAdUnit(run.Type, unit, enrichment, run.Source, run.Token);
        if (ad.IsLoadedWithRevenue())
            run.Winner = ad;
        else
            ad.Destroy();
    }

    /// <returns>The unit in whatever state its time has left it.</returns>
    private async Task<AdBase> TryLoadAdUnit(
        AdUnitType unitType, AdUnitConfig unit, Dictionary<string, object?>? enrichment, string requestSource, CancellationToken token)
    {
        CoreLogger.Log($"[DEBUG-TESTING-BIDFLOOR] Starting to Load {unitType} {unit.Name}");
        var ad = CreateAdByType(unitType, unit.Value!, unit.Name, enrichment, requestSource);
        try
        {
            await WaitForLoad(ad, unit.TimeOut, token);
            return ad;
        }
        catch (OperationCanceledException)
        {
            ad.Destroy();
            throw;
        }
    }

    private static Task WaitForLoad(AdBase ad, float seconds, CancellationToken token) => Wait.UntilAtMost(seconds, () => HasAnswered(ad), token);

    private static bool HasAnswered(AdBase ad) => ad.IsLoadedWithRevenue() || ad.IsLoadFailed();

    /// <returns>The one unit that is left of the run.</returns>
    private async Task<AdBase> Settle(Selection run)
    {
        if (run.DefaultUnit is not { } defaultUnit)
        {
            if (run.Winner == null)
                CoreLogger.Log("[DEBUG-TESTING-BIDFLOOR] WATERFALL FAILED, LOADING DEFAULT");
            return run.Winner ?? CreateDefault(run);
        }

        if (run.Winner is not { } winner)
            return defaultUnit;
        if (!HasAnswered(defaultUnit))
            await WaitForLoad(defaultUnit, configDefaults.GetClientDefault(Constants.ParallelDefaultGraceTimeoutKey, DefaultGraceSeconds), run.Token);

        // The default unit has been the live one all along, and the player may be watching its advert.
        if (defaultUnit.IsShowPending)
            await Wait.Until(() => !defaultUnit.IsShowPending, run.Token);
        if (!defaultUnit.IsLoadedWithRevenue() || defaultUnit.Revenue <= winner.Revenue)
        {
            defaultUnit.Destroy();
            return winner;
        }

        defaultUnit.SetEnrichmentParam(FloorIndexKey, IndexOfBetterDefault);
        winner.Destroy();
        return defaultUnit;
    }

    private void TakeIntoUse(AdUnitType type, AdBase unit)
    {
        _adUnits[type] = unit;
        unit.OnReloadNeeded = () => RequestAdByType(type, "ad_watched");
        if (IsOn(Constants.ExpiredAdReloadKey))
            unit.OnExpiredReloadNeeded = () => RequestAdByType(type, "ad_expired");
        SignalBus.Get<AdWinnerConfirmedSignal>().Invoke(new(AdUnitTypeHelper.AdUnitTypeToString(type)!, unit.GetEnrichmentParams()));
    }

    private void DestroyUnit(AdUnitType type)
    {
        _adUnits.GetValueOrDefault(type)?.Destroy();
        _adUnits[type] = null;
    }

    private AdBase CreateDefault(Selection run) => CreateAdByType(run.Type, run.DefaultAdUnit, DefaultUnitName, run.DefaultEnrichment, run.Source);

    private AdBase CreateAdByType(AdUnitType type, string adUnitKey, string? configName, Dictionary<string, object?>? enrichment, string requestSource) => type switch
    {
        AdUnitType.Interstitial => new MaxInterstitial(new(
            sdk.Interstitial, AdUnitTypeHelper.Interstitial, adUnitKey, configName, enrichment, requestSource, InterstitialAd?.LastLoadedAdInfo)),
        AdUnitType.Rewarded => new MaxRewarded(
            new(sdk.Rewarded, AdUnitTypeHelper.Rewarded, adUnitKey, configName, enrichment, requestSource, RewardedAd?.LastLoadedAdInfo), configDefaults),
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, "No unit of this type is chosen"),
    };

    private void SetAdExtraParam(AdUnitType unitType, string adUnitId, string key, string value) =>
        (unitType == AdUnitType.Interstitial ? sdk.Interstitial : sdk.Rewarded).SetExtraParameter(adUnitId, key, value);

    /// <summary>One run of the choice.</summary>
    private sealed record Selection(AdUnitType Type, string DefaultAdUnit, string Source, CancellationToken Token)
    {
        /// <summary>The configured unit that has filled.</summary>
        public AdBase? Winner { get; set; }

        /// <summary>The one that loads beside the ladder, if any does.</summary>
        public AdBase? DefaultUnit { get; set; }

        public Dictionary<string, object?>? DefaultEnrichment { get; set; }
    }
}
