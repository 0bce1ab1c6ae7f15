using Newtonsoft.Json;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.SeasonPass;

/// <summary>One season pass as the backend defines it. Times are the server's, in milliseconds.</summary>
public sealed class QiroPassLiveOpData : ILockedLiveOpData, IScheduledLiveOpData
{
    public string EventId { get; set; } = "";

    /// <summary>Groups the passes that follow each other.</summary>
    public string? ParentEventId { get; set; }

    /// <summary>Under which the perks are kept. They end with the pass, and what else is kept of it must outlast them.</summary>
    [JsonIgnore]
    public string PerksId => string.IsNullOrEmpty(ParentEventId) || ParentEventId == EventId ? $"{EventId}_perks" : ParentEventId;

    /// <summary>The key of its sales.</summary>
    public string? Name { get; set; }

    /// <summary>Its place in the group.</summary>
    public int SubEventIndex { get; set; }

    public long StartDate { get; set; }

    public long EndDate { get; set; }

    /// <summary>The lowest is shown and advertised first.</summary>
    public int? Priority { get; set; }

    public string? EventType { get; set; }

    public string? EventSubType { get; set; }

    /// <summary>For this player; see <see cref="LiveOpConst"/>.</summary>
    public string? Status { get; set; }

    public QiroPassLiveOpState? State { get; set; }

    public QiroPassLiveOpConfig? Config { get; set; }

    public QiroPassLiveOpSettings? Settings { get; set; }

    public List<LiveOpTriggerData>? DisplayTriggers { get; set; }

    public LiveOpThemeData? Theme { get; set; }

    public LiveOpThemeData? NextSubEventTheme { get; set; }

    public QiroPassAnalytics? Analytics { get; set; }
}

/// <summary>How far the player has come. Only the backend changes it.</summary>
public sealed record QiroPassLiveOpState
{
    public string? EventId { get; init; }

    /// <summary>The first mission whose target is not reached, or the last one.</summary>
    public int MissionIndex { get; init; }

    /// <summary>The settings' own value is the one that counts.</summary>
    public int BonusVaultFirstMissionIndex { get; init; }

    /// <summary>All points of this pass.</summary>
    public int CurrentAmount { get; init; }

    public string? EventType { get; init; }

    public QiroPassMetaData? MetaData { get; init; }
}

public sealed record QiroPassMetaData(long LastTimeUpdate);

/// <param name="Missions">The ordinary ones, then those of the bonus vault. Each stands at its own index.</param>
public sealed record QiroPassLiveOpConfig(List<QiroPassMission>? Missions);

/// <summary>A stretch of the pass's path, with a free and a paid reward at its end.</summary>
public sealed record QiroPassMission
{
    public bool IsCheckpoint { get; init; }

    public int MissionIndex { get; init; }

    /// <summary>Counted, as the target, from the pass's beginning.</summary>
    public int StartPoint { get; init; }

    public int TargetPoint { get; init; }

    public bool IsBonusVault { get; init; }

    /// <summary>The coins that it puts into the vault.</summary>
    [JsonProperty("vaultPoints")]
    public int BonusVaultPoints { get; init; }

    public GenericRewardsData? PaidRewards { get; set; }

    public GenericRewardsData? FreeRewards { get; init; }
}

public sealed record QiroPassLiveOpSettings
{
    /// <summary>The product that opens the paid track.</summary>
    public string? PassOfferSKU { get; init; }

    /// <summary>What the vault's missions show as their reward, such as "coin".</summary>
    public string? RewardType { get; init; }

    public int VaultMaxSize { get; init; }

    public int VaultCoinsEachInterval { get; init; }

    /// <summary>So long after the end, rewards can still be claimed.</summary>
    public int RewardsExpirationDays { get; init; }

    [JsonProperty("bonusVaultFirstMissionIndex")]
    public int VaultFirstMissionIndex { get; init; }

    /// <summary>Whether a buyer gets what is in the vault although the pass was not completed.</summary>
    public bool AllowPartialVaultCollection { get; init; }

    /// <summary>What buying the pass grants besides; see <see cref="QiroPassLiveOpConst"/>.</summary>
    public List<string>? Perks { get; init; }
}

/// <summary>What reports tell of the pass's configuration.</summary>
public sealed record QiroPassAnalytics([property: JsonProperty("configuration_name")] string? ConfigName, QiroPassActions? Actions);

public sealed record QiroPassActions([property: JsonProperty("attempt_win")] QiroPassAction? Action);

/// <param name="Points">For a won attempt.</param>
public sealed record QiroPassAction(int Points);

public sealed record QiroPassResponse(string EventId, string EventType, QiroPassLiveOpData Data) : LiveOpData<QiroPassLiveOpData>(EventId, EventType, Data);
