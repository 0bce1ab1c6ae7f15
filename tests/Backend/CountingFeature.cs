using Oravine.Backend.Http;
using Oravine.Backend.Levels;
using Oravine.Backend.Sockets;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Tests;

/// <summary>A feature as any other would be written: it counts its messages, its calls and wins, and pushes each new count.</summary>
internal sealed class CountingFeature(Database database, Pushes pushes) : ITopics, ICalls, IWinListener
{
    public static readonly Type[] Services = [typeof(CountingFeature), typeof(Tables)];

    public void Map(Topics topics)
    {
        topics.Answer("counter", "add", frame => Add(frame.PlayerId));
        topics.Hear("counter", "addAndFail", frame =>
        {
            Add(frame.PlayerId);
            throw new InvalidOperationException("Boom");
        });
    }

    public void Map(Routes routes) => routes.Post("api/v1/users/{userId}/count", call => Add(call.CallerId));

    public void OnWin(Win win)
    {
        Add(win.PlayerId);
        if (win.AttemptId == "boom")
            throw new InvalidOperationException("Boom");
    }

    private long Add(string playerId)
    {
        var count = database.Number($"INSERT INTO counts VALUES ({playerId}, 1) ON CONFLICT DO UPDATE SET count = count + 1 RETURNING count")!.Value;
        pushes.Send(playerId, "counted", count);
        return count;
    }

    internal sealed class Tables : ITables
    {
        public string Feature => "counting";

        public IReadOnlyList<string> Steps => ["CREATE TABLE counts (player TEXT PRIMARY KEY, count INTEGER)"];
    }
}
