namespace Oravine.Game.Events.Merge.Rules;

/// <summary>The energy that producers spend.</summary>
public interface IMergeGameEngineCurrencyController
{
    int CurrencyAmount { get; }

    /// <summary>False drops the tap without a word.</summary>
    bool TryUseCurrency(int useAmount);
}

/// <summary>The player may pay several times the energy for a higher item.</summary>
public interface IMultiplierProvider
{
    int SelectedMultiplier { get; }

    /// <summary>Chooses the highest multiplier that this energy allows.</summary>
    void SetMaxMultiplier(int energyAmount);

    /// <summary>What a tap makes in place of the item, and what it costs.</summary>
    (string ItemId, int Cost) GetMultipliedItemData(string itemId);
}

/// <summary>Decides what a producer makes, in place of its own outputs.</summary>
public interface IProducerCycleProvider
{
    /// <summary>Asked once for each main item of a tap; none leaves what was drawn.</summary>
    string? GetNextMainItemId(int tierIndex);

    /// <summary>What the coming tap makes besides. Each comes as often as the main item.</summary>
    IReadOnlyList<string>? GetBonusItemIdsForTap(int tierIndex, int multiplier);

    /// <summary>The tap is paid for; its items come next.</summary>
    void CommitSuccessfulTap(int tierIndex, int multiplier);
}

/// <summary>How many items a producer makes with a tap, tier by tier.</summary>
public interface IProducerTierProvider
{
    int TierCount { get; }

    int GetItemsPerTap(int tierIndex);
}

/// <summary>A second producer, which items feed. While it is active, those can neither merge nor be fed to it.</summary>
public interface ISecondaryProducerProvider
{
    bool IsActive { get; }

    string? FeedItemId { get; }

    /// <summary>None ends the tap.</summary>
    string? GetRewardItemIdForTap();

    /// <summary>Comes first with each tap, whatever becomes of it.</summary>
    void OnTapped();

    void OnItemProduced();

    void OnFeedItemConsumeBlocked();
}
