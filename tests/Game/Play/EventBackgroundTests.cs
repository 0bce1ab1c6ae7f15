using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Puzzle.View;

namespace Oravine.Game.Tests.Play;

public sealed class EventBackgroundTests
{
    [Fact]
    public void An_event_s_background_is_made_once_and_goes_with_its_event()
    {
        using var game = new TestGame { Level = 12 }.Start();
        var (events, manager) = (game.Get<IBoardBackgroundControllersProvider>(), game.Get<EventBackgroundManager>());
        events.Register("spring", new AddressableAsset("Events/LevelScenery"), priority: 1);
        game.EnterLevel();
        var background = (Element)manager.Current!;
        game.Run(2);
        Assert.Equal(1, background.Alpha);
        AssertShown(background);

        game.GoHome();
        game.EnterLevel();
        Assert.Same(background, manager.Current);
        AssertShown(background);

        events.UnRegister("spring");
        game.GoHome();
        game.EnterLevel();
        Assert.False(background.Exists());
        AssertShown(null);
    }

    private static void AssertShown(SceneObject? background) => Assert.Same(background, Stage.Find<VedevIvuveLevelView>()!.Backdrop.Scenery?.Owner);
}
