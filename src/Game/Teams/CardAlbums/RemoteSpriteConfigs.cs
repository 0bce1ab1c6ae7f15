/*
 * Supplies the remote-picture code with fixed settings for two families of album pictures. Both
 * turn the atlas off and the sprite allocator on; they differ in their id and cell size.
 */
using Oravine.Game.Interface.Widgets.Remote;

namespace Oravine.Game.Teams.CardAlbums;

/// <summary>The family of the cards' pictures.</summary>
public sealed class RemoteSpriteConfigCards : IRemoteSpriteConfig
{
    public string UniqueId => "Cards";

    public string AnalyticsContentType => "Cards";

    public bool UseAtlas => false;

    public int AtlasCellWidth => 444;

    public int AtlasCellHeight => 484;

    public bool UseSpriteAllocator => true;
}

/// <summary>The family of the sets' covers.</summary>
public sealed class RemoteSpriteConfigSets : IRemoteSpriteConfig
{
    public string UniqueId => "Sets";

    /// <summary>
    /// The same value as for card pictures, so this field doesn't tell covers from cards in
    /// reports; UniqueId does.
    /// </summary>
    public string AnalyticsContentType => "Cards";

    public bool UseAtlas => false;

    public int AtlasCellWidth => 324;

    public int AtlasCellHeight => 380;

    public bool UseSpriteAllocator => true;
}
