using Oravine.Game.Base.Network;
using Oravine.Game.Home.Startup;

namespace Oravine.Game.Tests.Home;

public sealed class UpdatePopupTests
{
    [Fact]
    public void A_version_that_is_too_old_never_gets_past_the_start()
    {
        using var game = new TestGame { Level = 5 }.Start();
        var user = game.Get<IUserInfo>().UserId;
        var token = game.Network.Requests.Select(request => request.Headers.GetValueOrDefault("Authorization")).OfType<string>().Last().Split(' ')[^1];
        game.Close();
        game.Internet.Answer("/users/login", Json.Write(new
        {
            userId = user, token, profileData = new { }, userData = new { }, forceSoftUpdate = new { type = 2, url = "https://example.com" },
        }));

        var start = game.BeginStart();
        game.RunUntil(() => game.IsVisible("ForceUpdate"));
        game.Run(5);
        Assert.False(start.IsCompleted);
    }

    [Fact]
    public void An_update_that_may_wait_holds_its_caller_until_it_is_closed()
    {
        using var game = new TestGame { Level = 5 }.Start();
        game.Screens.CloseAllScreensNow();
        Stage.Add(UpdateManager.Build());
        var updates = Stage.Find<UpdateManager>()!;

        var (first, second) = (updates.DisplaySoftUpdatePopup(), updates.DisplaySoftUpdatePopup());
        game.Run(1);
        Assert.False(first.IsCompleted);

        game.Press("Close");
        Assert.True(first.IsCompleted && second.IsCompleted);
        Assert.False(game.IsVisible("SoftUpdate"));
    }
}
