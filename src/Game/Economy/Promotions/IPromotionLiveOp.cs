using Oravine.Game.Base.Kits;

namespace Oravine.Game.Economy.Promotions;

/// <summary>A running promotion, as those see it who advertise it.</summary>
public interface IPromotionLiveOp
{
    /// <summary>It has a banner, and something is left to get.</summary>
    bool ShowBanner { get; }

    int Priority { get; }

    string? Type { get; }

    string? SubType { get; }

    IAsset? GetBannerAsset();

    PromotionViewData? GetViewData();
}
