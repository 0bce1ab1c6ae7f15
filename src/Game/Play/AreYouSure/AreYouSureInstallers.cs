/*
 * Splits the pop-up's bindings over small root installers, one for each concern, with the
 * achievements together in the last.
 */
using Oravine.Game.Play.AreYouSure.Achievements;
using Oravine.Game.Play.Levels.Expert;

namespace Oravine.Game.Play.AreYouSure;

[RootInstaller]
public sealed class AreYouSureServiceInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<AreYouSureService>().AsInterfaces();
}

[RootInstaller]
public sealed class AreYouSureReviveServiceInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<AreYouSureReviveService>().AsInterfaces();
}

[RootInstaller]
public sealed class AreYouSureDataProvideInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<AreYouSureDataProvider>().AsInterfaces();
}

[RootInstaller]
public sealed class AreYouSureAnalyticsServiceInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<AreYouSureAnalyticsService>().AsInterfaces();
}

[RootInstaller]
public sealed class AreYouSureActionsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<AreYouSureActions>().AsInterfaces();
        // Kept beside the actions and reachable by its class as well as by its interfaces.
        bind.Single<LostLevelExit>().AsInterfacesAndSelf();
    }
}

[RootInstaller]
public sealed class AreYouSureAchievementsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        // The pop-up service gathers the achievements with ResolveAll, so their order here matters
        // little: what is shown is sorted by the configured priority. An achievement without an
        // entry in AchievementPriorities is bound but never shown.
        bind.Single<GoldenTilesAreYouSureAchievement>().AsInterfaces();
        bind.Single<LevelWinStreakAreYouSureAchievement>().AsInterfaces();
        bind.Single<ExpertLevelAreYouSureAchievement>().AsInterfacesAndSelf();
    }
}
