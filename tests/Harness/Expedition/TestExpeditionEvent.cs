/*
 * Plays the server and the player's record of an expedition in memory. SendStateRequest describes
 * the current chapter, SendFeatureRequestWithParams switches to another and describes it, and Pick
 * pays for an interaction and completes it. Progress is made in Complete, which adds to the
 * finished list of the current chapter and opens gates; the getters read the same lists. Purse
 * must be set before the first Pick, and again when another game takes over.
 */
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Unclaimed;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.Currencies;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Network;
using Oravine.Game.Events.Expedition.Progress;

namespace Oravine.Harness.Expedition;

/// <summary>
/// Stands in for the running event: keeps the player's progress, answers the requests of a run and takes what
/// interactions cost. It outlives the game, as a file would.
/// </summary>
public sealed class TestExpeditionEvent(IReadOnlyDictionary<string, string> chapters) : IExpeditionDataProvider, IMinigameNetwork, IProgressBarService
{
    /// <summary>
    /// Finished interactions by chapter id, in the order of their completion. The key alone, even
    /// with an empty list, makes a chapter count as visited.
    /// </summary>
    private readonly Dictionary<string, List<string>> _done = [];
    private readonly Dictionary<string, List<GenericRewardData>> _pending = [];
    private readonly HashSet<string> _fullyCompleted = [];
    private readonly List<NonLinearChapter> _list = Json.Read<List<NonLinearChapter>>(TestChapters.List)!;
    private NonLinearCurrentChapterData? _chapter;

    public INonLinearExpeditionInventoryManager Purse { get; set; } = null!;

    /// <summary>Frames that an answer takes; 0 for none.</summary>
    public int Delay { get; set; }

    public bool RefusesInteractions { get; set; }

    public bool RefusesEntry { get; set; }

    public HashSet<string> MissingChapters { get; } = [];

    public string EventId { get; set; } = "e1";

    public string EventType => "expedition";

    public string EventSubType => "meadow";

    public long EventEndTime => 4_000_000_000_000;

    public long EventDataTtl => EventEndTime + 1;

    public string ExpeditionCurrencyName => TestChapters.Coin;

    public string CurrentChapterId { get; private set; } = "c1";

    public string CurrentInteractionId { get; private set; } = "";

    public GenericRewardsData? GrandPrize { get; } = new([GenericRewardConfigData.CreateBasic(1000)]);

    public IReadOnlySet<string> AnimatedCurrencies { get; } = new HashSet<string> { TestChapters.Coin, TestChapters.Key };

    public UnclaimedRewardsEventKeys ExpeditionLiveOpKeys { get; } = new UnclaimedRewardsDataProvider().expeditionLiveOpKeys;

    public bool IsEventCompletedPopupShown { get; set; }

    public bool IsEventCompleted { get; set; }

    /// <summary>
    /// Parsed from the chapter's JSON on first use and kept until SendFeatureRequestWithParams
    /// changes the chapter, which clears it together with the id.
    /// </summary>
    private NonLinearCurrentChapterData Chapter => _chapter ??= Json.Read<NonLinearCurrentChapterData>(chapters[CurrentChapterId])!;

    /// <summary>
    /// Reading this adds an empty list for a chapter that has none and so marks it visited;
    /// GetCompletedInteractionIds looks without adding.
    /// </summary>
    private List<string> Done => _done.TryGetValue(CurrentChapterId, out var done) ? done : _done[CurrentChapterId] = [];

    /// <summary>
    /// A chapter without a completion gate counts as done from the start, since All holds for an
    /// empty sequence.
    /// </summary>
    private bool IsChapterDone => Chapter.Interactions!.Where(interaction => interaction.Type == "completion_gate").All(gate => Done.Contains(gate.InteractionId!));

    public string CurrentStageId => InteractionInfoHelper.ExtractStageId(CurrentInteractionId);

