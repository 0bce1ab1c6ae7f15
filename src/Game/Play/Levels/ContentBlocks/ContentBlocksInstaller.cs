using Oravine.Game.Interface.Widgets.Remote;

namespace Oravine.Game.Play.Levels.ContentBlocks;

[RootInstaller]
public sealed class ContentBlocksInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<ContentPacksDataController>().AsInterfaces();
        bind.Single<ContentBlocksModel>().AsInterfaces();
        bind.Single<ContentBlockService>().AsInterfaces();
        bind.Single<ContentBlocksDataModel>().AsInterfacesAndSelf().With(nameof(ContentBlocksDataModel));
        bind.Single<RemoteSpriteConfigContentPacks>().AsInterfacesAndSelf();
        bind.Single<ContentBlockBackgroundController>().AsInterfaces();
        bind.Single<ContentBlockParameters>().AsInterfaces();
    }
}

/// <summary>The names of the two entries of the pack list that are no packs.</summary>
public interface IContentBlocksModel
{
    string ComingSoonText { get; }

    /// <summary>Stands for the rounds after the last level.</summary>
    string PitwardenText { get; }
}

public sealed class ContentBlocksModel : IContentBlocksModel
{
    public string ComingSoonText => "PACK_SOON";

    public string PitwardenText => "PACK_ROUNDS";
}

/// <summary>The packs' stickers as a family of streamed pictures.</summary>
public sealed class RemoteSpriteConfigContentPacks : IRemoteSpriteConfig
{
    public string UniqueId => "ContentPack";

    public string LocalSpritesDirectoryName => UniqueId;

    public string AnalyticsContentType => "ContentPacks";

    public bool UseAtlas => false;

    public bool UseSpriteAllocator => true;

    public int AtlasCellWidth => 512;

    public int AtlasCellHeight => 512;
}
