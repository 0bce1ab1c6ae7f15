using Oravine.Game.Base.Kits;

namespace Oravine.Game.Events.SeasonPass.Assets;

/// <summary>Everything that a pass's theme brings along, and its pictures once they are loaded.</summary>
public sealed class QiroPassAssets
{
    public required IAsset Badge { get; init; }
    public required IAsset MainPopup { get; init; }

    /// <summary>The largest picture of the main pop-up.</summary>
    public required IAsset Scenery { get; init; }

    public required IAsset StartPopup { get; init; }
    public required IAsset EndPopup { get; init; }
    public required IAsset OfferPopup { get; init; }
    public required IAsset PerksPopup { get; init; }
    public required IAsset VaultPopup { get; init; }
    public required IAsset ClaimRewardsPopup { get; init; }

    /// <summary>Offers the pass to a player who is about to give a level up.</summary>
    public required IAsset AysBanner { get; init; }

    public required IAsset OldStoreBanner { get; init; }
    public required IAsset Ftue { get; init; }
    public required IAsset OfferPurchaseImage { get; init; }
    public required IAsset UpgradeLivesPerkAsset { get; init; }
    public required IAsset GoldenAvatarPerkAsset { get; init; }
    public required IAsset DailyTicketPuzzlePerkAsset { get; init; }
    public required IAsset DailyTicketPuzzleForAysPerkAsset { get; init; }

    // No theme brings these two yet.
    public IAsset? OfferBanner { get; set; }
    public IAsset? NewStoreBanner { get; set; }

    public Sprite? UpgradeLivesPerk { get; set; }
    public Sprite? GoldenAvatarPerk { get; set; }
    public Sprite? DailyPuzzleTicketPerk { get; set; }
    public Sprite? DailyTicketPuzzleForAysPerk { get; set; }
    public Sprite? OfferPurchase { get; set; }
}
