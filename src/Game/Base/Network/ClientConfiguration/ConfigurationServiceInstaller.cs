namespace Oravine.Game.Base.Network.ClientConfiguration;

[RootInstaller]
public sealed class ConfigurationServiceInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<ConfigurationService>();
        bind.Single<ProfileInformationService>().AsInterfacesAndSelf();
        bind.Single<ProfileVersionHeaderProvider>().AsInterfacesAndSelf();
    }
}
