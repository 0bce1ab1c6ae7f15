using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Home.Profile;

/// <summary>Counts what players do with their name and face.</summary>
public sealed class LiveEventStatSender(VLMAnalytics analytics, GameStatsManager stats, IReadOnlyPlayerProgress player)
{
    public void SendOnEditIconButtonClickedStat() => Stat("OnEditIconButtonClicked").Send();

    public void SendOnIconEditedStat(int iconId) => Stat("OnIconEdited").AddExtraStat("iconId", iconId).Send();

    private StatSender Stat(string name) => new StatSender(name, stats, analytics).AddExtraStat("progress", player.Progress);
}
