using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.Expedition.Progress;

public sealed class ExpeditionData
{
    /// <summary>By the id of the event.</summary>
    public Dictionary<string, ExpeditionPlayerData> Events { get; set; } = [];

    /// <summary>The event whose currencies the player has now.</summary>
    public string? PurseOwner { get; set; }

    /// <summary>What the player had left for other events, by their ids.</summary>
    public Dictionary<string, Dictionary<string, int>> Purses { get; set; } = [];
}

/// <summary>The player's progress in one event. The other members are those of <see cref="IExpeditionPlayerDataModel"/>.</summary>
public sealed class ExpeditionPlayerData
{
    public string? CurrentInteractionId { get; set; }

    public Dictionary<string, ChapterProgressData> ChaptersProgress { get; set; } = [];

    public Dictionary<string, AchievementProgressData> AchievementsProgress { get; set; } = [];

    public List<string> VisitedChaptersIds { get; set; } = [];

    public int TotalInteractionMade { get; set; }

    public int TotalPointsCount { get; set; }

    public int TotalCurrencyUsed { get; set; }

    public bool BadgeIndicatorEnabled { get; set; }

    public bool IsStartEventPopupShown { get; set; }

    public bool IsEventCompletedPopupShown { get; set; }

    public bool IsEndEventPopupShown { get; set; }

    public bool IsEventCompleted { get; set; }

    /// <summary>When the record may be forgotten, in milliseconds of the server's clock.</summary>
    public long Ttl { get; set; }

    /// <summary>By the interaction that has earned them.</summary>
    public Dictionary<string, List<GenericRewardData>> PendingInteractionRewards { get; set; } = [];
}

public sealed class ChapterProgressData
{
    public List<string> CompletedInteractions { get; set; } = [];

    public long Ttl { get; set; }

    public bool IsFullyCompleted { get; set; }

    public ChapterProgressData Copy() => new() { CompletedInteractions = [.. CompletedInteractions], Ttl = Ttl, IsFullyCompleted = IsFullyCompleted };
}

public sealed class AchievementProgressData
{
    [JsonProperty("progress")]
    public int Progress { get; set; }

    [JsonProperty("targetProgress")]
    public int TargetProgress { get; set; }

    public AchievementProgressData Copy() => new() { Progress = Progress, TargetProgress = TargetProgress };
}

public interface IExpeditionDataModel
{
    /// <summary>The event's record, which is made when there is none; the next save keeps it.</summary>
    ExpeditionPlayerData GetPlayerData(string eventId, long ttl);

    void Save();
}

/// <summary>Keeps the player's progress in all expeditions, until some days after each event.</summary>
public sealed class ExpeditionDataModel(IDataModelDirtyObserver dirtyObserver, IFileSystem fileSystem, ILogger logger, string clientDomain)
    : DataModel<ExpeditionData>(dirtyObserver, fileSystem, logger, clientDomain), IExpeditionDataModel, IExpiredData
{
    public ExpeditionPlayerData GetPlayerData(string eventId, long ttl)
    {
        if (!Data.Events.TryGetValue(eventId, out var player))
            Data.Events[eventId] = player = new() { Ttl = ttl };
        return player;
    }

    /// <summary>Treasures that were never fetched are still the player's, however long the event is over.</summary>
    public void ClearExpiredData(long currentTime)
    {
        foreach (var expired in Data.Events.Where(player => player.Value.Ttl < currentTime && player.Value.PendingInteractionRewards.Count == 0).Select(player => player.Key).ToList())
        {
            Data.Events.Remove(expired);
            Data.Purses.Remove(expired);
        }

        Save();
    }
}
