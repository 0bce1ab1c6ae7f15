namespace Oravine.Game.Base.Network.SocialLogin;

[RootInstaller]
public sealed class AuthInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<StandInSocialNetwork>().AsInterfaces().UnlessBound();
        bind.Single<StandInGameServices>().AsInterfaces().UnlessBound();
        bind.Single<FacebookAuthProvider>().As<IAuthProvider>();
        bind.Single<GooglePlayAuthProvider>().As<IAuthProvider>();
        bind.Single<AuthHelpers>().AsInterfaces();
        bind.Single<AuthService>().As<IAuthService>();
        bind.Single<AuthReporter>().AsInterfaces();
        bind.Single<AuthController>().AsInterfaces();
    }
}
