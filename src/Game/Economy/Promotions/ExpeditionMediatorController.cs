using Oravine.Game.Base.Common;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Economy.Promotions;

/// <summary>Where the expedition meets the promotion that lists the achievements of its chapter.</summary>
public interface IExpeditionMediatorController
{
    void InitData(string promotionId, PromotionLiveOpConfig config, bool isAllRewardsCollected, PromotionViewData viewData);

    void UpdateData(string promotionId, PromotionLiveOpConfig config, bool isAllRewardsCollected, PromotionViewData viewData);

    ExpeditionAchMissionProgressData? GetAchMissionData(string promotionId, string offerId);

    /// <summary>True for a promotion that is not known.</summary>
    bool IsAllRewardsCollected(string promotionId);

    ExpeditionAchData? ChapterAchData(string promotionId);

    bool IsCurrentAchMission(string promotionId);

    /// <summary>Any other list of achievements ends at its next update.</summary>
    void SetCurrentAchMissionId(string? promotionId);
}

/// <summary>The achievements of one chapter, by offer id.</summary>
public sealed class ExpeditionAchData(string promotionId, bool isAllRewardsCollected, Dictionary<string, ExpeditionAchMissionProgressData> missionProgress)
{
    public string PromotionId => promotionId;

    public bool IsAllRewardsCollected { get; set; } = isAllRewardsCollected;

    public Dictionary<string, ExpeditionAchMissionProgressData> MissionProgress => missionProgress;
}

/// <param name="Index">The offer's place in its promotion.</param>
/// <param name="AssetName">The thing in the expedition that the mission is about.</param>
public sealed record ExpeditionAchMissionProgressData(string OfferId, int Index, int Target, string AssetName)
{
    public int Progress { get; set; }
}

public sealed class ExpeditionMediatorController(IPromotionLiveOpModelDataProvider promotionDataProvider) : IExpeditionMediatorController
{
    private readonly Dictionary<string, ExpeditionAchData> _achData = [];
    private string? _currentAchMissionId;

    public void InitData(string promotionId, PromotionLiveOpConfig config, bool isAllRewardsCollected, PromotionViewData viewData)
    {
        UpdateData(promotionId, config, isAllRewardsCollected, viewData);
        if (PromotionUtilities.IsExpeditionAchievement(config.SubType) && !promotionDataProvider.HasTriggered(promotionId))
            promotionDataProvider.MarkAsShown(promotionId);
    }

    public void UpdateData(string promotionId, PromotionLiveOpConfig config, bool isAllRewardsCollected, PromotionViewData viewData)
    {
        if (!PromotionUtilities.IsExpeditionAchievement(config.SubType))
            return;

        if (!_achData.TryGetValue(promotionId, out var data))
            _achData[promotionId] = data = new(promotionId, isAllRewardsCollected, ListMissions(config, viewData).ToDictionary(mission => mission.OfferId));
        data.IsAllRewardsCollected = isAllRewardsCollected;
        foreach (var mission in data.MissionProgress.Values)
            mission.Progress = viewData.OffersData.ElementAtOrDefault(mission.Index)?.MissionData?.Progress ?? mission.Progress;
        SignalBus.Get<ExpeditionAchievementDataUpdatedSignal>().Invoke(new(promotionId, viewData.Progress.Value, viewData.TargetProgress.Value));
    }

    public ExpeditionAchMissionProgressData? GetAchMissionData(string promotionId, string offerId) => ChapterAchData(promotionId)?.MissionProgress.GetValueOrDefault(offerId);

    public bool IsAllRewardsCollected(string promotionId) => ChapterAchData(promotionId)?.IsAllRewardsCollected ?? true;

    public ExpeditionAchData? ChapterAchData(string promotionId) => _achData.GetValueOrDefault(promotionId);

    public bool IsCurrentAchMission(string promotionId) => _currentAchMissionId != null && promotionId == _currentAchMissionId;

    public void SetCurrentAchMissionId(string? promotionId) => _currentAchMissionId = promotionId;

    private static IEnumerable<ExpeditionAchMissionProgressData> ListMissions(PromotionLiveOpConfig config, PromotionViewData viewData)
    {
        foreach (var (offer, view) in config.Offers.Zip(viewData.OffersData))
        {
            if (offer.Mission is { AdditionalParams.ObstacleType: { Length: > 0 } obstacle } mission)
                yield return new(view.OfferId, view.OfferIndex, mission.TargetProgress, obstacle);
        }
    }
}

/// <summary>Shows the sign that a mission leads somewhere when it is tapped.</summary>
public sealed class NavigationIconActivation(SceneObject? navIcon) : Component
{
    protected override void OnCreate() => navIcon?.Active = true;
}
