using Oravine.Game.Base.Network;

namespace Oravine.Game.Play.Levels.ContentBlocks;

/// <summary>Which packs of levels are released by the server's clock, and where they end. Levels count as the player's progress does, from 0.</summary>
public interface IContentPacksDataController
{
    /// <summary>In the order of their levels; null before the backend's configuration is there.</summary>
    IReadOnlyList<CollectionScreenContentPackData>? ContentPacksConfig { get; }

    /// <summary>Where the content ends: at the first pack that is not released, else at the last one.</summary>
    int MaxContentPackLevel { get; }

    int MaxLevelInVersion { get; }

    /// <summary>Also true while there is no list.</summary>
    bool ThereIsFutureContent { get; }

    /// <summary>The packs up to the one at which the content ends, that one included.</summary>
    List<CollectionScreenContentPackData> AvailableBlocks { get; }

    /// <summary>There must be a pack of this name.</summary>
    int GetPackUnlockLevel(string contentName);
}

public sealed class ContentPacksDataController(Lazy<IContentPacksConfigurationResolver> configurationResolver, ITimeProvider timeProvider)
    : IContentPacksDataController
{
    public IReadOnlyList<CollectionScreenContentPackData>? ContentPacksConfig =>
        field ??= configurationResolver.Value.CollectionScreenPacksConfig?.OrderBy(pack => pack.FromLevel).ToList();

    public int MaxContentPackLevel => (FirstUnreleased ?? Packs.LastOrDefault())?.FromLevel ?? 0;

    public int MaxLevelInVersion => Math.Min(MaxContentPackLevel, MaxLevelInBuild);

    public bool ThereIsFutureContent => ContentPacksConfig == null || FirstUnreleased != null;

    public List<CollectionScreenContentPackData> AvailableBlocks
    {
        get
        {
            var end = MaxContentPackLevel;
            return [.. Packs.Where(pack => pack.FromLevel <= end)];
        }
    }

    private IReadOnlyList<CollectionScreenContentPackData> Packs => ContentPacksConfig ?? [];

    private CollectionScreenContentPackData? FirstUnreleased => Packs.FirstOrDefault(pack => pack.ReleaseTime > timeProvider.ServerTimeInMilliseconds);

    private int MaxLevelInBuild => (Packs.ElementAtOrDefault(AvailableBlocks.Count) ?? Packs.LastOrDefault())?.FromLevel ?? 0;

    public int GetPackUnlockLevel(string contentName) => Packs.First(pack => pack.Name == contentName).FromLevel;

    public bool IsPackConfiguredAtRemote(string contentName) => Packs.Any(pack => pack.Name == contentName);
}
