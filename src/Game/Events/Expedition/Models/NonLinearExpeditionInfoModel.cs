/*
 * Keeps the state of the chapter being played as a graph of interactions: what is left, what is
 * open and where the player stands. UpdateStateData loads a chapter and rebuilds that state;
 * UpdateWithProgressData then moves on from it by the ids an answer has completed. Both go through
 * UpdateInteractionProgress, which strikes out the completed ids and follows NextInteractions by
 * way of OpenWhatFollows and TryOpen. A chapter must be loaded before progress is applied, and the
 * interaction must be selected by then, since the selected id is recorded as the last passed one.
 */
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Network;

namespace Oravine.Game.Events.Expedition.Models;

public sealed class NonLinearExpeditionInfoModel : ExpeditionInfoModel, INonLinearExpeditionInfoModel
{
    /// <summary>
    /// Holds the whole chapter by id until the next ClearChapter, while UncompletedInteractions
    /// shrinks. Passed interactions are still looked up here for their rewards and for what follows
    /// them.
    /// </summary>
    private readonly Dictionary<string, NonLinearInteractionData> _allInteractions = [];

    public List<INonLinearChapterInfo> ChaptersInfo { get; private set; } = [];

    public OrderedDictionary<string, NonLinearInteractionData> UncompletedInteractions { get; } = [];

    public List<string> NewAvailableInteractions { get; } = [];

    public OrderedDictionary<string, InteractionInfo> NextAvailableInteractions { get; } = [];

    public InteractionInfo? ChapterTeleportGateInteractionInfo { get; private set; }

    public List<string> LastCompletedInteractions { get; } = [];

    public string? LastPassedInteractionId { get; private set; }

    /// <summary>
    /// CurrentChapterIndex counts from 1, so it equals the count on the last chapter: in the second
    /// of three, 2 &lt; 3 holds; in the third, 3 &lt; 3 does not.
    /// </summary>
    public bool IsNextChapterAvailable => CurrentChapterIndex < ChaptersInfo.Count;

    /// <summary>
    /// The whole chapter is counted first because a cleared model has nothing uncompleted either
    /// and would otherwise pass for a finished chapter.
    /// </summary>
    public bool IsCurrentChapterFullyCompleted => _allInteractions.Count > 0
        && (UncompletedInteractions.Count == 0
            || (UncompletedInteractions.Count == 1 && UncompletedInteractions.GetAt(0).Value.Type == InteractionTypes.TeleportGate));

    public override void UpdateWithEnterProxy(ExpeditionStartData expeditionStartData)
    {
        base.UpdateWithEnterProxy(expeditionStartData);
        ClearChapter();
    }

    public NonLinearInteractionData? GetInteractionDataById(string? interactionId) =>
        string.IsNullOrEmpty(interactionId) ? null : _allInteractions.GetValueOrDefault(interactionId);

    public GenericRewardsData? GetInteractionRewardsById(string? interactionId) => GetInteractionDataById(interactionId)?.Rewards;

    /// <summary>
    /// Passed means no longer listed as uncompleted, so null and ids unknown to the chapter count
    /// as passed too.
    /// </summary>
    public override bool IsPassedInteraction(string? interactionId) => interactionId == null || !UncompletedInteractions.ContainsKey(interactionId);

    /// <summary>
    /// A completion gate may be listed in NextAvailableInteractions, yet it is reported here as not
    /// available.
    /// </summary>
    public override bool IsAvailableInteraction(string? interactionId) => interactionId != null
        && NextAvailableInteractions.ContainsKey(interactionId) && GetInteractionDataById(interactionId)?.Type != InteractionTypes.CompletionGate;

    public void SelectInteraction(string? selectedInteractionId) => SelectedInteractionId = selectedInteractionId;

    /// <summary>
    /// A missing progress bar leaves the flag as it was.
    /// </summary>
    public void UpdateStageProgress(ProgressBarData? progressBarData) =>
        IsFullProgressComplete = progressBarData?.AllMissionsCompleted ?? IsFullProgressComplete;

    public void UpdateStateData(NonLinearExpeditionStateResponseData data)
    {
        ClearChapter();
        var chapter = data.CurrentChapterInfo!;
        CurrentChapter = chapter;
        InteractionsInfo = InteractionInfoHelper.GetInteractionsInfoForNonLinear(chapter.InteractionsInfo);
        // Must be reset before progress is applied, because OpenWhatFollows can only raise the
        // stage.
        CurrentStageIndex = 0;
        IsExpeditionCompleted = data.Completed;
        TakeInteractions(chapter.Interactions ?? []);

        ChaptersInfo = [.. data.ChaptersInfo ?? []];
        // FindIndex counts from 0 and gives -1 for no match, so the first chapter becomes 1 and an
        // unlisted one 0.
        CurrentChapterIndex = 1 + ChaptersInfo.FindIndex(listed => listed.ChapterId == chapter.Id);
        CurrentChapterAssetKey = ChaptersInfo.Find(listed => listed.ChapterId == chapter.Id)?.AssetKey;

        UpdateInteractionProgress(data.CompletedInteractions ?? []);
        // The completed ids must be struck out before this point, or the gate could not be seen as
        // passed. A passed gate takes precedence over the fallback id.
        var gate = ChapterTeleportGateInteractionInfo?.IdInfo.InteractionId;
        var position = gate != null && IsPassedInteraction(gate) ? gate : data.FallbackCurrentInteractionId!;
        LastPassedInteractionId = SelectedInteractionId = position;
        // Opens what follows the position even when the answer did not list it as completed. This
        // second call also empties the last-answer lists, so after loading
        // LastCompletedInteractions holds just the position.
        UpdateInteractionProgress([position]);

        foreach (var stage in chapter.StagesInfo)
            ExpeditionRewardsHelper.SortRewardsInsideExpedition(stage.Rewards?.Rewards);
    }

