using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Play.Levels.ContentBlocks;

/// <summary>The record of the domain "contentPacksRewards".</summary>
public sealed class ContentBlocksStateData : State
{
    public Dictionary<string, ContentBlockProgressStateData>? ContentPacksRewards = [];
    public bool HasUnseenNotification;
}

public sealed record ContentBlockProgressStateData(string? BlockId, string? BlockStatus);

/// <summary>Carries the status of each pack of levels. A fetched record replaces them all.</summary>
public sealed class ContentBlockStateService(ILogger logger) : StateServiceBase<ContentBlocksStateData>(logger, typeof(ContentBlocksData))
{
    public override string Domain => "contentPacksRewards";

    public override bool IsMigratedFromLegacy => false;

    protected override ContentBlocksStateData SerializeInternal(IDataModelProvider provider)
    {
        var blocks = provider.Get<ContentBlocksData>();
        return new()
        {
            ContentPacksRewards = blocks.BlocksProgress.ToDictionary(
                block => block.Key, block => new ContentBlockProgressStateData(block.Value.BlockId, block.Value.BlockStatus)),
            HasUnseenNotification = blocks.HasUnseenNotification,
        };
    }

    protected override void Deserialize(ContentBlocksStateData record, IDataModelProvider provider)
    {
        var blocks = provider.Get<ContentBlocksData>();
        blocks.BlocksProgress = Required(record.ContentPacksRewards).ToDictionary(
            block => block.Key, block => new ContentBlockStateData { BlockId = block.Value.BlockId, BlockStatus = block.Value.BlockStatus });
        blocks.HasUnseenNotification = record.HasUnseenNotification;
    }

    // A pack that the account has not come through is as the guest has it.
    protected override void Raise(ContentBlocksStateData account, ContentBlocksStateData guest) => account.ContentPacksRewards = Belongings.Raise(
        account.ContentPacksRewards, guest.ContentPacksRewards,
        (own, other) => own.BlockStatus is nameof(ContentBlockState.Unlocked) or nameof(ContentBlockState.Claimable) ? own : other);
}

[RootInstaller]
public sealed class ContentBlocksMigrationInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<ContentBlockStateService>().AsInterfaces();
}
