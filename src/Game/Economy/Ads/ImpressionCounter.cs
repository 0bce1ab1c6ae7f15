using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads.Network;

namespace Oravine.Game.Economy.Ads;

/// <summary>Counts the interstitials that the player has seen.</summary>
public sealed class ImpressionCounter(Lazy<IAdSdk> sdk) : IListener, IStatReporter
{
    public void Listen(Subscriptions signals) => signals.On(sdk.Value.Interstitial.Events.Displayed, (_, _) => PlayerData.InterstitialImpressionCount++);

    /// <summary>The count is in the player's data; no stat tells of it.</summary>
    public void AddStat(Dictionary<string, object?> dictionary)
    {
    }
}
