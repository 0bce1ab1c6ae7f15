using Oravine.Game.Base.Kits.Utilities;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Unclaimed;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.Expedition.Progress;

/// <summary>The queries on the running event. What a run asks its backend stands in the other part.</summary>
public sealed partial class ExpeditionDataProvider(
    IInteractionsTracker interactionsTracker, IExpeditionProgressBarDataHandler progressBarDataHandler, ITimeProvider timeProvider, IUserInfo userInfo,
    IExpeditionMediatorController mediator, UnclaimedRewardsDataProvider unclaimedRewards, ITtlCalculator ttlCalculator)
    : ExpeditionDataProviderBase(progressBarDataHandler, mediator, ttlCalculator), IExpeditionDataProvider, IExpeditionDataBridge
{
    public string? LastAvaliableChapterId => LiveOpData.Config.Chapters is [.., var last] ? last.ChapterId : null;

    public GenericRewardsData? GrandPrize => LiveOpData.Config.GrandPrize;

    public IReadOnlySet<string> AnimatedCurrencies =>
        new[] { Settings.CurrencyName, Settings.KeyName }.OfType<string>().ToHashSet();

    public UnclaimedRewardsEventKeys ExpeditionLiveOpKeys => unclaimedRewards.expeditionLiveOpKeys;

    public bool IsEventCompletedPopupShown
    {
        get => PlayerDataModel.IsEventCompletedPopupShown;
        set => PlayerDataModel.IsEventCompletedPopupShown = value;
    }

    public bool IsEventCompleted { get => PlayerDataModel.IsEventCompleted; set => PlayerDataModel.IsEventCompleted = value; }

    private ExpeditionLiveOpSettings Settings => LiveOpData.Config.Settings;

    private List<NonLinearInteractionData> Interactions => CurrentChapterData.Interactions ?? [];

    public GenericRewardsData? GetStageRewardsById(string stageId) => ExpeditionUtil.GetStageDataById(CurrentChapterData, stageId)?.Rewards;

    public string GetRewardKey(string? metadataId) => LiveOpsUtility.GetLiveOpsClientRewardsId(EventType, EventSubType, EventId, metadataId);

    public string GetStageRewardKey(string stageId) => ExpeditionUtil.GetStageRewardKey(EventType, EventSubType, EventId, stageId);

    public int GetAchievementProgress(string chapterId) => PlayerDataModel.GetAchievementProgress(chapterId);

    public int GetAchievementTargetProgress(string chapterId) => PlayerDataModel.GetAchievementTargetProgress(chapterId);

    public List<IGenericRewardData>? GetInteractionRewards(string interactionId) =>
        ExpeditionUtil.GetInteractionDataById(CurrentChapterData, interactionId)?.Rewards?.Rewards;

    public bool StorageShouldBeOpened() =>
        Settings.StorageMinChapter > 0 && LiveOpData.Config.Chapters.ElementAtOrDefault(Settings.StorageMinChapter - 1) is { ChapterId: { } chapterId }
        && IsChapterVisited(chapterId);

    public int GetMinKeyStorageChapter() => Settings.StorageMinChapter;

    public List<string> GetInteractionsWithAssetKey(string assetName) =>
        IdsOf(interaction => string.Equals(interaction.AssetItem, assetName, StringComparison.OrdinalIgnoreCase));

    public List<string> GetKeyInteractionIdForCurrentChapter() => IdsOf(interaction => Brings(interaction, Settings.BonusKeys));

    public List<string> GetActivityObstacleCostIds()
    {
        var wanted = Interactions.Where(interaction => interaction.Type == InteractionTypes.ActivityObstacle)
            .SelectMany(interaction => interaction.Cost ?? []).Select(cost => cost.Name!).ToList();
        return IdsOf(interaction => interaction.Type == InteractionTypes.Treasure && Brings(interaction, wanted));
    }

    public void MarkChapterFullyCompleted(string chapterId) => PlayerDataModel.MarkChapterFullyCompleted(chapterId);

    public bool IsChapterFullyCompleted(string chapterId) => PlayerDataModel.IsChapterFullyCompleted(chapterId);

    public void AddPendingInteractionRewards(string interactionId, IReadOnlyList<IGenericRewardData> rewards) =>
        PlayerDataModel.AddPendingInteractionRewards(interactionId, rewards);

    public IReadOnlyDictionary<string, List<GenericRewardData>> GetPendingInteractionRewards() => PlayerDataModel.GetPendingInteractionRewards();

    public void RemovePendingInteractionRewards(IEnumerable<string> interactionIds) => PlayerDataModel.RemovePendingInteractionRewards(interactionIds);

    public bool IsChapterVisited(string chapterId) => PlayerDataModel.IsChapterVisited(chapterId);

    public IReadOnlyList<string> GetCompletedInteractionIds(string chapterId) => PlayerDataModel.GetCompletedInteractionIds(chapterId);

    public IReadOnlyList<string> GetAllCompletedInteractionIds() => PlayerDataModel.GetAllCompletedInteractionIds();

    private static bool Brings(NonLinearInteractionData interaction, List<string> currencies) =>
        interaction.Rewards?.Rewards.Exists(reward => reward.Name != null && currencies.Contains(reward.Name)) ?? false;

    private List<string> IdsOf(Predicate<NonLinearInteractionData> isWanted) =>
        Interactions.FindAll(isWanted).ConvertAll(interaction => interaction.InteractionId!);
}
