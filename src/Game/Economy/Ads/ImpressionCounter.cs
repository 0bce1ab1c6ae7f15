using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads.Network;

namespace Oravine.Game.Economy.Ads;

/// <summary>Counts the interstitials that the player has seen.</summary>
public sealed class ImpressionCounter(Lazy<VLMAds> ads) : IService, IStatReporter
{
    public Task InitializeAsync()
    {
        ads.Value.InterstitialDisplayed += OnInterstitialDisplayed;
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        ads.Value.InterstitialDisplayed -= OnInterstitialDisplayed;
        return Task.CompletedTask;
    }

    /// <summary>The count is in the player's data; no stat tells of it.</summary>
    public void AddStat(Dictionary<string, object?> dictionary)
    {
    }

    private static void OnInterstitialDisplayed() => PlayerData.InterstitialImpressionCount++;
}
