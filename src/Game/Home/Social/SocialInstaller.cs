/*
 * Binds the social login classes in the root container, where SocialLogin takes the SocialIdReport
 * bound here through its constructor.
 */
namespace Oravine.Game.Home.Social;

[RootInstaller]
public sealed class SocialInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<SocialLogin>();
        bind.Single<FacebookLoginFunnel>();
        bind.Single<FacebookLoginController>();
        bind.Single<AppleLoginController>();
        bind.Single<SocialIdReport>();
    }
}
