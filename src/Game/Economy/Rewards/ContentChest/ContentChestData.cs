using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Rewards.ContentChest;

public sealed class ContentChestDataModel : DataModel
{
    public int activeThemeId;
    public bool isContentClaimedForFirstTime;

    /// <summary>The number of blocks once all are opened.</summary>
    public int contentBlock;
    public int contentBlockStepIndex;

    /// <summary>The levels won towards that step.</summary>
    public int contentBlockStepLevelCount;
    public int totalClaimedContentBlockStep;

    /// <summary>The levels won since the last chest after the season.</summary>
    public int offSeasonLevelProgress;

    /// <summary>Of the configuration on which the player's place was found.</summary>
    public int chestConfigHash;
}

/// <summary>How far the player has come towards the chest that won levels fill: step by step through the blocks, then off season.</summary>
public sealed class ContentChestData : CloudSavedData<ContentChestDataModel, ContentChestData>
{
    private static int Period => Math.Max(1, ContentChestConfigData.GetOffSeasonConfig().chestPeriod);

    /// <summary>Counts a won level. The one that fills the chest begins the next.</summary>
    /// <returns>Whether it counted off season.</returns>
    public static bool IncreaseOneLevelCount()
    {
        var isOffSeason = IncreaseOneLevelCountDirty();
        SaveData();
        return isOffSeason;
    }

    public static void IncreaseOneStep()
    {
        IncreaseOneStepDirty();
        SaveData();
    }

    /// <summary>The levels counted and those needed, right after a win: who has just filled the chest sees it full.</summary>
    public static (int Count, int Period) GetCompleteRatio(bool isOffSeason)
    {
        if (isOffSeason)
            return (Model.offSeasonLevelProgress == 0 ? Period : Model.offSeasonLevelProgress, Period);
        if (Model.contentBlockStepLevelCount == 0 && GetPreviousThemeBlockStep() is { } opened)
            return (opened.levelCount, opened.levelCount);
        return (Model.contentBlockStepLevelCount, GetCurrentThemeBlockStepIfItIsNotCompleted()?.levelCount ?? Period);
    }

    /// <summary>What was in the chest that is full.</summary>
    public static List<GiftData> GetPreviousBlockStepGiftData(bool isOffSeason)
    {
        if (!isOffSeason)
            return GetPreviousThemeBlockStep()?.GetGiftDataList() ?? [];
        return ContentChestConfigData.GetOffSeasonConfig().giftData is { } gift ? [gift] : [];
    }

    public static bool IsAllContentBlocksCompleted() => Model.contentBlock >= GetTotalBlockCount();

    public static bool IsCurrentContentBlockCompleted() => GetCurrentThemeBlockStepIfItIsNotCompleted() == null;

    public static bool IsCurrentThemeBlockStepCompleted() => Model.contentBlockStepLevelCount >= GetCurrentThemeBlockStepIfItIsNotCompleted()?.levelCount;

    public static int GetTotalBlockCount() => ContentChestConfigData.Blocks.Count;

    public static ContentChestBlock? GetThemeBlockWithId(int id) => ContentChestConfigData.Blocks.ElementAtOrDefault(id);

    public static ContentChestBlockStep? GetThemeBlockStepWithId(int blockId, int stepId) => ContentChestConfigData.StepsOf(blockId).ElementAtOrDefault(stepId);

    public static ContentChestBlock? GetCurrentContentBlock() => GetThemeBlockWithId(Model.contentBlock);

    public static ContentChestBlockStep? GetCurrentThemeBlockStepIfItIsNotCompleted() => GetThemeBlockStepWithId(Model.contentBlock, Model.contentBlockStepIndex);

    /// <summary>The step that was opened last.</summary>
    public static ContentChestBlockStep? GetPreviousThemeBlockStep() => GetAllStepsClaimed().LastOrDefault();

    public static ContentChestBlockStep? GetInitialThemeBlockStep() => GetThemeBlockStepWithId(0, 0);

    public static ContentChestBlockStep? GetBasicContentChestBlockStep() => GetInitialThemeBlockStep();

    public static List<ContentChestBlockStep> GetAllStepsClaimed() => ContentChestConfigData.GetAllStepsUnderPosition(Model.contentBlock, Model.contentBlockStepIndex);

    public static List<ContentChestBlockStep> GetAllStepsClaimedInCurrentThemeBlock() =>
        ContentChestConfigData.GetAllStepsClaimedInCurrentBlock(Model.contentBlock, Model.contentBlockStepIndex);

    public static bool IsAllStepsClaimedEqualsTotalClaimedContentBlockStep() => GetAllStepsClaimed().Count == Model.totalClaimedContentBlockStep;

    public static int GetContentBlockIndex() => Model.contentBlock;

    public static int GetContentBlockStepIndex() => Model.contentBlockStepIndex;

    public static int GetActiveThemeId() => Model.activeThemeId;

    public static int GetLastOpenedThemeId() => GetPreviousThemeBlockStep()?.themeId ?? 0;

    /// <summary>Beginning with that of the current step.</summary>
    public static List<int> GetNextNThemeIdsInclusive(int count) =>
        [.. ContentChestConfigData.GetAllStepsUnderPosition(GetTotalBlockCount(), 0).Skip(GetAllStepsClaimed().Count).Take(count).Select(step => step.themeId)];

    public static void SetActiveThemeId(int id) => Set(ref Model.activeThemeId, id);

    public static void ActivateLastClaimedTheme() => SetActiveThemeId(GetLastOpenedThemeId());

    /// <summary>Back to before the first step; what was counted off season stays.</summary>
    public static void ResetData()
    {
        Model.contentBlock = Model.contentBlockStepIndex = Model.contentBlockStepLevelCount = Model.totalClaimedContentBlockStep = Model.activeThemeId = 0;
        SaveData();
    }

    public static void ContentClaimedForFirstTime() => Set(ref Model.isContentClaimedForFirstTime, true);

    internal static bool IncreaseOneLevelCountDirty()
    {
        if (IsAllContentBlocksCompleted())
        {
            Model.offSeasonLevelProgress = Model.offSeasonLevelProgress + 1 >= Period ? 0 : Model.offSeasonLevelProgress + 1;
            return true;
        }

        Model.contentBlockStepLevelCount++;
        if (IsCurrentThemeBlockStepCompleted())
            IncreaseOneStepDirty();
        return false;
    }

    internal static void IncreaseOneStepDirty()
    {
        if (IsAllContentBlocksCompleted())
            return;

        Model.contentBlockStepIndex++;
        Model.totalClaimedContentBlockStep++;
        Model.contentBlockStepLevelCount = 0;
        if (IsCurrentContentBlockCompleted())
            (Model.contentBlock, Model.contentBlockStepIndex) = (Model.contentBlock + 1, 0);
        if (IsAllContentBlocksCompleted())
            Model.offSeasonLevelProgress = 0;
    }
}
