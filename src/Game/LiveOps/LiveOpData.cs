namespace Oravine.Game.LiveOps;

/// <summary>The parsed data of an event.</summary>
public interface ILiveOpData;

/// <summary>Data that say when their event runs, in milliseconds since 1970.</summary>
public interface IScheduledLiveOpData : ILiveOpData
{
    long StartDate { get; }

    long EndDate { get; }

    /// <summary>None until the feature's registry gives it one.</summary>
    int? Priority { get; set; }
}

/// <summary>Data that name their event's kind, so that a locked badge knows when the real event has come.</summary>
public interface ILockedLiveOpData : ILiveOpData
{
    string? EventType { get; }

    string? EventSubType { get; }
}

/// <summary>Data that also tell apart events of one kind.</summary>
public interface ILockedLiveOpTargetData : ILockedLiveOpData
{
    string? MatchTarget { get; }
}

/// <summary>An event's id and type with its converted data.</summary>
public record LiveOpData<T>(string Id, string Type, T Data);

/// <summary>How an event looks.</summary>
/// <param name="localPath">A built-in asset to use instead of downloads.</param>
public sealed record LiveOpThemeData(string? Id, List<LiveOpThemeAssetData>? ClientAssets, string? localPath);

/// <summary>A downloadable asset, under the name by which its feature looks it up.</summary>
public sealed record LiveOpThemeAssetData(string? Name, string? Url);

/// <summary>When an event's pop-up shows by itself.</summary>
/// <param name="Frequency">After the first show, at every so many occurrences of the trigger.</param>
/// <param name="FirstRun">The occurrence at which it first shows.</param>
/// <param name="Capping">The most shows; 0 for no limit.</param>
public sealed record LiveOpTriggerData(int Frequency, int FirstRun, int Capping, string? Trigger);

/// <summary>The message that asks for an event which the complete list does not carry.</summary>
public sealed record DynamicLiveOpFetcherParams(string Topic, string Action, object? Payload);

/// <summary>How far an achievement of the expedition has come.</summary>
public sealed record ExpeditionAchievementDataUpdatePayload(string EventId, int Progress, int TargetProgress);
