using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Store.Shelves;

namespace Oravine.Game.Events.SeasonPass;

/// <summary>Offers the pass to a player who is about to give a level up.</summary>
public interface IQiroPassBannerView
{
    void Initialize(string eventId, IReadOnlyDictionary<string, Sprite>? perkImages, string failReason, ILogger logger);
}

/// <summary>Offers the pass as a card of the store.</summary>
public interface IQiroPassV2BundleView
{
    void Activate(InAppBundleParam? bundleParam, InAppBundleAnalyticData analyticData);
}
