using Oravine.Game.Home.Startup;

namespace Oravine.Game.Tests.Home;

public sealed class UpdatePopupTests
{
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
