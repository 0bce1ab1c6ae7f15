using Oravine.Game.Base.Network.Login;
using Oravine.Game.Home.Social;
using Oravine.Game.Tests.Base.Network;

namespace Oravine.Game.Tests.Home;

public sealed class SocialLoginTests : IDisposable
{
    private readonly LocalBackend _backend = new();

    public void Dispose() => _backend.Dispose();

    [Fact]
    public void An_account_is_linked_once_the_backend_knows_it()
    {
        Assert.Equal("login_failed", LinkAccount(_backend.StartGame()));
        Assert.Equal("", SocialLoginData.FacebookId);

        _backend.StartServer();
        var game = _backend.StartGame();
        var login = game.Resolve<ILoginService>();
        _backend.Host.Finish(login.RegisterDevice(LocalBackend.Device));
        Assert.NotNull(_backend.Host.Finish(login.LoginWithDevice(true, "1", 1)));
        Assert.Equal("linked", LinkAccount(game));
        Assert.Equal("me", SocialLoginData.FacebookId);
    }

    private string LinkAccount(Container game)
    {
        var answer = new TaskCompletionSource<string>();
        game.Resolve<SocialLogin>().SocialLogIn("facebook", "me", "me.1", () => answer.SetResult("linked"), answer.SetResult);
        return _backend.Host.Finish(answer.Task, 10);
    }
}
