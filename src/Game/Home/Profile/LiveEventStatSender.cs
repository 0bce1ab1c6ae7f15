using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Home.Profile;

/// <summary>Counts what players do with their name and face.</summary>
public sealed class LiveEventStatSender(VLMAnalytics analytics, IReadOnlyPlayerProgress player)
{
    public void SendOnEditIconButtonClickedStat() => new StatSender("OnEditIconButtonClicked", analytics).AddExtraStat("progress", player.Progress).Send();
}
