using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.SeasonPass.Balance;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.SeasonPass.Rewards;

/// <inheritdoc cref="IQiroPassRewardsController"/>
public sealed class QiroPassRewardsController(
    QiroPassLiveOpData liveOpData, IQiroPassBalanceDataProvider balance, IClaimableClientRewardsService claims, ITimeProvider time) : IQiroPassRewardsController
{
    private QiroPassLiveOpData _data = liveOpData;

    private bool IsPurchased => balance.TryGetPurchased(_data.EventId, out var purchased) && purchased;

    private List<QiroPassMission> Missions => _data.Config?.Missions ?? [];

    /// <summary>The missions that the player has completed.</summary>
    private int CompletedMissions => Math.Min(_data.State?.MissionIndex ?? 0, Missions.Count);

    public void UpdateData(QiroPassLiveOpData data) => _data = data;

    public QiroPassRewardData GetMissionReward(int missionIndex, bool forPaidPath) => forPaidPath
        ? new(MissionRewardId(missionIndex, true), missionIndex, QiroPassRewardType.Paid, QiroPassRewardClaimType.Paid, _data.GetPaidRewardsForMissionIndex(missionIndex))
        : new(MissionRewardId(missionIndex, false), missionIndex, QiroPassRewardType.Free, QiroPassRewardClaimType.Free, _data.GetFreeRewardsForMissionIndex(missionIndex));

    public QiroPassRewardData GetBonusVaultReward() => new(
        IdOf(QiroPassLiveOpConst.Vault), MissionIndex: 0, QiroPassRewardType.Free, QiroPassRewardClaimType.Vault,
        new([GenericRewardConfigData.CreateBasic(_data.GetAccumulatedBonusVault(), "coin")]));

    public List<QiroPassRewardData> GetUnclaimedRewards() => GetUnclaimedRewards(IsPurchased);

    public List<QiroPassRewardData> GetUnclaimedRewardsOfBuyer()
    {
        var (rewards, vault) = (GetUnclaimedRewards(isPurchased: true), GetBonusVaultReward());
        return _data.IsBonusVaultOpen() && !IsRewardAlreadyClaimed(vault.Id) ? [.. rewards, vault] : rewards;
    }

    public List<QiroPassRewardData> GetClaimedRewards(QiroPassRewardType regularRewardType) =>
    [
        .. Enumerable.Range(0, CompletedMissions)
            .Select(missionIndex => GetMissionReward(missionIndex, regularRewardType == QiroPassRewardType.Paid))
            .Where(reward => IsRewardAlreadyClaimed(reward.Id)),
    ];

    public bool IsRewardAlreadyClaimed(int missionIndex, bool forPaidPath) => IsRewardAlreadyClaimed(MissionRewardId(missionIndex, forPaidPath));

    public bool IsRewardAlreadyClaimed(string rewardId) => claims.IsRewardAlreadyClaimed(rewardId);

    public void AddClaimedReward(string id) => claims.AddClaimedReward(id, _data.GetRewardsTtl(), _data.State?.EventType ?? QiroPassLiveOpConst.QiroPass);

    public void ClaimImmediateRewards(QiroPassRewardData reward, bool autoClaimed)
    {
        if (reward.RewardsData?.Rewards is { } rewards)
            SignalBus.Get<ClaimImmediateRewardsSignal>().Invoke(rewards, GetInventorPayload(_data, reward, autoClaimed));
        AddClaimedReward(reward.Id);
    }

    public void PlayClaimRewards(QiroPassRewardData reward) => SignalBus.Get<ImmediateClaimPlayableRewardsSignal>()
        .Invoke(RewardsUtil.GetImmediatePlayableRewards(reward.RewardsData?.Rewards ?? [], aggregate: true));

    public InventoryUpdatePayload GetInventorPayload(QiroPassRewardData reward, bool autoClaimed) => _data is { Status: not null, Config: not null }
        ? GetInventorPayload(_data, reward, autoClaimed)
        : InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.QiroPassV2);

    public InventoryUpdatePayload GetInventorPayload(QiroPassLiveOpData data, QiroPassRewardData reward, bool autoClaimed)
    {
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.QiroPassV2);
        var vaultIndex = data.Settings?.VaultFirstMissionIndex;
        var items = Json.Write(RewardsUtil.GetCalculatedRewards(reward.RewardsData == null ? [] : RewardsUtil.GetAggregatedGiftsFromGenericRewards(reward.RewardsData)));
        payload.AddExtraInfoStreaming("event_id", data.EventId);
        payload.AddExtraInfoStreaming("combo", data.SubEventIndex);
        payload.AddExtraInfoStreaming("configuration_name", data.Analytics?.ConfigName);
        payload.AddExtraInfoStreaming("is_qiro_pass_premium", IsPurchased ? 1 : 0);
        payload.AddExtraInfoStreaming("qiro_pass_step", reward.RewardClaimType == QiroPassRewardClaimType.Vault ? vaultIndex ?? 0 : reward.MissionIndex);
        payload.AddExtraInfoStreaming("reason", $"{data.EventType}&{data.EventSubType}");
        payload.AddExtraInfoStreaming("is_auto_collect", autoClaimed ? 1 : 0);
        payload.AddExtraInfoStreaming("current_mission_index", vaultIndex is { } last ? Math.Min(data.State?.MissionIndex ?? last, last) : null);
        if (data.State?.MissionIndex is { } index && data.Config?.Missions?.ElementAtOrDefault(index) is { } mission)
            payload.AddExtraInfoStreaming("last_mission_ind", mission.IsBonusVault ? 1 : 0);
        payload.AddExtraInfoStreaming("reward_id", RewardsUtil.GetRewardId(items));
        payload.AddExtraInfoStreaming("reward_items", items);
        return payload;
    }

    private List<QiroPassRewardData> GetUnclaimedRewards(bool isPurchased)
    {
        // By then it may be forgotten what was claimed. A game that starts offline can still hold a pass so old.
        if (time.ServerTimeInMilliseconds >= _data.GetRewardsTtl())
            return [];
        return
        [
            .. from missionIndex in Enumerable.Range(0, Math.Max(0, Math.Min(CompletedMissions, _data.Settings?.VaultFirstMissionIndex ?? 0)))
            from forPaidPath in isPurchased ? new[] { false, true } : [false]
            let reward = GetMissionReward(missionIndex, forPaidPath)
            where reward.RewardsData?.Rewards != null && !IsRewardAlreadyClaimed(reward.Id)
            select reward,
        ];
    }

    private string MissionRewardId(int missionIndex, bool forPaidPath) =>
        IdOf($"{missionIndex}_{(forPaidPath ? QiroPassLiveOpConst.PaidRewardTag : QiroPassLiveOpConst.FreeRewardTag)}");

    private string IdOf(string suffix) => LiveOpsUtility.GetLiveOpsClientRewardsId(_data.EventType, _data.EventSubType, _data.EventId, suffix);
}
