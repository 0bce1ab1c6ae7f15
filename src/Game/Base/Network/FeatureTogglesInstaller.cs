/*
 * Binds the keeper of toggles and gameplay defaults, marked eager, and the provider of the backup
 * configuration, each behind its interface.
 */
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Network;

[RootInstaller]
public sealed class FeatureTogglesInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<ConfigDefaultsService>().As<IConfigDefaultsService>().Eager();
        bind.Single<BackupConfigurationProvider>().As<IBackupConfiguration>();
    }
}
