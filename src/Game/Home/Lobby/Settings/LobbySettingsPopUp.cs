/*
 * Adds the lobby's own parts to the switches of SettingsPopUpBase. A derived class calls Compose
 * while building, and this has to come before Activate, which uses the privacy button created
 * there. Activate then shows or hides the parts as the service allows. Closing the pop-up cancels
 * a privacy request that is still running.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Home.Lobby.Settings;

/// <summary>What the lobby's settings have beside the switches: help, the legal pages, the privacy choices and the player's id.</summary>
/// <param name="analyticSource">Where reports say that the id was copied.</param>
public abstract class LobbySettingsPopUp(string analyticSource) : SettingsPopUpBase
{
    private readonly PlayerIdDisplayer _playerId = new();
    private readonly Column _pages = new(20, "Pages");
    private SmallButton _privacyPreferences = null!;
    /// <summary>
    /// Set only while OpenPrivacyPreferences runs, and null otherwise.
    /// </summary>
    private CancellationTokenSource? _privacyRequest;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        _pages.Active = Settings.HasWebPages;
        _privacyPreferences.Active = Settings.IsPrivacyPreferencesEnabled;
        _playerId.Activate(PlayerIdDisplayer.SettingsPanel, analyticSource);
    }

    protected override void OnClosing()
    {
        base.OnClosing();
        // Keeps the privacy choices from appearing after the player has left the settings.
        _privacyRequest?.Cancel();
    }

    protected override void TellStatus(bool isOpen) => SignalBus.Get<SettingsPopUpStatusSignal>().Invoke(isOpen);

    /// <summary>The whole pop-up, with what this one has above and below the switches.</summary>
    protected SceneObject Compose(Element[] above, Element[] below)
    {
        // The callbacks read Arguments when tapped, not when built, so they pass on those of the
        // latest Activate.
        _pages.Content =
        [
            new SmallButton(Text.Of("SUPPORT"), () => Settings.OpenSupport(Arguments), icon: "icons/support") { Size = new(820, 128) },
            new Row(30)
            {
                Link("PRIVACY_POLICY", 160, () => Settings.OpenPrivacyPolicy(Arguments)), Link("TERMS", 140, () => Settings.OpenTermsAndConditions(Arguments)),
                Link("DELETE_ACCOUNT", 310, () => Settings.DeleteAccount(Arguments)),
            },
        ];
        _privacyPreferences = new(Text.Of("PRIVACY_PREFERENCES"), () => OpenPrivacyPreferences().Forget()) { Size = new(820, 128) };
        // Version 1.2 with build number 34 would read "1.2 (34)".
        var build = $"{PlatformApplication.Version} ({PlatformApplication.BuildNumber})";
        var version = new Label(Text.Of("VERSION", "", build)) { Style = Lettering.Plain(34), Color = Palette.Lilac };
        // BuildSwitches adds its rows to a list at each call, so Compose is meant to run once for
        // each pop-up.
        return MessageLayout.Build(
            this, GetName(), Text.Of("SETTINGS"), OnCloseButtonDown,
            [.. above, BuildSwitches(), .. below, _pages, _privacyPreferences, new Column { _playerId, version }]);
    }

    private static Button Link(string text, float width, Action open) => new(text, open)
    {
        Size = new(width, 80), Content = [new Label(Text.Of(text)) { Inset = default, Style = Lettering.OneLine(44), Color = Palette.Violet }],
    };

    /// <summary>
    /// Locking the button allows one request at a time, so the field always points to the running
    /// one. The finally block clears the field before the using declaration disposes the source, so
    /// OnClosing can't cancel a disposed one. It also unlocks the button when the request fails or
    /// is cancelled.
    /// </summary>
    private async Task OpenPrivacyPreferences()
    {
        using var request = _privacyRequest = new();
        _privacyPreferences.Interactable = false;
        try
        {
            await Settings.OpenPrivacyPreferences(request.Token);
        }
        finally
        {
            _privacyPreferences.Interactable = true;
            _privacyRequest = null;
        }
    }
}
