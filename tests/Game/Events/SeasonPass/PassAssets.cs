using Oravine.Game.Base.Kits;
using Oravine.Game.Events.SeasonPass.Assets;

namespace Oravine.Game.Tests.Events.SeasonPass;

/// <summary>The assets of a pass without a theme.</summary>
internal static class PassAssets
{
    public static QiroPassAssets Of(IAsset any) => new()
    {
        Badge = any, MainPopup = any, Scenery = any, StartPopup = any, EndPopup = any, OfferPopup = any, PerksPopup = any, VaultPopup = any, ClaimRewardsPopup = any, AysBanner = any,
        OldStoreBanner = any, Ftue = any, OfferPurchaseImage = any, UpgradeLivesPerkAsset = any, GoldenAvatarPerkAsset = any, DailyTicketPuzzlePerkAsset = any,
        DailyTicketPuzzleForAysPerkAsset = any,
    };
}
