/*
 * Shows the message that the super booster is charged, and signals when it appears, is clicked and
 * is closed. SuperBoosterAnalyticsService turns these signals into events.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Play.Boosters.SuperBooster.Lobby;

/// <param name="ImpressionSource">Nothing yet.</param>
public sealed record SuperBoosterActivationPopupData(string ImpressionSource = "");

/// <summary>Tells the player in the lobby that the booster is charged.</summary>
public sealed class SuperBoosterFeatureActivatedPopup : PopupViewBase
{
    public override Task ShowAsync()
    {
        // Raised before the base class shows the pop-up, so the impression is told without waiting
        // for that to finish.
        SignalBus.Get<FeatureActivatedPopupImpressionSignal>().Invoke(SuperBoosterConsts.SuperChameleon);
        return base.ShowAsync();
    }

    /// <summary>
    /// Both the layout's close action and the "Great" button come here, so either way out reports a
    /// click and then a closing, in that order.
    /// </summary>
    public void OnCloseButtonClicked()
    {
        SignalBus.Get<FeatureActivatedPopupClickSignal>().Invoke(SuperBoosterConsts.SuperChameleon);
        SignalBus.Get<FeatureActivatedPopupClosedSignal>().Invoke(SuperBoosterConsts.SuperChameleon);
        Close();
    }

    [Template(SuperBoosterConsts.ViActivationPopupAddressableKey)]
    private static SceneObject Build()
    {
        var view = new SuperBoosterFeatureActivatedPopup();
        return MessageLayout.Build(
            view, "Super booster charged", Text.Of("SUPER_BOOSTER_TITLE"), view.OnCloseButtonClicked,
            MessageLayout.Prize("icons/super-booster"), MessageLayout.Message(Text.Of("SUPER_BOOSTER_CHARGED")),
            new BigButton(Text.Of("SUPER_BOOSTER_GREAT"), view.OnCloseButtonClicked) { Name = "Great" });
    }
}
