using Oravine.Game.Base.Analytics.InHouse;

namespace Oravine.Game.Base.Analytics;

[RootInstaller]
public sealed class AnalyticsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<AnalyticsWrapperSender>().AsInterfacesAndSelf();
        bind.Single<AnalyticsWrapperService>().AsInterfaces();
        bind.Single<AnalyticsFlushImmediate>().AsInterfaces();
    }
}
