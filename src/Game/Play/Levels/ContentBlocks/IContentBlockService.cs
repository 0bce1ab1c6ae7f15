using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Play.Levels.ContentBlocks;

/// <summary>Shows the levels as packs, and tells where the player stands when they have ended.</summary>
public interface IContentBlockService
{
    /// <summary>The player has won all levels that are released.</summary>
    bool IsEndOfContent { get; }

    /// <summary>The player is at the end of the content, and has not yet gone on in rounds.</summary>
    bool IsEligibleToEnterEGT { get; }

    /// <summary>The player is at the end of the content, and goes on in rounds.</summary>
    bool IsAlreadyEnteredEGT { get; }

    /// <summary>Whether there is something to claim for a pack.</summary>
    bool CollectionRewardsEnabled { get; }

    int LevelsRemainingUntilEGT { get; }

    /// <summary>The pack that the next level belongs to.</summary>
    CollectionScreenContentPackData? CurrentBlock { get; }

    /// <summary>The newest first, brought up to the player's level.</summary>
    IReadOnlyList<ContentBlockViewData> GetContentBlocksData();

    /// <summary>The place in that list of the block that the player is in.</summary>
    int GetNextIndex();

    /// <summary>Has the player go on in rounds after the last level.</summary>
    void EnterEGT();

    /// <summary>Leads back from the rounds to levels that were added since.</summary>
    void TryQuitEGT();

    /// <summary>Has the list built anew.</summary>
    void UpdatePack();

    int GetUnclaimedCollectionRewardsCount();

    /// <summary>Whether the collection's button shows its dot.</summary>
    bool GetCollectionRewardIndicatorStatus();
}

public enum ContentBlockState
{
    /// <summary>All its levels are won.</summary>
    Unlocked = 0,
    Current = 1,

    /// <summary>As <see cref="Unlocked"/>, with a reward that waits.</summary>
    Claimable = 2,
    Locked = 3,
    ComingSoon = 4,

    /// <summary>The rounds after the last level.</summary>
    Pitwarden = 5,
}

/// <summary>A pack as the player has come to it.</summary>
public sealed class ContentBlockViewData
{
    /// <summary>The pack's name, which is the key of its title too.</summary>
    public required string Id { get; init; }

    public IAsset? Sticker { get; init; }

    public ContentBlockState State { get; set; }

    /// <summary>The levels won since <see cref="UnlockLevel"/>.</summary>
    public int Progress { get; set; }

    public int Target { get; init; }

    public int UnlockLevel { get; init; }

    /// <summary>0 for the last pack, and for the blocks that are no packs.</summary>
    public int NextBlockUnlockLevel { get; init; }

    public GenericRewardsData? Rewards { get; set; }

    internal bool IsPack => State is not (ContentBlockState.ComingSoon or ContentBlockState.Pitwarden);
}
