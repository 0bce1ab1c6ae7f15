using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Rewards.ContentChest;

/// <summary>Finds the player's place among the chest's steps at the start: for the first time, and after the steps have changed.</summary>
public sealed class ContentChestManager : IListener
{
    private static ContentChestDataModel Model => ContentChestData.Instance.model;

    public static void Initialize()
    {
        var hash = ContentChestConfigData.GetConfigHash();
        if (Model.isContentClaimedForFirstTime && hash == Model.chestConfigHash)
            return;

        if (Model.isContentClaimedForFirstTime)
            ReclaimContentChestData();
        else
            ClaimContentForFirstTime();
        Model.chestConfigHash = hash;
        ContentChestData.SaveData();
    }

    /// <summary>The first step is free, and the levels won so far count as far as the last block.</summary>
    public static void ClaimContentForFirstTime()
    {
        ContentChestData.ResetData();
        ContentChestData.IncreaseOneStep();
        for (var levels = Math.Min(ContentChestConfigData.GetMaximumClaimableProgress(), PlayerData.Progress); levels > 0; levels--)
            ContentChestData.IncreaseOneLevelCountDirty();
        ContentChestData.ActivateLastClaimedTheme();
        ContentChestData.ContentClaimedForFirstTime();
    }

    /// <summary>Opens as many steps as were open, and never one more.</summary>
    public static void ReclaimContentChestData()
    {
        var (steps, levels, offSeason) = (Model.totalClaimedContentBlockStep, Model.contentBlockStepLevelCount, Model.offSeasonLevelProgress);
        ContentChestData.ResetData();
        for (var i = 0; i < Math.Max(steps, 1); i++)
            ContentChestData.IncreaseOneStepDirty();
        if (ContentChestData.GetCurrentThemeBlockStepIfItIsNotCompleted() is { } step)
            Model.contentBlockStepLevelCount = Math.Max(0, Math.Min(levels, step.levelCount - 1));
        else
            Model.offSeasonLevelProgress = Math.Max(0, Math.Min(offSeason, ContentChestConfigData.GetOffSeasonConfig().chestPeriod - 1));
        ContentChestData.ActivateLastClaimedTheme();
        ContentChestData.SaveData();
    }

    public void Listen(Subscriptions signals) => signals.On<GameDataLoadedSignal>(Initialize);
}

[RootInstaller]
public sealed class ContentChestInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<ContentChestManager>().AsInterfaces();
}
