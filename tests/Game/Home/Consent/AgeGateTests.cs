using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Consent;
using Oravine.Game.Home.Consent.Age;
using Oravine.Game.Home.Lobby.Settings;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Tests.Home.Consent;

public sealed class AgeGateTests : IDisposable
{
    private readonly TestGame _game = new() { Level = 2, Defaults = { ["clientCCPASettings"] = "true" } };

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("USA", 5, 16, false)]
    [InlineData("USA", 0, 18, true)]
    [InlineData("USA", 4, null, true)]
    [InlineData("FR", 3, 12, true)]
    public void Who_is_let_in_is_opted_out_unless_adult(string country, int status, int? age, bool isAdult)
    {
        _game.Finish(BeginWithAgeGate(country, new(status, age)));
        _game.RunUntil(() => UIContainer.Instance?.ScreenManager.Peek() != null);

        Assert.Equal(isAdult, _game.Get<IGameSettingsService>().IsPrivacyPreferencesEnabled);
        Assert.Equal(isAdult, _game.Get<ICcpaConsentProvider>().CcpaOptedIn());
    }

    [Fact]
    public void The_backends_state_does_not_undo_a_minors_opt_out()
    {
        var start = BeginWithAgeGate("US", new(5, 16));
        _game.RunUntil(() => PlayerData.CCPAToggleDisabled);
        PlayerData.CCPAToggleDisabled = false;
        _game.Finish(start);

        Assert.True(PlayerData.CCPAToggleDisabled);
    }

    [Theory]
    [InlineData(5, 15, "MINOR")]
    [InlineData(3, 30, "AGE_RESTRICTED_NOT_APPROVED")]
    public void A_blocked_player_can_only_quit(int status, int age, string category)
    {
        var start = BeginWithAgeGate("USA", new(status, age));
        _game.RunUntil(() => Stage.Find<AgeNotVerifiedPopup>() != null);
        Assert.Equal(category, Preferences.Current.GetText("AgeVerification_LastAgeCategory"));

        _game.ExpectError("ShowPopup returned");
        _game.PressWhenReady("AGE_QUIT");
        AssertRefused(start);
    }

    [Fact]
    public void A_blocked_player_is_told_so_even_when_the_pop_up_cannot_be_loaded()
    {
        Templates.Register(AgeVerificationService.LegalPopup, () => new SceneObject());
        try
        {
            var start = BeginWithAgeGate("US", new(3, 30));
            _game.ExpectError("ShowPopup returned");
            _game.PressWhenReady("AGE_QUIT");
            AssertRefused(start);
        }
        finally
        {
            Templates.Register(AgeVerificationService.LegalPopup, AgeNotVerifiedPopup.Build);
        }
    }

    [Fact]
    public void A_platform_that_never_answers_lets_the_player_in()
    {
        var start = BeginWithAgeGate("US", new());
        _game.Get<StandInAgePlatform>().Signals = new TaskCompletionSource<AndroidAgeSignalsResultWrapper?>().Task;
        _game.ExpectError("timed out after 2000ms");
        _game.Finish(start);

        Assert.True(_game.Get<IAgeVerificationService>().IsAdult);
        _game.RunUntilFirstScreen();
    }

    [Fact]
    public void The_page_is_opened_again_until_the_backend_decides_and_is_then_never_needed()
    {
        var start = BeginWithProvenAge();
        _game.Backend.Server.Office.SetAgeVerificationPage("http://127.0.0.1/verify?token=secret");
        _game.PressWhenReady("AGE_CHECK_BUTTON");
        _game.RunUntil(() => _game.OpenedLinks.Count == 1);
        _game.Run(8);
        Assert.Single(_game.OpenedLinks);

        Platform.Focus(true);
        _game.RunUntil(() => _game.OpenedLinks.Count == 2);
        _game.Backend.Server.Office.DecideAge(_game.Backend.Server.Office.Players.Single(), "AGE_NOT_RESTRICTED");
        _game.Finish(start);
        _game.RunUntilFirstScreen();

        _game.Restart();
        Assert.NotNull(_game.TopScreen);
    }

    [Fact]
    public void A_minor_that_the_platform_names_is_blocked_and_stays_so_abroad()
    {
        _game.Toggles["age_gate_brazil_and_enabled"] = true;
        var start = BeginWithProvenAge();
        _game.Get<StandInAgePlatform>().Signals = Task.FromResult<AndroidAgeSignalsResultWrapper?>(new(UserStatus: 1));
        _game.PressWhenReady("AGE_QUIT");
        AssertRefused(start);

        _game.Kill();
        _game.Defaults["age_gate_country_list"] = "XX";
        _game.Backend.Server.ReloadContent();
        start = _game.BeginStart();
        _game.PressWhenReady("AGE_QUIT");
        AssertRefused(start);
    }

    [Fact]
    public void Without_a_page_the_attempts_end_in_the_error()
    {
        _game.ExpectError("K-ID verification URL is empty.");
        _game.Defaults["max_age_verification_retries"] = "1";
        var start = BeginWithProvenAge();
        _game.PressWhenReady("AGE_CHECK_BUTTON");
        _game.PressWhenReady("AGE_QUIT");
        AssertRefused(start);
    }

    private void AssertRefused(Task start)
    {
        _game.Finish(start);
        _game.Step();
        Assert.True(Platform.IsQuitting);
        Assert.Null(UIContainer.Instance);
    }

    private Task BeginWithAgeGate(string country, AndroidAgeSignalsResultWrapper signals)
    {
        _game.Backend.Edit("client-config", config =>
        {
            config["age_verification_configuration"]!["check_age_verification_v2"] = true;
            config["age_verification_configuration"]!["age_verification_request_timeout"] = 2000;
        });
        var start = Begin();
        var platform = _game.Get<StandInAgePlatform>();
        platform.Country = Task.FromResult<string?>(country);
        platform.Signals = Task.FromResult<AndroidAgeSignalsResultWrapper?>(signals);
        return start;
    }

    // The backend takes the country from the machine, so the list names them all.
    private Task BeginWithProvenAge()
    {
        var letters = Enumerable.Range('a', 26).Select(code => (char)code).ToList();
        _game.Toggles["age_gate_brazil_enabled"] = true;
        _game.Defaults["age_gate_country_list"] = string.Join(" , ", letters.SelectMany(first => letters.Select(second => $"{first}{second}")));
        return Begin();
    }

    private Task Begin()
    {
        var start = _game.BeginStart();
        _game.RunUntil(() => _game.IsRunning);
        return start;
    }
}
