/*
 * Lets the player switch the use of their data on or off. Activate reads the saved setting into
 * _acceptAll, flips change only that field and the display, and ApplyChoice saves it when the
 * pop-up closes or is destroyed. The saved flag has the opposite sense: it is true when the player
 * has opted out. Analytics hears of the opening, of a flip that has settled, and of the closing.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Home.Consent.Privacy;

/// <summary>One switch for the use of the player's data. The choice counts when the pop-up closes.</summary>
public sealed class PrivacyPreferencesPopUp : PopUp
{
    public const string Name = "PrivacyPreferencesPopUp";

    private const double ToggleStateChangedDebounceSeconds = 0.5;

    private readonly Switch _optButton = new() { Name = "Sharing" };
    private readonly Label _explanation = MessageLayout.Message(Text.Of("PRIVACY_OPT_IN_TEXT"));
    private IOneTrustService _oneTrust = null!;
    private IAppCycleAnalyticsService _analytics = null!;
    private bool _acceptAll;
    private bool _isOpen;
    /// <summary>
    /// Numbers the flips, so that a waiting report can tell whether it is still the latest.
    /// </summary>
    private int _flips;

    public override string GetName() => Name;

    [Inject]
    public void Inject(IOneTrustService oneTrust, IAppCycleAnalyticsService analytics) => (_oneTrust, _analytics) = (oneTrust, analytics);

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(new ScreenArguments());
        _isOpen = true;
        Show(!PlayerData.CCPAToggleDisabled);
        // The saved setting wins over the consent service. Without a consent profile GetStatus is
        // false, so a player who allows the use has the acceptance sent again here.
        if (_oneTrust.GetStatus() != _acceptAll)
            TellConsentService();
        _analytics.SendPrivacyPreferencesPopUpOpened(_acceptAll, _acceptAll);
    }

    public void OnOptButtonDown()
    {
        Show(!_acceptAll);
        ReportUnlessFlippedAgain(++_flips).Forget();
    }

    protected override void OnClosing()
    {
        // ApplyChoice clears _isOpen, so a second closing neither saves nor reports again.
        if (!_isOpen)
            return;

        ApplyChoice();
        _analytics.SendPrivacyPreferencesPopUpClosed(_acceptAll, _acceptAll);
    }

    protected override void OnDestroy()
    {
        // Reached with _isOpen still set when the pop-up is destroyed without closing; the choice
        // is kept, but no closing event is sent.
        if (_isOpen)
            ApplyChoice();
        base.OnDestroy();
    }

    [Template("Screens/" + Name)]
    private static SceneObject Build()
    {
        var popUp = new PrivacyPreferencesPopUp();
        popUp._optButton.Changed += _ => popUp.OnOptButtonDown();
        return MessageLayout.Build(
            popUp, Name, Text.Of("PRIVACY_TITLE"), popUp.OnCloseButtonDown,
            MessageLayout.Message(Text.Of("PRIVACY_QUESTION")), popUp._optButton, popUp._explanation,
            new Label(name: "Policy") { Size = new(760, 60), Style = Lettering.Plain(40), Color = Palette.Plum, Content = [new LinkPointer("PRIVACY_POLICY_LINK")] },
            new BigButton(Text.Of("PRIVACY_SAVE"), popUp.OnCloseButtonDown));
    }

    private void Show(bool acceptAll)
    {
        _optButton.IsOn = _acceptAll = acceptAll;
        _explanation.Text = Text.Of(acceptAll ? "PRIVACY_OPT_IN_TEXT" : "PRIVACY_OPT_OUT_TEXT");
    }

    private async Task ReportUnlessFlippedAgain(int flip)
    {
        await Wait.UnscaledSeconds(ToggleStateChangedDebounceSeconds);
        // Two flips within half a second carry 1 and 2. When the first wakes, _flips is 2 and it
        // stays silent; the second matches and reports the final state.
        if (flip == _flips)
            _analytics.SendPrivacyPreferencesPopUpStateChanged(_acceptAll);
    }

    private void ApplyChoice()
    {
        // Counting on drops the report of a flip that is still waiting.
        _flips++;
        _isOpen = false;
        // Equal means nothing has changed: with _acceptAll true and the saved flag false, both
        // sides are false, and neither the backend nor the consent service is told.
        if (PlayerData.CCPAToggleDisabled == !_acceptAll)
            return;

        // Saved before the signal, so that whoever replicates the state finds the new value.
        PlayerData.CCPAToggleDisabled = !_acceptAll;
        SignalBus.Get<ReplicateStateToBackendSignal>().Invoke();
        TellConsentService();
    }

    private void TellConsentService()
    {
        if (_acceptAll)
            _oneTrust.AcceptAll();
        else
            _oneTrust.RejectAll();
    }
}
