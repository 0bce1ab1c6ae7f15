using Oravine.Backend.Levels;
using Oravine.Backend.LiveOps;

namespace Oravine.Backend.Tests;

public sealed class EventTests : BackendTest
{
    private const string Updates = "liveopsUpdates";

    [Fact]
    public async Task An_event_is_listed_activated_kept_past_its_end_ended_and_back_next_round()
    {
        const string id = "derby-20270202";
        Enter(""" "derby":{"type":"derby","keptDays":14,"runs":[{"day":2,"days":3}],"data":{"config":{"of":"{eventId}"}}} """);
        var socket = await Connect();
        AssertJson("""{"events":[],"promotions":[]}""", await socket.Ask("events", "getAllEvents"));

        Pass(days: 1);
        AssertJson("""
            {"events":[{"eventId":"derby-20270202","eventType":"derby","data":{"eventId":"derby-20270202","eventType":"derby",
                "status":"ELIGIBLE","startDate":1801526400000,"endDate":1801785600000,"config":{"of":"derby-20270202"}}}]}
            """, Assert.Single(await socket.Heard(Updates)));

        var activation = await Activate(socket, id);
        Assert.Equal((id, true, "ACTIVE"), ((string?)activation["eventId"], (bool)activation["isActive"]!, (string?)activation["data"]!["status"]));
        Assert.All(["state", "config", "analytics"], name => Assert.IsType<JsonObject>(activation["data"]![name]));

        Pass(days: 10);
        await Start();
        socket = await Connect();
        Assert.Equal([id], await Listed(socket));
        Assert.Empty(await Listed(await Connect("bob")));

        await socket.Send("liveops-service", "endEvent", $$"""{"eventId":"{{id}}","isCompleted":false}""");
        Pass(days: -10);
        Assert.Empty(await Listed(socket));
        Assert.False((bool)(await Activate(socket, id))["isActive"]!);

        Pass(days: 28);
        Assert.Equal("derby-20270302", (string?)Assert.Single(await socket.Heard(Updates))["events"]![0]!["eventId"]);
    }

    [Fact]
    public async Task Changed_art_gets_a_new_mark_though_only_another_file_of_the_document_was_saved()
    {
        WriteContent("themes/meadow/badge.svg", "<svg/>");
        Enter(""" "derby":{"type":"derby","repeat":"never","data":{"theme":"themes/meadow.bundle"}} """);
        await Start();
        string Theme() => Server.Office.With((CalendarDocument calendar) => (string)calendar.Value["derby"].Data["theme"]!);
        var before = Theme();

        WriteContent("themes/meadow/badge.svg", "<svg><!-- greener --></svg>");
        WriteContent("calendar/other.json", """{"events":{}}""");
        Server.CatchUp();
        Assert.Equal((true, false), (before.EndsWith(".bundle"), before == Theme()));
    }

    [Theory]
    [InlineData(""" "runs":[{"day":20,"days":14}] """, 0, "e-20270123")]
    [InlineData(""" "runs":[{"day":20,"days":14}] """, 5, null)]
    [InlineData(""" "repeat":7,"runs":[{"day":1,"days":1},{"day":4,"days":1}] """, 703, "e-20290104")]
    [InlineData(""" "repeat":7,"runs":[{"day":1,"days":7}] """, -701, "e-20250224")]
    [InlineData(""" "repeat":"month" """, 58, "e-20270301")]
    [InlineData(""" "repeat":"never" """, 5000, "e-20260105")]
    public async Task The_calendar_never_runs_dry(string schedule, int daysLater, string? id)
    {
        Enter($$""" "e":{"type":"derby",{{schedule}}} """);
        Now += TimeSpan.FromDays(daysLater);

        Assert.Equal(id, (await Listed(await Connect())).SingleOrDefault());
    }