    public string? LastAvaliableChapterId => _list[^1].ChapterId;

    public void Initialize(ExpeditionLiveOpData liveOpData, IExpeditionPlayerDataModel playerDataModel)
    {
    }

    public void OnDataUpdated(ExpeditionLiveOpData liveOpData)
    {
    }

    public ExpeditionStartData GetStartData() => throw new NotSupportedException();

    public bool IsInteractionAvailable(string interactionId) => Chapter.Interactions!.Exists(interaction => interaction.InteractionId == interactionId);

    public bool IsStageCompleted(string stageId) => false;

    public int GetAchievementProgress(string chapterId) => 0;

    public int GetAchievementTargetProgress(string chapterId) => 0;

    public List<IGenericRewardData>? GetInteractionRewards(string interactionId) => Chapter.Interactions!.Find(interaction => interaction.InteractionId == interactionId)?.Rewards?.Rewards;

    public bool StorageShouldBeOpened() => false;

    public int GetMinKeyStorageChapter() => 0;

    public List<string> GetInteractionsWithAssetKey(string assetName) => [];

    public List<string> GetKeyInteractionIdForCurrentChapter() => [];

    public List<string> GetActivityObstacleCostIds() => [];

    public IReadOnlyList<string> GetCompletedInteractionIds(string chapterId) => _done.GetValueOrDefault(chapterId) ?? [];

    public IReadOnlyList<string> GetAllCompletedInteractionIds() => [.. _done.Values.SelectMany(done => done)];

    public bool HasUnclaimedAchRewards() => false;

    public string? GetChapterAchievementsInstanceId(string chapterId) => _list.Find(chapter => chapter.ChapterId == chapterId)?.AchievementId;

    /// <summary>
    /// With the default event id, "c1" gives "expedition_meadow_e1_c1".
    /// </summary>
    public string GetRewardKey(string? id) => $"{EventType}_{EventSubType}_{EventId}_{id}";

    public GenericRewardsData? GetStageRewardsById(string stageId) => Chapter.Stages!.Find(stage => stage.FullStageId == stageId)?.Rewards;

    /// <summary>
    /// Replaces what was pending for the same interaction, and drops rewards that are not
    /// GenericRewardData.
    /// </summary>
    public void AddPendingInteractionRewards(string interactionId, IReadOnlyList<IGenericRewardData> rewards) =>
        _pending[interactionId] = [.. rewards.OfType<GenericRewardData>()];

    public IReadOnlyDictionary<string, List<GenericRewardData>> GetPendingInteractionRewards() => _pending;

    public void RemovePendingInteractionRewards(IEnumerable<string> interactionIds)
    {
        foreach (var id in interactionIds)
            _pending.Remove(id);
    }

    public bool IsChapterVisited(string chapterId) => _done.ContainsKey(chapterId);

    public void MarkChapterFullyCompleted(string chapterId) => _fullyCompleted.Add(chapterId);

    public bool IsChapterFullyCompleted(string chapterId) => _fullyCompleted.Contains(chapterId);

    public void AddListenerToProgressBarReceived(string progressBarID, Action<ExtendedProgressBarData>? listener)
    {
    }

    public void RemoveProgressBarReceivedListener(string progressBarID, Action<ExtendedProgressBarData>? listener)
    {
    }

    public ExtendedProgressBarData? GetProgressBarDataByID(string? progressBarId) => GetProgressBarDataById(progressBarId);

    /// <summary>
    /// The id asked for is ignored. The missions count as completed only while the last chapter of
    /// the list is the current one and its gates are done; a finished earlier chapter gives false.
    /// </summary>
    public ExtendedProgressBarData GetProgressBarDataById(string? progressBarId) =>
        new() { AllMissionsCompleted = IsChapterDone && CurrentChapterId == _list[^1].ChapterId };

    public bool UpdateProgress<T>(IReadOnlyDictionary<string, T> progress) => false;

