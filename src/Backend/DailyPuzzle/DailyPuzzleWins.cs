using Oravine.Backend.Http;
using Oravine.Backend.Levels;
using Oravine.Backend.LiveOps;
using Oravine.Backend.Sockets;
using Oravine.Backend.States;

namespace Oravine.Backend.DailyPuzzle;

/// <summary>Counts each won day in its month, and answers with all months that run.</summary>
internal sealed class DailyPuzzleWins(DailyPuzzleKind kind, PlayerEvents events, OwnedStates states, TimeProvider time) : IWinListener, IReconnectListener
{
    public void OnWin(Win win)
    {
        if (ReadDay(win) is not { Id: { } id, CompletedDay: var day })
            return;
        if (events.Running(win.PlayerId, DailyPuzzleKind.Type).Find(month => month.Id == id) is { } month && IsOpen(month, day))
        {
            DailyPuzzleKind.AddWonDay(month, day);
            events.Save(month);
        }

        Tell(win.PlayerId);
    }

    public void OnReconnected(Connection connection) => Tell(connection.PlayerId);

    // Whatever else a game may send there, it is no won day.
    private static WonDay? ReadDay(Win win)
    {
        try
        {
            return Json.Read<Details>(win.Details).Features?.DailyPuzzleV2;
        }
        catch (Refusal)
        {
            return null;
        }
    }

    // No day is won twice, and none before it has come. Clocks may differ a little at midnight.
    private bool IsOpen(PlayerEvent month, int day) =>
        day >= 1 && day <= DailyPuzzleKind.DaysOf(month) && !DailyPuzzleKind.WonDaysOf(month).Contains(day)
        && month.Run.Start.AddDays(day - 1) <= time.GetUtcNow().AddHours(1);

    private void Tell(string playerId)
    {
        if (events.Running(playerId, DailyPuzzleKind.Type).Select(month => new { state = kind.StateOf(month), config = kind.ConfigOf(month) }).ToList() is { Count: > 0 } months)
            states.Send(playerId, "GPE", new { events = months });
    }

    private sealed record Details(Features? Features = null);

    private sealed record Features(WonDay? DailyPuzzleV2 = null);

    private sealed record WonDay(string? Id = null, int CompletedDay = 0);
}
