namespace Oravine.Game.Teams.Service.Lives;

/// <summary>What a pop-up that offers lives shows of the free ones.</summary>
public readonly record struct TeamsLivesRefillState
{
    /// <param name="preferBank">Free lives, where there are any, stand in the place of the ones for coins.</param>
    public TeamsLivesRefillState(bool available, bool allowBulkUse, int collectableCount, int donationCount, bool preferBank)
    {
        Available = available && (donationCount > 0 || !preferBank);
        ShowCoinRefill = !(available && donationCount > 0 && preferBank);
        AllowBulkUse = allowBulkUse;
        CollectableCount = collectableCount;
        DisplayedCount = allowBulkUse ? collectableCount : donationCount;
    }

    public bool Available { get; }

    /// <summary>A tap takes the lives at once instead of showing them first.</summary>
    public bool AllowBulkUse { get; }

    public int CollectableCount { get; }

    public int DisplayedCount { get; }

    public bool ShowCoinRefill { get; }
}
