using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Progress;

namespace Oravine.Game.Events.DailyPuzzle.Months;

/// <summary>How far the player has come in a month. The amount is the number of won days.</summary>
/// <param name="DynamicDataPerEvent">The won days, in the order in which they were won.</param>
/// <param name="IsMigrated">The month was carried over from an older calendar.</param>
public sealed record DailyPuzzleProgressStateData(
    string? EventId = null, int MissionIndex = 0, int CurrentAmount = 0, string? EventType = null, bool Completed = false, GenericProgressMetaData? MetaData = null,
    List<int>? DynamicDataPerEvent = null, bool IsMigrated = false, JToken? Extension = null)
    : GenericProgressStateData(EventId, MissionIndex, CurrentAmount, Completed, MetaData, Extension)
{
    public List<int> DynamicDataPerEvent { get; init; } = DynamicDataPerEvent ?? [];
}

/// <summary>A month's state and rules, as an activation and the backend's news bring them.</summary>
public sealed class DailyPuzzleProgressData : GenericProgressData
{
    public new DailyPuzzleProgressStateData? State { get => (DailyPuzzleProgressStateData?)base.State; set => base.State = value; }

    public new GenericDailyPuzzleConfig? Config { get => (GenericDailyPuzzleConfig?)base.Config; set => base.Config = value; }
}

/// <summary>The backend's news of the months.</summary>
public sealed class DailyPuzzleServerStatesData : ServerStateData
{
    public List<DailyPuzzleProgressData>? Events;
}

/// <summary>A listed month.</summary>
public sealed record DailyPuzzleResponse(string EventId, string EventType, DailyPuzzleLiveOpData Data) : LiveOpData<DailyPuzzleLiveOpData>(EventId, EventType, Data);
