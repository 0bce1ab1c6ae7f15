/*
 * Works out for the progress bar how many points each stage of the announced chapter has and
 * needs. The chapter signal rebuilds the table from the chapter's interactions and the player's
 * completed ones. Between two signals, InteractionCompleted adds points to it and
 * IncrementStageIndex moves the current stage. These two are independent: earning the last points
 * of a stage doesn't move the index.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.LiveOp;

namespace Oravine.Game.Events.Expedition.Progress;

public sealed class ExpeditionProgressBarDataHandler : IExpeditionProgressBarDataHandler, IListener
{
    private readonly IExpeditionActiveEvent _activeEvent;
    private IExpeditionPlayerDataModel? _playerDataModel;
    private NonLinearCurrentChapterData? _chapterData;
    /// <summary>
    /// Keyed by stage id, in the order in which the interactions name the stages. The current index
    /// counts in _sortedStageIds, not in here.
    /// </summary>
    private OrderedDictionary<string, StageProgressionData>? _stagePoints;
    private List<string> _sortedStageIds = [];
    private int _currentStageIndex;

    public ExpeditionProgressBarDataHandler(IExpeditionActiveEvent activeEvent)
    {
        _activeEvent = activeEvent;
        activeEvent.SubscribeForActiveEventRegistration(OnEventRegistered);
    }

    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<ChapterDataUpdatedSignal>(), UpdateChapterData);

    /// <summary>
    /// Answers for the current stage whatever id is passed. A chapter with stages must have been
    /// announced, as the list is empty before.
    /// </summary>
    public StageProgressionData GetProgressBarDataById(string? progressBarId)
    {
        var stageId = _sortedStageIds[_currentStageIndex];
        // A stage without interactions has no entry and gets an empty one, which isn't kept.
        var stage = _stagePoints!.GetValueOrDefault(stageId) ?? new();
        stage.StageId = stageId;
        return stage;
    }

    public void IncrementStageIndex()
    {
        if (_currentStageIndex >= LastIndex)
            return;
        _currentStageIndex++;
        SignalBus.Get<ExpeditionNewStageStartedSignal>().Invoke(_sortedStageIds[_currentStageIndex]);
    }

    /// <summary>
    /// False before the first chapter. A stage whose points add up to 0 also keeps it false.
    /// </summary>
    public bool IsAllStagesCompleted() =>
        _stagePoints?.Values.All(stage => stage.MissionTargetPoints >= 1 && stage.MissionPoints >= stage.MissionTargetPoints) ?? false;

    /// <summary>
    /// The shorter of both collections decides: 3 listed stages with 2 in the table give 1. It is
    /// -1 when either is empty, which stops IncrementStageIndex.
    /// </summary>
    private int LastIndex => Math.Min(_stagePoints?.Count ?? 0, _sortedStageIds.Count) - 1;

    private void OnEventRegistered()
    {
        // An event that comes back brings the same view again.
        _playerDataModel?.InteractionCompleted -= OnInteractionCompleted;
        _playerDataModel = _activeEvent.PlayerDataModel;
        // Two subscriptions to the same model would add the points of each completion twice.
        _playerDataModel?.InteractionCompleted += OnInteractionCompleted;
    }

    private void UpdateChapterData(NonLinearCurrentChapterData chapterData)
    {
        _chapterData = chapterData;
        // Ordinal order goes character by character, so "s10" comes before "s2"; numbers in the
        // ids need equal width to sort by value.
        _sortedStageIds = [.. (chapterData.Stages ?? []).Select(stage => stage.FullStageId!).Order(StringComparer.Ordinal)];
        _stagePoints = [];
        var completed = _playerDataModel!.GetCompletedInteractionIds(chapterData.Id!);
        foreach (var interaction in chapterData.Interactions ?? [])
        {
            var stageId = InteractionInfoHelper.ExtractStageId(interaction.InteractionId!);
            if (!_stagePoints.TryGetValue(stageId, out var stage))
                _stagePoints[stageId] = stage = new();
            stage.MissionTargetPoints += interaction.Points;
            if (completed.Contains(interaction.InteractionId!))
                stage.MissionPoints += interaction.Points;
        }

        // The number of finished stages is the index of the next one: 5/5, 5/5 and 2/6 give 2, the
        // third stage. With all three finished the count is 3 and is held at 2.
        _currentStageIndex = Math.Clamp(_stagePoints.Values.Count(stage => stage.MissionPoints == stage.MissionTargetPoints), 0, Math.Max(0, LastIndex));
    }

    private void OnInteractionCompleted(string interactionId)
    {
        // Interactions of a stage outside the table are ignored, and one that the chapter doesn't
        // know adds 0.
        if (_stagePoints?.GetValueOrDefault(InteractionInfoHelper.ExtractStageId(interactionId)) is { } stage)
            stage.MissionPoints += ExpeditionUtil.GetInteractionDataById(_chapterData!, interactionId)?.Points ?? 0;
    }
}
