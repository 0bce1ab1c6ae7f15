using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Fetching;
using Oravine.Game.LiveOps.GenericPopup;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.LiveOps;

public sealed class AnnouncementTests : IDisposable
{
    private const string Orchard = "news-orchard-20270302";
    private const string Icon = "Announcement icon";

    private readonly TestGame _game = new() { Level = 13, HasAnnouncements = true, Date = new(2027, 3, 2, 12, 0, 0) };

    private bool IsShown => _game.IsVisible("Announcement");

    private ILiveOpsService LiveOps => _game.Get<ILiveOpsService>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void An_announcement_greets_once_waits_behind_its_icon_and_goes_at_its_end()
    {
        _game.Start().RunUntil(() => IsShown);
        _game.Run(1);
        Assert.Equal(("Ripe every day", false), (_game.Text("Headline"), _game.IsVisible("Link")));
        Assert.False(_game.IsVisible("Time left"));
        _game.Press("Got it");

        _game.Run(1);
        _game.Restart();
        _game.Run(3);
        Assert.False(IsShown);
        _game.PressWhenReady(Icon);
        _game.RunUntil(() => IsShown);

        _game.Skip(TimeSpan.FromHours(36));
        _game.Run(2);
        Assert.Equal((false, false, false), (IsShown, _game.IsVisible(Icon), LiveOps.IsEventActive(Orchard)));
        _game.SendReports();
        Assert.Equal(["AppLoad", "Badge_clicked"], _game.Events("generic_popup_opened").Select(opened => (string)opened["impression_source"]!));
        Assert.Single(_game.Events("generic_popup_closed"));
    }

    [Fact]
    public void The_backend_pushes_the_pond_after_two_wins_and_its_link_leads_to_a_served_page()
    {
        _game.Date = new(2027, 3, 23, 12, 0, 0);
        _game.Start().WinLevel();
        _game.GoHome();
        _game.Finish(_game.Get<ILiveOpsDataFetcherService>().UpdateLiveOpsAsync());
        _game.Run(3);
        Assert.Equal((false, true), (IsShown, _game.IsVisible(Icon)));

        _game.WinLevel();
        Assert.False(IsShown);
        _game.Finish(_game.Get<EnvironmentManager>().ReturnToLobby());
        _game.PressWhenReady("Link");
        Assert.Contains("They have 5 tips", _game.Text("Message"));
        using var browser = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        using var page = browser.Send(new(HttpMethod.Get, Assert.Single(_game.OpenedLinks)));
        Assert.Equal("text/html", page.Content.Headers.ContentType?.MediaType);
    }

    [Fact]
    public void A_trigger_shows_it_by_first_run_frequency_and_cap()
    {
        Edit(entry =>
        {
            entry["needsActivation"] = true;
            entry["data"]!["displayTriggers"] = JsonNode.Parse("""[{ "trigger": "OOVT", "firstRun": 2, "frequency": 2, "capping": 2 }]""");
        });
        _game.Start().Run(2);
        Assert.Single(_game.Network.Requests, request => $"{request.Address}".EndsWith("liveops/activate"));

        Assert.Equal([2, 4], Enumerable.Range(1, 7).Where(_ => FireAndClose()).ToList());
        var preferences = Preferences.Current;
        Assert.Equal(
            (4, 2, """{"HasTriggered":true}"""),
            (preferences.GetInt($"{Orchard}_OOVT_showAttempt"), preferences.GetInt($"{Orchard}_OOVT_shown"), preferences.GetText(Orchard)));
        _game.SendReports();
        var metrics = _game.Metrics(GenericPopupMetricsService.MetricName);
        Assert.Equal([2, 2, 4], new[] { "triggered", "popup_impression", "popup_closed" }.Select(action => metrics.Count(line => line.Contains(action))));

        bool FireAndClose()
        {
            SignalBus.Get<OutOfVanityTokensTriggerSignal>().Invoke();
            _game.Run(1);
            var wasShown = IsShown;
            if (wasShown)
                _game.Press("Close");
            _game.Run(0.5);
            return wasShown;
        }
    }

    [Theory]
    [InlineData("theme", """{ "clientAssets": [{ "name": "icon", "url": "x" }] }""", $"{Orchard}. Ending generic popup.\nicon")]
    [InlineData("theme", """{ "clientAssets": [{ "name": "popup", "url": "themes/none.bundle" }] }""", $"EventId: {Orchard}")]
    [InlineData("theme", "null", $"EventId: {Orchard}")]
    [InlineData("priority", """ "high" """, $"EventId: {Orchard}")]
    public void A_broken_one_is_logged_by_its_id_and_never_activated_while_others_run(string member, string json, string error)
    {
        _game.Level = 14;
        _game.ExpectError(error);
        _game.AllowErrors("themes/none.bundle");
        _game.Backend.Edit("calendar", calendar => calendar["events"]!["news-picnic"]!["runs"]![0]!["day"] = 2);
        Edit(entry => (entry["needsActivation"], entry["data"]![member]) = (true, JsonNode.Parse(json)));
        _game.Start().Run(10);

        Assert.Equal(["news-picnic-20270302"], LiveOps.GetActiveEvents<GenericPopupLiveOp>().Select(running => running.Id));
        Assert.DoesNotContain(_game.Network.Requests, request => $"{request.Address}".EndsWith("liveops/activate"));
        Assert.False(IsShown);
    }

    [Fact]
    public void A_change_and_a_withdrawal_take_effect_at_once()
    {
        _game.Start().PressWhenReady("Got it");
        Edit(entry => entry["data"]!["uiKeys"]![0]!["localizationKey"] = "NEWS_POND_TITLE");
        _game.Run(2);
        _game.PressWhenReady(Icon);
        _game.Run(1);
        Assert.Equal("Word from the pond", _game.Text("Headline"));

        _game.HasAnnouncements = false;
        _game.Backend.Edit("calendar", calendar => { });
        _game.Run(3);
        Assert.False(IsShown || _game.IsVisible(Icon));
    }

    [Fact]
    public void Offline_the_last_list_runs_on_and_an_end_during_a_level_leaves_the_level_alone()
    {
        _game.Start().PressWhenReady("Got it");
        _game.Run(6);
        _game.Close();
        _game.Network.IsConnected = false;
        _game.Start().RunUntil(() => _game.IsVisible(Icon));

        _game.EnterLevel();
        var screen = _game.TopScreen;
        _game.Skip(TimeSpan.FromDays(2));
        _game.Run(1);
        Assert.Equal((false, true, screen), (LiveOps.IsEventActive(Orchard), _game.IsInLevel, _game.TopScreen));
    }

    [Theory]
    [InlineData(long.MaxValue, 0, long.MaxValue)]
    [InlineData(long.MaxValue - 1, -5, long.MaxValue)]
    [InlineData(1000, 3000, -2 * TimeSpan.TicksPerSecond)]
    public void No_end_is_too_far_for_the_countdown(long end, long now, long ticks) => Assert.Equal(ticks, LiveOpsUtility.TimeLeft(end, now).Ticks);

    private void Edit(Action<JsonNode> edit) => _game.Backend.Edit("calendar", calendar =>
    {
        if (calendar["events"]!["news-orchard"] is { } entry)
            edit(entry);
    });
}
