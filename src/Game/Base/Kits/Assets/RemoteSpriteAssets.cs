using Oravine.Game.Interface.Widgets.Remote;

namespace Oravine.Game.Base.Kits.Assets;

/// <summary>A picture that is streamed as a texture file of the family with that id.</summary>
public sealed record RemoteSpriteAsset(string Path, string SpriteLocatorId) : RemoteSpriteLocation(Path, SpriteLocatorId, false);

/// <summary>An ordinary picture from the network, such as a player's photo.</summary>
public sealed record RemoteRawTextureAsset(string Path, string SpriteLocatorId = RemoteTextureConfig.Id, bool UseAbsoluteUrlPath = true)
    : RemoteSpriteLocation(Path, SpriteLocatorId, UseAbsoluteUrlPath);

/// <summary>The one family of ordinary pictures.</summary>
public sealed class RemoteTextureConfig : IRemoteSpriteConfig
{
    public const string Id = "RemoteTextureConfig";

    public string UniqueId => Id;

    public string LocalSpritesDirectoryName => "BuiltinImages";

    public string AnalyticsContentType => "Texture";

    public string CachePath => System.IO.Path.Combine(Engine.Storage.Folders.Current.Cache, "cached_images");

    // The pictures come from many addresses, whose file names may be the same.
    public bool IncludeAssetPathInCache => true;

    public bool IsRawTexture => true;
}
