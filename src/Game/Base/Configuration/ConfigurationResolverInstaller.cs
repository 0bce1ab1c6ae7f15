/*
 * Binds what gathers and merges the configuration: the access to the remote values, the two
 * parsers, the steps and the resolver that draws on them.
 */
using Oravine.Game.Base.Configuration.Remote;
using Oravine.Game.Base.Configuration.Steps;

namespace Oravine.Game.Base.Configuration;

[RootInstaller]
public sealed class ConfigurationResolverInstaller : Installer
{
    protected override void Install(Container bind)
    {
        // The factory also fills the static instance, which code without injection reads, so
        // creation doesn't wait for a first request.
        bind.From<IConfigurationSourceCreator>(root => GlobalConfigurationSourceCreator.Instance = root.Create<ConfigurationSourceCreator>()).Eager();
        bind.Single<ConfigurationSteps>();
        bind.Single<FirebaseInstanceProvider>().AsInterfaces();
        bind.Transient<FirebaseInitializer>();
        bind.Single<FirebaseParser>();
        bind.Single<AdminParser>();
        bind.Single<ConfigurationResolver>().AsInterfacesAndSelf().Eager();
    }
}