    public void UpdateWithProgressData(NonLinearExpeditionProgressResponseData data)
    {
        LastPassedInteractionId = SelectedInteractionId;
        // An answer marked completed ends the expedition only in the last chapter; before that,
        // the run can still go on to the next one.
        if (data.Completed && !IsNextChapterAvailable)
            IsExpeditionCompleted = IsCompletedDuringPlay = true;
        UpdateInteractionProgress(data.CompletedInteractions ?? []);
    }

    private void ClearChapter()
    {
        UncompletedInteractions.Clear();
        NextAvailableInteractions.Clear();
        LastCompletedInteractions.Clear();
        _allInteractions.Clear();
        IsCompletedDuringPlay = IsChapterProgressCompleted = false;
    }

    /// <summary>
    /// Needs two passes: an interaction may lead to one that comes later in the list, so all must
    /// be registered before links are turned round into prerequisites. Clearing the prerequisites
    /// in the second pass would wipe links already added by earlier entries.
    /// </summary>
    private void TakeInteractions(List<NonLinearInteractionData> interactions)
    {
        ChapterTeleportGateInteractionInfo = null;
        foreach (var interaction in interactions)
        {
            var id = interaction.InteractionId!;
            _allInteractions[id] = UncompletedInteractions[id] = interaction;
            interaction.PrerequisiteInteractions.Clear();
            if (interaction.Type == InteractionTypes.TeleportGate)
                ChapterTeleportGateInteractionInfo = GetInteractionInfo(id);
        }

        foreach (var interaction in interactions)
        {
            foreach (var next in interaction.NextInteractions ?? [])
                GetInteractionDataById(next.Id)?.PrerequisiteInteractions.Add(interaction);
        }
    }

    /// <summary>
    /// Strikes out all completed ids before opening anything. With a leading to b and b to c, the
    /// answer [a, b] opens only c; in a single loop, a would first report b as newly available.
    /// </summary>
    private void UpdateInteractionProgress(IReadOnlyCollection<string> completed)
    {
        LastCompletedInteractions.Clear();
        NewAvailableInteractions.Clear();
        foreach (var id in completed)
        {
            if (!LastCompletedInteractions.Contains(id))
                LastCompletedInteractions.Add(id);
            NextAvailableInteractions.Remove(id);
            UncompletedInteractions.Remove(id);
        }

        foreach (var id in completed)
        {
            if (GetInteractionDataById(id) is { } passed)
                OpenWhatFollows(passed, []);
        }
    }

    /// <param name="openedThrough">Gates may lead to each other.</param>
    private void OpenWhatFollows(NonLinearInteractionData passed, HashSet<string> openedThrough)
    {
        if (passed.Type == InteractionTypes.CompletionGate)
        {
            // The set is fresh for each completed id and stops gates that lead back to each other
            // from recursing without end.
            if (!openedThrough.Add(passed.InteractionId!))
                return;
            // Max keeps the stage from falling when a gate of an earlier stage is walked through
            // again. The chapter's progress is complete once the stage equals the number of
            // stages, such as 3 of 3.
            CurrentStageIndex = Math.Max(CurrentStageIndex, GetInteractionInfo(passed.InteractionId)!.IdInfo.Stage);
            IsChapterProgressCompleted = CurrentStageIndex == CurrentChapter!.StagesInfo.Count;
            // A gate lets nothing through until all that leads to it is passed. If a and b lead to
            // a passed gate and only a is done, the walk ends here; completing b later reaches the
            // gate again through TryOpen and opens what lies behind.
            if (passed.PrerequisiteInteractions.Exists(before => !IsPassedInteraction(before.InteractionId)))
                return;
        }

        foreach (var next in passed.NextInteractions ?? [])
        {
            if (GetInteractionDataById(next.Id) is { } following)
                TryOpen(following, openedThrough);
        }
    }

    private void TryOpen(NonLinearInteractionData following, HashSet<string> openedThrough)
    {
        var id = following.InteractionId!;
        if (IsPassedInteraction(id))
        {
            // A passed gate is walked through, as it may have been waiting for this very
            // interaction. Other passed interactions end the walk, having opened their followers
            // when they were completed.
            if (following.Type == InteractionTypes.CompletionGate)
                OpenWhatFollows(following, openedThrough);
            return;
        }

        var info = GetInteractionInfo(id)!;
        info.AutoSelectionWeight = NonLinearInteractionClientOptionsHelper.GetAutoSelectionWeight(following);
        NextAvailableInteractions[id] = info;
        if (!NewAvailableInteractions.Contains(id))
            NewAvailableInteractions.Add(id);
    }
}
