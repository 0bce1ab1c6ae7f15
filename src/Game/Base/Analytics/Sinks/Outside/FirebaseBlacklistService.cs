/*
 * Holds a set of event names that stays empty until the first profile signal after
 * InitializeAsync, is then filled from the comma-separated client default, and answers lookups
 * from there on.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Analytics.Sinks.Outside;

/// <summary>Knows the events that the mobile analytics service must not get.</summary>
public interface IFirebaseBlacklistService
{
    bool IsIncludedInBlacklist(string eventName);
}

/// <summary>Reads the list once, when the player's configuration has come.</summary>
public sealed class FirebaseBlacklistService(IConfigDefaultsService configDefaults) : IFirebaseBlacklistService, IService
{
    private readonly Subscriptions _subscriptions = new();
    private HashSet<string> _firebaseAnalyticsBlacklist = [];

    public Task InitializeAsync()
    {
        _subscriptions.On<OnProfileFetchedSignal>(UpdateBlacklist);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public bool IsIncludedInBlacklist(string eventName) => _firebaseAnalyticsBlacklist.Contains(eventName);

    /// <summary>
    /// Clearing the subscriptions first makes this run once, so later profile signals leave the set
    /// as it is. Names are split at commas without trimming and compared exactly, with case.
    /// </summary>
    private void UpdateBlacklist()
    {
        _subscriptions.Clear();
        _firebaseAnalyticsBlacklist = [.. configDefaults.GetClientDefault("firebase_analytics_blacklist", "").Split(',')];
    }
}
