using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Play.Levels.ContentBlocks;

// The list of blocks and their rewards.
public sealed partial class ContentBlockService
{
    private const string LogTag = nameof(ContentBlockService);

    private List<ContentBlockViewData> _contentBlocksData = [];
    private ContentBlockViewData? _currentBlock;
    private int _lastCalculatedLevel = -1;
    private int _lastContentEnd;
    private bool _isInitialized;
    private bool _additionalConfigReceived;

    private bool IsPitwardenDue => IsEndOfContent && packs.ThereIsFutureContent && !_contentBlocksData.Exists(block => block.State == ContentBlockState.Pitwarden);

    public IReadOnlyList<ContentBlockViewData> GetContentBlocksData()
    {
        UpdateContentBlockData();
        return _contentBlocksData;
    }

    public int GetNextIndex() => _currentBlock == null ? 0 : _contentBlocksData.IndexOf(_currentBlock);

    private CollectionScreenContentPackData? GetCurrentBlockConfig() => IsEndOfContent ? null : ReachedPack;

    private void InitContentBlockData()
    {
        (_contentBlocksData, _currentBlock) = ([], null);
        (_lastCalculatedLevel, _lastContentEnd) = (player.Progress, packs.MaxContentPackLevel);
        if (IsPitwardenDue)
            AddPitwardenBlock();
        AddComingSoonBlock();

        var (available, currentId) = (packs.AvailableBlocks, GetCurrentBlockConfig()?.Name);
        for (var i = available.Count - 1; i >= 0; i--)
        {
            if (available[i].Name is { } name && name != names.ComingSoonText && name != names.PitwardenText)
                AddPackBlock(available[i], name, available.ElementAtOrDefault(i + 1)?.FromLevel ?? 0, currentId);
        }

        _isInitialized = true;
        PopulateRewards();
    }

    private void AddPackBlock(CollectionScreenContentPackData pack, string name, int nextLevel, string? currentId)
    {
        var block = new ContentBlockViewData
        {
            Id = name, Sticker = StickerOf(pack), UnlockLevel = pack.FromLevel, NextBlockUnlockLevel = nextLevel, Target = nextLevel - pack.FromLevel,
            Progress = player.Progress - pack.FromLevel,
        };
        block.State = GetBlockState(block, currentId);
        // A block that was finished just before the game closed is passed, and announced, as soon as its reward is known.
        if (block.State != ContentBlockState.Claimable)
            Store(block, block.State);
        _contentBlocksData.Add(block);
        if (block.State == ContentBlockState.Current)
            _currentBlock = block;
    }

    private ContentBlockState GetBlockState(ContentBlockViewData block, string? currentId)
    {
        if (block.Id == currentId)
            return ContentBlockState.Current;

        // The pack at which the content ends is listed, but is not released.
        if (player.Progress < block.UnlockLevel || block.UnlockLevel >= _lastContentEnd)
            return ContentBlockState.Locked;

        var wasReachedHere = dataModel.GetBlockProgress(block.Id) != null && !dataModel.HasStatus(block.Id, ContentBlockState.Unlocked);
        return CollectionRewardsEnabled && wasReachedHere ? ContentBlockState.Claimable : ContentBlockState.Unlocked;
    }

    private void AddPitwardenBlock()
    {
        if (SpecialBlock(names.PitwardenText, ContentBlockState.Pitwarden) is { } block)
            _contentBlocksData.Insert(0, _currentBlock = block);
    }

    private void AddComingSoonBlock()
    {
        if (SpecialBlock(names.ComingSoonText, ContentBlockState.ComingSoon) is { } block)
            _contentBlocksData.Add(block);
    }

    private ContentBlockViewData? SpecialBlock(string name, ContentBlockState state)
    {
        if (packs.ContentPacksConfig == null)
            return null;
        if (packs.ContentPacksConfig.FirstOrDefault(pack => pack.Name == name) is { } entry)
            return new() { Id = name, Sticker = StickerOf(entry), State = state, Progress = player.Progress, UnlockLevel = entry.FromLevel };

        logger.Error($"{name} content block is not config view to client maybe corrupted", LogTag);
        return null;
    }

