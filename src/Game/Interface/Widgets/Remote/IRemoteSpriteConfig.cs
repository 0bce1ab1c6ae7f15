namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>One family of streamed pictures. A feature binds its own and says only what differs.</summary>
public interface IRemoteSpriteConfig
{
    /// <summary>The name by which assets refer to the family.</summary>
    string UniqueId { get; }

    /// <summary>The name of the family's folder on the device.</summary>
    string LocalSpritesDirectoryName => UniqueId;

    /// <summary>What reports call the family.</summary>
    string AnalyticsContentType => UniqueId;

    /// <summary>The folder that keeps the family's files.</summary>
    string CachePath => Path.Combine(Folders.Current.Cache, LocalSpritesDirectoryName);

    /// <summary>Names cached files by their whole address. Else only by its last part, which then has to be unique.</summary>
    bool IncludeAssetPathInCache => false;

    /// <summary>Ordinary pictures (PNG, JPEG, WebP) in place of texture files.</summary>
    bool IsRawTexture => false;

    /// <summary>Gives each picture a texture of its own, of whatever size.</summary>
    bool UseSpriteAllocator => false;

    /// <summary>
    /// Puts pictures of one size side by side into large textures, so that many are drawn at once. Else they take turns
    /// in textures of that size.
    /// </summary>
    bool UseAtlas => true;

    /// <summary>How many such textures there are at most.</summary>
    int NonAtlasSupportMaxSpriteAllocators => 1000;

    /// <summary>How the pixels are packed in files that do not say it themselves.</summary>
    TextureFormat TextureFormat => TextureFormat.Etc2Rgba8;

    int AtlasPadding => 8;

    int AtlasCellWidth => 256;

    int AtlasCellHeight => 256;

    int AtlasWidth => 4096;

    int AtlasHeight => 4096;
}