    public async Task<T?> SendStateRequest<T>(string url) where T : class
    {
        await Take();
        return RefusesEntry ? null : Describe() as T;
    }

    /// <summary>
    /// The flags are read after the delay, so a test can change them while an answer is under way.
    /// The cost stands last in the condition because trying it also takes it: a refused or repeated
    /// interaction must not be paid for. One that the purse cannot pay gets null as well.
    /// </summary>
    public async Task<T?> Pick<T>(string url, IReadOnlyDictionary<string, string> requestFields) where T : class
    {
        await Take();
        var id = requestFields["interactionId"];
        if (RefusesInteractions || Done.Contains(id) || !Purse.TryUseInteractionCost(id))
            return null;

        // With points on a and b and a gate g in one stage, picking a answers [a], and picking b
        // after it answers [b, g]. Complete runs before IsChapterDone is read, so the pick that
        // opens the last gate already reports the chapter as completed.
        List<string> completed = [id, .. Complete(id)];
        return new NonLinearExpeditionProgressResponseData { CompletedInteractions = completed, Completed = IsChapterDone } as T;
    }

    public async Task<T?> SendFeatureRequestWithParams<T>(string url, IReadOnlyDictionary<string, string> requestFields, string errorMessage) where T : class
    {
        await Take();
        // A missing chapter leaves the current one as it was. Otherwise the id and the parsed
        // chapter change together, or Describe would report the old chapter under the new id.
        if (MissingChapters.Contains(requestFields["chapterId"]))
            return null;
        (CurrentChapterId, _chapter) = (requestFields["chapterId"], null);
        return Describe() as T;
    }

    public async Task<T?> ExitGame<T>(string url) where T : class
    {
        await Take();
        return null;
    }

    /// <summary>
    /// Without a delay the task is already complete, so a request runs to its end within the call.
    /// </summary>
    private Task Take() => Delay == 0 ? Task.CompletedTask : Wait.Frames(Delay);

    // The last point of a stage opens its gate.
    private List<string> Complete(string id)
    {
        // Added before the stage is checked below, which has to count this interaction too.
        Done.Add(id);
        CurrentInteractionId = id;
        var stage = Chapter.Interactions!.FindAll(interaction => interaction.StageId == Chapter.Interactions.Find(one => one.InteractionId == id)!.StageId);
        // Only interactions with points hold a gate shut, so in a stage without them the first
        // completed interaction opens it.
        if (!stage.Where(interaction => interaction.Points > 0).All(interaction => Done.Contains(interaction.InteractionId!)))
            return [];
        // ToList is needed because Except reads Done lazily: once the gates are added there, a
        // second pass would find none to return.
        var gates = stage.Where(interaction => interaction.Type == "completion_gate").Select(gate => gate.InteractionId!).Except(Done).ToList();
        Done.AddRange(gates);
        return gates;
    }

    private NonLinearExpeditionStateResponseData Describe()
    {
        var first = Chapter.Interactions![0].InteractionId!;
        // On the first visit the starting interaction is completed without a charge to Purse.
        if (Done.Count == 0)
            Complete(first);
        foreach (var chapter in _list)
            chapter.Status = IsChapterVisited(chapter.ChapterId!) ? NonLinearChapterInfoStatus.Opened : NonLinearChapterInfoStatus.Unreached;
        // A gate is passed over as the player's place: after [a, b, g] the current interaction is
        // b.
        CurrentInteractionId = Done.FindLast(id => Chapter.Interactions.Find(one => one.InteractionId == id)!.Type != "completion_gate") ?? first;
        return new()
        {
            Completed = IsChapterDone,
            ChaptersInfo = _list,
            CompletedInteractions = [.. Done],
            FallbackCurrentInteractionId = CurrentInteractionId,
            StartInteractionId = first,
            AccumulationBarsId = CurrentChapterId,
            CurrentChapterInfo = Chapter,
        };
    }
}
