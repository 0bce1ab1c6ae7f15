using System.ComponentModel.DataAnnotations;

namespace Oravine.Game.Play.Levels.ContentBlocks;

/// <summary>A group of levels under one sticker. It ends where the next one begins.</summary>
public sealed record ContentPack
{
    /// <summary>The key of its name, by which it is also stored.</summary>
    public required string Name { get; init; }

    [Range(0, int.MaxValue)]
    public required int FromLevel { get; init; }

    public required string Sticker { get; init; }

    /// <summary>What the player gets for all its levels.</summary>
    [Range(0, int.MaxValue)]
    public required int Coins { get; init; }
}

/// <summary>All packs in the order of their levels. The last one stands for levels that are still to come.</summary>
public sealed record ContentPacks
{
    public required IReadOnlyList<ContentPack> Packs { get; init; }

    public static ContentPacks Load() => SettingsFile.Load<ContentPacks>("content-packs");
}
