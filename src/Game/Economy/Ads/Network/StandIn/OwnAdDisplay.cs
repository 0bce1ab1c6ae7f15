using System.ComponentModel.DataAnnotations;
using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Economy.Ads.Network.StandIn;

/// <summary>How long the game's own card stays: <c>content/settings/own-ads.json</c>.</summary>
public sealed record OwnAdsSettings
{
    [Range(1, 60)]
    public required float RewardedSeconds { get; init; }

    [Range(1, 60)]
    public required float InterstitialSeconds { get; init; }
}

/// <summary>Puts the game's own card and strip on the display, one of each at a time.</summary>
public sealed class OwnAdDisplay(Container container) : IDisposable
{
    private readonly CancellationTokenSource _end = new();
    private OwnAdCard? _card;
    private SceneObject? _strip;

    /// <summary>Cancelled when the game ends or starts over.</summary>
    public CancellationToken EndToken => _end.Token;

    /// <summary>Why no card can be shown now.</summary>
    public AdError? Obstacle => UIContainer.Instance == null ? AdError.NotReady : _card != null ? AdError.AlreadyShowing : null;

    private OwnAdsSettings Settings => field ??= SettingsFile.Load<OwnAdsSettings>("own-ads");

    /// <summary>Ends when the card is out of sight.</summary>
    public async Task ShowCard(AdUnitType type, Action onWatched)
    {
        var (root, isRewarded) = (UIContainer.Instance!, type == AdUnitType.Rewarded);
        var card = _card = container.Spawn(isRewarded ? OwnAdCard.Rewarded : OwnAdCard.Interstitial, root.SystemParent).Get<OwnAdCard>()!;
        root.BlockInputPriority(this);
        try
        {
            await card.Show(isRewarded ? Settings.RewardedSeconds : Settings.InterstitialSeconds, onWatched);
        }
        finally
        {
            UIContainer.Instance?.DontBlockInputPriority(this);
            card.Owner.Destroy();
            _card = null;
        }
    }

    public void ShowStrip(Color background)
    {
        if (_strip.Exists() || UIContainer.Instance is not { } root)
            return;
        _strip = container.Spawn(OwnAdStrip.Template, root.GeneralParent);
        _strip.Get<OwnAdStrip>()!.Background = background;
    }

    public void HideStrip()
    {
        if (!_strip.Exists())
            return;
        _strip.Active = false;
        _strip.Destroy();
    }

    /// <summary>Nothing can be earned any more once the game ends or starts over.</summary>
    public void Dispose()
    {
        _end.Cancel();
        _card?.Owner.Destroy();
        HideStrip();
    }
}
