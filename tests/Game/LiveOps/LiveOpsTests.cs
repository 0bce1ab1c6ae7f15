using System.Text.Json.Nodes;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Fetching;

namespace Oravine.Game.Tests.LiveOps;

public sealed class LiveOpsTests : IDisposable
{
    private const string MondayRun = "probe-20270301";

    private readonly TestGame _game = new() { Level = 9, Date = new(2027, 3, 1, 12, 0, 0) };
    private ProbeRegistry _registry = null!;

    private ILiveOpsService LiveOps => _game.Get<ILiveOpsService>();

    private List<ProbeLiveOp> Running => [.. LiveOps.GetActiveEvents<ProbeLiveOp>()];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void An_event_of_the_calendar_is_activated_named_in_messages_and_ended_once()
    {
        StartWithWeeklyEvent();
        _game.RunUntil(() => Running.Count == 1);
        Fetch();
        Assert.Contains($"\"activeEventIds\":[\"{MondayRun}\"]", _game.Network.Sent.Last(frame => frame.Contains("getAllEvents")));

        _game.Skip(TimeSpan.FromDays(1));
        _game.RunUntil(() => !LiveOps.IsEventActive(MondayRun));
        Fetch();

        Assert.Equal([$"{MondayRun} initialize", $"{MondayRun} start", $"{MondayRun} end"], ProbeLiveOp.Steps);
        Assert.Single(_game.Network.Sent.Where(frame => frame.Contains("endEvent") && frame.Contains(MondayRun)).Distinct());
    }

    [Fact]
    public void An_unanswered_activation_fetches_the_list_again_after_a_minute()
    {
        _game.Network.Loses = frame => frame.Contains("liveopsActivation");
        StartWithWeeklyEvent();
        var fetches = 0;
        using var subscriptions = new Subscriptions().On<UpdateLiveOpsSignal>(() => fetches++);

        _game.Step(0.1);
        _game.Run(59);
        Assert.Equal(0, fetches);
        _game.Run(2);
        Assert.Equal(1, fetches);
        Assert.DoesNotContain(_game.Network.Sent, frame => frame.Contains("endEvent") && frame.Contains(MondayRun));
    }

    [Fact]
    public void The_offline_copy_keeps_the_new_list_with_every_activation_and_push()
    {
        StartWithWeeklyEvent();
        _game.RunUntil(() => Running.Count == 1);
        Push(("first", new() { Note = "old" }));
        Push(("first", new() { Note = "new" }), ("second", new()));
        _game.Run(11);

        var stored = _game.Finish(_game.Get<IOfflineStorageService>().GetDataAsync<AllEventsResponse>(OfflineStorageType.AllEvents));
        Assert.Equal(
            [(MondayRun, "ACTIVE", null), ("first", "ACTIVE", "new"), ("second", "ACTIVE", null)],
            from entry in stored!.Events
            where entry.EventType == ProbeRegistry.EventType
            let data = entry.Data!.ToObject<ProbeData>()!
            select (entry.EventId, data.Status, data.Note));
    }

    [Fact]
    public void A_pushed_change_takes_the_place_of_the_held_record()
    {
        Start();
        var tomorrow = ServerClock.Current.ServerTimeInMilliseconds + 86_400_000;
        Push(("sale", new(EndDate: tomorrow)));
        Push(("sale", new(EndDate: tomorrow - 1000)));

        Assert.Equal(tomorrow - 1000, Assert.Single(Running).EndTime);
    }

    [Fact]
    public void A_list_gives_priorities_by_time_and_removes_what_it_lacks_but_for_dynamic_events()
    {
        Start();
        Apply(List(("late", new(3)), ("own", new(4) { Priority = 99 }), ("early", new(1)), ("middle", new(2))));
        Assert.Equal([("early", 7), ("middle", 8), ("late", 8), ("own", 99)], Running.Select(liveOp => (liveOp.Id, liveOp.Current.Priority!.Value)));

        Apply(List(("late", new(3))), "own");
        Assert.Equal(["late", "own"], Running.Select(liveOp => liveOp.Id));
    }

    [Fact]
    public void An_older_list_never_follows_a_newer_one()
    {
        Start();
        var older = _registry.RegisterLiveOps(List([.. Enumerable.Range(0, 200).Select(number => ($"old{number}", new ProbeData()))]), []);
        Apply(List(("new", new())));
        _game.Finish(older);

        // On a busy machine the older one may be through before the newer begins.
        var steps = ProbeLiveOp.Steps.SkipWhile(step => step != "new initialize").ToList();
        Assert.Contains("new start", steps);
        Assert.DoesNotContain(steps, step => step.StartsWith("old") && !step.EndsWith("end"));
    }

    [Theory]
    [InlineData("initialize", null, "initialize end", "couldn't be initialized")]
    [InlineData("start", null, "initialize start end", "couldn't start")]
    [InlineData(null, "initialize", "initialize end", null)]
    [InlineData(null, "start", "initialize start end", null)]
    [InlineData("tick", null, "initialize start end", "EventId: odd")]
    public void An_event_that_fails_or_gives_up_ends_once_and_alone(string? failsAt, string? endsAt, string steps, string? error)
    {
        Start();
        if (error != null)
            _game.ExpectError(error);

        Push(("odd", new(EndDate: ServerClock.Current.ServerTimeInMilliseconds + 500) { FailsAt = failsAt, EndsAt = endsAt }), ("sound", new(1)));
        Assert.Contains(Running, liveOp => liveOp.Id == "sound");
        _game.Run(1);

        Assert.Equal(steps.Split(' ').Select(step => $"odd {step}"), ProbeLiveOp.Steps.Where(step => step.StartsWith("odd")));
        Assert.False(LiveOps.IsEventActive("odd"));
    }

    private static LiveOpsResponse List(params (string Id, ProbeData Data)[] events) =>
        new([.. events.Select(entry => new LiveOpResponse(entry.Id, ProbeRegistry.EventType, JObject.FromObject(entry.Data)))]);

    private void Start()
    {
        ProbeLiveOp.Steps.Clear();
        _game.Start();
        _registry = _game.Services.Create<ProbeRegistry>();
        _game.Finish(_registry.InitializeAsync());
        Fetch();
    }

    private void StartWithWeeklyEvent()
    {
        _game.Backend.Edit("calendar", calendar => calendar["events"]!["probe"] = JsonNode.Parse(
            """{ "type": "probe", "repeat": 7, "runs": [{ "day": 1, "days": 1 }], "data": {} }"""));
        Start();
    }

    private void Fetch() => _game.Finish(_game.Get<ILiveOpsDataFetcherService>().UpdateLiveOpsAsync());

    private void Apply(LiveOpsResponse list, params string[] dynamicIds)
    {
        _game.Finish(_registry.RegisterLiveOps(list, [.. dynamicIds]));
        _game.Run(0.1);
    }

    private void Push(params (string Id, ProbeData Data)[] events)
    {
        _game.Network.Push(JsonConvert.SerializeObject(new { topic = "liveopsUpdates", payload = List(events) }));
        _game.Run(0.2);
    }
}
