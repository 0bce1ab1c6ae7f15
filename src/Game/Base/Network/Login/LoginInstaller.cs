/*
 * Binds LoginService under its interfaces and PlayerBulkDataService under its own type.
 */
namespace Oravine.Game.Base.Network.Login;

[RootInstaller]
public sealed class LoginInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<LoginService>().AsInterfaces();
        bind.Single<PlayerBulkDataService>();
    }
}
