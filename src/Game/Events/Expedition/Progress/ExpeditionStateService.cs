/*
 * Translates expedition progress between the game's data model and the record kept by the backend.
 * Deserialize builds the game's events from a record, and SerializeInternal builds a fresh record
 * from them. Read and Write are mirror images that map field by field, so a new stored field needs
 * a property in the record class and a line in both. Collections are copied on the way, which
 * keeps later play from changing a record that was already built.
 */
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.Expedition.Progress;

/// <summary>The record of the domain "expedition".</summary>
public sealed class ExpeditionStateData : State
{
    /// <summary>
    /// Keyed by the same event keys as ExpeditionData.Events, one entry for each event.
    /// </summary>
    public Dictionary<string, ExpeditionStatePlayerData> Expedition { get; set; } = [];
}

/// <summary>What the backend keeps of an event: all but whether its icon calls for attention.</summary>
public sealed class ExpeditionStatePlayerData
{
    /// <summary>
    /// Can be null or empty for a player without a position; the player model then puts in the
    /// default interaction.
    /// </summary>
    public string? CurrentInteractionId { get; set; }

    public List<string> VisitedChapterIds { get; set; } = [];

    /// <summary>
    /// The counterpart of ChaptersProgress in the game's data. The names differ here and for the
    /// visited chapters, so the mapping has to be spelled out.
    /// </summary>
    public Dictionary<string, ChapterProgressData> ChapterStates { get; set; } = [];

    public Dictionary<string, AchievementProgressData> AchievementsProgress { get; set; } = [];

    public long Ttl { get; set; }

    public int TotalInteractionMade { get; set; }

    public int TotalPointsCount { get; set; }

    public int TotalCurrencyUsed { get; set; }

    public bool IsStartEventPopupShown { get; set; }

    public bool IsEventCompletedPopupShown { get; set; }

    public bool IsEndEventPopupShown { get; set; }

    public bool IsEventCompleted { get; set; }

    /// <summary>
    /// Rewards that wait to be granted, by interaction id. They are part of the record, so they
    /// outlast a restart or a fetched copy.
    /// </summary>
    public Dictionary<string, List<GenericRewardData>> PendingInteractionRewards { get; set; } = [];
}

/// <summary>Carries the progress in all expeditions. A fetched record replaces all.</summary>
public sealed class ExpeditionStateService(ILogger logger) : StateServiceBase<ExpeditionStateData>(logger, typeof(ExpeditionData))
{
    public override string Domain => "expedition";

    public override bool IsMigratedFromLegacy => false;

    /// <summary>
    /// The new dictionary is complete before it is assigned, so an exception while reading one
    /// event leaves the old events in place. Player objects handed out earlier no longer belong to
    /// the model afterwards.
    /// </summary>
    protected override void Deserialize(ExpeditionStateData record, IDataModelProvider provider) =>
        provider.Get<ExpeditionData>().Events = Required(record.Expedition).ToDictionary(player => player.Key, player => Read(player.Value));

    protected override ExpeditionStateData SerializeInternal(IDataModelProvider provider) =>
        new() { Expedition = provider.Get<ExpeditionData>().Events.ToDictionary(player => player.Key, player => Write(player.Value)) };

    /// <summary>
    /// BadgeIndicatorEnabled isn't in the record, so after a fetch it has the value that a new
    /// ExpeditionPlayerData starts with. Collections must not be null, or the copying throws.
    /// </summary>
    private static ExpeditionPlayerData Read(ExpeditionStatePlayerData player) => new()
    {
        CurrentInteractionId = player.CurrentInteractionId,
        VisitedChaptersIds = [.. player.VisitedChapterIds],
        ChaptersProgress = player.ChapterStates.ToDictionary(chapter => chapter.Key, chapter => chapter.Value.Copy()),
        AchievementsProgress = player.AchievementsProgress.ToDictionary(chapter => chapter.Key, chapter => chapter.Value.Copy()),
        Ttl = player.Ttl,
        TotalInteractionMade = player.TotalInteractionMade,
        TotalPointsCount = player.TotalPointsCount,
        TotalCurrencyUsed = player.TotalCurrencyUsed,
        IsStartEventPopupShown = player.IsStartEventPopupShown,
        IsEventCompletedPopupShown = player.IsEventCompletedPopupShown,
        IsEndEventPopupShown = player.IsEndEventPopupShown,
        IsEventCompleted = player.IsEventCompleted,
        PendingInteractionRewards = player.PendingInteractionRewards.ToDictionary(rewards => rewards.Key, rewards => rewards.Value.ToList()),
    };

    /// <summary>
    /// Chapter and achievement entries are copied one by one, since the game goes on changing them
    /// in place. For pending rewards a new list is made around the same reward objects.
    /// </summary>
    private static ExpeditionStatePlayerData Write(ExpeditionPlayerData player) => new()
    {
        CurrentInteractionId = player.CurrentInteractionId,
        VisitedChapterIds = [.. player.VisitedChaptersIds],
        ChapterStates = player.ChaptersProgress.ToDictionary(chapter => chapter.Key, chapter => chapter.Value.Copy()),
        AchievementsProgress = player.AchievementsProgress.ToDictionary(chapter => chapter.Key, chapter => chapter.Value.Copy()),
        Ttl = player.Ttl,
        TotalInteractionMade = player.TotalInteractionMade,
        TotalPointsCount = player.TotalPointsCount,
        TotalCurrencyUsed = player.TotalCurrencyUsed,
        IsStartEventPopupShown = player.IsStartEventPopupShown,
        IsEventCompletedPopupShown = player.IsEventCompletedPopupShown,
        IsEndEventPopupShown = player.IsEndEventPopupShown,
        IsEventCompleted = player.IsEventCompleted,
        PendingInteractionRewards = player.PendingInteractionRewards.ToDictionary(rewards => rewards.Key, rewards => rewards.Value.ToList()),
    };
}