    [Fact]
    public async Task The_backend_ends_what_was_never_activated_and_what_was_kept_long_enough()
    {
        Enter("""
            "idle":{"type":"derby","runs":[{"day":1,"days":1}]},
            "sign":{"type":"sign","runs":[{"day":1,"days":1}],"keptDays":2}
            """);
        var (ann, socket) = (await LogIn(), await Connect());
        await Listed(socket);
        Assert.Equal(HttpStatusCode.OK, (await ann.Post($"{ann.Own}/liveops/activate", """{"eventId":"sign-20270201"}""")).Status);

        Pass(days: 1);
        AssertJson("""{"eventId":"idle-20270201","success":true}""", Assert.Single(await socket.Heard("onEventEnd")));
        Assert.Equal(["sign-20270201"], await Listed(socket));

        Pass(days: 2);
        Assert.Single(await socket.Heard("onEventEnd"));
        Assert.Empty(await Listed(socket));
    }

    [Fact]
    public async Task An_event_opens_at_its_level_and_waits_for_its_lane()
    {
        Enter("""
            "first":{"type":"derby","fromLevel":13,"lane":"world","needsActivation":false,"runs":[{"day":1,"days":1}]},
            "second":{"type":"derby","lane":"world","runs":[{"day":2,"days":1}]},
            "early":{"type":"sign","untilLevel":11,"repeat":"never"}
            """);
        var socket = await Connect();
        await socket.Win(10, "a");
        Assert.Empty(await Listed(socket));

        await socket.Win(11, "b");
        Server.CatchUp();
        Assert.Equal("ACTIVE", (string?)Assert.Single(await socket.Heard(Updates))["events"]![0]!["data"]!["status"]);

        Pass(days: 1);
        Assert.Equal(["first-20270201"], await Listed(socket));
        await socket.Send("events", "endEvent", """{"eventId":"first-20270201"}""");
        Assert.Equal(["second-20270202"], await Listed(socket));
    }

    [Fact]
    public async Task News_of_an_event_goes_when_nothing_is_left_to_do_in_it()
    {
        Enter("""
            "news":{"type":"sign","about":"vanity","runs":[{"day":1,"days":2}]},
            "isle":{"type":"vanity","runs":[{"day":1,"days":2}],"data":{
                "theme":{"clientAssets":[{"name":"general"},{"name":"popups"},{"name":"icon"},{"name":"hut"}]},
                "store":{"products":[{"itemName":"hut","stage":1,"price":5}],"stageRewards":[{}]}}}
            """);
        var socket = await Connect();
        await Listed(socket);
        Assert.Equal(["isle-20270201", "news-20270201"], (await Listed(socket)).Order());

        await socket.Send("requestsAggregator", "putStates", """{"states":{"vanityIslandState":{"events":{"isle-20270201":{"completedItems":["hut"]}}}}}""");
        Assert.Equal(["isle-20270201"], await Listed(socket));
    }

    [Fact]
    public async Task Edits_of_the_calendar_reach_a_game_that_has_fetched_the_list()
    {
        var (socket, starting) = (await Connect("ann"), await Connect("bob"));
        await starting.Heard(Updates);
        await Listed(socket);

        Edit(""" "e":{"type":"derby","repeat":"month"} """);
        await Activate(socket, "e-20270201");
        Edit("");
        Assert.Empty(await Listed(socket));
        Edit(""" "e":{"type":"derby","repeat":"month","data":{"name":"New"}} """);

        AssertJson("""{"eventId":"e-20270201"}""", Assert.Single(await socket.Heard("liveopsDeleted")));
        var data = (await socket.Heard(Updates))[1]["events"]![0]!["data"]!;
        Assert.Equal(("New", "ACTIVE"), ((string?)data["name"], (string?)data["status"]));
        Assert.Empty(await starting.Heard(Updates));
    }

    [Fact]
    public async Task A_running_event_outlives_an_edit_of_its_days_and_only_then_gives_way_to_the_next()
    {
        Enter(""" "e":{"type":"derby","keptDays":2,"runs":[{"day":1,"days":4}]} """);
        var socket = await Connect();
        await Listed(socket);
        await Activate(socket, "e-20270201");

        Edit(""" "e":{"type":"derby","keptDays":2,"runs":[{"day":2,"days":5}]} """);
        Pass(days: 2);
        Assert.Equal(["e-20270201"], await Listed(socket));
        Assert.Empty(await socket.Heard("liveopsDeleted"));

        Pass(days: 3);
        Assert.Equal(["e-20270201", "e-20270202"], await Listed(socket));
        Pass(days: 2);
        Assert.Empty(await Listed(socket));
    }

