using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Economy.Promotions.Reports;

// On which screen the lanes are met, and whose screen that is.
public static partial class MultiLaneAnalyticUtilities
{
    public const string Lobby = "LOBBY";
    public const string MergeEvent = "MERGE_EVENT";
    public const string Expedition = "EXPEDITION";

    public static void AddBadgeInLocation(IDictionary<string, object?> eventParams, PromotionViewData viewData)
    {
        if (HasLanes(viewData))
            AddBadgeLocation(eventParams, PromotionUtilities.GetHostSequenceKind(viewData.BadgeInContainerType));
    }

    public static void AddCurrentBadgeLocation(IDictionary<string, object?> eventParams, PromotionViewData viewData)
    {
        if (HasLanes(viewData))
            AddBadgeLocation(eventParams, Container.Root?.TryResolve<IActionSequencerService>()?.ActiveSequenceKind ?? SequenceKind.None);
    }

    public static void AddBadgeLocation(IDictionary<string, object?> eventParams, SequenceKind hostSequenceKind)
    {
        var host = GetCurrentHostSequenceKind(hostSequenceKind);
        eventParams["badge_location"] = GetLocationName(host);
        eventParams["parent_event_id"] = GetHostEventId(host);
    }

    public static SequenceKind GetCurrentHostSequenceKind(SequenceKind kind) =>
        kind.HasFlag(SequenceKind.Expedition) ? SequenceKind.Expedition : kind.HasFlag(SequenceKind.MiniGame) ? SequenceKind.MiniGame : SequenceKind.Lobby;

    public static string GetLocationName(SequenceKind host) => host switch
    {
        SequenceKind.MiniGame => MergeEvent,
        SequenceKind.Expedition => Expedition,
        _ => Lobby,
    };

    public static string? GetHostEventId(SequenceKind host) => host == SequenceKind.Lobby ? null
        : Container.Root?.TryResolve<ILiveOpsService>()?.GetActiveEvents<IHostLiveOp>()
            .Where(liveOp => liveOp.HostSequenceKind == host).OrderByDescending(liveOp => liveOp.IsHostScreenOpen).FirstOrDefault()?.AnalyticsEventId;
}
