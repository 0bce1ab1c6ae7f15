using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.SocialLogin;

namespace Oravine.Game.Tests.Home;

public sealed class MenuAccountTests
{
    [Fact]
    public void A_sign_in_from_the_menu_is_confirmed_again_at_the_next_start()
    {
        using var game = new TestGame { Level = 2 }.Start();
        bool IsSignedIn() => game.Get<IAuthService>().CanLogout(AuthProviders.Facebook);
        game.PressWhenReady("Settings");
        game.PressWhenReady("SIGN_IN_WITH");
        game.RunUntil(IsSignedIn);

        game.Restart();
        Assert.True(IsSignedIn());
    }
}
