using System.Text.Json.Nodes;
using Oravine.Game.Events.Progress;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Progress;

namespace Oravine.Harness;

/// <summary>The shipped tracks, played by their real buttons.</summary>
public static class TestTracks
{
    private static readonly DateTime Sunday = new(2027, 1, 3, 9, 0, 0);

    /// <param name="day">Berry Trail runs from Sunday to Wednesday, Balloon Ride from Thursday to Saturday.</param>
    /// <param name="edit">Changes the data of both.</param>
    public static TestGame WithTracks(this TestGame game, DayOfWeek day, Action<JsonObject>? edit = null)
    {
        (game.HasTracks, game.Level, game.Date) = (true, Math.Max(game.Level, 31), Sunday.AddDays((int)day));
        game.Backend.Edit("calendar", calendar =>
        {
            foreach (var name in (string[])["berry-trail", "balloon-ride"])
            {
                var data = calendar["events"]![name]!["data"]!.AsObject();
                data["ftue"] = game.HasLessons;
                edit?.Invoke(data);
            }
        });
        return game;
    }

    /// <summary>The event that runs now.</summary>
    public static GenericProgressLiveOp? Track(this TestGame game) => game.Get<ILiveOpsService>().GetActiveEvents<GenericProgressLiveOp>().FirstOrDefault();

    public static GenericProgressStateData TrackState(this TestGame game) => game.Get<IGenericProgressService>().GetData(game.Track()!.Id)!.State!;

    /// <summary>Waits until the page can be used: it has shown what there was to show.</summary>
    public static void WaitForTrack(this TestGame game, string page)
    {
        game.RunUntil(() => game.CanPress($"{page}/Close"));
        game.Run(1);
    }

    /// <summary>Also lets the badge catch up: until then it doesn't open the page again.</summary>
    public static void CloseTrack(this TestGame game, string page)
    {
        game.PressWhenReady($"{page}/Close");
        game.Run(4);
    }

    public static void PressTrackBadge(this TestGame game)
    {
        game.RunUntil(() => game.Track() != null);
        game.PressWhenReady($"Badge {game.Track()!.Id}");
    }
}
