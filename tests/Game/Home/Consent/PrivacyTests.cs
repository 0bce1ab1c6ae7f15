using Oravine.Game.Base.Common;
using Oravine.Game.Home.Consent;
using Oravine.Game.Home.Consent.Privacy;
using Oravine.Game.Home.Lobby.Settings;

namespace Oravine.Game.Tests.Home.Consent;

public sealed class PrivacyTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 2, Defaults = { ["clientCCPASettings"] = "true" } }.Start();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_choice_counts_when_the_pop_up_closes()
    {
        var (ccpa, consent) = (_game.Get<ICcpaConsentProvider>(), _game.Get<IOneTrustService>());
        AskForChoices();
        _game.WaitForScreen(PrivacyPreferencesPopUp.Name);
        _game.PressWhenReady("Sharing");
        _game.Run(0.1);
        Assert.Equal((true, true), (ccpa.CcpaOptedIn(), consent.GetStatus()));

        _game.Press("PRIVACY_SAVE");
        _game.Run(0.1);
        Assert.Equal((false, false), (ccpa.CcpaOptedIn(), consent.GetStatus()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_failed_start_is_shown_unless_the_player_has_left(bool hasLeft)
    {
        var starting = new TaskCompletionSource<bool>();
        _game.Get<StandInConsentSdk>().Starting = starting.Task;
        AskForChoices();
        if (hasLeft)
            _game.Screens.CloseAllScreensNow();
        starting.SetResult(false);
        _game.Run(0.5);

        Assert.Equal(!hasLeft, _game.Screens.IsScreenActive("GeneralErrorPopUp"));
    }

    [Fact]
    public void Another_devices_choices_are_dropped()
    {
        var path = _game.Get<IConsentSdk>().ProfilePath;
        File.WriteAllText(path, """{"identifier":"other","granted":true}""");
        _game.Finish(_game.Get<IOneTrustService>().LoadOneTrust(CancellationToken.None));

        Assert.False(File.Exists(path));
    }

    private void AskForChoices()
    {
        _game.Screens.OpenScreen(SettingsPopUpLifeSystem.Name);
        _game.PressWhenReady("PRIVACY_PREFERENCES");
    }
}
