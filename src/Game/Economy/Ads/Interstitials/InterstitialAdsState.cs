using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Ads.Interstitials;

/// <summary>What the rules for adverts between levels go by. Each change is saved.</summary>
public interface IInterstitialAdsState
{
    /// <summary>How often there was an occasion since the last advert.</summary>
    IReadOnlyDictionary<InterstitialAdTrigger, int> TriggerAttempts { get; }

    DateTime LastInterstitialAdTime { get; }

    DateTime LastPurchaseTime { get; }

    DateTime LastRewardedAdTime { get; }

    bool WasActivationAnalyticReported { get; }

    /// <summary>How many were shown since the game was installed.</summary>
    int InterstitialAdsCounter { get; }

    /// <summary>Counts one more occasion.</summary>
    void SetTriggerAttempt(InterstitialAdTrigger trigger);

    void SetLastInterstitialAdTime(DateTime time);

    void SetLastPurchaseTime(DateTime time);

    void SetLastRewardedAdTime(DateTime time);

    /// <summary>Counts one more advert.</summary>
    void SetInterstitialAdsCounter();

    void SetAnalyticsData(bool wasReported);

    void ResetTrigger(InterstitialAdTrigger trigger);

    bool TryGetTriggerAttempts(InterstitialAdTrigger trigger, out int attempts);
}

/// <summary>Times are in UTC; those that never were lie at the beginning of time.</summary>
public sealed class InterstitialAdsStateModel : DataModel
{
    public Dictionary<InterstitialAdTrigger, int> TriggerAttempts = [];

    /// <summary>Part of the stored form; no rule reads it.</summary>
    public Dictionary<InterstitialAdTrigger, DateTime> LastTriggerTimes = [];
    public DateTime LastInterstitialAdTime;
    public DateTime LastPurchaseTime;
    public DateTime LastRewardedAdTime;
    public int InterstitialAdsCounter;
    public bool WasActivationAnalyticReported;
}

public sealed class InterstitialAdsState : BaseData<InterstitialAdsStateModel, InterstitialAdsState>, IInterstitialAdsState
{
    public IReadOnlyDictionary<InterstitialAdTrigger, int> TriggerAttempts => Model.TriggerAttempts;

    public DateTime LastInterstitialAdTime => Model.LastInterstitialAdTime;

    public DateTime LastPurchaseTime => Model.LastPurchaseTime;

    public DateTime LastRewardedAdTime => Model.LastRewardedAdTime;

    public bool WasActivationAnalyticReported => Model.WasActivationAnalyticReported;

    public int InterstitialAdsCounter => Model.InterstitialAdsCounter;

    public void SetTriggerAttempt(InterstitialAdTrigger trigger)
    {
        Model.TriggerAttempts[trigger] = TriggerAttempts.GetValueOrDefault(trigger) + 1;
        SaveData();
    }

    public void SetLastInterstitialAdTime(DateTime time) => Set(ref Model.LastInterstitialAdTime, time);

    public void SetLastPurchaseTime(DateTime time) => Set(ref Model.LastPurchaseTime, time);

    public void SetLastRewardedAdTime(DateTime time) => Set(ref Model.LastRewardedAdTime, time);

    public void SetInterstitialAdsCounter() => Set(ref Model.InterstitialAdsCounter, InterstitialAdsCounter + 1);

    public void SetAnalyticsData(bool wasReported) => Set(ref Model.WasActivationAnalyticReported, wasReported);

    public void ResetTrigger(InterstitialAdTrigger trigger)
    {
        if (!TriggerAttempts.ContainsKey(trigger))
            return;
        Model.TriggerAttempts[trigger] = 0;
        SaveData();
    }

    public bool TryGetTriggerAttempts(InterstitialAdTrigger trigger, out int attempts) => TriggerAttempts.TryGetValue(trigger, out attempts);
}
