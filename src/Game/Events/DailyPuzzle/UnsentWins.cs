using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.DailyPuzzle.Months;

namespace Oravine.Game.Events.DailyPuzzle;

public sealed class UnsentWinsData
{
    /// <summary>By the id of the month's event.</summary>
    public Dictionary<string, UnsentDays> Months = [];
}

public sealed class UnsentDays
{
    public List<int> Days = [];

    /// <summary>The month's end, in milliseconds of the server's clock.</summary>
    public long Ttl;
}

/// <summary>
/// Remembers each won day until the backend has counted it. A game that was closed or offline at that moment tells of the
/// day again, so it is neither lost nor played, and paid, a second time.
/// </summary>
public sealed class UnsentWins(
    IDataModelDirtyObserver dirtyObserver, IFileSystem fileSystem, ILogger logger, string clientDomain, IWebsocketRequestService requests, IOfflineService offline)
    : DataModel<UnsentWinsData>(dirtyObserver, fileSystem, logger, clientDomain), IExpiredData
{
    public bool Contains(string eventId, int day) => Data.Months.GetValueOrDefault(eventId)?.Days.Contains(day) == true;

    public void Add(DailyPuzzleLiveOp month, int day)
    {
        if (!Data.Months.TryGetValue(month.Id, out var unsent))
            Data.Months[month.Id] = unsent = new() { Ttl = month.Data.EndDate };
        if (unsent.Days.Contains(day))
            return;
        unsent.Days.Add(day);
        Save();
    }

    /// <summary>Drops the days that the backend knows.</summary>
    public void Forget(DailyPuzzleLiveOp month)
    {
        if (!Data.Months.TryGetValue(month.Id, out var unsent) || unsent.Days.RemoveAll(month.Data.IsDayCompleted) == 0)
            return;
        if (unsent.Days.Count == 0)
            Data.Months.Remove(month.Id);
        Save();
    }

    public void SendAgain(IEnumerable<DailyPuzzleLiveOp> months)
    {
        foreach (var month in months)
        {
            Forget(month);
            if (!offline.IsOffline && Data.Months.TryGetValue(month.Id, out var unsent))
                unsent.Days.ForEach(day => Send(month.Id, day));
        }
    }

    public void ClearExpiredData(long currentTime)
    {
        var expired = Data.Months.Where(month => month.Value.Ttl <= currentTime).Select(month => month.Key).ToList();
        expired.ForEach(id => Data.Months.Remove(id));
        if (expired.Count > 0)
            Save();
    }

    // The same attempt each time, which the backend counts once.
    private void Send(string eventId, int day) => requests.Send("client-actions", "clientAction", new JObject
    {
        ["action"] = "winAttempt",
        ["payload"] = new JObject
        {
            ["levelIndex"] = PlayerData.Progress, ["progression"] = "dailypuzzle", ["attemptId"] = $"{eventId}-{day}",
            ["features"] = new JObject { ["dailyPuzzleV2"] = new JObject { ["id"] = eventId, ["completedDay"] = day } },
        },
    });
}
