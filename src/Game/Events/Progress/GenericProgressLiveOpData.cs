using Newtonsoft.Json;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Progress;
using Oravine.Game.LiveOps.Progress.Steps;

namespace Oravine.Game.Events.Progress;

/// <summary>A track as the backend lists it. Times are the server's, in milliseconds.</summary>
public sealed class GenericProgressLiveOpData : ILockedLiveOpData, IProgressLiveOpData
{
    public string? ParentEventId { get; set; }

    /// <summary>For this player; see <see cref="LiveOpConst"/>.</summary>
    public string? Status { get; set; }

    public string? EventId { get; set; }

    public int SubEventIndex { get; set; }

    public long StartDate { get; set; }

    /// <summary>From here on points no longer count.</summary>
    public long EndDate { get; set; }

    public int? Priority { get; set; }

    /// <summary>Whether the first look explains the track.</summary>
    public bool Ftue { get; set; }

    public List<LiveOpTriggerData>? DisplayTriggers { get; set; }

    public LiveOpThemeData? Theme { get; set; }

    /// <summary>Fetched ahead.</summary>
    public LiveOpThemeData? NextSubEventTheme { get; set; }

    public GenericProgressStateData? State { get; set; }

    public GenericProgressConfig? Config { get; set; }

    public GenericProgressLiveOpSettings? Settings { get; set; }

    public Dictionary<string, object?>? Analytics { get; set; }

    [JsonProperty("uiKeys")]
    public List<DynamicLocalizationData>? DynamicLocalizationList { get; set; }

    public string? EventType { get; set; }

    public string? EventSubType { get; set; }
}

public sealed class GenericProgressLiveOpSettings
{
    /// <summary>When the event is gone, whatever the player has seen. It must lie behind the end date, or nobody sees how it ended.</summary>
    public long PopupExpiration { get; set; }

    public SequenceKind SequenceKind { get; set; } = SequenceKind.Lobby;

    public IconContainerType IconContainerType { get; set; } = IconContainerType.LobbyLeft;

    /// <summary>How the views replay the progress; see <see cref="GenericProgressControllerFactory"/>.</summary>
    public string? IconControllerType { get; set; } = GenericProgressControllerFactory.LifeBased;

    public string? PopupControllerType { get; set; } = GenericProgressControllerFactory.LifeBasedPopupV2;

    /// <summary>Whether the player is warned of what a lost level costs here.</summary>
    public bool UseAreYouSure { get; set; } = true;
}

public sealed record GenericProgressResponse(string EventId, string EventType, GenericProgressLiveOpData Data) : LiveOpData<GenericProgressLiveOpData>(EventId, EventType, Data);

public static class GenericProgressAnalyticsUtility
{
    /// <summary>What every report of the event says. It is written into the event's own map.</summary>
    public static Dictionary<string, object?> GetDefaultLiveOpsAnalytics(GenericProgressLiveOpData data)
    {
        var analytics = data.Analytics ?? [];
        analytics["event_id"] = data.EventId;
        analytics["group_type"] = LiveOpConst.LiveOp;
        analytics["type"] = data.EventType;
        analytics["sub_type"] = data.EventSubType;
        analytics["event_index"] = data.SubEventIndex;
        analytics["start_date"] = data.StartDate;
        analytics["end_date"] = data.EndDate;
        analytics["theme_id"] = data.Theme?.Id;
        analytics["parent_event_id"] = data.ParentEventId;
        analytics["state"] = "unlocked";
        return analytics;
    }
}