    [Fact]
    public async Task A_promotion_has_a_list_of_its_own_and_ends_for_good()
    {
        WriteContent("calendar/offers.json",
            """{"promotions":{"basket":{"type":"chain","runs":[{"day":2,"days":2,"data":{"name":"B"}}],"data":{"name":"A"}}}}""");
        var socket = await Connect();
        await Listed(socket);

        Pass(days: 1);
        var promotion = Assert.Single(await socket.Heard(Updates))["promotions"]![0]!;
        Assert.Equal(("basket-20270202", "chain"), ((string?)promotion["id"], (string?)promotion["type"]));
        AssertJson("""{"name":"B","type":"chain","startDate":1801526400000,"endDate":1801699200000}""", promotion["config"]);
        AssertJson($$"""{"events":[],"promotions":[{{promotion.ToJsonString()}}]}""", await socket.Ask("events", "getAllEvents"));

        await socket.Send("promotions", "endPromotion", """{"promotionId":"basket-20270202","type":"chain"}""");
        await socket.Send("promotions", "endPromotion", """{"promotionId":"made up by the game"}""");
        AssertJson("""{"events":[],"promotions":[]}""", await socket.Ask("events", "getAllEvents"));
    }

    [Fact]
    public async Task A_feature_keeps_a_state_in_its_event_and_scores_only_while_it_runs()
    {
        Options = Options with { ExtraServices = [typeof(Derby)] };
        Enter(""" "e":{"type":"derby","runs":[{"day":1,"days":1}]}, "other":{"type":"sign","repeat":"never"} """);
        var socket = await Connect();
        await Listed(socket);

        await socket.Win(0, "before the activation");
        await Activate(socket, "e-20270201");
        await socket.Win(1, "counts");
        await Activate(socket, "e-20270201");
        Pass(days: 1);
        await socket.Win(2, "too late");
        await socket.Send("events", "eventsById", """{"events":["e-20270201","unknown"]}""");

        var told = Assert.Single(Assert.Single(await socket.Heard("liveops-service"))["events"]!.AsArray())!;
        AssertJson("""{"points":1}""", told["data"]!["state"]);
    }

    [Fact]
    public async Task A_feature_that_fails_to_begin_its_event_does_not_cost_the_others()
    {
        Options = Options with { ExtraServices = [typeof(Broken)] };
        Enter(""" "bad":{"type":"broken","repeat":"month","needsActivation":false}, "good":{"type":"sign","repeat":"month"} """);

        Assert.Equal(["good-20270201"], await Listed(await Connect()));
        Assert.Contains(TakeErrors(), error => error.Contains("bad-20270201"));
    }

    private static async Task<List<string>> Listed(PlayerSocket socket) =>
        [.. (await socket.Ask("events", "getAllEvents"))!["events"]!.AsArray().Select(listed => (string)listed!["eventId"]!)];

    private static async Task<JsonNode> Activate(PlayerSocket socket, string id)
    {
        await socket.Send("liveops-service", "activate", $$"""{"eventId":"{{id}}"}""");
        return Assert.Single(await socket.Heard("liveopsActivation"));
    }

    private void Enter(string events) => WriteContent("calendar/test.json", $$"""{"events":{ {{events}} } }""");

    private void Edit(string events)
    {
        Enter(events);
        Server.CatchUp();
    }

    private sealed class Broken : IEventKind
    {
        public string EventType => "broken";

        public void OnActivated(PlayerEvent playerEvent) => throw new InvalidOperationException("It is broken");
    }

    private sealed class Derby(PlayerEvents events) : IEventKind, IWinListener
    {
        public string EventType => "derby";

        public void OnActivated(PlayerEvent playerEvent) => playerEvent.Own["state"] = new JsonObject { ["points"] = 0 };

        public void OnWin(Win win)
        {
            foreach (var running in events.Running(win.PlayerId, EventType))
            {
                running.Own["state"]!["points"] = (int)running.Own["state"]!["points"]! + 1;
                events.Save(running);
            }
        }
    }
}
