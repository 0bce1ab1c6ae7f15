using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Home.Banners;

/// <summary>Chooses the offers of the carousel.</summary>
public interface IBannerService
{
    /// <summary>In the order in which they are shown; none while offline or after a failure.</summary>
    IReadOnlyList<BannerData>? GetBanners(BannerContext context);
}

/// <summary>A feature that has offers for the carousel.</summary>
public interface IBannerSource
{
    string Key { get; }

    /// <summary>The lower, the earlier its banners come.</summary>
    int Priority { get; }

    IReadOnlyList<BannerData> GetBanners(BannerContext context);
}

public sealed class BannerService(IReadOnlyList<IBannerSource> sources, IConfigDefaultsService configDefaults, IOfflineService offline, ILogger logger)
    : IBannerService
{
    private const string CarouselAmountKey = "banner_carousel_amount";

    private int CarouselAmount => configDefaults.GetClientDefault(CarouselAmountKey, int.MaxValue);

    public IReadOnlyList<BannerData>? GetBanners(BannerContext context)
    {
        if (offline is { IsEnable: true, IsOffline: true })
            return null;
        try
        {
            return [.. sources.OrderBy(source => source.Priority).SelectMany(source => source.GetBanners(context)).Take(CarouselAmount)];
        }
        catch (Exception e)
        {
            logger.Exception(e, BannerConst.LogTag);
            return null;
        }
    }
}
