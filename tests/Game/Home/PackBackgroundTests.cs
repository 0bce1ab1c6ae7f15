using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Tests.Home;

public sealed class PackBackgroundTests : IDisposable
{
    private readonly TestGame _game = new() { Level = 6 };

    private IContentBlockBackgroundController Backgrounds => _game.Get<IContentBlockBackgroundController>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Each_pack_has_its_own_which_callers_share_and_the_next_one_replaces()
    {
        _game.Start();
        ContentBlockBackgroundView? former = null;
        for (var won = 0; won < 120; won += 10)
        {
            PlayerData.Progress = won;
            var views = _game.Finish(Task.WhenAll(Backgrounds.LoadBackgroundView(), Backgrounds.LoadBackgroundView()));
            _game.Step();
            Assert.Same(views[0], views[1]);
            Assert.NotNull(((Picture)views[0].Owner.Find("Scenery")!).Sprite);
            Assert.True(former?.IsDestroyed ?? true);
            former = views[0];
        }

        PlayerData.Progress = 120;
        _game.Get<IContentBlockService>().EnterEGT();
        Assert.Null(_game.Finish(Backgrounds.LoadBackgroundView()).Owner.Find("Scenery"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void One_that_fails_or_is_switched_off_gives_the_default(bool isOn)
    {
        _game.AllowErrors("Failed to load");
        _game.Toggles["content_pack_ota"] = isOn;
        _game.Backend.Edit("game-config", config => config["contentPacks"]![3]!["background"]!["androidRef"] = "themes/missing.bundle");
        _game.Start();
        var fallbacks = 0;
        using var listening = new Subscriptions().On<BackgroundFallbackSignal>(() => fallbacks++);

        PlayerData.Progress = isOn ? 30 : 40;
        Assert.Null(_game.Finish(Backgrounds.LoadBackgroundView()).Owner.Find("Scenery"));
        Assert.Equal(1, fallbacks);
    }
}
