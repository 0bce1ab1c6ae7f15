using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Ads.Network.Units;

/// <summary>A unit whose advert comes between two levels.</summary>
public abstract class InterstitialAd(FullScreenAdOrder order) : FullScreenAd(order)
{
    /// <summary>Its advert was seen and closed.</summary>
    public event Action? OnComplete;

    /// <summary>Its load or its display has failed.</summary>
    public event Action<AdError>? OnFailed;

    public virtual void Show(string trigger) => BeginShow();

    protected void Complete()
    {
        var listeners = OnComplete;
        (HasUnusedAd, OnComplete) = (false, null);
        listeners?.Invoke();
        EndShow();
    }

    protected override void OnAdFailedCallback(AdError error)
    {
        base.OnAdFailedCallback(error);
        OnFailed?.Invoke(error);
    }

    protected override void OnAdFailedToPlayCallback(AdError error)
    {
        TellFailure();
        OnFailed?.Invoke(error);
        EndShow();
    }

    protected override void UnregisterEvents()
    {
        (OnComplete, OnFailed) = (null, null);
        base.UnregisterEvents();
    }
}
