namespace Oravine.Game.LiveOps.Fetching;

/// <summary>Fetches the complete event list for the registries, and keeps a copy of it for offline play.</summary>
public interface ILiveOpsDataFetcherService
{
    /// <summary>Fetches the list, if the player is logged in. When that fails, the events stay as they are.</summary>
    Task UpdateLiveOpsAsync();

    /// <summary>The entries of the offline copy; none without one.</summary>
    Task<IReadOnlyList<LiveOpResponse>?> GetCachedEventsAsync();

    /// <summary>Replaces or adds entries in the offline copy.</summary>
    Task UpdateCachedEventsAsync(List<LiveOpResponse> updatedEvents);

    /// <summary>Has the message sent after every fetch, for an event that the list does not carry.</summary>
    void RegisterDynamicLiveOpFetcher(string eventId, DynamicLiveOpFetcherParams fetcherParams);

    void RemoveDynamicLiveOpFetcher(string eventId);
}
