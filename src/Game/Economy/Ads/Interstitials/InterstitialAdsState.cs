using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Ads.Interstitials;

/// <summary>What the rules for adverts between levels go by.</summary>
public interface IInterstitialAdsState
{
    DateTime LastInterstitialAdTime { get; set; }

    DateTime LastPurchaseTime { get; set; }

    DateTime LastRewardedAdTime { get; set; }

    /// <summary>How many were shown since the game was installed.</summary>
    int InterstitialAdsCounter { get; }

    /// <summary>How often there was an occasion since the last advert.</summary>
    int GetTriggerAttempts(InterstitialAdTrigger trigger);

    void SetTriggerAttempt(InterstitialAdTrigger trigger);

    void ResetTrigger(InterstitialAdTrigger trigger);

    void SetInterstitialAdsCounter();
}

/// <summary>Times are in UTC; those that never were lie at the beginning of time.</summary>
public sealed class InterstitialAdsStateModel : DataModel
{
    public Dictionary<InterstitialAdTrigger, int> TriggerAttempts = [];
    public DateTime LastInterstitialAdTime;
    public DateTime LastPurchaseTime;
    public DateTime LastRewardedAdTime;
    public int InterstitialAdsCounter;
}

public sealed class InterstitialAdsState : BaseData<InterstitialAdsStateModel, InterstitialAdsState>, IInterstitialAdsState
{
    public DateTime LastInterstitialAdTime { get => Model.LastInterstitialAdTime; set => Set(ref Model.LastInterstitialAdTime, value); }

    public DateTime LastPurchaseTime { get => Model.LastPurchaseTime; set => Set(ref Model.LastPurchaseTime, value); }

    public DateTime LastRewardedAdTime { get => Model.LastRewardedAdTime; set => Set(ref Model.LastRewardedAdTime, value); }

    public int InterstitialAdsCounter => Model.InterstitialAdsCounter;

    public int GetTriggerAttempts(InterstitialAdTrigger trigger) => Model.TriggerAttempts.GetValueOrDefault(trigger);

    public void SetTriggerAttempt(InterstitialAdTrigger trigger)
    {
        Model.TriggerAttempts[trigger] = GetTriggerAttempts(trigger) + 1;
        SaveData();
    }

    public void ResetTrigger(InterstitialAdTrigger trigger)
    {
        if (Model.TriggerAttempts.Remove(trigger))
            SaveData();
    }

    public void SetInterstitialAdsCounter() => Set(ref Model.InterstitialAdsCounter, InterstitialAdsCounter + 1);
}
