using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;

namespace Oravine.Game.Events.Expedition.WorldMap;

/// <summary>Puts together what the world map shows now.</summary>
/// <typeparam name="T">How a chapter is described.</typeparam>
public class WorldMapModelProvider<T>(
    IExpeditionInfoModel expeditionInfoModel, IExpeditionExternalModel expeditionExternalModel, IProgressBarService progressBarService,
    IExpeditionDataProvider dataProvider, IExpeditionConfigService expeditionConfigService) where T : IChapterInfo
{
    protected IExpeditionDataProvider DataProvider => dataProvider;

    /// <param name="isChapterCompleteMode">The map opens by itself to unlock the current chapter.</param>
    public WorldMapModel AssembleWorldMapModel(IReadOnlyList<T> chaptersInfo, bool isChapterCompleteMode)
    {
        var model = new WorldMapModel { GrandPrize = GetGrandPrize() };
        if (chaptersInfo.Count > 1)
        {
            FillChapterMapModels(model, chaptersInfo, isChapterCompleteMode);
        }
        else if (chaptersInfo.Count == 1)
        {
            var only = AssembleCurrentChapterMapModel(expeditionInfoModel, chaptersInfo[0], 0, 0, isChapterCompleteMode);
            (only.IsTeleportControlsEnabled, only.Order) = (false, ChapterMapOrder.First);
            model.ChapterMapModels.Add(only);
        }

        return model;
    }

    protected virtual ChapterMapModel AssembleCurrentChapterMapModel(
        IExpeditionInfoModel infoModel, T chapterInfo, int lastChapterIndex, int chapterIndex, bool isChapterCompleteMode) => new()
        {
            Id = chapterInfo.ChapterId,
            AssetKey = chapterInfo.AssetKey,
            IsExpeditionComplete = IsFullProgressComplete(chapterInfo),
            CurrentStage = infoModel.CurrentStageIndex,
            Rewards = [.. infoModel.CurrentChapter!.StagesInfo.Select(stage => stage.Rewards?.Rewards ?? [])],
            IsIntroMode = isChapterCompleteMode,
            TotalStages = chapterInfo.StagesAmount,
            Order = DetermineChapterOrder(chapterIndex, lastChapterIndex),
            State = chapterIndex == 0 && infoModel.CurrentStageIndex == 0 ? ChapterState.InitialCurrent : ChapterState.Current,
        };

    protected virtual bool IsFullProgressComplete(T chapterInfo) => expeditionInfoModel.IsFullProgressComplete;

    protected virtual ChapterMapModel AssembleRegularChapterMapModel(IExpeditionInfoModel infoModel, T chapterInfo, int lastChapterIndex, int chapterIndex) => new()
    {
        Id = chapterInfo.ChapterId,
        AssetKey = chapterInfo.AssetKey,
        TotalStages = chapterInfo.StagesAmount,
        Order = DetermineChapterOrder(chapterIndex, lastChapterIndex),

        // The run counts its chapters from 1.
        State = DetermineRegularChapterState(chapterIndex, chapterInfo.ChapterId!, infoModel.CurrentChapterIndex - 1, infoModel.CurrentStageIndex),
    };

    protected virtual List<IGenericRewardData>? GetGrandPrize() =>
        progressBarService.GetProgressBarDataByID(expeditionExternalModel.ProgressBarId)?.DynamicGrandPrize;

    protected static bool DetermineChapterMapOrientation(int chapterIndex) => chapterIndex % 2 == 0;

    private void FillChapterMapModels(WorldMapModel worldMapModel, IReadOnlyList<T> chaptersInfo, bool isChapterCompleteMode)
    {
        var isMoreComing = !expeditionConfigService.ComingSoonChapterDisabled;
        var lastChapterIndex = isMoreComing ? chaptersInfo.Count : chaptersInfo.Count - 1;
        foreach (var (index, chapter) in chaptersInfo.Index())
        {
            var isCurrent = chapter.ChapterId == expeditionInfoModel.CurrentChapter?.ChapterId;
            if (isCurrent)
                worldMapModel.CurrentChapterIndex = index;
            worldMapModel.ChapterMapModels.Add(isCurrent
                ? AssembleCurrentChapterMapModel(expeditionInfoModel, chapter, lastChapterIndex, index, isChapterCompleteMode)
                : AssembleRegularChapterMapModel(expeditionInfoModel, chapter, lastChapterIndex, index));
        }

        if (isMoreComing)
            worldMapModel.ChapterMapModels.Add(GetComingSoonChapterMapModel(chaptersInfo.Count));
    }

    private static ChapterMapModel GetComingSoonChapterMapModel(int chapterIndex) => new()
    {
        Id = "coming_soon",
        AssetKey = "comingsoon",
        TotalStages = 1,
        Order = ChapterMapOrder.Last,
        State = ChapterState.Upcoming,
        IsRightChapter = DetermineChapterMapOrientation(chapterIndex),
    };

    private ChapterState DetermineRegularChapterState(int chapterIndex, string chapterId, int currentChapterIndex, int currentStageIndex)
    {
        if (!dataProvider.IsChapterVisited(chapterId))
            return ChapterState.Upcoming;
        return currentStageIndex == 0 && currentChapterIndex - 1 == chapterIndex ? ChapterState.Completed : ChapterState.Passed;
    }

    private static ChapterMapOrder DetermineChapterOrder(int chapterIndex, int lastChapterIndex) =>
        chapterIndex == 0 ? ChapterMapOrder.First : chapterIndex == lastChapterIndex ? ChapterMapOrder.Last : ChapterMapOrder.Middle;
}

