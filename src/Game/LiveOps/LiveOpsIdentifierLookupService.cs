using Oravine.Game.Base.Common;

namespace Oravine.Game.LiveOps;

public sealed record LiveOpsTypeInfo(string? EventType, string? EventSubType, string? MatchTarget);

/// <summary>Knows the kinds of all events that were registered in this run, also of those that have ended.</summary>
public interface ILiveOpsIdentifierLookupService
{
    void Register(string id, LiveOpsTypeInfo info);

    /// <param name="matchTarget">Empty or null matches any.</param>
    bool IsEventTypeAndSubTypeRegistered(string? type, string? subType, string? matchTarget);
}

/// <inheritdoc cref="ILiveOpsIdentifierLookupService"/>
public sealed class LiveOpsIdentifierLookupService : ILiveOpsIdentifierLookupService
{
    private readonly Dictionary<string, LiveOpsTypeInfo> _liveOpsTypeInfos = [];

    public void Register(string id, LiveOpsTypeInfo info)
    {
        _liveOpsTypeInfos[id] = info;
        SignalBus.Get<LiveOpsTypeInfoRegisteredSignal>().Invoke();
    }

    public bool IsEventTypeAndSubTypeRegistered(string? type, string? subType, string? matchTarget) => _liveOpsTypeInfos.Values.Any(info =>
        info.EventType == type && info.EventSubType == subType && (string.IsNullOrEmpty(matchTarget) || info.MatchTarget == matchTarget));
}
