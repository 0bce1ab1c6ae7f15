using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Base.Common.Cosmetics;

/// <summary>The cosmetics that ship with the game, each with the key of its template.</summary>
public sealed class AvatarAssetsBank(params AvatarAssetsBank.Entry[] entries)
{
    public const string Address = "AvatarAssetsBank";

    /// <summary>What the configuration would say of these items: they are free.</summary>
    public IReadOnlyList<CosmeticItemConfig> GetItems() => entries
        .Where(entry => entry is { id: not "", prefab: not "" })
        .DistinctBy(entry => entry.id)
        .Select(entry => new CosmeticItemConfig { id = entry.id, type = entry.type, isFree = true })
        .ToList();

    public bool TryGetPrefab(string? id, [NotNullWhen(true)] out string? prefab)
    {
        prefab = string.IsNullOrEmpty(id) ? null : entries.FirstOrDefault(entry => entry.id == id && entry.prefab != "")?.prefab;
        return prefab is not null;
    }

    public sealed record Entry(string id, CosmeticType type, string prefab);
}

/// <summary>A cosmetic whose template ships with the game.</summary>
public sealed record AvatarPrefabAsset(string Prefab) : AddressableAsset(Prefab);