/// <summary>The same for chapters with forks, between which the player can travel.</summary>
public sealed class NonLinearMapModelProvider(
    INonLinearExpeditionInfoModel expeditionInfoModel, IExpeditionExternalModel expeditionExternalModel, IProgressBarService progressBarService,
    IExpeditionDataProvider dataProvider, IExpeditionConfigService expeditionConfigService)
    : WorldMapModelProvider<INonLinearChapterInfo>(expeditionInfoModel, expeditionExternalModel, progressBarService, dataProvider, expeditionConfigService)
{
    protected override List<IGenericRewardData>? GetGrandPrize() => DataProvider.GrandPrize?.Rewards;

    protected override bool IsFullProgressComplete(INonLinearChapterInfo chapterInfo) => expeditionInfoModel.IsChapterProgressCompleted;

    protected override ChapterMapModel AssembleCurrentChapterMapModel(
        IExpeditionInfoModel infoModel, INonLinearChapterInfo chapterInfo, int lastChapterIndex, int chapterIndex, bool isChapterCompleteMode) =>
        Complete(base.AssembleCurrentChapterMapModel(infoModel, chapterInfo, lastChapterIndex, chapterIndex, isChapterCompleteMode), chapterIndex);

    protected override ChapterMapModel AssembleRegularChapterMapModel(
        IExpeditionInfoModel infoModel, INonLinearChapterInfo chapterInfo, int lastChapterIndex, int chapterIndex)
    {
        var model = Complete(base.AssembleRegularChapterMapModel(infoModel, chapterInfo, lastChapterIndex, chapterIndex), chapterIndex);
        if (chapterIndex < GetLastAvailableChapterIndex() || infoModel.IsFullProgressComplete)
            model.State = ChapterState.Passed;
        model.IsTeleportControlsInteractable =
            chapterInfo.Status is NonLinearChapterInfoStatus.Reached or NonLinearChapterInfoStatus.Opened or NonLinearChapterInfoStatus.Completed;
        return model;
    }

    private ChapterMapModel Complete(ChapterMapModel model, int chapterIndex)
    {
        (model.IsTeleportControlsEnabled, model.IsRightChapter) = (true, DetermineChapterMapOrientation(chapterIndex));
        (model.AchievementProgress, model.AchievementTargetProgress) =
            (DataProvider.GetAchievementProgress(model.Id!), DataProvider.GetAchievementTargetProgress(model.Id!));
        return model;
    }

    private int GetLastAvailableChapterIndex() => expeditionInfoModel.ChaptersInfo.FindLastIndex(chapter => chapter.Status == NonLinearChapterInfoStatus.Opened);
}
