namespace Oravine.Game.Base.Configuration.Sticky;

[RootInstaller]
public sealed class StickyConfigurationServiceInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<StickyConfigurationService>().AsInterfaces();
        bind.Transient<StickyGameConfigResolver>();
    }
}
