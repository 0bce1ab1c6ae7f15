using Oravine.Game.Base.Kits.Actions;

namespace Oravine.Game.LiveOps;

/// <summary>An event with screens of its own, on which the badges and pop-ups of others may stand.</summary>
public interface IHostLiveOp
{
    SequenceKind HostSequenceKind { get; }

    string? AnalyticsEventId { get; }

    bool IsHostScreenOpen { get; }

    /// <summary>A promotion that it hosts may open by itself now.</summary>
    bool CanShowHostedAutoPopup { get; }
}
