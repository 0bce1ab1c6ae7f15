using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Ads.Network.Units;

/// <summary>A unit whose advert the player watches for a reward.</summary>
public abstract class RewardedAd(FullScreenAdOrder order) : FullScreenAd(order)
{
    /// <summary>Raised once for a show: true in the moment in which the reward is earned, false when it has ended without.</summary>
    public event Action<bool>? OnComplete;

    /// <summary>Of the last load or display that failed.</summary>
    public AdError? RewardedAdsError { get; protected set; }

    public string CurrentPlacement { get; private set; } = "";

    public bool IsFetching { get; private set; }

    public override void Request()
    {
        IsFetching = true;
        base.Request();
    }

    public virtual void Show(string placement)
    {
        (CurrentPlacement, HasUnusedAd) = (placement, false);
        BeginShow();
    }

    protected void Complete(bool result)
    {
        var listeners = OnComplete;
        (HasUnusedAd, OnComplete) = (false, null);
        listeners?.Invoke(result);
    }

    protected override void OnAdLoadedCallback()
    {
        IsFetching = false;
        base.OnAdLoadedCallback();
    }

    protected override void OnAdFailedCallback(AdError error)
    {
        (RewardedAdsError, IsFetching) = (error, false);
        base.OnAdFailedCallback(error);
    }

    protected override void OnAdFailedToPlayCallback(AdError error)
    {
        RewardedAdsError = error;
        Complete(false);
        EndShow();
    }

    protected void OnAdHidden() => EndShow();

    protected override void UnregisterEvents()
    {
        OnComplete = null;
        base.UnregisterEvents();
    }
}
