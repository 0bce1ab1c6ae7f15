using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Ads.Network.StandIn;

namespace Oravine.Harness;

/// <summary>The adverts, which the game begins to load when its first screen stands.</summary>
public sealed partial class TestGame
{
    /// <summary>The mediation's stand-in, to set what fills, earns and fails.</summary>
    public StandInAdSdk AdSdk => Get<StandInAdSdk>();

    /// <summary>Runs until an advert of each type is ready.</summary>
    public TestGame WaitForAds()
    {
        WaitFor(() => Get<IAdsManager>() is { IsRewardedAdLoaded: true, IsInterstitialAdLoaded: true }, "adverts to be loaded");
        return this;
    }

    /// <summary>Starts the game, and calls this when its services stand and no outside one has started yet.</summary>
    public TestGame StartSteered(Action steer)
    {
        using var steering = new Subscriptions().On<ClientConfigArrivedSignal>(steer);
        return Start();
    }
}
