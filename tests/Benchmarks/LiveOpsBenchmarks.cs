/*
 * Fills the test backend's calendar with events and measures what the game's main thread spends on
 * them. List writes the events; the benchmarks then wait until the service counts them as active,
 * by the prefix of their ids. Tick hands out the service's own tick, while TakeIn asks for an
 * update and returns the longest frame until the list has arrived.
 */
using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.LiveOps;

namespace Oravine.Benchmarks;

/// <summary>What many events at once cost the main thread.</summary>
internal static class LiveOpsBenchmarks
{
    [Benchmark("Tick of 20 running events", 0.1, NoGarbage = true)]
    private static Action Tick(TestGame game)
    {
        List(game, "run", 20);
        var liveOps = game.Get<ILiveOpsService>();
        // Measuring must not begin before all 20 run, or the tick would have less to do.
        game.RunUntil(() => liveOps.GetActiveEvents<IScheduledLiveOp>().Count(liveOp => liveOp.Id.StartsWith("run")) == 20);
        return ((ITickable)liveOps).Tick;
    }

    [Benchmark("Longest frame while a list of 50 events is taken in", 8)]
    private static Func<double> TakeIn(TestGame game)
    {
        // The first list of a run also pays for compiling, behind the loading picture.
        Longest("first", 2);
        // A new name per round keeps events of the round before from being counted. The third of
        // five sorted figures is the middle one.
        return () => Enumerable.Range(0, 5).Select(round => Longest($"list{round}", 50)).Order().ElementAt(2);

        double Longest(string name, int count)
        {
            // The backend's own news of the edit would hand the events over in another way.
            game.Network.Loses = frame => frame.Contains("liveopsUpdates") || frame.Contains("liveopsDeleted");
            List(game, name, count);
            game.Run(1.5);
            var (liveOps, longest) = (game.Get<ILiveOpsService>(), 0.0);
            SignalBus.Get<UpdateLiveOpsSignal>().Invoke();
            // The condition also does the measuring: it notes the last frame whenever it is asked.
            game.RunUntil(() =>
            {
                longest = Math.Max(longest, game.LastFrame.TotalMilliseconds);
                return liveOps.GetActiveEvents<IScheduledLiveOp>().Count(liveOp => liveOp.Id.StartsWith(name)) == count;
            });
            return longest;
        }
    }

    // Announcements and sales in turn, in place of all other events.
    private static void List(TestGame game, string name, int count) => game.Backend.Edit("calendar", calendar =>
    {
        var events = calendar["events"] = new JsonObject();
        for (var i = 0; i < count; i++)
        {
            // Even numbers become pop-ups and odd ones sales, so 20 events are ten of both. The
            // texts are not interpolated: "{eventId}" goes into the calendar as it stands.
            events[$"{name}-{i}"] = JsonNode.Parse(i % 2 == 0
                ? """
                  { "type": "genericPopup", "repeat": "never", "needsActivation": false, "data": { "displayTriggers": [{ "trigger": "OOVT" }],
                    "theme": { "clientAssets": [{ "name": "popup", "url": "themes/news-pond.bundle" }] } } }
                  """
                : """
                  { "type": "sale", "repeat": "never", "needsActivation": false, "data": { "config": { "parentSchedulerName": "{eventId}",
                    "sale": { "items": [{ "position": 1, "multiplier": 0.3 }], "settings": { "time_frame_minutes": 60, "max_amount": 3 } } } } }
                  """);
        }
    });
}
