namespace Oravine.Game.Events.SeasonPass.Path;

/// <summary>The kinds of rows on the path.</summary>
public enum QiroPassScrollElement
{
    /// <summary>Mission 0, whose paid side shows the perks.</summary>
    InitialMission = 0,
    InnerMission = 1,
    Vault = 2,
}

/// <summary>One row of the path. The list, the row's view and the pop-up share it; claims are marked in it.</summary>
/// <param name="currentMission">The mission that counts as reached; later ones show as locked.</param>
/// <param name="impressionSource">What is reported when the row opens the offer.</param>
public sealed class QiroPassMissionItemData(string eventId, QiroPassMission mission, int currentMission, int lastNonVaultMissionIndex, string impressionSource)
{
    public string EventId { get; } = eventId;

    public QiroPassMission Mission { get; } = mission with { };

    public int CurrentMission { get; set; } = currentMission;

    public int LastNonVaultMissionIndex { get; } = lastNonVaultMissionIndex;

    public string ImpressionSource { get; } = impressionSource;

    public QiroPassScrollElement ElementType { get; init; }

    /// <summary>Only on the first row.</summary>
    public QiroPassMissionPerks? PerkAssets { get; init; }

    public bool FreeRewardClaimed { get; set; }

    public bool PaidRewardClaimed { get; set; }

    /// <summary>Whether the paid side stands open.</summary>
    public bool PremiumPassPurchased { get; set; }

    /// <summary>Only on the vault's row.</summary>
    public QiroPassVaultData? QiroPassVaultData { get; init; }
}

/// <param name="PerksState">The perks that the pass grants.</param>
public sealed record QiroPassMissionPerks(IReadOnlyList<string>? PerksState, IReadOnlyDictionary<string, Sprite?> PerkAssets);

/// <summary>How full the vault is, and how full it was when the player last looked.</summary>
/// <param name="PreviousMissionIndex">At least the vault's first mission.</param>
/// <param name="ActivateVault">The player has reached the vault's missions.</param>
/// <param name="ProgressUpToDate">Nothing has changed since.</param>
public sealed record QiroPassVaultData(
    int PreviousVaultValue, int PreviousMissionIndex, int CurrentVaultValue, int MaxVaultValue, bool ActivateVault, bool AllowPartialCollect, bool ProgressUpToDate);
