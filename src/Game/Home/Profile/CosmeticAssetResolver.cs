using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;

namespace Oravine.Game.Home.Profile;

/// <summary>Finds what shows a cosmetic. Those that ship with the game stand in its assets bank.</summary>
public sealed class CosmeticAssetResolver(ILogger logger)
{
    private AvatarAssetsBank? _bank;

    /// <summary>The items of the bank; none when it can't be read.</summary>
    public IReadOnlyList<ICosmeticItemConfig> LocalItems => field ??= Bank.GetItems();

    private AvatarAssetsBank Bank => _bank ??= LoadBank();

    public IAsset? Resolve(ICosmeticItemConfig? item) => Bank.TryGetPrefab(item?.Id, out var prefab) ? new AvatarPrefabAsset(prefab) : null;

    private AvatarAssetsBank LoadBank()
    {
        try
        {
            return SettingsFile.Load<AvatarAssetsBank>(AvatarAssetsBank.Address);
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            logger.Warning($"AvatarAssetsBank unavailable: {e.Message}");
            return new();
        }
    }
}
