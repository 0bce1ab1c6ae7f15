/*
 * Keeps one player's progress in one event on top of the stored data. Initialize chooses the
 * record by event id and end time and starts listening for chapters. Reads go through Data, which
 * finds the record anew, and most writes go through Change, which saves right after. Chapter
 * records come into being when a chapter is announced or first asked for, so some methods that
 * look like plain reads also write.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Utilities;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.LiveOp;

namespace Oravine.Game.Events.Expedition.Progress;

public sealed class ExpeditionPlayerDataModel(
    ITtlCalculator ttlCalculator, IArchivedChapterFetcher archivedChapterFetcher, IExpeditionDataModel storedData,
    IGameShutdownCancellationTokenProvider shutdownTokenProvider, IExpeditionConfigService configService) : IExpeditionPlayerDataModel
{
    /// <summary>
    /// Holds the chapter handler, so that Initialize and DeInitialize can drop it.
    /// </summary>
    private readonly Subscriptions _subscriptions = new();
    private string _eventId = "";
    private long _endTime;

    public Action<string>? InteractionCompleted { get; set; }

    /// <summary>
    /// Stage and chapter are cut out of the interaction id and not stored themselves; setting the
    /// current interaction moves all three together.
    /// </summary>
    public string CurrentStageId => InteractionInfoHelper.ExtractStageId(CurrentInteractionId);

    public string CurrentChapterId => InteractionInfoHelper.ExtractChapterId(CurrentInteractionId)!;

    public string CurrentInteractionId => Data.CurrentInteractionId!;

    public int TotalInteractionMade => Data.TotalInteractionMade;

    public int TotalPointsCount => Data.TotalPointsCount;

    public int TotalCurrencyUsed => Data.TotalCurrencyUsed;

    public bool BadgeIndicatorEnabled { get => Data.BadgeIndicatorEnabled; set => Change(data => data.BadgeIndicatorEnabled = value); }

    public bool IsStartEventPopupShown { get => Data.IsStartEventPopupShown; set => Change(data => data.IsStartEventPopupShown = value); }

    public bool IsEventCompletedPopupShown { get => Data.IsEventCompletedPopupShown; set => Change(data => data.IsEventCompletedPopupShown = value); }

    public bool IsEndEventPopupShown { get => Data.IsEndEventPopupShown; set => Change(data => data.IsEndEventPopupShown = value); }

    public bool IsEventCompleted { get => Data.IsEventCompleted; set => Change(data => data.IsEventCompleted = value); }

    /// <summary>Looked up each time: when the backend's copy arrives, new records take the place of all old ones.</summary>
    private ExpeditionPlayerData Data
    {
        get
        {
            // Don't hold on to this object across calls: a fetched record replaces it, and changes
            // to the old one would be lost. A new or cleared record has no position, so the
            // default interaction is filled in before anyone reads it.
            var data = storedData.GetPlayerData(_eventId, _endTime);
            if (string.IsNullOrEmpty(data.CurrentInteractionId))
                data.CurrentInteractionId = configService.DefaultInteractionId;
            return data;
        }
    }

    public void Initialize(string eventId, long endTime)
    {
        (_eventId, _endTime) = (eventId, endTime);
        // Must follow the assignment above, because Data finds the record by these two fields.
        UpdateTtl(endTime);
        // Without this, a second Initialize would leave two handlers for the same signal.
        _subscriptions.Clear();
        // The signal doesn't wait for the handler, so a fetch from the archive can still be
        // running when the other listeners are called.
        _subscriptions.On(SignalBus.Get<ChapterDataUpdatedSignal>(), chapter => UpdateChapterData(chapter).Forget());
    }

    public void UpdateTtl(long ttl)
    {
        // The comparison spares a save when the end time is the same as before.
        if (Data.Ttl != ttl)
            Change(data => data.Ttl = ttl);
    }

    public void DeInitialize() => _subscriptions.Clear();

    /// <summary>The player begins anew; totals and earned rewards stay.</summary>
    public void ClearData() => Change(data =>
    {
        // The empty id makes the next read of Data fall back to the default interaction.
        data.CurrentInteractionId = "";
        data.ChaptersProgress.Clear();
        // Has to go together with the chapter records: a chapter that is still marked as visited
        // but has no record would be fetched from the archive instead of starting empty.
        data.VisitedChaptersIds.Clear();
    });

    public bool IsChapterVisited(string chapterId) => Data.VisitedChaptersIds.Contains(chapterId);

    /// <summary>
    /// Not a plain read: for an unknown chapter GetChapter adds a record, marks it visited and
    /// saves. Use IsChapterVisited to ask without this effect.
    /// </summary>
    public IReadOnlyList<string> GetCompletedInteractionIds(string chapterId) => GetChapter(chapterId).CompletedInteractions;

    public IReadOnlyList<string> GetAllCompletedInteractionIds() => [.. Data.ChaptersProgress.Values.SelectMany(chapter => chapter.CompletedInteractions)];

    /// <summary>
    /// The id is appended without a look for duplicates, so the caller must check first, as
    /// MakeInteraction does.
    /// </summary>
    public void AddCompletedInteraction(string chapterId, string interactionId)
    {
        // Comes before Change, so that the save in there covers both the list and the total.
        GetChapter(chapterId).CompletedInteractions.Add(interactionId);
        Change(data => data.TotalInteractionMade++);
        // Called last, so listeners find the interaction and the new total already stored.
        InteractionCompleted?.Invoke(interactionId);
    }

    public void SetCurrentInteractionId(string interactionId) => Change(data => data.CurrentInteractionId = interactionId);

    public void SetAchievementProgress(string chapterId, int progress, int targetProgress) =>
        Change(data => data.AchievementsProgress[chapterId] = new() { Progress = progress, TargetProgress = targetProgress });

    public int GetAchievementProgress(string chapterId) => Data.AchievementsProgress.GetValueOrDefault(chapterId)?.Progress ?? 0;

    public int GetAchievementTargetProgress(string chapterId) => Data.AchievementsProgress.GetValueOrDefault(chapterId)?.TargetProgress ?? 0;

    public void MarkChapterFullyCompleted(string chapterId)
    {
        // Set directly on the chapter's record and not through Change, hence the separate save.
        GetChapter(chapterId).IsFullyCompleted = true;
        storedData.Save();
    }

    /// <summary>
    /// Looks the record up without GetChapter, so asking doesn't create a chapter.
    /// </summary>
    public bool IsChapterFullyCompleted(string chapterId) => Data.ChaptersProgress.GetValueOrDefault(chapterId) is { IsFullyCompleted: true };

    public void IncrementPointsCount() => Change(data => data.TotalPointsCount++);

    public void IncrementCurrencyUsed(int amount) => Change(data => data.TotalCurrencyUsed += amount);

    /// <summary>
    /// Rewards of another type than GenericRewardData are dropped without notice, and a second call
    /// for the same interaction replaces the first list.
    /// </summary>
    public void AddPendingInteractionRewards(string interactionId, IReadOnlyList<IGenericRewardData> rewards) =>
        Change(data => data.PendingInteractionRewards[interactionId] = [.. rewards.OfType<GenericRewardData>()]);

    public IReadOnlyDictionary<string, List<GenericRewardData>> GetPendingInteractionRewards() => Data.PendingInteractionRewards;

    public void RemovePendingInteractionRewards(IEnumerable<string> interactionIds) => Change(data =>
    {
        // The ids are copied first, so a sequence drawn from the pending dictionary itself is read
        // to its end before entries are removed.
        foreach (var id in interactionIds.ToList())
            data.PendingInteractionRewards.Remove(id);
    });

    /// <summary>
    /// A change must be complete when the action returns, since the save follows at once.
    /// </summary>
    private void Change(Action<ExpeditionPlayerData> change)
    {
        change(Data);
        storedData.Save();
    }

    private ChapterProgressData GetChapter(string chapterId) => Data.ChaptersProgress.GetValueOrDefault(chapterId) ?? AddChapter(chapterId);

    private ChapterProgressData AddChapter(string chapterId)
    {
        var chapter = new ChapterProgressData { Ttl = ttlCalculator.GetCurrentServerTimeWithTtl("ExpeditionChapterArchiveTtlDays", 14) };
        // Record and visited mark are stored in one change. From then on, a visited chapter
        // without a record means that its record was archived.
        Change(data =>
        {
            data.ChaptersProgress[chapterId] = chapter;
            data.VisitedChaptersIds.Add(chapterId);
        });
        return chapter;
    }

    /// <summary>A chapter that was visited but has no record any more gets its archived one back.</summary>
    private async Task UpdateChapterData(NonLinearCurrentChapterData chapter)
    {
        var id = chapter.Id!;
        // A record that is present wins, so announcing the same chapter again doesn't reset its
        // progress.
        if (Data.ChaptersProgress.ContainsKey(id))
            return;
        if (IsChapterVisited(id))
            Data.ChaptersProgress[id] = await archivedChapterFetcher.GetOldChapterProgress(id, shutdownTokenProvider.Token);
        else
            AddChapter(id);
    }
}
