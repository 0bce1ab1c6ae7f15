using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Rewards.Multiplier;

/// <summary>The stats of the double reward.</summary>
public sealed class RewardMultiplierStatSender(VLMAnalytics analytics)
{
    public void SendClaimStat(TimeSpan duration, DateTime end) =>
        Stat("x2_claim_count").AddExtraStat("seconds", duration.TotalSeconds).AddExtraStat("x2_end_date", end).Send();

    public void SendLevelWinWithX2Stat(int crownCount, int coinReward, int cupReward, int qiroMasterProgress, bool hasJoined) => Stat("level_win_with_x2")
        .AddExtraStat("ov_progress", qiroMasterProgress)
        .AddExtraStat("earned_crown", crownCount)
        .AddExtraStat("earned_coin", coinReward)
        .AddExtraStat("earned_cup", cupReward)
        .AddExtraStat("is_in_qiro_masters", hasJoined)
        .Send();

    private StatSender Stat(string name) => new StatSender(name, analytics).AddExtraStat("progress", PlayerData.Progress);
}
