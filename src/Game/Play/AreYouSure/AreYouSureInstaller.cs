/*
 * Binds the pop-up's services, actions, analytics and three achievements in one root installer.
 */
using Oravine.Game.Play.AreYouSure.Achievements;
using Oravine.Game.Play.Levels.Expert;

namespace Oravine.Game.Play.AreYouSure;

[RootInstaller]
public sealed class AreYouSureInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<AreYouSureService>().AsInterfaces();
        bind.Single<AreYouSureReviveService>().AsInterfaces();
        bind.Single<AreYouSureActions>().AsInterfaces();
        bind.Single<AreYouSureDataProvider>().AsInterfaces();
        bind.Single<AreYouSureAnalyticsService>().AsInterfaces();
        // Bound without its interfaces, unlike its neighbours, so it is asked for by its class.
        bind.Single<AreYouSureBannerService>();
        // Bound both ways, so it can be asked for by an interface or by its class.
        bind.Single<LostLevelExit>().AsInterfacesAndSelf();
        bind.Single<ExpertLevelAreYouSureAchievement>().AsInterfaces();
        bind.Single<GoldenTilesAreYouSureAchievement>().AsInterfaces();
        bind.Single<LevelWinStreakAreYouSureAchievement>().AsInterfaces();
    }
}
