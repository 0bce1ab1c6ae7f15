using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Common;

public static partial class EventManager
{
    /// <summary>The start has come to this step. It is reported, and nobody else hears of it.</summary>
    public static void InvokeOnStartupFunnelStepOpened(int stepNo) =>
        QiroApplication.RootContainer.Resolve<IAppCycleAnalyticsService>().SendStartupFunnelStat(stepNo);
}
