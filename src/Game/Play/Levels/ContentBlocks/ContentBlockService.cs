using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.Levels.ContentBlocks;

public enum ContentBlockState
{
    /// <summary>All its levels are won.</summary>
    Unlocked = 0,
    Current = 1,

    /// <summary>As <see cref="Unlocked"/>, with a reward that waits.</summary>
    Claimable = 2,
    Locked = 3,
    ComingSoon = 4,
}

/// <summary>A pack as the player has come to it.</summary>
public sealed record ContentBlockViewData(ContentPack Pack, ContentBlockState State, int Progress, int Target);

public interface IContentBlockService
{
    /// <summary>Whether there is something to claim for a pack.</summary>
    bool CollectionRewardsEnabled { get; }

    /// <summary>The pack that the next level belongs to.</summary>
    ContentPack? CurrentBlock { get; }

    /// <summary>The player is past the last pack, and goes on in rounds.</summary>
    bool IsAlreadyEnteredEGT { get; }

    /// <summary>The player has won every pack and not yet gone on in rounds.</summary>
    bool IsEligibleToEnterEGT { get; }

    /// <summary>Whether the collection's button shows its dot.</summary>
    bool GetCollectionRewardIndicatorStatus();

    int GetUnclaimedCollectionRewardsCount();

    /// <summary>The newest first.</summary>
    IReadOnlyList<ContentBlockViewData> GetContentBlocksData();

    /// <summary>The place in the list of the block that the player is in.</summary>
    int GetNextIndex();

    /// <summary>Gives the coins for a pack. A second time there are none.</summary>
    void Claim(ContentPack pack);

    /// <summary>Has the player go on in rounds after the last level.</summary>
    void EnterEGT();

    /// <summary>Leads back from the rounds to levels that were added since.</summary>
    void TryQuitEGT();
}

/// <summary>Shows the levels as packs: passed, running, still locked, and those to come.</summary>
public sealed class ContentBlockService(IConfigDefaultsService toggles, ContentBlocksDataModel dataModel, IGiftManager gifts) : IContentBlockService
{
    private readonly IReadOnlyList<ContentPack> _packs = ContentPacks.Load().Packs;

    public bool CollectionRewardsEnabled => toggles.GetToggle("collection_rewards", false);

    public ContentPack? CurrentBlock => _packs.LastOrDefault(pack => pack.FromLevel <= PlayerData.Progress);

    public bool IsAlreadyEnteredEGT => PlayerData.Round >= 0 && PlayerData.Progress >= _packs[^1].FromLevel;

    public bool IsEligibleToEnterEGT => PlayerData.Round < 0 && PlayerData.Progress >= _packs[^1].FromLevel;

    public int GetUnclaimedCollectionRewardsCount() =>
        _packs.Zip(_packs.Skip(1)).Count(pair => StateOf(pair.First, pair.Second.FromLevel) == ContentBlockState.Claimable);

    public IReadOnlyList<ContentBlockViewData> GetContentBlocksData()
    {
        var blocks = new List<ContentBlockViewData> { new(_packs[^1], ContentBlockState.ComingSoon, 0, 0) };
        for (var i = _packs.Count - 2; i >= 0; i--)
        {
            var pack = _packs[i];
            blocks.Add(new(pack, StateOf(pack, _packs[i + 1].FromLevel), PlayerData.Progress - pack.FromLevel, _packs[i + 1].FromLevel - pack.FromLevel));
        }

        Announce([.. blocks.Where(block => block.State == ContentBlockState.Claimable && !IsStoredAs(block.Pack, block.State))]);
        return blocks;
    }

    public int GetNextIndex()
    {
        var passed = _packs.Count(pack => pack.FromLevel <= PlayerData.Progress);
        return _packs.Count - Math.Max(passed, 1);
    }

    public void Claim(ContentPack pack)
    {
        if (IsStoredAs(pack, ContentBlockState.Unlocked))
            return;

        dataModel.UpdateBlockStatus(pack.Name, nameof(ContentBlockState.Unlocked));
        gifts.QueueGiftData(new(pack.Coins, 0, GiftType.Coin), InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.Collection));
        SignalBus.Get<ContentPackRewardClaimedSignal>().Invoke(pack.Name);
    }

    public bool GetCollectionRewardIndicatorStatus() => CollectionRewardsEnabled && dataModel.GetNotificationStatus();

    public void EnterEGT()
    {
        PlayerData.Round = 0;
        SignalBus.Get<EnterEGTSignal>().Invoke();
    }

    public void TryQuitEGT()
    {
        if (PlayerData.Round >= 0 && PlayerData.Progress < _packs[^1].FromLevel)
            PlayerData.Round = -1;
    }

    private ContentBlockState StateOf(ContentPack pack, int end)
    {
        if (PlayerData.Progress < pack.FromLevel)
            return ContentBlockState.Locked;
        if (PlayerData.Progress < end)
            return ContentBlockState.Current;
        return CollectionRewardsEnabled && pack.Coins > 0 && !IsStoredAs(pack, ContentBlockState.Unlocked)
            ? ContentBlockState.Claimable
            : ContentBlockState.Unlocked;
    }

    private bool IsStoredAs(ContentPack pack, ContentBlockState state) => dataModel.GetBlockProgress(pack.Name)?.BlockStatus == state.ToString();

    // A reward that waits is news only once.
    private void Announce(List<ContentBlockViewData> news)
    {
        if (news.Count == 0)
            return;

        news.ForEach(block => dataModel.UpdateBlockStatus(block.Pack.Name, nameof(ContentBlockState.Claimable)));
        dataModel.SetNotificationStatus(true);
        SignalBus.Get<CollectionNotificationUpdateSignal>().Invoke(true);
    }
}

[RootInstaller]
public sealed class ContentBlocksInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<ContentBlockService>().AsInterfaces();
        bind.Single<ContentBlockParameters>().AsInterfaces();
        bind.Single<ContentBlocksDataModel>().AsInterfacesAndSelf().With(nameof(ContentBlocksDataModel));
    }
}
