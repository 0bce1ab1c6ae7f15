/*
 * Shows and removes the notice that precedes an interstitial. The controller keeps the open pop-up
 * in one field, which opening fills and closing empties. The view is built from a template
 * registered under the name that the controller asks for.
 */
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Economy.Ads.Interstitials;

/// <summary>Tells the player that an advert is coming, so that it doesn't fall on them.</summary>
public interface IInterstitialAdsPopUpsController
{
    Task OpenTransitionPopUp();

    Task CloseTransitionPopUp();
}

/// <summary>Keeps one such pop-up open at most.</summary>
public sealed class InterstitialAdsPopUpsController(IPopupService popups) : IInterstitialAdsPopUpsController
{
    private IPopupView? _transitionPopup;

    public async Task OpenTransitionPopUp()
    {
        // Closes an earlier pop-up first; otherwise its reference would be overwritten and nothing
        // here could close it.
        await CloseTransitionPopUp();
        _transitionPopup = await popups.ShowAsync(new ResourceAsset(InterstitialAdsConst.TransitionPopUpName), "");
    }

    public async Task CloseTransitionPopUp()
    {
        // Closing with nothing open does nothing, so callers may close without knowing whether
        // they opened.
        if (_transitionPopup is not { } popup)
            return;
        // Emptied before the await, so a second call during the closing returns early and doesn't
        // close the same pop-up twice.
        _transitionPopup = null;
        await popup.CloseAsync();
    }
}

/// <summary>The pop-up itself, which takes no taps.</summary>
public sealed class InterstitialAdsPopUp : PopupViewBase
{
    [Template(InterstitialAdsConst.TransitionPopUpName)]
    private static SceneObject Build()
    {
        var circle = new Picture("icons/loading") { Size = new(280) };
        circle.Add(new LoadingCircle { PlaysOnEnable = true });
        return MessageLayout.Build(
            new InterstitialAdsPopUp(), InterstitialAdsConst.TransitionPopUpName, Text.Of("AD_BREAK"), null, circle, MessageLayout.Message(Text.Of("AD_BREAK_SOON")));
    }
}
