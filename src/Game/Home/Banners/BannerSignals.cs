using Oravine.Game.Base.Common;

namespace Oravine.Game.Home.Banners;

/// <summary>A banner at its place among all those of a carousel.</summary>
public abstract record BannerPayload(BannerData BannerData, BannerContext Context, int BannerIndex, IReadOnlyList<BannerData> AllBanners);

public sealed record BannerImpressionPayload(BannerData BannerData, BannerContext Context, int BannerIndex, IReadOnlyList<BannerData> AllBanners)
    : BannerPayload(BannerData, Context, BannerIndex, AllBanners);

public sealed record BannerClickPayload(BannerData BannerData, BannerContext Context, int BannerIndex, IReadOnlyList<BannerData> AllBanners)
    : BannerPayload(BannerData, Context, BannerIndex, AllBanners);

/// <summary>The carousel has come to rest on a banner.</summary>
public sealed class BannerImpressionSignal : Signal<BannerImpressionPayload>;

public sealed class BannerClickSignal : Signal<BannerClickPayload>;
