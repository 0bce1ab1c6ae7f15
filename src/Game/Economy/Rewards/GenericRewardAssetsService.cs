using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Rewards.Claiming;
using Oravine.Game.Economy.Rewards.Pending;
using Oravine.Game.Economy.Rewards.Views.Generic;

namespace Oravine.Game.Economy.Rewards;

/// <summary>Knows the look of each chest, pack and event currency.</summary>
public interface IGenericRewardAssetsService
{
    /// <summary>The key of the asset that pictures a reward.</summary>
    const string RewardKey = "reward";

    /// <summary>Null when the reward has no assets of its own.</summary>
    IAsset? GetAsset(string? rewardId, string assetKey);

    IAsset GetFallbackClaimAsset();

    /// <summary>Whether the double reward doubles this currency too.</summary>
    bool GetDynamicCurrencyMultiplierSetting(string? currencyName);
}

/// <summary>What the backend says of one reward id.</summary>
/// <param name="ChestAsset">The address of the bundle with its look.</param>
public sealed record ChestAssetResponse(string? ChestAsset, bool ApplyRewardMultiplier);

public sealed record ChestsResponse(Dictionary<string, ChestAssetResponse> ChestAssets);

/// <summary>Takes the looks from the bundles that the backend names, and else from those that ship with the game.</summary>
public sealed class GenericRewardAssetsService(
    IWebsocketRequestService requests, IRemoteBundlesService bundles, IAssetManager assets, IOfflineStorageService offlineStorage, ILogger logger)
    : IGenericRewardAssetsService, IService
{
    private const string Tag = "rewards";

    private readonly Dictionary<string, RemoteBundleHandle> _rewardBundles = [];
    private readonly HashSet<string> _multipliedCurrencies = [];
    private readonly Subscriptions _subscriptions = new();
    private bool _isAuthenticated;

    public Task InitializeAsync()
    {
        _subscriptions.On<OnAuthenticationFinishedSignal>(OnAuthenticated).On<UpdateProfileConfigurationsSignal>(OnApplicationPause);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        _isAuthenticated = false;
        return Task.CompletedTask;
    }

    public IAsset? GetAsset(string? rewardId, string assetKey)
    {
        if (rewardId == null)
            return null;
        if (_rewardBundles.TryGetValue(rewardId, out var bundle))
            return bundle.GetAsset(assetKey);

        return assetKey switch
        {
            IGenericRewardAssetsService.RewardKey => RewardLooks.Find(rewardId),
            "opening" => ChestOpenings.Find(rewardId),
            _ => null,
        };
    }

    public IAsset GetFallbackClaimAsset() => new ResourceAsset(ChestOpenings.Fallback);

    public bool GetDynamicCurrencyMultiplierSetting(string? currencyName) =>
        !string.IsNullOrEmpty(currencyName) && _multipliedCurrencies.Contains(currencyName);

    private void OnAuthenticated()
    {
        _isAuthenticated = true;
        UpdateGenericRewardsAssets().Forget();
    }

    private void OnApplicationPause()
    {
        if (_isAuthenticated)
            UpdateGenericRewardsAssets().Forget();
    }

    private async Task UpdateGenericRewardsAssets()
    {
        var config = await Fetch();
        // The game may have closed meanwhile.
        if (!_isAuthenticated)
            return;

        config ??= await offlineStorage.GetDataAsync<Dictionary<string, ChestAssetResponse?>>(OfflineStorageType.GenericRewardsConfig);
        if (config == null)
        {
            logger.Error("Failed to load rewards config from both websocket and cache", Tag);
            return;
        }

        _rewardBundles.Clear();
        foreach (var (rewardId, entry) in config)
        {
            if (!string.IsNullOrEmpty(entry?.ChestAsset))
                UpdateRewardAsset(rewardId, entry.ChestAsset).Forget();
            if (entry is { ApplyRewardMultiplier: true })
                _multipliedCurrencies.Add(rewardId);
        }
    }

    private async Task<Dictionary<string, ChestAssetResponse?>?> Fetch()
    {
        try
        {
            var reply = await requests.Request<Dictionary<string, ChestAssetResponse?>>(AccumulatedRewardsService.Topic, "getConfig", payload: null);
            if (reply is { IsSuccess: true, Data: { } config })
            {
                offlineStorage.SaveDataAsync(OfflineStorageType.GenericRewardsConfig, config).Forget();
                return config;
            }

            logger.Info("Failed to fetch rewards config from websocket, trying cache", Tag);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            logger.Error($"Experienced an exception while fetching an updated state of the chests. {e}", Tag);
        }

        return null;
    }

    // After a failed download the bundle is fetched when it is first shown.
    private async Task UpdateRewardAsset(string rewardId, string assetUrl)
    {
        var bundle = _rewardBundles[rewardId] = bundles.Register(assetUrl);
        await assets.DownloadDependencies(bundle.GetAsset(IGenericRewardAssetsService.RewardKey), new(nameof(GenericRewardAssetsService)));
    }
}
