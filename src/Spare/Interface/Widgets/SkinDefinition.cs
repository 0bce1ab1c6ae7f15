using System.Diagnostics.CodeAnalysis;

namespace Oravine.Game.Interface.Widgets;

/// <summary>What other pictures, materials, colours and texts a view is dressed in, each under the key of its place.</summary>
public sealed class SkinDefinition
{
    private readonly Dictionary<string, Sprite?> _sprites = [];
    private readonly Dictionary<string, TextMaterial?> _materials = [];
    private readonly Dictionary<string, Color> _colors = [];
    private readonly Dictionary<string, string?> _localizationKeys = [];

    /// <summary>The keys of the templates that the skin is made for.</summary>
    public IReadOnlyList<string> TargetPrefabs { get; private set; } = [];

    public void SetTargetPrefabs(IEnumerable<string> templates) => TargetPrefabs = [.. templates];

    public bool TryGetSprite(string? key, out Sprite? sprite) => TryGet(_sprites, key, out sprite);

    public bool TryGetMaterial(string? key, out TextMaterial? material) => TryGet(_materials, key, out material);

    public bool TryGetColor(string? key, out Color color) => TryGet(_colors, key, out color);

    public bool TryGetLocalizationKey(string? key, out string? localizationKey) => TryGet(_localizationKeys, key, out localizationKey);

    public void SetSprite(string? key, Sprite? sprite) => Set(_sprites, key, sprite);

    public void SetMaterial(string? key, TextMaterial? material) => Set(_materials, key, material);

    public void SetColor(string? key, Color color) => Set(_colors, key, color);

    public void SetLocalizationKey(string? key, string? localizationKey) => Set(_localizationKeys, key, localizationKey);

    private static bool TryGet<T>(Dictionary<string, T> table, string? key, [MaybeNullWhen(false)] out T value)
    {
        value = default;
        return !string.IsNullOrEmpty(key) && table.TryGetValue(key, out value);
    }

    private static void Set<T>(Dictionary<string, T> table, string? key, T value)
    {
        if (!string.IsNullOrEmpty(key))
            table[key] = value;
    }
}
