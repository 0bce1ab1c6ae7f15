using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads.Network;

namespace Oravine.Game.Economy.Ads;

/// <summary>Counts the interstitials that the player has seen.</summary>
public sealed class ImpressionCounter(Lazy<IAdSdk> sdk) : IService, IStatReporter
{
    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        _subscriptions.On(sdk.Value.Interstitial.Events.Displayed, (_, _) => PlayerData.InterstitialImpressionCount++);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    /// <summary>The count is in the player's data; no stat tells of it.</summary>
    public void AddStat(Dictionary<string, object?> dictionary)
    {
    }
}
