using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Play.Levels.ContentBlocks;

public sealed class ContentBlocksData
{
    /// <summary>By the id of the block.</summary>
    public Dictionary<string, ContentBlockStateData> BlocksProgress = [];

    public bool HasUnseenNotification;
}

public sealed class ContentBlockStateData
{
    public string? BlockId;

    /// <summary>The name of a <see cref="ContentBlockState"/>.</summary>
    public string? BlockStatus;
}

/// <summary>Keeps which packs have a reward waiting, which have paid it, and whether the player has seen the news.</summary>
public sealed class ContentBlocksDataModel(IDataModelDirtyObserver dirtyObserver, IFileSystem fileSystem, ILogger logger, string clientDomain)
    : DataModel<ContentBlocksData>(dirtyObserver, fileSystem, logger, clientDomain)
{
    public IReadOnlyDictionary<string, ContentBlockStateData> GetAllBlocksProgress() => Data.BlocksProgress;

    public ContentBlockStateData? GetBlockProgress(string blockId) => Data.BlocksProgress.GetValueOrDefault(blockId);

    public bool HasStatus(string blockId, ContentBlockState state) => GetBlockProgress(blockId)?.BlockStatus == state.ToString();

    public void UpdateBlockStatus(string blockId, string status)
    {
        Data.BlocksProgress[blockId] = new() { BlockId = blockId, BlockStatus = status };
        Save();
    }

    public bool GetNotificationStatus() => Data.HasUnseenNotification;

    public void SetNotificationStatus(bool hasUnseenNotification)
    {
        Data.HasUnseenNotification = hasUnseenNotification;
        Save();
    }
}
