using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Home.Profile;

/// <summary>Finds what shows a cosmetic.</summary>
public interface ICosmeticAssetResolver
{
    /// <summary>The items that ship with the game; none before their bank is read, or when it can't be.</summary>
    IReadOnlyList<ICosmeticItemConfig> LocalItems { get; }

    IAsset? Resolve(ICosmeticItemConfig? item);
}

/// <summary>Takes the backend's bundle of a reward where there is one, and else what the game's assets bank holds.</summary>
public sealed class CosmeticAssetResolver(Lazy<IGenericRewardAssetsService> rewardAssets, ILogger logger) : ICosmeticAssetResolver, IService, IDisposable
{
    private const string AvatarKey = "avatar";

    private AvatarAssetsBank? _localAssets;
    private Task? _loadTask;
    private bool _disposed;

    public IReadOnlyList<ICosmeticItemConfig> LocalItems { get; private set; } = [];

    public Task InitializeAsync() => _loadTask ??= LoadBank();

    public Task DeinitializeAsync()
    {
        Dispose();
        return Task.CompletedTask;
    }

    public void Dispose() => (_localAssets, _disposed, LocalItems) = (null, true, []);

    public IAsset? Resolve(ICosmeticItemConfig? item)
    {
        if (item == null || _disposed)
            return null;
        return rewardAssets.Value.GetAsset(item.Id, AvatarKey)
            ?? (_localAssets != null && _localAssets.TryGetPrefab(item.Id, out var prefab) ? new AvatarPrefabAsset(prefab) : null);
    }

    private Task LoadBank()
    {
        try
        {
            _localAssets = SettingsFile.Load<AvatarAssetsBank>(AvatarAssetsBank.Address);
            LocalItems = _localAssets.GetItems();
        }
        catch (FileNotFoundException)
        {
            logger.Warning("AvatarAssetsBank unavailable. Using remote assets or defaults.");
        }
        catch (Exception e)
        {
            logger.Warning($"AvatarAssetsBank unavailable: {e.Message}");
        }

        return Task.CompletedTask;
    }
}
