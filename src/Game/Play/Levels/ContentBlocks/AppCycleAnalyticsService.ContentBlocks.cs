using Oravine.Game.Base.Common;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Base.Analytics;

public sealed partial class AppCycleAnalyticsService
{
    private void ListenToContentBlocks() => _subscriptions.On(SignalBus.Get<ContentPackRewardClaimedSignal>(), SendCollectionRewardClaimed);
}
