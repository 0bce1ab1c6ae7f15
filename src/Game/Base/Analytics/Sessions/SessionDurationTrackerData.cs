using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Analytics.Sessions;

public sealed class SessionDurationTrackerDataModel : DataModel
{
    /// <summary>The first start was recorded.</summary>
    public bool isInitialized;

    public DateTime OpenTime;
    public DateTime LastActiveTime;
    public int sessionId;
}

/// <summary>When the game was first and last open.</summary>
public sealed class SessionDurationTrackerData : BaseData<SessionDurationTrackerDataModel, SessionDurationTrackerData>
{
    public static bool IsInitialized => Model.isInitialized;

    public static DateTime LastActiveTime { get => Model.LastActiveTime; set => Set(ref Model.LastActiveTime, value); }

    public static void RecordFirstOpen()
    {
        (Model.isInitialized, Model.sessionId, Model.OpenTime) = (true, 1, Stage.Clock.LocalNow);
        LastActiveTime = Model.OpenTime;
    }

    /// <summary>Whole seconds from the first open to the last moment at which the game ran.</summary>
    public static int GetLastSessionDuration() => (int)(Model.LastActiveTime - Model.OpenTime).TotalSeconds;
}
