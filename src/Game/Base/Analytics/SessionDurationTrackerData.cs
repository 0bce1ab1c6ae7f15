using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Analytics;

public sealed class SessionDurationTrackerDataModel : DataModel
{
    /// <summary>The first start was recorded.</summary>
    public bool isInitialized;

    public DateTime OpenTime;
    public DateTime LastActiveTime;
    public int sessionId;
}

/// <summary>When the game was first and last open.</summary>
public sealed class SessionDurationTrackerData : BaseData<SessionDurationTrackerDataModel, SessionDurationTrackerData>;