    private RemoteSpriteAsset? StickerOf(CollectionScreenContentPackData pack) =>
        string.IsNullOrEmpty(pack.StickerUrl) ? null : new(pack.StickerUrl, stickers.UniqueId);

    private void UpdateContentBlockData()
    {
        if (!_isInitialized)
        {
            logger.Error("ContentBlockService is not initialized. Cannot update content blocks data.", LogTag);
            return;
        }

        if (player.Progress < _lastCalculatedLevel)
        {
            logger.Warning("Resetting content blocks data due to level decrease.", LogTag);
            InitContentBlockData();
            return;
        }

        if (player.Progress > _lastCalculatedLevel)
            MoveOn();

        // A pack was released while the game ran.
        if (packs.MaxContentPackLevel != _lastContentEnd)
            InitContentBlockData();
    }

    // The player may have passed more than one pack since the list was last asked for.
    private void MoveOn()
    {
        _lastCalculatedLevel = player.Progress;
        var currentId = GetCurrentBlockConfig()?.Name;
        foreach (var block in _contentBlocksData.Where(block => block.State is ContentBlockState.Current or ContentBlockState.Locked))
        {
            if (block.Id == currentId)
                Store(block, ContentBlockState.Current);
            else if (block.UnlockLevel <= player.Progress && block.UnlockLevel < _lastContentEnd)
                Pass(block);
        }

        if (IsPitwardenDue)
            AddPitwardenBlock();
        _currentBlock = _contentBlocksData.Find(block => currentId == null ? !block.IsPack : block.Id == currentId);
        _currentBlock?.Progress = player.Progress - _currentBlock.UnlockLevel;
    }

    private void Pass(ContentBlockViewData block)
    {
        var hasReward = CollectionRewardsEnabled && block.Rewards != null;
        Store(block, hasReward ? ContentBlockState.Claimable : ContentBlockState.Unlocked);
        if (hasReward)
            Announce();
    }

    private void OnAdditionalConfigReceived()
    {
        _additionalConfigReceived = true;
        PopulateRewards();
    }

    private void PopulateRewards()
    {
        if (!_isInitialized || !_additionalConfigReceived || !CollectionRewardsEnabled)
            return;

        var configured = additionalConfiguration.Value.AdditionalGameConfig?.ContentPacksRewards ?? [];
        foreach (var block in _contentBlocksData.Where(block => block.IsPack))
        {
            block.Rewards = configured.Find(entry => entry.Name == block.Id)?.Rewards;
            if (block is { Rewards: null, State: ContentBlockState.Claimable })
                Store(block, ContentBlockState.Unlocked);
            else if (block is { Rewards: not null, State: ContentBlockState.Claimable } && !dataModel.HasStatus(block.Id, ContentBlockState.Claimable))
                Pass(block);
            else if (block is { Rewards: not null, State: ContentBlockState.Unlocked })
                ReopenIfUncollected(block);
        }
    }

    // The stored statuses may have been replaced by the backend's since the list was built.
    private void ReopenIfUncollected(ContentBlockViewData block)
    {
        if (dataModel.GetBlockProgress(block.Id) == null)
            Pass(block);
        else if (dataModel.HasStatus(block.Id, ContentBlockState.Claimable))
            block.State = ContentBlockState.Claimable;
    }

    private void OnCollectionRewardClaimed(string blockId)
    {
        _contentBlocksData.Find(block => block.Id == blockId)?.State = ContentBlockState.Unlocked;
        dataModel.UpdateBlockStatus(blockId, nameof(ContentBlockState.Unlocked));
    }

    private void Announce()
    {
        dataModel.SetNotificationStatus(true);
        SignalBus.Get<CollectionNotificationUpdateSignal>().Invoke(true);
    }

    private void Store(ContentBlockViewData block, ContentBlockState state)
    {
        block.State = state;
        if (!dataModel.HasStatus(block.Id, state))
            dataModel.UpdateBlockStatus(block.Id, state.ToString());
    }
}
