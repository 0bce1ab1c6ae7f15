using Oravine.Game.Base.Analytics.Sinks.Outside;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Home.Consent;
using Oravine.Game.Home.Consent.Legal;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Home.Startup;

/// <summary>The question for the player's agreement, and the pages behind its links.</summary>
public sealed class LegalTests : IDisposable
{
    private const string Accept = "LEGAL_ACCEPT";

    private readonly TestGame _game = new() { AsksForTerms = true };

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_new_player_accepts_once_before_any_login_and_goes_straight_into_the_first_level()
    {
        var start = BeginUntilAsked();
        _game.Run(3);
        Assert.DoesNotContain(_game.Network.Requests, request => request.Address.AbsolutePath.Contains("/login") || request.Address.AbsolutePath.Contains("/devices"));

        _game.Press(Accept);
        _game.Finish(start);
        _game.RunUntilFirstScreen();
        Assert.Equal(GameState.NORMALSEQUENCE, _game.Get<GameStateManager>().GameState);

        _game.Restart();
        _game.SendReports();
        Assert.Single(_game.Events("terms_and_condition_privacy_policy_popup_clicked"));
    }

    [Fact]
    public void Raised_versions_ask_for_the_privacy_policy_and_then_the_terms_once()
    {
        _game.Prepare = () => TermsAndConditionsData.SaveData(new TermsAndConditionsDataModel { thereWasToSAccepted = true });
        _game.Backend.Edit("client-config", config => (config["pp_version"], config["toc_version"]) = (3, 4));

        var start = BeginUntilAsked();
        Assert.True(_game.IsVisible("LEGAL_PRIVACY_CHANGED"));
        _game.Press(Accept);
        _game.RunUntil(() => _game.IsVisible("LEGAL_TERMS_CHANGED"));
        _game.PressWhenReady(Accept);
        _game.Finish(start);

        var accepted = TermsAndConditionsData.Instance.model;
        Assert.Equal((3, 4), (accepted.lastAcceptedPrivacyPolicyVersion, accepted.lastAcceptedTermsAndConditionsVersion));
        Assert.Equal(2, _game.Get<StandInAttribution>().Reports.Count(report => report.Name == "consent_to_eula"));
        _game.Restart();
    }

    [Theory]
    [InlineData(TermsAndConditionPopUp.TermsLink, "/legal/terms.html", "terms_and_conditions_url_opened")]
    [InlineData(TermsAndConditionPopUp.PrivacyLink, "/legal/privacy.html", "privacy_policy_url_opened")]
    public void A_link_opens_a_page_of_the_backend_and_the_return_is_reported_once(string link, string path, string report)
    {
        var start = BeginUntilAsked();
        _game.PressAt(PointOn(link));
        Platform.Focus(true);
        Platform.Focus(true);
        _game.Press(Accept);
        _game.Finish(start);

        var opened = Assert.Single(_game.OpenedLinks);
        Assert.Equal($"{path}?lang=en", opened.PathAndQuery);
        Assert.Contains("<h1>", _game.Finish(_game.Network.Send(new("GET", opened))).Text);
        _game.SendReports();
        Assert.Equal("popup", (string?)Assert.Single(_game.Events(report))["source"]);
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void A_country_that_asks_point_by_point_cannot_confirm_before_all_are_switched_on(bool ignoresCountry, bool confirmsAtOnce)
    {
        _game.Internet.Answer("/client/config", $$"""{ "country": "kr", "terms_br_enabled": {{(ignoresCountry ? "true" : "false")}} }""");
        BeginUntilAsked();
        var accept = (Button)_game.Find(Accept)!;
        Assert.Equal(confirmsAtOnce, accept.IsInteractable);
        if (confirmsAtOnce)
            return;

        _game.Press("LEGAL_AGREE_TERMS");
        Assert.False(accept.IsInteractable);
        _game.Press("LEGAL_AGREE_PRIVACY");
        Assert.True(accept.IsInteractable);
    }

    [Theory]
    [InlineData("6f1c0000-0000-0000-0000-000000000001", "false")]
    [InlineData(null, "true")]
    public void A_phones_advertising_id_reaches_the_login_and_the_events(string? id, string isLimited)
    {
        _game.AsksForTerms = false;
        AndroidUtil.Bridge = new Phone(id);
        _game.Start().SendReports();

        var expected = id ?? Guid.Empty.ToString();
        var loaded = Assert.Single(_game.Events("loading_finished"));
        Assert.Equal((expected, isLimited), ((string?)loaded["advertising_id"], ((string?)loaded["is_lat"])!.ToLowerInvariant()));
        foreach (var call in (string[])["/devices", "/assign-config-version"])
            Assert.Contains(expected, System.Text.Encoding.UTF8.GetString(_game.Network.Requests.First(request => request.Address.AbsolutePath.EndsWith(call)).Body!));
    }

    private Task BeginUntilAsked()
    {
        var start = _game.BeginStart();
        _game.RunUntil(() => _game.IsVisible(Accept));
        _game.Run(1);
        return start;
    }

    private Vector2 PointOn(string link)
    {
        var label = (Label)_game.Find("Message")!;
        var area = label.WorldRect;
        var onLink = from y in Enumerable.Range(0, (int)area.Height / 10)
                     from x in Enumerable.Range(0, (int)area.Width / 10)
                     let point = new Vector2(area.X + x * 10, area.Y + y * 10)
                     where label.LinkAt(point) == link
                     select point;
        var screen = Picking.CameraOf(label).WorldToScreen(new(onLink.ElementAt(3), 0));
        return new(screen.X, screen.Y);
    }

    private sealed class Phone(string? advertisingId) : IAndroidBridge
    {
        public object CurrentActivity => this;

        public object? CallStatic(string className, string methodName, params object?[] arguments) => this;

        public object? Call(object target, string methodName, params object?[] arguments) => advertisingId ?? throw new InvalidOperationException("The player has forbidden it");
    }
}
