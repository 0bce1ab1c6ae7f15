using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.SeasonPass.Rewards;

/// <summary>Gives the vault's missions the reward that they show.</summary>
public sealed class QiroPassBonusVaultController(QiroPassLiveOpData liveOpData)
{
    private QiroPassLiveOpData _data = liveOpData;

    /// <summary>A new record brings its missions without them.</summary>
    public void UpdateData(QiroPassLiveOpData data)
    {
        _data = data;
        SetVaultMissionRewards(data.EventId);
    }

    public void SetVaultMissionRewards(string eventId)
    {
        if (eventId != _data.EventId)
            return;
        foreach (var mission in _data.Config?.Missions?.Where(mission => mission.IsBonusVault) ?? [])
            mission.PaidRewards = new([new GenericRewardData(RewardTypes.Basic, _data.Settings?.RewardType, 0, (int)GiftType.Coin, mission.BonusVaultPoints)]);
    }
}
