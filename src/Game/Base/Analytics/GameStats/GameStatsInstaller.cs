/*
 * Registers the analytics, crash key, session and frame rate services with the root container,
 * from which other code resolves them.
 */
using Oravine.Game.Base.Analytics.FrameRate;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.Sessions;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Analytics.GameStats;

[RootInstaller]
public sealed class GameStatsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<FrontEventLog>();
        bind.Single<FirebaseHandler>();
        bind.Single<VLMAnalytics>().AsInterfacesAndSelf();
        // GameStatsManager.Instance resolves the manager by its class, so that binding must stay
        // beside IService.
        bind.Single<GameStatsManager>().As<GameStatsManager, IService>();
        // CrashlyticsCustomKeySetter asks for ICrashReportKeys, which this binding supplies
        // through the class's interfaces.
        bind.Single<StandInCrashReportKeys>().AsInterfacesAndSelf();
        bind.Single<SessionTracker>();
        bind.Single<SessionDurationTracker>().AsInterfaces();
        bind.Single<FpsCalculator>().As<FpsCalculator, ITickable>();
        bind.Single<AnalyticsFpsTracker>().AsInterfacesAndSelf();
    }
}
