using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Ads.Network.Units;

/// <summary>One load of one ad unit's id. It is thrown away when its advert is used, and another takes its place.</summary>
/// <param name="configName">What reports call it.</param>
public abstract class AdBase(string adUnit, string? configName)
{
    private DateTime _adShowStartTime;

    public event Action? OnAdLoaded;

    public event Action? OnAdFailed;

    /// <summary>Called when its advert is used up.</summary>
    public Action? OnReloadNeeded { get; set; }

    /// <summary>Called when the mediation has put another advert in the place of one that waited too long.</summary>
    public Action? OnExpiredReloadNeeded { get; set; }

    public string AdUnit => adUnit;

    public string? ConfigName => configName;

    /// <summary>Of the loaded advert, in US dollars.</summary>
    public double Revenue { get; protected set; }

    /// <summary>From the call to show its advert until that is closed or has failed. Destroyed now, it would leave the caller waiting.</summary>
    public bool IsShowPending { get; private set; }

    /// <summary>What it hears of the mediation.</summary>
    protected Subscriptions Subscriptions { get; } = new();

    protected bool HasUnusedAd { get; set; }

    protected bool LoadFailed { get; private set; }

    public virtual void Request()
    {
    }

    public virtual void Destroy()
    {
        (OnReloadNeeded, OnExpiredReloadNeeded) = (null, null);
        UnregisterEvents();
    }

    public virtual bool IsLoaded() => HasUnusedAd;

    public virtual void SetEnrichmentParam(string key, object? value)
    {
    }

    /// <summary>What all its reports tell of how it was chosen.</summary>
    public virtual Dictionary<string, object?> GetEnrichmentParams() => [];

    /// <summary>As the unit itself has heard it; <see cref="IsLoaded"/> asks the mediation.</summary>
    public bool IsLoadedWithRevenue() => HasUnusedAd;

    public bool IsLoadFailed() => LoadFailed;

    protected virtual void RegisterEvents()
    {
    }

    protected virtual void UnregisterEvents()
    {
        (OnAdLoaded, OnAdFailed) = (null, null);
        Subscriptions.Clear();
    }

    /// <summary>Hears an event of the mediation when it is about this unit's id.</summary>
    protected void Hear<T>(Signal<string, T> adEvent, Action<T> handler) => Subscriptions.On(adEvent, (id, value) =>
    {
        if (id == adUnit)
            handler(value);
    });

    protected void Hear<T1, T2>(Signal<string, T1, T2> adEvent, Action<T1, T2> handler) => Subscriptions.On(adEvent, (id, first, second) =>
    {
        if (id == adUnit)
            handler(first, second);
    });

    protected virtual void OnAdLoadedCallback()
    {
        (HasUnusedAd, LoadFailed) = (true, false);
        OnAdLoaded?.Invoke();
    }

    protected virtual void OnAdFailedCallback(AdError error)
    {
        LoadFailed = true;
        TellFailure();
    }

    protected void TellFailure() => OnAdFailed?.Invoke();

    protected void BeginShow() => (IsShowPending, _adShowStartTime) = (true, Stage.Clock.UtcNow);

    /// <summary>Comes last, since the unit may be destroyed inside this call.</summary>
    protected void EndShow()
    {
        IsShowPending = false;
        OnReloadNeeded?.Invoke();
    }

    protected float CalculateAdDuration() => (float)(Stage.Clock.UtcNow - _adShowStartTime).TotalSeconds;

    protected void HandleExpiredAdReloaded(string adType, AdInfo expiredAdInfo, AdInfo newAdInfo)
    {
        SignalBus.Get<AdExpiredReloadedSignal>().Invoke(new(adType, ConfigName, expiredAdInfo, newAdInfo, GetEnrichmentParams()));
        OnExpiredReloadNeeded?.Invoke();
    }
}
