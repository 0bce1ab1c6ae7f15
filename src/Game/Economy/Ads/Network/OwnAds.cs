using System.ComponentModel.DataAnnotations;
using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Economy.Ads.Network;

/// <summary>How long the game's own card stays: <c>content/settings/own-ads.json</c>.</summary>
public sealed record OwnAdsSettings
{
    [Range(1, 60)]
    public required float RewardedSeconds { get; init; }

    [Range(1, 60)]
    public required float InterstitialSeconds { get; init; }
}

/// <summary>
/// Stands in for an advertiser: a card of the game's own that advertises nothing, thanks the player and goes away by
/// itself. It has no banners.
/// </summary>
public sealed class OwnAds(Container container) : IAdNetwork, IDisposable
{
    private readonly OwnAdsSettings _settings = SettingsFile.Load<OwnAdsSettings>("own-ads");

    private OwnAdCard? _card;

    public string Name => "own";

    public bool HasBanners => false;

    public bool IsLoaded(AdUnitType type) => type != AdUnitType.Banner && UIContainer.Instance != null;

    public async Task<AdError?> Show(AdUnitType type, string placement, Action onRewardEarned)
    {
        if (UIContainer.Instance is not { } root)
            return AdError.NotReady;

        var isRewarded = type == AdUnitType.Rewarded;
        var card = _card = container.Spawn(isRewarded ? OwnAdCard.Rewarded : OwnAdCard.Interstitial, root.SystemParent).Get<OwnAdCard>()!;
        root.BlockInputPriority(this);
        try
        {
            await card.Show(isRewarded ? _settings.RewardedSeconds : _settings.InterstitialSeconds, onRewardEarned);
            return null;
        }
        finally
        {
            UIContainer.Instance?.DontBlockInputPriority(this);
            card.Owner.Destroy();
            _card = null;
        }
    }

    /// <summary>Nothing can be earned any more once the game ends or starts over.</summary>
    public void Dispose() => _card?.Owner.Destroy();

    public void ShowBanner() { }

    public void HideBanner() { }
}
