using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.States.Fetching;
using Oravine.Game.Base.Configuration.States.Sending;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.Login;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Base.Configuration.States;

/// <summary>Picks the strategies of the migration mode in force: one brings the backend's state at the login, the other sends during play.</summary>
public sealed class StateReplicator(
    IConfigDefaultsService configDefaultsService,
    StateFetchStrategyFactory stateFetchStrategyFactory,
    StateReplicationStrategyFactory stateReplicationStrategyFactory,
    IOfflineService offlineService,
    IOfflineStorageService offlineStorageService,
    IUserInfo userInfo,
    ILogger logger) : IStateReplicator, IService, ITickable, IDisposable
{
    /// <summary>The key of the preference that says whose data this device holds.</summary>
    public const string OwnerKey = "state_owner";

    // The player without an account who has signed in to one.
    private const string GuestKey = "state_guest";

    private const string OfflineTag = "offline-mode";

    private readonly Subscriptions _subscriptions = new();
    private StateFetchStrategyBase? _stateFetchStrategy;
    private StateReplicationStrategyBase? _stateReplicationStrategy;

    public string ActiveReplicationMode => configDefaultsService.GetClientDefault(StateConst.MigrationModeToggleName, StateConst.OffMode);

    private StateFetchStrategyBase FetchStrategy =>
        _stateFetchStrategy ?? throw new InvalidOperationException("The state migration mode is not known before the profile is fetched.");

    private DeviceStateOwner Owner => userInfo.UserId is not { Length: > 0 } user || Preferences.Current.GetText(OwnerKey, user) is not { } owner || owner == user
        ? DeviceStateOwner.Player
        : Preferences.Current.GetText(GuestKey) == owner ? DeviceStateOwner.Guest : DeviceStateOwner.OtherAccount;

    public Task InitializeAsync()
    {
        // Not guarded: the start must hear of a mode that does not exist.
        SignalBus.Get<OnProfileFetchedSignal>().Subscribe(OnProfileFetched);
        _subscriptions.On<OnPostLoginUserIdChanged>(OnPlayerChanged);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        SignalBus.Get<OnProfileFetchedSignal>().Unsubscribe(OnProfileFetched);
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    /// <summary>Not before: what is saved while the game closes must count as changed, or the next start would overwrite it.</summary>
    public void Dispose() => StopReplicating();

    public void Tick() => (_stateReplicationStrategy as ITickable)?.Tick();

    public void HandleSocialLogin(LoginProgressInfo? loginProgressInfo, int playerProgress, out bool restartRequired)
    {
        // Without a strategy the start's own fetch is still to come.
        restartRequired = false;
        _stateFetchStrategy?.HandleSocialLogin(loginProgressInfo ?? new(), playerProgress, out restartRequired);
    }

    public void RememberGuest(string? guestId)
    {
        Preferences.Current.Set(GuestKey, guestId ?? "");
        Preferences.Current.Flush();
    }

    // Where nothing is replicated, the data aren't the player's, or no longer the latest.
    public Task<bool> SendUnsent() => _stateReplicationStrategy == null ? Task.FromResult(true) : FetchStrategy.SendState();

    public void StandBack() => StopReplicating();

    public async Task<bool> PullState(LoginProgressInfo? loginProgressInfo, int playerProgress)
    {
        var progress = (loginProgressInfo ?? new()) with { DeviceState = Owner };
        // However far the other player had come, their data must not take the place of this one's.
        if (progress.DeviceState != DeviceStateOwner.Player)
            progress = progress with { ForceFetch = true, NewSystemForceFetch = true };

        (bool IsSuccess, string Message) result;
        if (FetchStrategy.ShouldFetchBasedOnProgress(progress, playerProgress))
        {
            result = offlineService.IsOffline ? await GoOnOffline() : await Fetch(progress, playerProgress);
        }
        else
        {
            RememberOwner();
            if (progress.NewSystemForceFetchPerNs is not { Count: > 0 })
                return true;
            result = await FetchStrategy.FetchForceFetchNameSpaces(progress);
        }

        SignalBus.Get<ReplicatedStateFetchFinishedSignal>().Invoke(new(result.IsSuccess, result.Message, ActiveReplicationMode));
        return result.IsSuccess;
    }

    private void OnProfileFetched()
    {
        _stateFetchStrategy = stateFetchStrategyFactory.Create(new(ActiveReplicationMode));
        StopReplicating();
        _stateReplicationStrategy = stateReplicationStrategyFactory.Create(new(ActiveReplicationMode));
        _stateReplicationStrategy.Initialize();
    }

    private void OnPlayerChanged()
    {
        StopReplicating();

        // What is here is another account's, and no game to go on with offline. The next start needs the backend, like the very first one.
        if (Owner == DeviceStateOwner.OtherAccount)
            offlineStorageService.DeleteBucketAsync(OfflineStorageType.LevelStateData).Forget(OfflineTag);
    }

    private void StopReplicating()
    {
        _stateReplicationStrategy?.Deinitialize();
        _stateReplicationStrategy = null;
    }

    private async Task<(bool, string)> Fetch(LoginProgressInfo progress, int playerProgress)
    {
        var result = await FetchStrategy.Fetch(progress, playerProgress);
        if (!result.IsSuccess)
            return result;

        WonLevels.Forget();
        RememberOwner();
        await CacheStateFetchResultAsync(result);
        return result;
    }

    private Task<(bool, string)> GoOnOffline()
    {
        logger.Info("Offline mode: Loading state from cache instead of fetching", OfflineTag);
        if (Owner != DeviceStateOwner.Player)
            StopReplicating();
        return LoadStateFromCacheAsync();
    }

    private void RememberOwner()
    {
        if (userInfo.UserId is not { Length: > 0 } user)
            return;
        Preferences.Current.Set(OwnerKey, user);
        Preferences.Current.Delete(GuestKey);
        Preferences.Current.Flush();
    }

    private async Task CacheStateFetchResultAsync((bool IsSuccess, string Message) fetchResult)
    {
        try
        {
            var data = new StateFetchCacheData { Result = fetchResult.IsSuccess, Message = fetchResult.Message };
            if (await offlineStorageService.SaveDataAsync(OfflineStorageType.ReplicatedStateData, data))
                logger.Info("Cached state fetch result for offline use", OfflineTag);
        }
        catch (Exception e)
        {
            logger.Error($"Failed to cache state fetch result: {e.Message}", OfflineTag);
        }
    }

    // Nothing is restored: that a fetch has succeeded once is enough to play on with what is on the device.
    private async Task<(bool, string)> LoadStateFromCacheAsync()
    {
        try
        {
            if (await offlineStorageService.GetDataAsync<StateFetchCacheData>(OfflineStorageType.ReplicatedStateData) == null)
            {
                logger.Warning("No cached state data available", OfflineTag);
                return (false, "No cached data");
            }

            logger.Info("Successfully loaded state from cache", OfflineTag);
            return (true, "Loaded from cache");
        }
        catch (Exception e)
        {
            logger.Error($"Failed to load state from cache: {e.Message}", OfflineTag);
            return (false, $"Cache load error: {e.Message}");
        }
    }

    /// <summary>The last fetch that succeeded, kept for starts without a connection.</summary>
    public sealed class StateFetchCacheData
    {
        public bool Result { get; set; }

        public string Message { get; set; } = "";
    }
}
