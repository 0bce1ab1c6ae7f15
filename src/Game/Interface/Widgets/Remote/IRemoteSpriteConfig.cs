using Oravine.Engine.Storage;

namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>One family of streamed pictures. A feature binds its own and says only what differs.</summary>
public interface IRemoteSpriteConfig
{
    /// <summary>The name by which assets refer to the family.</summary>
    string UniqueId { get; }

    /// <summary>The folder that keeps the family's files.</summary>
    string CachePath => Path.Combine(Folders.Current.Cache, UniqueId);

    /// <summary>Names cached files by their whole address. Else only by its last part, which then has to be unique.</summary>
    bool IncludeAssetPathInCache => false;

    /// <summary>Ordinary pictures (PNG, JPEG, WebP) in place of texture files.</summary>
    bool IsRawTexture => false;
}
