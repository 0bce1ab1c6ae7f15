namespace Oravine.Game.Economy.Ads.Network.Units;

/// <summary>A unit whose advert stands beside the game. It lasts, for the mediation renews the advert by itself.</summary>
public abstract class BannerAd(string adUnit, string? configName) : AdBase(adUnit, configName)
{
    /// <summary>Called once, with its height in points, when an advert is there.</summary>
    public Action<float>? OnAdShown { get; set; }

    protected bool IsShowing { get; private set; }

    public virtual void Show() => IsShowing = true;

    /// <param name="fromOnLoad">An advert has arrived that nobody wants any more.</param>
    public virtual void Hide(bool fromOnLoad) => IsShowing = false;

    public override void Destroy()
    {
        IsShowing = false;
        UnregisterEvents();
    }

    protected override void UnregisterEvents()
    {
        OnAdShown = null;
        base.UnregisterEvents();
    }
}
