using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Play.Levels.Balancing;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Play.Levels;

public sealed class LevelStateService(
    IConfigDefaultsService configDefaults,
    ILogger logger,
    IWebSocketChannelService channel,
    IOfflineStorageService offlineStorage,
    IContentPacksDataController contentPacks,
    IPlayerState player) : ILevelStateService, IListener
{
    private const string Topic = "levelProgression";
    private const string LogTag = "LevelStateService";

    public LevelStateData? LevelStateData { get; private set; }

    public bool DlbEnable => configDefaults.GetToggle("dynamic_level_balancing", true);

    public bool SeedSelectionEnabled => configDefaults.GetToggle("seeds_selection_implementation", false);

    public bool SegmentedLevelsEnabled => true;

    public void Listen(Subscriptions signals) => signals.OnTopic<LevelStateData?>(channel, Topic, OnLevelStateReceived);

    public async Task LoadCachedLevelStateDataAsync()
    {
        try
        {
            if (await offlineStorage.GetDataAsync<LevelStateData>(OfflineStorageType.LevelStateData) is not { } cached)
            {
                logger.Warning("No cached LevelStateData available", LogTag);
                return;
            }

            Hold(cached);
            logger.Info("Loaded cached LevelStateData for offline mode", LogTag);
        }
        catch (Exception e)
        {
            logger.Error($"Failed to load cached LevelStateData: {e}", LogTag);
        }
    }

    public DynamicLevelBalancingData? GetDlbData() => LevelStateData?.DynamicLevelBalancingData;

    public (int Regular, int League) CalculateOfflineLevelDistribution(int currentProgress)
    {
        var lookahead = configDefaults.GetClientDefault("levels_lookahead_count", 50);
        var regular = Math.Min(lookahead, contentPacks.MaxContentPackLevel - currentProgress);
        return (regular, Math.Max(0, lookahead - regular));
    }

    public string? GetCurrentLevelConfigurationName() =>
        LevelStateData?.GetCurrentLevelConfig(player.IsInEgt ? player.Round : player.Progress, player.IsInEgt)?.ConfigurationName;

    private void OnLevelStateReceived(LevelStateData? received)
    {
        if (received == null || received.EventTimestamp < LevelStateData?.EventTimestamp)
        {
            logger.Warning("Invalid level data arrived", "LevelData");
            return;
        }

        Hold(received);
        Cache(received).Forget(LogTag);
    }

    private void Hold(LevelStateData state)
    {
        LevelStateData = state;
        SignalBus.Get<LevelsDataFetchedSignal>().Invoke(state);
    }

    private async Task Cache(LevelStateData state)
    {
        try
        {
            if (await offlineStorage.SaveDataAsync(OfflineStorageType.LevelStateData, state))
                logger.Info("Cached LevelStateData for offline use", LogTag);
        }
        catch (Exception e)
        {
            logger.Error($"Failed to cache LevelStateData: {e}", LogTag);
        }
    }
}

[RootInstaller]
public sealed class LevelStateInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<LevelStateService>().AsInterfaces();
        bind.Single<DlbAnalyticsProvider>().AsInterfaces();
    }
}
