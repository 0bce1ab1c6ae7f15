/*
 * Keeps the view of the notice it has opened, so that a later call can close it. Opening first
 * waits until the earlier notice is closed, then stores the new one, whose content comes from the
 * popup class's template under the same asset name.
 */
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Economy.Ads.Interstitials;

/// <summary>Tells the player that an advert is coming, so that it doesn't fall on them.</summary>
public sealed class InterstitialAdsTransition(IPopupService popups)
{
    private IPopupView? _popup;

    public async Task OpenTransitionPopUp()
    {
        await CloseTransitionPopUp();
        _popup = await popups.ShowAsync(new ResourceAsset(InterstitialAdsPopUp.Asset), "");
    }

    public async Task CloseTransitionPopUp()
    {
        if (_popup is not { } popup)
            return;
        // Forgotten before the wait, so a second call made while the popup is closing returns at
        // once.
        _popup = null;
        await popup.CloseAsync();
    }
}

public sealed class InterstitialAdsPopUp : PopupViewBase
{
    public const string Asset = "InterstitialAdsTransitionPopup";

    [Template(Asset)]
    private static SceneObject Build()
    {
        var circle = MessageLayout.Icon("icons/loading");
        circle.Add(new LoadingCircle { PlaysOnEnable = true });
        return MessageLayout.Build(new InterstitialAdsPopUp(), Asset, Text.Of("AD_BREAK"), null, circle, MessageLayout.Message(Text.Of("AD_BREAK_SOON")));
    }
}
