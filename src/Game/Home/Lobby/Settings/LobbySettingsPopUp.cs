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
        _privacyRequest?.Cancel();
    }

    protected override void TellStatus(bool isOpen) => SignalBus.Get<SettingsPopUpStatusSignal>().Invoke(isOpen);

    /// <summary>The whole pop-up, with what this one has above and below the switches.</summary>
    protected SceneObject Compose(Element[] above, Element[] below)
    {
        _pages.Content =
        [
            new Row(20) { Page("SUPPORT", () => Settings.OpenSupport(Arguments)), Page("PRIVACY_POLICY", () => Settings.OpenPrivacyPolicy(Arguments)) },
            new Row(20) { Page("TERMS", () => Settings.OpenTermsAndConditions(Arguments)), Page("DELETE_ACCOUNT", () => Settings.DeleteAccount(Arguments)) },
        ];
        _privacyPreferences = new(Text.Of("PRIVACY_PREFERENCES"), () => OpenPrivacyPreferences().Forget()) { Size = new(820, 128) };
        var build = $"{PlatformApplication.Version} ({PlatformApplication.BuildNumber})";
        var version = new Label(Text.Of("VERSION", "", build)) { Style = Lettering.Plain(34), Color = Palette.Lilac };
        return MessageLayout.Build(
            this, GetName(), Text.Of("SETTINGS"), OnCloseButtonDown,
            [.. above, BuildSwitches(), .. below, _pages, _privacyPreferences, new Column { _playerId, version }]);
    }

    private static SmallButton Page(string text, Action open) => new(Text.Of(text), open) { Size = new(400, 128) };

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
