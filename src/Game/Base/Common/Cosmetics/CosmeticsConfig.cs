using System.Diagnostics.CodeAnalysis;

namespace Oravine.Game.Base.Common.Cosmetics;

/// <summary>All items that there are. An item without an id is never found.</summary>
public interface ICosmeticsConfig
{
    IReadOnlyList<ICosmeticItemConfig> Items { get; }

    bool TryGetItem(string? itemId, [NotNullWhen(true)] out ICosmeticItemConfig? item)
    {
        item = string.IsNullOrEmpty(itemId) ? null : Items.FirstOrDefault(known => known?.Id == itemId);
        return item is not null;
    }

    IReadOnlyList<ICosmeticItemConfig> GetItems(CosmeticType type) =>
        Items.Where(item => item?.Type == type && !string.IsNullOrEmpty(item.Id)).ToList();

    string? GetDefaultItemId(CosmeticType type) => GetItems(type).FirstOrDefault(item => item.IsDefault)?.Id;
}

/// <summary>The items of the remote configuration.</summary>
public sealed class CosmeticsConfig : ICosmeticsConfig
{
    public List<CosmeticItemConfig>? items = [];

    IReadOnlyList<ICosmeticItemConfig> ICosmeticsConfig.Items => items ?? [];
}

/// <summary>The configured items, then those that ship with the game. Both are asked for anew each time, as either may change.</summary>
public sealed class CosmeticsConfigWithDefaults(
    Func<ICosmeticsConfig?> configuration, Func<IEnumerable<ICosmeticItemConfig>?> defaults) : ICosmeticsConfig
{
    public IReadOnlyList<ICosmeticItemConfig> Items => (configuration()?.Items ?? [])
        .Concat(defaults() ?? [])
        .Where(item => !string.IsNullOrEmpty(item?.Id))
        .DistinctBy(item => item.Id)
        .ToList();
}
